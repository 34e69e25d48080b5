/*
 * Settles which task a clip reports to: takeClip, waitForCue and letClipGo pass that role on. A
 * task that waits keeps its clip in AniMovieTarget, which letClipGo reads as the task ends. Fades
 * run beside this: startFade sets the first alpha and the step, then stepFade moves the clip until
 * step reports arrival. The last functions look up where a segment ends, for recorded test runs.
 */
#include "engine/tasks/ClipTasks.h"

#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

void takeClip(const Task& taker, Clip* clip, Task* reportTo) {
    Task* old = taskOf(clip);
    // The old task must still be running and aimed at this very clip; one that has turned to
    // another clip is left alone.
    const bool stillWaits = old && old != &taker && old->WaitMode == WAIT && old->AniMovieTarget == clip &&
                            old->State == Task::Running && old->Flow && old->Flow->State == 1;
    if (stillWaits) old->Finish();
    setTask(clip, reportTo);
}

bool canWaitFor(const Task& task, const Clip* clip) {
    return task.WaitMode == WAIT && clip->playing() && clip->frameCount() > 1;
}

bool waitForCue(Task& task, Clip* clip) {
    if (!canWaitFor(task, clip)) return false;
    takeClip(task, clip, &task);
    task.AniMovieTarget = clip;
    task.WaitTerrainUntilFinish = true;
    return true;
}

// Whoever reports from outside the tick is the clip itself, a sound or a click. During the task's own start
// it may be the clip, too: when the label's first frame is also its last.
void letClipGo(Task& task) {
    Clip* clip = task.AniMovieTarget;
    if (!clip) return;
    const bool waits = task.WaitMode == WAIT;
    const bool segment =
        isOneOf(task.SubType, PLAY_LABEL, GOTOANDPLAYMC) || (task.SubType == GRAPH_LABEL && waits);
    // A waiting task stops the clip when it ends outside the tick, or while it is still Ready. One
    // that doesn't wait must be outside the tick and past its first frame: started on frame 120,
    // it stops the clip from 121 on.
    const bool reports = waits ? !Engine::ProcessingExitFrame || task.State == Task::Ready
                               : !Engine::ProcessingExitFrame && Engine::NewVersion > task.StartFrame;
    if (segment && reports) setRunning(clip, false);
    // A clip that another task has taken meanwhile stays with that one.
    if (task.SubType == PLAY && taskOf(clip) == &task) setTask(clip, Engine::GlobalTask);  // it plays on
}

void setPercentAlpha(Clip* clip, const Value& percent) {
    const double alpha = percent.number() / 100;
    if (std::isfinite(alpha)) clip->setAlpha(alpha);
}

bool startFade(Task& task, Clip* clip) {
    // From 100 to 0 in 20 frames gives -0.05 a frame. Without frames the step already in
    // DeltaAlpha is used, turned negative for a fade down.
    if (task.Frames > 0) task.DeltaAlpha = (task.AlphaTo - task.AlphaFrom) / (100.0 * task.Frames);
    if (task.AlphaFrom > task.AlphaTo) task.DeltaAlpha = -std::abs(task.DeltaAlpha);
    const bool moves = task.DeltaAlpha != 0;
    clip->setAlpha((moves ? task.AlphaFrom : task.AlphaTo) / 100);
    if (moves) task.State = Task::PerFrame;
    return moves;
}

void stepFade(Task& task) {
    if (!isOneOf(task.SubType, ALPHA, ALPHA_TWEEN)) return;
    if (!task.CurrentMovie) return task.Finish();
    double alpha = task.CurrentMovie->alpha();
    const bool there = step(alpha, task.DeltaAlpha, task.AlphaTo / 100);
    task.CurrentMovie->setAlpha(alpha);
    if (there) task.Finish();
}

// From 0.98 a step of 0.05 towards 1 goes past it, to 1.03, and is set back to exactly 1. A step
// that points away from the target also arrives at once.
bool step(double& value, double delta, double target) {
    value += delta;
    constexpr double almost = 1e-6;  // ten steps of 0.1 make 1
    const double left = delta < 0 ? value - target : target - value;
    if (delta != 0 && left > almost) return false;
    value = target;
    return true;
}

double stepTowards(double target, double from, double size) {
    return target < from ? -std::abs(size) : std::abs(size);
}

// Runs for testing show where a segment ends instead of playing it. -1: there is no such segment.
int Engine::GetTableValue(std::string_view parentName, std::string_view clipName, std::string_view label) {
    Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    const Clip* parent = room && room->name() == parentName ? room : childOf(room, parentName);
    const Clip* clip = childOf(parent, clipName);
    const int first = clip ? clip->labelFrame(label) : 0;
    const stage::ClipDef* made = first ? clip->stage().movie().find(clip->className()) : nullptr;
    int end = -1;
    // The nearest cue at or after the label ends the segment: with the label on 12 and cues on 5,
    // 20 and 31, it is 20.
    if (made)
        for (const stage::Mark& mark : made->marks)
            if (mark.kind == "cue" && mark.frame >= first && (end < 0 || mark.frame < end)) end = mark.frame;
    return end;
}

int recordedEndFrame(std::string_view parentName, const Clip* clip, std::string_view label) {
    if (!Main::FastTesting || !Main::fastTestingRecord) return 0;
    // A missing segment, -1, becomes 0, which playFrom takes as a sign to play as usual.
    return std::max(0, Engine::GetTableValue(parentName, clip->name(), label));
}
