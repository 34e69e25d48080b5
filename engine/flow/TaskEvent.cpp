/*
 * Checks an event task, launches its friend when the event happens, and switches the event on and
 * off. PerformEvent deals with switching off and pausing first, then lets a timer tick, and only
 * asks happens() if no listed main friend or item and no scene change holds the event back. Then
 * fire() launches and sets flags, or the task just finishes. EnableEventTask sets Waiting and
 * removes the flags of the last run; fire() and DisableEventTask clear Waiting.
 */
#include <algorithm>
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/ItemCounter.h"
#include "engine/people/Facings.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// An EVENT task watches for something to happen, such as the end of a countdown or the hero stepping into a
// danger zone, and then launches a friend. Flags switch it on and off. The scheduler asks it once a frame.

namespace {

Texts listOf(std::string_view text) { return text.empty() ? Texts() : Engine::Split(text, ";"); }

bool contains(const Texts& list, const std::string& name) {
    return std::find(list.begin(), list.end(), name) != list.end();
}

// Tests only the origin of `point`, converted to stage coordinates, against the shape of `zone`,
// so swapping the arguments can change the answer.
bool isOn(const Clip* point, const Clip* zone) {
    return point && zone && zone->hitsShape(point->toStage({0, 0}));
}

bool heroIsIn(const Task& task) {
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    if (!hero) return false;
    const Clip* zone = task.FindClip(task.HitMovieName);
    if (!zone) Main::Log("EL MOVIE :" + task.HitMovieName + " no existe", false, true);
    return isOn(hero, zone);
}

bool frameIsThere(const Task& task) {
    const Clip* clip = task.FindClip(task.FrameMovie);
    return clip && clip->frame() >= task.FrameFrom && clip->frame() <= task.FrameTo;
}

bool clipsTouch(const Task& task, bool byPoint) {
    const Clip *one = task.FindClip(task.HitMovie1), *other = task.FindClip(task.HitMovie2);
    return byPoint ? isOn(one, other) : one && other && one->hits(*other);
}

bool familyIsComplete(const Task& task) {
    const ItemCounter* counter = Engine::FindItemCounter(task.Family);
    return counter && counter->IsComplete();
}

// The limit itself is outside: with XValue 300, an x of 251 or 349 is near, but 250 and 350 are
// not.
bool isNearX(const Task& task) {
    constexpr double tolerance = 50;
    const Clip* clip = task.FindClip(task.XValueMovie);
    return clip && std::abs(clip->x() - task.XValue) < tolerance;
}

// What it watches for; a clip or counter that doesn't exist never makes it happen.
bool happens(const Task& task) {
    // Decided ahead of the flag and scale sign tests, so RequiredAction, ForbiddenAction and
    // ScaleSignMovie don't affect this subtype.
    if (task.SubType == HIT_MOVIE_FRAME) return frameIsThere(task) && clipsTouch(task, task.HitByPoint);
    if (!task.ActionsMatch()) return false;
    if (task.SubType == TIMER) return task.TimerCounter <= 0;
    if (task.SubType == HAVE_ACTION) return true;
    if (task.SubType == FAMILY) return familyIsComplete(task);
    if (task.SubType == X_VALUE) return isNearX(task);
    // Only the subtypes below depend on the scale sign; the ones above have already returned.
    if (!task.ScaleSignMatches()) return false;
    if (task.SubType == HIT_CHAR) return heroIsIn(task);
    if (task.SubType == HIT_MOVIE) return clipsTouch(task, true);
    return task.SubType == MATCH_FRAME && frameIsThere(task);
}

std::string atFrame(const Task& task) {
    return task.Flow->Name + " (ENTERFRAME=" + std::to_string(Engine::NewVersion) + ")";
}

// A timer with its own OnTimerFunction calls that in place of launching a friend, so PerformDelay
// and StopAfterTrigger are skipped. The flags are set either way, including those in
// ActionsRemovedOnTrigger, and EnableEventTask takes them off again.
void fire(Task& task) {
    task.Waiting = false;
    if (task.SubType == TIMER) {
        task.HideTimer();
        Main::Log("***************TIMER ALCANZADO :" + atFrame(task));
    }
    if (task.SubType == TIMER && task.OnTimerFunction) {
        task.OnTimerFunction();
    } else {
        task.PerformDelay();
        task.StopAfterTrigger();
    }
    task.CheckCode = 5;
    if (!task.ActionsOnTrigger.empty()) Engine::AddFlag(task.ActionsOnTrigger);
    if (!task.ActionsRemovedOnTrigger.empty()) Engine::AddFlags(task.ActionsRemovedOnTrigger);
}

void removeFlag(const std::string& name) {
    if (!name.empty()) Engine::RemoveFlag(name);
}

// Besides the flags that fire() sets, this clears the ones that switch the event on and off, so
// that the next run doesn't begin with old signals.
void removeOwnFlags(const Task& task) {
    removeFlag(task.ActionsOnTrigger);
    if (!task.ActionsRemovedOnTrigger.empty()) Engine::RemoveFlags(task.ActionsRemovedOnTrigger);
    removeFlag(task.DisableAction);
    removeFlag(task.EnableAction);
}

}  // namespace

void Task::PerformEvent(bool countOnly) {
    if (HasDisableAction && Waiting) {
        Main::Log("***************SE DESACTIVA EL TIMER : " + atFrame(*this));
        return DisableEventTask();
    }
    // The pause flag is used up here. A timer in state "E" is paused; another event merely misses
    // this check.
    if (Waiting && Engine::HasFlag(PauseAction)) {
        Engine::RemoveFlag(PauseAction);
        if (SubType == TIMER && TimerState == "E") PauseTimer();
        return;
    }
    // The tick comes before the checks that hold the event back, so time goes on during a listed
    // friend. happens() accepts any count of zero or less, so a timer that ran out meanwhile can
    // still fire afterwards.
    if (SubType == TIMER) TickTimer();
    if (countOnly || MainFlowIsListed() || MainFlowOnListedItem() || Engine::SceneChangeTask) return;
    if (happens(*this))
        fire(*this);
    else
        Finish();
}

void Task::EnableEventTask() {
    HasEnableAction = false;
    removeOwnFlags(*this);
    // A pending request to switch off cancels the start: both requests are cleared, and Waiting
    // and the timer stay as they were.
    if (std::exchange(HasDisableAction, false))
        return Main::Log("*************SE ABORTA EL INICIO  DEL TIMER :" + atFrame(*this));
    // A timer in state "P" goes on through RunTimer; in any other state it goes through
    // StartTimer.
    const bool paused = TimerState == "P";
    Finish();
    Waiting = true;
    if (SubType != TIMER) return;
    if (paused)
        RunTimer();
    else
        StartTimer();
}

// Also withdraws the friend that it has launched, if that still waits.
void Task::DisableEventTask() {
    HasDisableAction = false;
    if (SubType == TIMER) {
        // In state "S" only the request is dropped; Waiting and a queued friend are left alone.
        if (TimerState == "S")
            return Main::Log(
                "No está corriendo el timer ... no se tiene que deshabilitar nada, se invoco de Engine!!!!");
        StopTimer();
    }
    Waiting = false;
    Finish();
    const ::Item* item = Engine::FindItem(ItemName, this);
    const ::Friend* launched = item ? item->FindFriend(FriendToLunch) : nullptr;
    // The queue has a single place, so it is emptied only if it holds this very friend and not one
    // that another task has put there since.
    if (launched && Engine::FriendToLunch == launched) Engine::FriendToLunch = nullptr;
}

// The friends named here hold the event back: MainFlowIsListed looks them up in SkipFlows, and
// PerformEvent goes no further while the main friend is one of them.
void Task::SetOnlyInFlows(std::string_view friends) {
    SkipFlowsText = friends;
    SkipFlows = listOf(friends);
}

void Task::SetSkipWhenFlowOnItems(std::string_view items) {
    SkipItemsText = items;
    SkipItems = listOf(items);
}

void Task::SetRunInFlows(std::string_view friends) {
    RunInFlows = friends;
    RunFlows = listOf(friends);
}

bool Task::MainFlowIsListed() const {
    return Engine::curFlowFriend && contains(SkipFlows, Engine::curFlowFriend->Name);
}

bool Task::MainFlowOnListedItem() const {
    const ::Item* item = Engine::curFlowFriend ? Engine::curFlowFriend->Item : nullptr;
    return item && contains(SkipItems, item->ID);
}

bool Task::InRunFlows() const {
    return Engine::curFlowFriend && contains(RunFlows, Engine::curFlowFriend->Name);
}

// An empty name makes no demand, so a task with neither flag passes.
bool Task::ActionsMatch() const {
    return (RequiredAction.empty() || Engine::HasFlag(RequiredAction)) &&
           (ForbiddenAction.empty() || !Engine::HasFlag(ForbiddenAction));
}

// A scale of 0 counts as positive, and any ScaleSignValue other than POSITIVE asks for a negative
// scale. No clip name means no demand, but a named clip that can't be found fails.
bool Task::ScaleSignMatches() const {
    if (ScaleSignMovie.empty()) return true;
    const Clip* clip = FindClip(ScaleSignMovie);
    return clip && (clip->scaleX() >= 0) == (ScaleSignValue == POSITIVE);
}

// The root is searched before the current scene's movie, so a path that leads to a clip in both
// gives the one under the root. Null if neither has it.
Clip* Task::FindClip(std::string_view path) const {
    const Value named = Engine::ExpandText(path, this);  // a path from "Main.Root." gives the clip itself
    if (Clip* clip = ClipPath::eval(Main::Root, named).clip()) return clip;
    return Engine::curScene ? ClipPath::eval(Engine::curScene->Movie, named).clip() : nullptr;
}
