/*
 * Helpers with which tasks take over, play, mirror and fade clips. A clip carries a mark naming
 * the task that it reports to; takeClip changes that mark, and waitForCue uses it to make a task
 * wait for a playing clip.
 */
#include "engine/flow/ClipTasks.h"

#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

void takeClip(const Task& taker, Clip* clip, Task* reportTo) {
    Task* old = taskOf(clip);
    // The old task is finished only if it is really still waiting for this very clip in a running
    // flow; otherwise its wait would lose the clip, which reports to reportTo from now on.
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

void setRunning(Clip* clip, bool runs) {
    if (runs)
        clip->play();
    else
        clip->stop();
    setPlaying(clip, runs);
}

void mirror(Clip* clip, bool mirrored) {
    // Dropping the old sign first makes repeated calls harmless: -0.8 mirrored again stays -0.8.
    const double size = std::abs(clip->scaleX());
    clip->setScaleX(mirrored ? -size : size);
}

void flip(Clip* clip, std::string_view sign) { mirror(clip, sign != POSITIVE); }

void setPercentAlpha(Clip* clip, const Value& percent) {
    const double alpha = percent.number() / 100;
    if (std::isfinite(alpha)) clip->setAlpha(alpha);
}

bool startFade(Task& task, Clip* clip) {
    // Alphas are percentages, the step is a fraction per frame: 100 to 0 in 20 frames gives -0.05.
    // Without frames the task's own DeltaAlpha counts, and if that is 0 the clip jumps to AlphaTo
    // and false is returned.
    if (task.Frames > 0) task.DeltaAlpha = (task.AlphaTo - task.AlphaFrom) / (100.0 * task.Frames);
    if (task.AlphaFrom > task.AlphaTo) task.DeltaAlpha = -std::abs(task.DeltaAlpha);
    const bool moves = task.DeltaAlpha != 0;
    clip->setAlpha((moves ? task.AlphaFrom : task.AlphaTo) / 100);
    if (moves) task.State = Task::PerFrame;
    return moves;
}

int recordedEndFrame(std::string_view parentName, const Clip* clip, std::string_view label) {
    // 0 stands for no recorded frame, also outside fast testing.
    if (!Main::FastTesting || !Main::fastTestingRecord) return 0;
    return std::max(0, Engine::GetTableValue(parentName, clip->name(), label));
}
