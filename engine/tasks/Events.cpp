/*
 * Asks an event whether its condition holds and, when it does, launches its friend or calls the
 * timer's own function. PerformEvent keeps a fixed order: switching off, pausing, counting, the
 * lists of friends and items that hold it back, and last happens and fire. EnableEventTask and
 * DisableEventTask set Waiting, on which switching off and pausing depend. TimerState is S for a
 * stopped timer, E for a running one and P for a paused one; only E counts down.
 */
#include <algorithm>
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/ItemCounter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/Launch.h"
#include "engine/tasks/TaskType.h"

// An EVENT task watches for something to happen, such as the end of a countdown or the hero stepping into a
// danger zone, and then launches a friend. Flags switch it on and off. The scheduler asks it once a frame.

namespace {

Texts listOf(std::string_view text) { return text.empty() ? Texts() : Engine::Split(text, ";"); }

bool contains(const Texts& list, const std::string& name) {
    return std::find(list.begin(), list.end(), name) != list.end();
}

// Tests the origin of the first clip against the shape of the second, so swapping the two can
// change the answer.
bool isOn(const Clip* point, const Clip* zone) { return point && zone && zone->hitsShape(originOf(point)); }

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

bool isNearX(const Task& task) {
    constexpr double tolerance = 50;
    const Clip* clip = task.FindClip(task.XValueMovie);
    // With XValue 300 it holds between 250 and 350, both ends excluded.
    return clip && std::abs(clip->x() - task.XValue) < tolerance;
}

bool ScaleSignMatches(const Task& task) {
    if (task.ScaleSignMovie.empty()) return true;
    const Clip* clip = task.FindClip(task.ScaleSignMovie);
    // A scale of 0 counts as positive, and a ScaleSignValue other than POSITIVE as negative.
    return clip && (clip->scaleX() >= 0) == (task.ScaleSignValue == POSITIVE);
}

// What it watches for; a clip or counter that doesn't exist never makes it happen.
bool happens(const Task& task) {
    // Comes before the flag test, so RequiredAction and ForbiddenAction don't hold this one back.
    if (task.SubType == HIT_MOVIE_FRAME) return frameIsThere(task) && clipsTouch(task, task.HitByPoint);
    if (!task.ActionsMatch()) return false;
    if (task.SubType == TIMER) return task.TimerCounter <= 0;
    if (task.SubType == HAVE_ACTION) return true;
    if (task.SubType == FAMILY) return Engine::FamilyIsComplete(task.Family);
    if (task.SubType == X_VALUE) return isNearX(task);
    if (!ScaleSignMatches(task)) return false;
    if (task.SubType == HIT_CHAR) return heroIsIn(task);
    if (task.SubType == HIT_MOVIE) return clipsTouch(task, true);
    return task.SubType == MATCH_FRAME && frameIsThere(task);
}

std::string atFrame(const Task& task) {
    return task.Flow->Name + " (ENTERFRAME=" + std::to_string(Engine::NewVersion) + ")";
}

// An event that fires makes way for its friend.
void StopAfterTrigger(Task& task) {
    // A free flow runs beside the others, so nothing is stopped for it. With StopOnlyMainFlow but
    // no main flow, nothing is stopped either.
    if (task.LaunchAsFreeFlow) return;
    if (!task.StopOnlyMainFlow)
        Engine::StopAllTasks();
    else if (Engine::curFlowFriend)
        Engine::StopAllTasks(Engine::curFlowFriend);
}

void fire(Task& task) {
    task.Waiting = false;
    if (task.SubType == TIMER) {
        task.HideTimer();
        Main::Log("***************TIMER ALCANZADO :" + atFrame(task));
    }
    // The timer's own function takes the place of the friend: nothing is launched or stopped here.
    if (task.SubType == TIMER && task.OnTimerFunction) {
        task.OnTimerFunction();
    } else {
        Engine::LastCheckEventDelayFrame = Engine::NewVersion;
        PerformDelay(task);
        StopAfterTrigger(task);
    }
    task.CheckCode = 5;
    if (!task.ActionsOnTrigger.empty()) Engine::AddFlag(task.ActionsOnTrigger);
    // These flags are added as well; removeOwnFlags takes both kinds away at the next enabling.
    if (!task.ActionsRemovedOnTrigger.empty()) Engine::AddFlags(task.ActionsRemovedOnTrigger);
}

void removeFlag(const std::string& name) {
    if (!name.empty()) Engine::RemoveFlag(name);
}

void removeOwnFlags(const Task& task) {
    removeFlag(task.ActionsOnTrigger);
    if (!task.ActionsRemovedOnTrigger.empty()) Engine::RemoveFlags(task.ActionsRemovedOnTrigger);
    removeFlag(task.DisableAction);
    removeFlag(task.EnableAction);
}

bool MainFlowIsListed(const Task& task) {
    return Engine::curFlowFriend && contains(task.SkipFlows, Engine::curFlowFriend->Name);
}

bool MainFlowOnListedItem(const Task& task) {
    const Item* item = Engine::curFlowFriend ? Engine::curFlowFriend->Item : nullptr;
    return item && contains(task.SkipItems, item->ID);
}

void PerformEvent(Task& task) {
    // Switching off wins over a pause asked for on the same frame.
    if (task.HasDisableAction && task.Waiting) {
        Main::Log("***************SE DESACTIVA EL TIMER : " + atFrame(task));
        return task.DisableEventTask();
    }
    if (task.Waiting && Engine::HasFlag(task.PauseAction)) {
        // The flag is used up, so one request pauses once. An event that isn't a running timer
        // only misses this frame.
        Engine::RemoveFlag(task.PauseAction);
        if (task.SubType == TIMER && task.TimerState == "E") task.PauseTimer();
        return;
    }
    // Counts before the tests below, so time runs on while a listed friend or item or a scene
    // change holds the event back. A timer that got to 0 meanwhile can fire on the first free
    // frame.
    if (task.SubType == TIMER) task.TickTimer();
    if (task.OnlyCounts || MainFlowIsListed(task) || MainFlowOnListedItem(task) || Engine::SceneChangeTask)
        return;
    if (happens(task))
        fire(task);
    else
        task.Finish();
}

// It belongs to the room whose script makes it.
void watchHere(Task& task) {
    if (task.SubType == TIMER) task.TimerState = "S";
    task.ParentScene = Engine::curScene;
    if (Engine::curScene) Engine::curScene->EventTasks.add(&task);
    if (task.Flow) task.Flow->EventTask = &task;
}

void prepareEvent(Task& task) {
    const Item* owner = task.Flow->Item;
    // DisableEventTask later looks for the launched friend in this item, so it needs a real ID in
    // place of CURRENT_DELAY.
    if (owner && (task.ItemName.empty() || task.ItemName == CURRENT_DELAY)) task.ItemName = owner->ID;
    if (task.AutoStart) Engine::AddFlag(task.EnableAction);
    if (task.mcTimer) task.mcTimer->set(property::Parent, &task);
}

// Its countdown. It counts only while it is asked, so it stands still in a pause.

constexpr double borrowed = 0.35;  // how a test version shows timers that have no display of their own

std::string twoDigits(int number) { return (number <= 9 ? "0" : "") + std::to_string(number); }

void showCount(const Task& task) {
    if (Clip* text = childOf(task.mcTimer, "txtTimer")) text->setText(task.TimerText());
}

// The developer's buttons: let it end, pause it, let it go on
void showButtons(bool reach, bool pause, bool goOn) {
    if (!Main::isLocal()) return;
    show(Main::child("btnTimerAlcanzar"), reach);
    show(Main::child("btnTimerPausar"), pause);
    show(Main::child("btnTimerContinuar"), goOn);
}

}  // namespace

void Task::EnableEventTask() {
    HasEnableAction = false;
    // Flags left by an earlier run would otherwise still be set when this one begins.
    removeOwnFlags(*this);
    // A request to switch off that came meanwhile wins: the event isn't started, and the request
    // is used up.
    if (std::exchange(HasDisableAction, false))
        return Main::Log("*************SE ABORTA EL INICIO  DEL TIMER :" + atFrame(*this));
    const bool paused = TimerState == "P";
    // Finish comes before Waiting is set, so the task leaves here waiting.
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
        // A timer that is already stopped returns here, with Waiting and the launched friend
        // untouched.
        if (TimerState == "S")
            return Main::Log(
                "No está corriendo el timer ... no se tiene que deshabilitar nada, se invoco de Engine!!!!");
        StopTimer();
    }
    Waiting = false;
    Finish();
    const ::Item* item = Engine::FindItem(ItemName, this);
    const ::Friend* launched = item ? item->FindFriend(FriendToLunch) : nullptr;
    if (launched && Engine::FriendToLunch == launched) Engine::FriendToLunch = nullptr;
}

void Task::SetOnlyInFlows(std::string_view friends) {
    // The listed friends land in SkipFlows: while one of them is the main flow, PerformEvent
    // doesn't test the event.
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

bool Task::InRunFlows() const {
    return Engine::curFlowFriend && contains(RunFlows, Engine::curFlowFriend->Name);
}

bool Task::ActionsMatch() const {
    // An empty name asks for nothing, so a task without flags matches.
    return (RequiredAction.empty() || Engine::HasFlag(RequiredAction)) &&
           (ForbiddenAction.empty() || !Engine::HasFlag(ForbiddenAction));
}

void Task::TickTimer() {
    constexpr int pollsPerCount = 26;
    // One count takes 26 polls, so 90 counts take 2340. Polls outside state E, or with the count
    // at 0, add nothing.
    if (TimerState != "E" || TimerCounter <= 0 || ++TimerFrameCounter < pollsPerCount) return;
    TimerFrameCounter = 0;
    --TimerCounter;
    showCount(*this);
    if (mcTimer) Effects::count(int(TimerCounter));
}

void Task::ResetTimer() {
    TimerCounter = TimerSeconds;
    TimerFrameCounter = 0;
    TimerState = "S";
}

void Task::StartTimer() {
    ResetTimer();
    showButtons(true, true, false);
    if (Main::isLocal()) Engine::TimerTask = this;
    if (!mcTimer && Main::TestVersion) {
        mcTimer = Main::child("mcTimer");
        // The lowered alpha is also the mark by which HideTimer tells a borrowed display from the
        // task's own.
        if (mcTimer) mcTimer->setAlpha(borrowed);
    }
    show(mcTimer);
    showCount(*this);
    RunTimer();
}

// Resets nothing, so a paused timer goes on from the count where it stopped.
void Task::RunTimer() { TimerState = "E"; }

void Task::PauseTimer() {
    TimerState = "P";
    showButtons(true, false, true);
    if (Main::isLocal()) Engine::TimerTask = this;
}

void Task::StopTimer() {
    TimerState = "S";
    HideTimer();
}

void Task::HideTimer() {
    hide(mcTimer);
    // An alpha below 1 means borrowed: it is restored and the display let go. A timer's own
    // display must therefore keep alpha 1, or it would be dropped here.
    if (mcTimer && mcTimer->alpha() < 1) {
        mcTimer->setAlpha(1);
        mcTimer = nullptr;
    }
    showButtons(false, false, false);
    Engine::TimerTask = nullptr;
}

std::string Task::TimerText() const {
    // 125 gives 02:05. Minutes have no upper limit, so 6000 gives 100:00.
    const int seconds = int(TimerCounter);
    return twoDigits(seconds / 60) + ":" + twoDigits(seconds % 60);
}

// watchHere copes with a task that has no Flow, while prepareEvent needs one.
const TaskTypes eventTasks = {
    {.code = EVENT,
     .start = PerformEvent,
     .made = watchHere,
     .loaded = prepareEvent,
     .itemIsGoal = true,
     .onlyDecides = true,
     .isAsked = true},
    // No room uses this yet.
    {.code = CHECKTASK_ENABLE, .start = [](Task& task) { task.EnableEventTask(); }},
};
