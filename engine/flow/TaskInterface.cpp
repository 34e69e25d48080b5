/*
 * Opens menus, screens, speech panels and the typewriter sheet on behalf of a task. Menus and
 * screens leave the task in an Engine field, where the code that ends them can find it. A screen
 * with a frame limit and the typewriter set State to PerFrame instead of finishing here, while
 * cancelled or asynchronous speech finishes at once.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/LineGroup.h"

// Menus, screens and speech. Each shows something and then waits for the player, or for its time to pass.

namespace {

Item* hero() { return Engine::curScene ? Engine::curScene->CurCharacterItem : nullptr; }

void makeWay() {
    if (Main::_stage) Main::_stage->showPointer(true);
    Engine::HidePopUp(PANEL);
}

void openMenu(Task& task) {
    makeWay();
    if (Item* item = hero()) task.ApplyExpression(item->NormalExpresion, true, item);
}

void closePanelOf(const Friend& flow) {
    if (flow.FreeFlow)
        Engine::ClosePanelFreeFlow(false);
    else
        Engine::ClosePanel(false);
}

// Overwrites the task's own expression, position and text with the next variant, so it has to run
// before PerformSay uses them. Without a group or a line, the task keeps what it had.
void takeNextLine(Task& task) {
    LineGroup* group = Engine::FindLineGroup(task.GestureName);
    const LineVariant* line = group ? group->NextVariant() : nullptr;
    if (!line) return;
    task.Expresion = line->Expresion;
    task.Position = line->Position;
    task.Text = line->Text;
}

}  // namespace

void Task::PerformMenuScene() {
    Engine::MenuSceneTask = this;
    openMenu(*this);
    Engine::ShowMenuScene(Flow->TargetItem, this);
}

void Task::PerformMenuInv() {
    Engine::MenuInvTask = this;
    openMenu(*this);
    Engine::ShowMenuInv(Flow, this);
}

// The screen's own code finishes the task, or its frames run out.
void Task::PerformScreen() {
    if (!SubType.empty() && SubType != START) return Finish();
    if (!Main::child(MovieName)) {
        Main::Log("No existe el Screen: " + MovieName);
        return Finish();
    }
    if (ScreenFrames > 0) {
        CurScreenDelay = 0;
        State = PerFrame;
    }
    makeWay();
    // Read after PerFrame is set, so that a difference can only come from ShowScreen. If the state
    // changed during that call, the task must not register as the one on screen or hide the
    // inventory.
    const int before = State;
    Engine::ShowScreen(this);  // finishes the screen that still shows
    if (State != before) return;
    Engine::ScreenTask = this;
    if (SuspendScene && Engine::curScene) Engine::curScene->saveView();
    if (HideInventory) Inventario::setVisible(false);
}

void Task::PerformSay() {
    if (SubType == CANCEL) closePanelOf(*Flow);
    if (SubType == CANCEL_MAIN) Engine::ClosePanel(false);
    if (SubType == CANCEL_FREE) Engine::ClosePanelFreeFlow(false);
    // The cancelling subtypes only close a panel; CANCEL picks the free or the main one by the
    // kind of flow the task is in.
    if (SubType == CANCEL || SubType == CANCEL_MAIN || SubType == CANCEL_FREE) return Finish();

    if (!GestureName.empty()) takeNextLine(*this);
    ::Scene* scene = ItemCharacter ? ItemCharacter->Scene : Engine::curScene;
    if (!Position.empty() && scene) scene->StandCharacter(Position, ItemCharacter);
    ApplyExpression();
    if (!ItemCharacter && !Item.isSet()) Item = CURRENT_CHARACTER;  // from its next start on
    Engine::ShowPanel(this);
    // The panel stays up while the flow goes on to its next task.
    if (SubType == ASYNC) Finish();
}

void Task::PerformTypewriter() {
    Clip* sheet = Main::child("mcXFiles");
    if (!sheet) return Finish();
    // The sheet is visible but fully transparent at first, and its old text is cleared, so nothing
    // of an earlier run shows.
    sheet->setAlpha(0);
    sheet->setVisible(true);
    if (Clip* text = sheet->child("txtTexto1")) text->setText("");
    curCharXFiles = -1;
    CharXFileCurDelay = TextoXFilesCurDelay = 0;
    State = PerFrame;
}
