#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"

// Hands the dialogue's first block to the runner, which finishes the task when the dialogue is over.
void Task::PerformTalk() {
    const bool second = Flow->FreeFlow;
    if (isShown(Main::child(second ? "mcPopUp2" : "mcPopUp"))) {
        Main::Log(second ? "1.HidePopUp desde PerformTalk" : "2.HidePopUp desde PerformTalk");
        Engine::HidePopUp(PANEL, second);
    }
    (second ? Engine::PanelTaskFreeFlow : Engine::PanelTask) = nullptr;  // it has ended with its words
    Engine::RemoveFlag(DIALOG_CANCELED);
    Engine::ShowDialogQuitButtons(DialogLocked);
    Engine::DialogTask = this;
    ApplyExpression();
    if (Main::_stage) Main::_stage->showPointer(true);
    Engine::DialogAdmin->MainMovie = Engine::curScene->Personaje;
    Engine::DialogAdmin->BlockName = BlockName;
    Engine::DialogAdmin->Started = false;
}
