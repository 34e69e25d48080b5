/*
 * Advances running tasks and performs several short ones. Process looks up the task's type and
 * calls its step function, if it has one; the steps keep their progress in the task's fields and
 * call Finish on arrival. Moves, resizes and fades share one helper that adds a step and lands
 * exactly on the target. The Perform methods do their work in one go and finish, except
 * PerformWaitForAction, which leaves the task in PerFrame.
 */
#include <cmath>

#include "engine/depth/SortRule.h"
#include "engine/flow/Flows.h"
#include "engine/flow/Task.h"
#include "engine/flow/TaskTypes.h"
#include "engine/loop/UrlOpener.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr double almost = 1e-6;  // ten steps of 0.1 make 1

// One step towards the target, and no further. True on arrival; without a step, at once.
bool step(double& value, double delta, double target) {
    value += delta;
    // What is left turns negative once the target is passed, in either direction. From 5 to 2 by
    // -2 the value becomes 3 with 1 left, then 1 with -1 left, and is set to 2.
    const double left = delta < 0 ? value - target : target - value;
    if (delta != 0 && left > almost) return false;
    value = target;
    return true;
}

// A character as a reader counts them. Texts are UTF-8.
std::string_view letterAt(std::string_view text, int position) {
    // Bytes of the form 10xxxxxx continue a letter. In "añb" position 1 skips the a and returns
    // both bytes of ñ. A position past the end gives an empty view, which the typewriter takes as
    // the end of the text.
    const auto startsLetter = [&](size_t at) { return (uint8_t(text[at]) & 0xC0) != 0x80; };
    size_t from = 0;
    while (from < text.size() && (!startsLetter(from) || position-- > 0)) ++from;
    size_t to = from;
    while (to < text.size() && (to == from || !startsLetter(to))) ++to;
    return text.substr(from, to - from);
}

std::string twoDigits(int number) { return (number <= 9 ? "0" : "") + std::to_string(number); }

}  // namespace

void Task::Process() {
    if (const TaskType* type = findTaskType(Type); type && type->step) type->step(*this);
}

void Task::StepScreen() {
    if (ScreenFrames <= 0) return;
    // Counting from 0 with ScreenFrames at 3, three calls raise the counter and the fourth
    // finishes. With 0 or less this step never ends the task.
    if (CurScreenDelay >= ScreenFrames)
        Finish();
    else
        ++CurScreenDelay;
}

void Task::StepMove() {
    if (!MovingClip) return Finish();
    // Both axes are stepped before either result is tested; joined in one condition, Y would stand
    // still until X arrived.
    const bool thereX = step(CurrentX, DeltaX, TargetX);
    const bool thereY = step(CurrentY, DeltaY, TargetY);
    MovingClip->setPosition(CurrentX, CurrentY);
    if (ProcessProximity.value_or(false)) Engine::ProcessProximity(MovingClip, true);
    if (::Item* item = itemOf(MovingClip)) item->UpdateGraphRect();
    SortDepthsSoon();
    if (!thereX || !thereY) return;
    setMoving(MovingClip, false);
    Finish();
}

void Task::StepResize() {
    if (!MovingClip) return Finish();
    const bool thereX = step(CurrentX, DeltaX, TargetX);
    const bool thereY = step(CurrentY, DeltaY, TargetY);
    MovingClip->setWidth(CurrentX);
    MovingClip->setHeight(CurrentY);
    if (thereX && thereY) Finish();
    SortDepthsSoon();
}

void Task::StepAlpha() {
    if (!CurrentMovie) return Finish();
    double alpha = CurrentMovie->alpha();
    // AlphaTo is a percentage and the clip's alpha runs from 0 to 1, so 50 means 0.5.
    const bool there = step(alpha, DeltaAlpha, AlphaTo / 100);
    CurrentMovie->setAlpha(alpha);
    if (there) Finish();
}

// The clip plays by itself; what hangs on it follows.
void Task::StepPlay() {
    // This step never finishes the task, not even without a clip.
    if (!CurrentMovie) return;
    if (SyncShadow) Engine::SyncSubMovieFrame(CurrentMovie->child("mcSombra"), CurrentMovie->find("mcGraph"));
    SortDepthsSoon();
    if (::Item* item = itemOf(CurrentMovie)) item->UpdateGraphRect();
    if (::Item* item = itemOf(mcTarget)) refreshCostume(PLAY_LABEL, item);
}

// Types the text letter by letter, lets it stand, and fades it out.
void Task::StepTypewriter() {
    Clip* page = Main::child("mcXFiles");
    Clip* field = childOf(page, "txtTexto1");
    if (!field) return Finish();
    if (curCharXFiles == -1) page->setAlpha(1);
    // Position -1 stands for the start: one delay passes without a letter, and then the count
    // moves to 0.
    if (curCharXFiles == -1 || !letterAt(TypewriterText, curCharXFiles).empty()) {
        // The counter is compared before it rises, so with a delay of 2 two calls wait and the
        // third types.
        if (CharXFileCurDelay++ < CharXFileDelay) return;
        if (curCharXFiles >= 0)
            field->setText(field->text() + std::string(letterAt(TypewriterText, curCharXFiles)));
        ++curCharXFiles;
        CharXFileCurDelay = TextoXFilesCurDelay = 0;
    } else if (TextoXFilesCurDelay < TypewriterHold) {
        ++TextoXFilesCurDelay;
    } else if (page->alpha() > almost && DeltaAlpha > 0) {
        // DeltaAlpha is a percentage here: 5 takes away 0.05 per call. Without a positive step the
        // page vanishes at once.
        page->setAlpha(page->alpha() - DeltaAlpha / 100);
    } else {
        page->setAlpha(0);
        Finish();
    }
}

std::string Task::TimerText() const {
    // Fractions are dropped and minutes run on past 59: 125.7 gives 02:05, and 3600 gives 60:00.
    const int seconds = int(TimerCounter);
    return twoDigits(seconds / 60) + ":" + twoDigits(seconds % 60);
}

void Task::PerformSortRule() {
    const ::Scene* scene = Engine::FindScene(Engine::ExpandText(SceneName, this).text());
    const std::string name =
        SubType == PROCESS ? SortRuleName : Engine::ExpandText(SortRuleName, this).text();
    if (SortRule* rule = scene ? scene->sortRuleByName(name) : nullptr) {
        const bool enable = SubType == STATE && val.text() == ENABLED;
        if (enable) {
            rule->Enabled = true;
            // The items are marked before the rule is processed below. PROCESS runs the rule
            // without looking at Enabled here, and disabling only clears the flag.
            rule->markItems();
        }
        if (SubType == STATE && val.text() == DISABLED) rule->Enabled = false;
        if (enable || SubType == PROCESS) rule->Process();
    }
    SortDepthsSoon();
    Finish();
}

void Task::PerformFrameRate() {
    const double rate = val.number();
    // NaN fails the first test and infinity the second.
    if (rate > 0 && std::isfinite(rate)) {  // else nothing would ever move again
        if (Main::_stage) Main::_stage->setFrameRate(rate);
        Main::Log("Main._stage.frameRate=" + stage::numberText(rate));
        Engine::GameFrameRate = rate;
        Main::Log("Engine.GameFrameRate=" + stage::numberText(rate));
    }
    Finish();
}

void Task::PerformLink() {
    if (SubType == URL)
        UrlOpener::getURL(val.text(), "_blank");
    else if (!Main::userPages.empty())
        UrlOpener::getURL(Main::userPages + val.text(), "_blank");
    Finish();
}

void Task::PerformWaitForAction() {
    // Starts from 0 at each run, as the task may have waited before.
    CurWaitForActionFrames = 0;
    State = PerFrame;
}
