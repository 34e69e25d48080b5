/*
 * Works out what lies under the pointer and shows or hides its caption. RefreshCaption asks the
 * inventory boxes first and, off them, takes the scene item that topmostItem finds. That item, or
 * null, goes into Inventario::ItemRolled.
 */
#include "engine/flow/InputLocks.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/PopUpCodes.h"

// Captions follow the pointer. When the world changes under a pointer that rests, nobody tells; then this
// looks what is there now.

namespace {

bool isPointedAt(const Item& item) {
    if (!item.RefreshPanel || !item.HasMouseEvents || !isShown(item.mc)) return false;
    const Clip* picture = item.mc->find("mcGraph");
    // A plain item needs the pointer on its picture. A character must also be the one already
    // noted as rolled over.
    if (!item.IsCharacter) return picture && picture->showsAt(Main::_stage->pointer());
    const Item* rolled = Engine::RolledCharacterItem;
    return rolled && rolled->ID == item.ID && isUnderPointer(item.mc);
}

Item* topmostItem() {
    const Scene* scene = Engine::curScene;
    if (Inventario::Dragging || !scene || !isUnderPointer(scene->Movie)) return nullptr;
    Item* topmost = nullptr;
    int height = -1;
    for (Item* item : scene->Items) {
        if (!isPointedAt(*item)) continue;
        // The highest index among the siblings wins: with 4, 9 and 6, the 9 replaces the 4 and the
        // 6 is passed over. Starting at -1 lets index 0 count.
        const int index = item->mc->parent()->indexOf(item->mc);
        if (index <= height) continue;
        height = index;
        topmost = item;
    }
    return topmost;
}

}  // namespace

void Engine::RefreshCaption(bool skip, bool force) {
    if (skip || Engine::curFlowFriend || !Main::_stage) return;
    if (sceneIsLocked()) return;
    const int box = Inventario::boxAtPointer();
    // Box 0 is a valid box. On a box the scene isn't searched and ItemRolled keeps its value.
    if (box >= 0) {
        if (!Inventario::Dragging || force) Inventario::showBoxCaption(box);
        return;
    }
    Inventario::ItemRolled = topmostItem();
    if (Item* item = Inventario::ItemRolled)
        Inventario::showDragHitCaption(Engine::curScene->MouseItem, item, item->ClickFlow);
    else if (Engine::LastPopUpSource != INVENTORY_LABEL && !Engine::DialogTask)
        HidePopUp(REFRESH_CAPTION);
}
