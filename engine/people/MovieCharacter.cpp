/*
 * Keeps the record of a walker consistent: his locks, his path in a form for saving, his costume
 * parts and the end of a walk that is broken off. StopWalking takes him off the list of walkers,
 * finishes his task and lets the current scene stand him in the direction he last took.
 */
#include "engine/people/MovieCharacter.h"

#include <algorithm>

#include "engine/flow/Task.h"
#include "engine/people/Walking.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

void MovieCharacter::setAllLocks(bool value) {
    // Resets the whole lock part first; done after the next line, it would wipe the five flags.
    static_cast<InputLocks&>(*this) = {};
    WalkBlocked = MenuSceneBlocked = InventoryBlocked = SceneDragBlocked = InventoryDragBlocked = value;
}

void MovieCharacter::splitPath() {
    fPath1.clear();
    fPath2.clear();
    for (const Point& point : fPath) {
        fPath1.push_back(point.x);
        fPath2.push_back(point.y);
    }
}

void MovieCharacter::joinPath() {
    fPath.clear();
    const size_t count = std::min(fPath1.size(), fPath2.size());
    for (size_t i = 0; i < count; ++i) fPath.push_back({fPath1[i], fPath2[i]});
    // With 3 points and an index of 5 he stands on point 2; with no points the index becomes -1,
    // as for someone who does not walk.
    if (curWalking >= int(count)) curWalking = int(count) - 1;  // a damaged game
}

void MovieCharacter::AddDisfraz(std::string_view clipPath, std::string_view condition) {
    Engine::RegisterAnimatedCharacter(this);
    Disfraces.add(std::make_shared<CostumePart>(Engine::DotsToSlashes(clipPath), condition));
}

// During a change of scenes he can be seen in both.
void MovieCharacter::ApplyDisfraces() {
    const Item* item = itemOf(CurMovie);
    if (!item) return;
    const Scene* previous = item->IsCharacter ? Engine::PrevScene : nullptr;
    Clip* copy = previous ? childOf(previous->Movie, CurMovie->name()) : nullptr;
    for (const auto& part : Disfraces) {
        const bool shown = part->CheckConditions(CurMovie);
        part->showIn(CurMovie, shown);
        part->showIn(copy, shown);
    }
}

void MovieCharacter::StopWalking() {
    if (!swWalking) return;
    Engine::RemoveWalkingCharacter(this);
    swWalking = false;
    // The task is detached and swWalking is already false before Finish runs, so a nested call
    // returns at once.
    if (::Task* walk = std::exchange(WalkTask, nullptr)) walk->Finish(true);
    curWalking = -1;
    if (curWalkMode.empty()) curWalkMode = LastWalkMode.empty() ? FRONT : LastWalkMode;
    LastWalkMode = upperCase(curWalkMode);
    Item* item = Engine::curScene ? Engine::curScene->itemByClipName(MovieName) : nullptr;
    if (item) Engine::curScene->StandCharacter(LastWalkMode, item);
}
