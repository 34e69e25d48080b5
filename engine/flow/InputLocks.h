#pragma once

#include <string>

// What the player may not do. Lists are item names joined by ";". A task holds the locks that it gives, and a
// character those that apply while the player controls him; the engine has the ones in force.
struct InputLocks {
    void applyLocks() const;

    bool WalkBlocked = false, MenuSceneBlocked = false, InventoryBlocked = false;
    std::string EnabledMenuItems, DisabledMenuItems;
    std::string EnabledInventoryItems, DisabledInventoryItems;
    bool SceneDragBlocked = false, InventoryDragBlocked = false;
    std::string EnabledSceneDragItems, DisabledSceneDragItems;
    std::string EnabledInventoryDragItems, DisabledInventoryDragItems;
};

namespace Engine {

void BlockMouse();
void UnblockMouse();
void SetAllBlocks(bool value);  // and empties the lists

}  // namespace Engine

void lockInput(bool on);  // everything at once, as friends do while they run
bool sceneIsLocked();     // neither clicks nor captions
bool eventComesFirst();   // one has just fired, and nothing that the player does may take its friend's place
