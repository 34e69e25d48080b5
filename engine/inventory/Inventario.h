#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/inventory/InventoryBox.h"
#include "engine/state/Types.h"

class Friend;
class Item;

// What the player carries, and the mouse: a tap picks an item up, the next tap uses it. Clicks on scene items
// come here too, as if the scene's mouse item had been dropped on them.
class Inventario {
  public:
    static constexpr int MaxCount = 99;  // of a stack

    // The list and its boxes
    static void addBox(Clip* box, std::string_view row);
    static void addItem(Item* item, bool toFront = true,
                        std::string_view owner = {});  // "": current character
    static void dropItem(Item* item);                  // uses one up
    static void insertItem(Item* item, std::string_view anchorName);
    static void removeUsed(Item* item);
    static void moveToFront(Item* item);
    static void refresh();
    static void setVisible(bool shown);
    static bool ownsItem(std::string_view ownerName, const Item* item);
    static int boxOfItem(const Item* item);  // -1: not shown
    static int boxOfClip(const Clip* part);  // of a friend's DragMovie, say; -1: of none
    static int boxAtPointer();               // -1: none, or an empty one
    static void hideBorders();
    static void refreshBoxCaptions();
    static void showBoxCaption(int box);

    // Picking up and dropping
    static void onBoxPress(int box, stage::Event& event);
    static void startDrag(int box, bool forced = false);
    static bool canDrag(const Item* item);
    static void checkDraggedAllowed();
    static void selectLastDragged();
    static void checkDragHit();
    static void showDragHitCaption(Item* dragged, Item* target, Friend* flow, bool fromHitTest = false);
    static void onMouseUp();
    static Item* findSceneTarget();
    static void cancelDrag();

    // Clicks and drops
    static void DropOnItem(Item* dropped, Item* target, Friend* flow, bool isClick);
    static bool canDropOn(const Item* target);
    static bool CancelCurrentMouseWalkIfPossible(bool terrainClick);  // true: no main friend runs any more
    static void hideCaptionsOnRelease();
    static void releaseOnNothing();

    static void Reset();  // all fields get their start values
#define FIELD(type, name, ...) static type name;
#include "engine/inventory/Inventario.fields"
#undef FIELD
};

namespace Engine {

void ProcessInventoryMouse();  // once a frame

}  // namespace Engine
