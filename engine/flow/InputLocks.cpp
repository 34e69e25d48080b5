/*
 * Puts locks on the player's input into force by writing the engine's flags and lists. applyLocks
 * copies a whole set of locks over the engine's, lockInput switches four flags together, and
 * SetAllBlocks sets the walk, menu, inventory and drag flags and empties the lists. MouseBlocked
 * and MouseDisabled are separate: BlockMouse sets the first, lockInput the second.
 */
#include "engine/flow/InputLocks.h"

#include "engine/inventory/Inventario.h"
#include "engine/state/Engine.h"

void InputLocks::applyLocks() const {
    Engine::WalkBlocked = WalkBlocked;
    Engine::MenuSceneBlocked = MenuSceneBlocked;
    Engine::EnabledMenuItems = EnabledMenuItems;
    Engine::DisabledMenuItems = DisabledMenuItems;
    Engine::InventoryBlocked = InventoryBlocked;
    Engine::DraggableItems = EnabledInventoryItems;
    Engine::NotDraggableItems = DisabledInventoryItems;
    Engine::SceneDragBlocked = SceneDragBlocked;
    Engine::EnabledSceneDragItems = EnabledSceneDragItems;
    Engine::DisabledSceneDragItems = DisabledSceneDragItems;
    Engine::InventoryDragBlocked = InventoryDragBlocked;
    Engine::EnabledInventoryDragItems = EnabledInventoryDragItems;
    Engine::DisabledInventoryDragItems = DisabledInventoryDragItems;
    // Comes last, so that the new lists are already in force when the dragged item is checked.
    if (InventoryBlocked) Inventario::checkDraggedAllowed();
}

void lockInput(bool on) {
    Engine::MouseDisabled = Engine::MenuSceneBlocked = Engine::InventoryBlocked = Engine::WalkBlocked = on;
}

bool sceneIsLocked() { return Engine::MouseDisabled && Engine::MenuSceneBlocked && Engine::WalkBlocked; }

bool eventComesFirst() {
    // The check must be of this very frame: with NewVersion at 121, one noted at 120 no longer
    // counts.
    return Engine::FriendToLunch && Engine::LastCheckEventDelayFrame == Engine::NewVersion;
}

void Engine::BlockMouse() { Engine::MouseBlocked = true; }

void Engine::UnblockMouse() { Engine::MouseBlocked = false; }

void Engine::SetAllBlocks(bool value) {
    WalkBlocked = MenuSceneBlocked = InventoryBlocked = SceneDragBlocked = InventoryDragBlocked = value;
    for (std::string* list :
         {&EnabledMenuItems, &DisabledMenuItems, &DraggableItems, &NotDraggableItems, &EnabledSceneDragItems,
          &DisabledSceneDragItems, &EnabledInventoryDragItems, &DisabledInventoryDragItems})
        list->clear();
}
