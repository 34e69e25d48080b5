/*
 * Plays, stops, fades and masks clips for two kinds of task. PerformMovie finds the clip, acts by
 * SubType, and either finishes the task at once or leaves it open: for a segment until the clip
 * reports its end, for a fade until stepFade arrives. endMovie then releases the clip. PerformMask
 * keeps MaskedMovies and MaskMovies in step, where the same number means one pair.
 */
#include "engine/flow/Task.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/ClipTasks.h"
#include "engine/tasks/TaskType.h"

// Clips that are no items.

namespace {

bool isAlpha(std::string_view subtype) {
    return subtype == ALPHA || subtype == ALPHA_TWEEN || subtype == ALPHA_DIRECT;
}

// Under FastTesting no fade runs; ALPHA and ALPHA_TWEEN then fall to changeLook, which sets val at
// once.
bool isFade(const Task& task) {
    return !Main::FastTesting &&
           (task.SubType == ALPHA_TWEEN || (task.SubType == ALPHA && task.AlphaMode != DIRECT));
}

void changeLook(const Task& task, Clip* clip) {
    if (task.SubType == FLIP) flip(clip, task.ScaleSign);
    if (task.SubType == VISIBLE) clip->setVisible(task.VisibleValue.flag());
    if (task.SubType == BRING_TO_FRONT) clip->bringToTop();
    if (task.SubType == HIDE_HELPERS) hideMarkers(*clip);
    if (isAlpha(task.SubType)) setPercentAlpha(clip, task.val);
}

// Plays on through all its segments, or stands still; in both cases it reports to nobody.
void leaveRunning(const Task& task, Clip* clip, bool runs) {
    takeClip(task, clip, Engine::GlobalTask);
    setRunning(clip, runs);
}

void stopAt(const Task& task, Clip* clip, const std::string& label) {
    if (!clip->hasLabel(label))
        return Main::Log("MOVIE GOTOANDSTOP El movie:" + clip->name() +
                         " no tiene definido el label: " + task.Label);
    leaveRunning(task, clip, false);
    (void)clip->gotoAndStop(label);
}

// True: the task goes on until the clip reports the end of the segment, or has ended on the way.
bool playFrom(Task& task, Clip* clip, const std::string& label) {
    if (!clip->hasLabel(label)) {
        Main::Log("El movie: " + clip->name() + " no tiene definido el label:" + label);
        return false;
    }
    // An end above 0 comes from a recorded test run: the clip jumps there and stands still, so
    // canWaitFor fails and the task finishes at once.
    const int end = recordedEndFrame(clip->parent() ? clip->parent()->name() : "", clip, task.Label);
    takeClip(task, clip, &task);
    setPlaying(clip, end == 0);
    // Without WAIT the target stays empty, so letClipGo has nothing to do and stopClipLate ends
    // the segment.
    task.AniMovieTarget = task.WaitMode == WAIT ? clip : nullptr;
    // The jump may reach a cue at once and end this task; only comparing with the earlier state
    // shows it.
    const int before = task.State;
    if (end > 0)
        clip->gotoAndStop(end);
    else
        (void)clip->gotoAndPlay(label);
    if (task.State == before) return canWaitFor(task, clip);
    setRunning(clip, false);  // the label's first frame was also its last
    return true;
}

void PerformMovie(Task& task) {
    if (!task.FindMovie(true)) return;
    const ClipRef clip = task.CurrentMovie;
    const std::string label = Engine::ExpandText(task.Label, &task).text();
    if (task.SubType == PLAY_LABEL) {
        if (playFrom(task, clip, label)) return;
    } else if (isFade(task)) {
        // A step above 1 is read as percent: 5 becomes 0.05, while 0.05 stays.
        if (task.Frames <= 0 && task.DeltaAlpha > 1) task.DeltaAlpha /= 100;
        const bool fades = startFade(task, clip);
        if (task.Frames > 0) Main::Log("DeltaAlpha=" + stage::numberText(task.DeltaAlpha));
        if (fades) return;
    } else if (task.SubType == STOP_LABEL) {
        stopAt(task, clip, label);
    } else if (task.SubType == PLAY || task.SubType == STOP) {
        leaveRunning(task, clip, task.SubType == PLAY);
        // The clip has just gone to GlobalTask; a waiting PLAY takes it back until the next cue.
        // If the clip doesn't play, the task finishes below.
        if (waitForCue(task, clip)) return;
    } else {
        changeLook(task, clip);
    }
    task.Finish();
}

// A segment that nobody waited for has come to its end.
void stopClipLate(Task& task) {
    if (task.SubType == PLAY_LABEL && task.FindMovie(false)) setRunning(task.CurrentMovie, false);
}

void endMovie(Task& task) {
    // Only a clip still bound to this task is released; one that another task has taken keeps its
    // new owner.
    if (taskOf(task.AniMovieTarget) == &task) setTask(task.AniMovieTarget, nullptr);
    task.SortDepthsSoon();
}

// Saved games put the pairs back, so each masked clip has one.
void forgetMask(const Clip* clip) {
    const int number = Engine::FindMaskIndex(clip);
    if (number < 1) return;
    Engine::MaskedMovies.removeAt(number);
    Engine::MaskMovies.removeAt(number);
}

void setMask(Clip* clip, Clip* mask) {
    if (!mask) return;
    clip->setMask(mask);
    // The old pair goes first, or a clip masked twice would stand in the lists twice.
    forgetMask(clip);
    Engine::MaskedMovies.add(clip);
    Engine::MaskMovies.add(mask);
}

void PerformMask(Task& task) {
    // val names the clip to be masked, MovieName the mask. Whichever is missing, the task still
    // finishes.
    Clip* clip = task.FindClip(task.val.text());
    if (!clip) {
        Main::Log("ERROR!!!! .... No se encontró el movie: " + task.val.text() + " " + std::string(32, '!'));
    } else if (task.SubType == START) {
        setMask(clip, task.FindClip(task.MovieName));
    } else if (task.SubType == END && clip->mask()) {
        forgetMask(clip);
        clip->setMask(nullptr);
    }
    task.Finish();
}

}  // namespace

bool Task::FindMovie(bool finishOnFailure) {
    Clip* clip = FindClip(MovieName);
    // On failure CurrentMovie keeps its earlier clip. With finishOnFailure the task has then
    // already finished, so the caller just returns.
    if (clip) CurrentMovie = clip;
    if (!clip && finishOnFailure) Finish();
    return clip;
}

const TaskTypes clipTasks = {
    {.code = MOVIE, .start = PerformMovie, .step = stepFade, .end = endMovie, .late = stopClipLate},
    {.code = MASK, .start = PerformMask},
};
