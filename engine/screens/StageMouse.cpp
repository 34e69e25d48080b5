/*
 * Handles presses, releases and keys for the stage as a whole. OnStageMouseDown first gives way to
 * the exit clip, the setup button and the developer buttons. Any other press may skip a dialogue
 * line and close either panel, and then goes on to the inventory. canSkip judges the panels, while
 * skipDialogueLine makes its own checks.
 */
#include "engine/screens/StageMouse.h"

#include <algorithm>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/Voice.h"

// Items hear their own clicks. A press anywhere else also means something: it skips what is being read, and
// drops what is picked up.

namespace {

bool isButtonPointedAt(std::string_view name) {
    const Clip* button = Main::child(name);
    return isShown(button) && isUnderPointer(button);
}

bool isOnDeveloperButton() {
    static constexpr std::string_view buttons[] = {
        "btnPauseGame", "btnContinueGame", "btnNormalTesting", "btnFastTesting", "btnShowMap",
        "btnShowVis",   "btn1FPS",         "btn5FPS",          "btn10FPS",       "btn25FPS",
        "btn50FPS",     "btn150FPS",       "btnShowActions",   "btnAbortFlow"};
    // Outside a test version these names don't hold back a press.
    return Main::TestVersion && std::any_of(std::begin(buttons), std::end(buttons), isButtonPointedAt);
}

// Fast modes override a line or panel that doesn't want clicks, but not NoSkip, which the callers
// test separately.
bool clickSkips(bool wanted) { return wanted || Engine::FastPanel || Main::FastTesting; }

void skipDialogueLine() {
    const Task* dialogue = Engine::DialogTask;
    Block* line = dialogue && Engine::DialogAdmin ? Engine::DialogAdmin->curBlock : nullptr;
    if (!line || line->BlockType != "B" || line->NoSkip) return;
    // A line whose pop-up isn't shown can't be skipped; free flows have a pop-up of their own.
    if (!isShown(Main::child(dialogue->Flow->FreeFlow ? "mcPopUp2" : "mcPopUp"))) return;
    if (!clickSkips(line->ClickSkips && dialogue->ClickSkips)) return;
    // Nothing is closed here. Both running delays are set to their full length, and a voice that
    // is still speaking is cut off.
    line->curTalkDelay = line->TalkDelay;
    line->curAditionalDelay = line->AditionalDelay;
    if (line->Voice && line->Voice->CurDialog) line->Voice->QuitDialog();
}

}  // namespace

bool canSkip(const Task* panel) {
    constexpr int justStarted = 2;  // frames: by this very press
    // At 2 passed frames the panel still stays; from 3 on a press may close it.
    return panel && panel->Flow && panel->Flow->PassedFrames > justStarted && !panel->NoSkip &&
           clickSkips(panel->ClickSkips);
}

void Engine::OnStageMouseDown() {
    if (isShown(Main::child("mcExit")) || isButtonPointedAt("mcSetupGame") || isOnDeveloperButton()) return;
    skipDialogueLine();
    // canSkip has ruled out null before SkipEndsFlow is read. The panels are tested one after the
    // other, so a single press can close both.
    if (canSkip(PanelTask)) ClosePanel(PanelTask->SkipEndsFlow);
    if (canSkip(PanelTaskFreeFlow)) ClosePanelFreeFlow(PanelTaskFreeFlow->SkipEndsFlow);
    Inventario::onMouseUp();
}

void Engine::OnStageMouseUp(stage::Event&) {
    if (isShown(Main::child("mcExit"))) return;
    LastMouseUpFrame = NewVersion;
    Inventario::hideCaptionsOnRelease();
}

void Engine::OnKeyDown(stage::Event& event) { Main::Log("Presiona la tecla: " + std::to_string(event.key)); }

bool Engine::IsMouseOverItem() {
    if (!Engine::curScene) return false;
    // Any hit is enough here, so the stacking order doesn't matter as it does for captions.
    for (const Item* item : Engine::curScene->Items)
        if (item->HasMouseEvents && item->Tipo != "T" && isShown(item->mc) &&
            isUnderPointer(item->mc->find("mcGraph")))
            return true;
    return false;
}
