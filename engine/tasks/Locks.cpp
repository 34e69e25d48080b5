/*
 * Switches the player's input off and on by writing flags and lists in Engine. When an INPUT_LOCK
 * task is made, its text value becomes LockState; when it starts, that state locks or frees one
 * kind of input, its SubType may lock or free everything, and a named character may get locks of
 * his own. These stages run in that order, and the task finishes in the same call.
 * ITEM_RESTRICTION tasks keep a separate restriction and its exceptions.
 */
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/tasks/TaskType.h"

// What the player may do: for everybody, or for a single character while the player controls him.

namespace {

void checkDrag() {
    if (Engine::InventoryBlocked) Inventario::checkDraggedAllowed();
}

// One kind of input
void lockOne(const Task& task, bool on) {
    if (task.SubType == WALK) Engine::WalkBlocked = on;
    if (task.SubType == MENU_SCENE) {
        Engine::MenuSceneBlocked = on;
        // Unlocking empties the list, so that the items of an earlier lock don't linger.
        Engine::EnabledMenuItems = on ? task.EnabledMenuItems : "";
    }
    if (task.SubType == INVENTORY) {
        Engine::InventoryBlocked = on;
        Engine::DraggableItems = on ? task.DraggableItems : "";
        checkDrag();
    }
    if (task.SubType == ALL) {
        Engine::DraggableItems.clear();
        lockInput(on);
        checkDrag();
    }
}

void lockAll(bool on) {
    Engine::SetAllBlocks(on);
    checkDrag();
}

void lockCharacter(const Task& task, MovieCharacter& character) {
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    const bool active = hero && hero->name() == character.MovieName;
    const bool total = task.SubType == CHARACTER_DISABLED_TOTAL;
    // The same calls lock and free: total is false for CHARACTER_ENABLED.
    if (total || task.SubType == CHARACTER_ENABLED) {
        character.setAllLocks(total);
        if (active) lockAll(total);
    } else if (task.SubType == CHARACTER_DISABLED) {
        // Copies only the InputLocks part of the task; the rest of the character is untouched.
        static_cast<InputLocks&>(character) = task;
        if (active) task.applyLocks();
    } else {
        return;
    }
    Engine::MouseStateCharacterMode = true;
}

void PerformMouseState(Task& task) {
    if (task.LockState == ENABLED || task.LockState == DISABLED) lockOne(task, task.LockState == DISABLED);
    // Cleared before the character is looked up, since lockCharacter sets it again; the other
    // order would lose it.
    Engine::MouseStateCharacterMode = false;
    if (task.SubType == DISABLED) task.applyLocks();
    if (task.SubType == DISABLED_TOTAL) lockAll(true);
    if (task.SubType == ENABLED) lockAll(false);
    const std::string name = Engine::ExpandText(task.CharacterMovieName, &task).text();
    if (MovieCharacter* character = name.empty() ? nullptr : Engine::FindMovieCharacter(name))
        lockCharacter(task, *character);
    task.Finish();
}

void takeLockState(Task& task) { task.LockState = task.val.text(); }

// ---- What no room uses yet ----

void PerformItemRestriction(Task& task) {
    if (task.SubType == START) Engine::RestrictionTask = &task;
    if (task.SubType == END) Engine::RestrictionTask = nullptr;
    if (task.SubType == ADD) Engine::AddRestrictionException(task.val.text());
    if (task.SubType == REMOVE) Engine::RemoveRestrictionException(task.val.text());
    task.Finish();
}

}  // namespace

const TaskTypes lockTasks = {
    {.code = INPUT_LOCK, .start = PerformMouseState, .made = takeLockState},
    // No room uses this yet.
    {.code = ITEM_RESTRICTION, .start = PerformItemRestriction},
};
