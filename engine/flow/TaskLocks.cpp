/*
 * Switches the player's input off and on. PerformMouseState applies the locks for one kind of
 * input first, then the general ones, then those of a named character. His locks are stored with
 * him, and reach Engine's shared flags at once only if he is the current scene's Personaje.
 */
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

// What the player may do: for everybody, or for a single character while the player controls him.

namespace {

void checkDrag() {
    // Looks at what is being dragged only during a block, so the flag and the list of exceptions
    // must be set before the call.
    if (Engine::InventoryBlocked) Inventario::checkDraggedAllowed();
}

// One kind of input
void lockOne(const Task& task, bool on) {
    if (task.SubType == WALK) Engine::WalkBlocked = on;
    if (task.SubType == MENU_SCENE) {
        Engine::MenuSceneBlocked = on;
        // The exceptions count only during the block; lifting it empties them.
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
    if (total || task.SubType == CHARACTER_ENABLED) {
        character.setAllLocks(total);
        if (active) lockAll(total);
    } else if (task.SubType == CHARACTER_DISABLED) {
        // Copies just the InputLocks part of the task into the character, replacing all his former
        // locks.
        static_cast<InputLocks&>(character) = task;
        if (active) task.applyLocks();
    } else {
        return;
    }
    // Reached only by the character subtypes. For others the early return leaves the false that
    // PerformMouseState has just set.
    Engine::MouseStateCharacterMode = true;
}

}  // namespace

void Task::PerformMouseState() {
    if (LockState == ENABLED || LockState == DISABLED) lockOne(*this, LockState == DISABLED);
    Engine::MouseStateCharacterMode = false;
    if (SubType == DISABLED) applyLocks();
    if (SubType == DISABLED_TOTAL) lockAll(true);
    if (SubType == ENABLED) lockAll(false);
    const std::string name = Engine::ExpandText(CharacterMovieName, this).text();
    if (MovieCharacter* character = name.empty() ? nullptr : Engine::FindMovieCharacter(name))
        lockCharacter(*this, *character);
    Finish();
}
