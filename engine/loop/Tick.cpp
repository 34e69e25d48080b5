/*
 * Drives the engine from the stage's frame events. OnEnterFrame arms a flag and OnExitFrame uses
 * it up, so there is at most one tick for each frame entered. A tick first gives way to waiting,
 * app deactivation and pauses, then runs a loading step, then prepareGame, and only when that
 * agrees does it play. Within play the order matters: flows run before dialogue, timers and tips,
 * and depths are sorted after all of these.
 */
#include "engine/loop/Loader.h"
#include "engine/save/AutoSave.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/Speech.h"

// The tick: what the engine does once a frame, in this order.

namespace {

bool isWaiting() {
    // The menu over the loading screen holds the loading up; once loading is over, the pause is
    // handled by isPaused instead.
    const bool menuOverLoading = Engine::GameState == Engine::STATE_LOADING && isShown(Main::child("mcExit"));
    return menuOverLoading || isShown(Main::child("mcComenzar"));
}

bool isPaused() {
    if (Engine::GameState == Engine::STATE_LOADING) return false;
    const int answer = Engine::ControlBackPressedMobile();
    if (answer == 1) Main::Log("Sale por ControlBackPressedMobile");
    return answer != 0;
}

void countQueuedFriend() {
    if (Engine::FriendToLunch && Engine::curFramesDelay < Engine::TotalFramesDelay) ++Engine::curFramesDelay;
}

void makeDialogueRunner() {
    // The exchange clears FirstTick as it reads it, so the runner is made once. The tick has
    // already made sure that DialogWindow is there.
    if (!std::exchange(Engine::FirstTick, false)) return;
    Engine::DialogAdmin = std::make_shared<BlockAdmin>(Engine::DialogWindow);
    Engine::InitDialogOptionFrames();
}

bool isRead(std::string_view popUp, const Task* task) { return task && isShown(Main::child(popUp)); }

void countReadingTime() {
    // While a dialogue runs, its own timers take over and the two pop-up counters stand still.
    if (Engine::DialogTask) return Engine::DialogAdmin->tickTimers();
    if (isRead("mcPopUp", Engine::PanelTask) && Engine::curDelayTexto < Engine::curDelay)
        ++Engine::curDelayTexto;
    if (isRead("mcPopUp2", Engine::PanelTaskFreeFlow) &&
        Engine::curDelayTextoFreeFlow < Engine::curDelayFreeFlow)
        ++Engine::curDelayTextoFreeFlow;
}

void countFrame() {
    ++Engine::NewVersion;
    if (Engine::ProcessScoreTimer) ++Engine::NewVersion2;
}

void sortDepths() {
    if (Engine::CheckVisibilityEnterFrame) Engine::SortDepths();
    // Cleared whether or not a sort was due, so one request leads to one sort.
    Engine::CheckVisibilityEnterFrame = false;
}

void play() {
    countReadingTime();
    if (autoSaveIsDue()) {
        Engine::AutoSavePending = true;
        // An automatic save goes through the same path as the back key. The frame ends here,
        // before it is counted or any flow moves.
        return Engine::HandleBackPressed();
    }
    countFrame();
    if (Engine::JustProcessMiniGames) return Engine::ProcessMiniGames();

    Engine::CheckWalking();
    Engine::ProcessInventoryMouse();
    Engine::ProcessFlows();
    // A flow may have finished the game, and then nothing after it may touch the stopped engine.
    if (Engine::GameOver) return;
    Engine::ProcessDialog();
    Engine::ProcessPanelTimers();
    Engine::ProcessTips();
    Engine::RefreshCharacterHeads();
    Speech::Process();
    Engine::NotifyEvent("AFTER_PERFORM");
    sortDepths();
    Engine::ProcessMiniGames();
}

// They cost nothing then, and look the same when he comes back.
void letUnseenRoomsRest() {
    if (Engine::GameState == Engine::STATE_LOADING) return;
    for (const Scene* scene : Engine::Scenes) {
        // The current room counts as seen even while its clip is hidden; another room must be
        // visible and not parked.
        const bool seen = scene == Engine::curScene || (isShown(scene->Movie) && !scene->Parked);
        if (scene->Movie) scene->Movie->setResting(!seen);
    }
}

void tick() {
    if (isWaiting()) return;
    Engine::CheckAppDeactivate();
    if (!Engine::DialogWindow) return;
    // While a saved game is being brought back, neither the pause check nor the queue's delay may
    // interfere.
    if (!Engine::ContinueGame) {
        if (isPaused()) return;
        countQueuedFriend();
    }
    makeDialogueRunner();
    // Loading takes the whole frame; preparation begins only when LoadStep has passed the last
    // step.
    if (Engine::LoadStep <= Engine::nLoadSteps) {
        Engine::ProcessLoadingStep();
        return;
    }
    if (prepareGame()) play();
}

}  // namespace

void Engine::OnEnterFrame(stage::Event&) { CanProcessExitFrame = true; }

void Engine::OnExitFrame(stage::Event&) {
    // An exit without an enter before it does nothing.
    if (!std::exchange(CanProcessExitFrame, false)) return;
    ProcessingExitFrame = true;
    tick();
    letUnseenRoomsRest();
    ProcessingExitFrame = false;
}

void Engine::OnLoaderEnterFrame(stage::Event&) { CanProcessExitFrame3 = true; }

void Engine::OnLoaderExitFrame(stage::Event&) {
    if (!std::exchange(CanProcessExitFrame3, false)) return;
    ControlBackPressedDuringLoad();
    CheckAppDeactivate();
}
