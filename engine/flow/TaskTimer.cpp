#include "engine/flow/Task.h"
#include "engine/screens/Overlays.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// The countdown of an EVENT task. It counts only while the task is asked, so it stands still in a pause.

namespace {

constexpr double borrowed = 0.35;  // how a test version shows timers that have no display of their own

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

void Task::TickTimer() {
    constexpr int pollsPerCount = 26;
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
        if (mcTimer) mcTimer->setAlpha(borrowed);
    }
    show(mcTimer);
    showCount(*this);
    RunTimer();
}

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
    if (mcTimer && mcTimer->alpha() < 1) {
        mcTimer->setAlpha(1);
        mcTimer = nullptr;
    }
    showButtons(false, false, false);
    Engine::TimerTask = nullptr;
}
