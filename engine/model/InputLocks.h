/*
 * Copies a set of input locks from its owner into the engine's global state, covering walking, the
 * scene menu, the inventory and dragging. Each field is overwritten, so nothing of the previous
 * owner's locks remains.
 */
#pragma once

#include "engine/core/Engine.h"
#include "engine/ui/Inventario.h"

// A task and a character keep the same locks, under the same names. Here they come into force.
template <class Owner>
void applyLocks(const Owner& own) {
    Engine::WalkBlocked = own.WalkBlocked;
    Engine::MenuSceneBlocked = own.MenuSceneBlocked;
    Engine::EnabledMenuItems = own.EnabledMenuItems;
    Engine::DisabledMenuItems = own.DisabledMenuItems;
    Engine::InventoryBlocked = own.InventoryBlocked;
    // The owner's inventory lists change their name here: enabled becomes draggable, disabled not
    // draggable.
    Engine::DraggableItems = own.EnabledInventoryItems;
    Engine::NotDraggableItems = own.DisabledInventoryItems;
    Engine::SceneDragBlocked = own.SceneDragBlocked;
    Engine::EnabledSceneDragItems = own.EnabledSceneDragItems;
    Engine::DisabledSceneDragItems = own.DisabledSceneDragItems;
    Engine::InventoryDragBlocked = own.InventoryDragBlocked;
    Engine::EnabledInventoryDragItems = own.EnabledInventoryDragItems;
    Engine::DisabledInventoryDragItems = own.DisabledInventoryDragItems;
    // Comes last, so that the check meets the new lists.
    if (Engine::InventoryBlocked) Inventario::checkDraggedAllowed();
}
