/*
 * Runs a task that acts on a clip found by its name rather than on an item. PerformMovie finds the
 * clip, then plays, fades, stops or restyles it. A branch that returns early leaves the task open
 * or already finished; the rest go on to the common Finish. PerformFlowMessage stands apart and
 * changes the hover texts of another friend.
 */
#include "engine/flow/ClipTasks.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

bool isAlpha(std::string_view subtype) {
    return subtype == ALPHA || subtype == ALPHA_TWEEN || subtype == ALPHA_DIRECT;
}

bool isFade(const Task& task) {
    // With FastTesting nothing fades: the task then falls through to changeLook, which sets the
    // alpha at once.
    return !Main::FastTesting &&
           (task.SubType == ALPHA_TWEEN || (task.SubType == ALPHA && task.AlphaMode != DIRECT));
}

void hideHelpers(const Clip* clip) {
    for (const char* name : {"mcFront", "mcBase", "mcDrag", "mcTarget", "mcPanel", "mcSincro", "mcRoll"})
        if (Clip* helper = clip->child(name)) helper->setVisible(false);
}

void changeLook(const Task& task, Clip* clip) {
    if (task.SubType == FLIP) flip(clip, task.ScaleSign);
    if (task.SubType == VISIBLE) clip->setVisible(task.VisibleValue.flag());
    if (task.SubType == BRING_TO_FRONT) clip->bringToTop();
    if (task.SubType == HIDE_HELPERS) hideHelpers(clip);
    if (isAlpha(task.SubType)) setPercentAlpha(clip, task.val);
}

// Plays on through all its segments, or stands still; in both cases it reports to nobody.
void leaveRunning(const Task& task, Clip* clip, bool runs) {
    takeClip(task, clip, Engine::GlobalTask);
    setRunning(clip, runs);
}

void stopAt(const Task& task, Clip* clip, const std::string& label) {
    // Without the label the clip is neither taken over nor stopped, and goes on as before.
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
    const int end = recordedEndFrame(clip->parent() ? clip->parent()->name() : "", clip, task.Label);
    takeClip(task, clip, &task);
    // With a recorded end the clip is not played but put on that frame, so it is marked as
    // standing.
    setPlaying(clip, end == 0);
    task.AniMovieTarget = task.WaitMode == WAIT ? clip : nullptr;
    // The jump can itself end the task, if a cue sits on the frame it lands on. Comparing State
    // before and after tells the two cases apart.
    const int before = task.State;
    if (end > 0)
        clip->gotoAndStop(end);
    else
        (void)clip->gotoAndPlay(label);
    if (task.State == before) return canWaitFor(task, clip);
    setRunning(clip, false);  // the label's first frame was also its last
    // True although the task is already over, so that PerformMovie does not finish it a second
    // time.
    return true;
}

}  // namespace

bool Task::FindMovie(bool finishOnFailure) {
    Clip* clip = FindClip(MovieName);
    // A clip that is not found leaves the former CurrentMovie in place, so callers must go by the
    // return value.
    if (clip) CurrentMovie = clip;
    if (!clip && finishOnFailure) Finish();
    return clip;
}

void Task::PerformMovie() {
    if (!FindMovie(true)) return;
    const ClipRef clip = CurrentMovie;
    const std::string label = Engine::ExpandText(Label, this).text();
    if (SubType == PLAY_LABEL) {
        if (playFrom(*this, clip, label)) return;
    } else if (isFade(*this)) {
        // Without a frame count DeltaAlpha is the step itself, and more than 1 is taken as a
        // percentage: 5 becomes 0.05, while 0.05 stays. StepAlpha counts alpha from 0 to 1.
        if (Frames <= 0 && DeltaAlpha > 1) DeltaAlpha /= 100;
        if (startFade(*this, clip)) return;
    } else if (SubType == STOP_LABEL) {
        stopAt(*this, clip, label);
    } else if (SubType == PLAY || SubType == STOP) {
        leaveRunning(*this, clip, SubType == PLAY);
        if (waitForCue(*this, clip)) return;
    } else {
        changeLook(*this, clip);
    }
    Finish();
}

// Another friend of the clicked item gets a new hover text.
void Task::PerformFlowMessage() {
    const ::Item* target = Flow->TargetItem;
    Friend* other = target ? target->FindFriend(FlowNameValue) : nullptr;
    if (other && SubType == SET_MESSAGE) {
        // The same text replaces each entry, so it shows whatever the language.
        for (std::string& message : other->Messages) message = FlowMessageValue;
        Engine::RefreshCaption();
    }
    Finish();
}
