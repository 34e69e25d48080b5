#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// Screens and menus. Each shows something and then waits for the player, or for its time to pass.

namespace {

void makeWay() {
    if (Main::_stage) Main::_stage->showPointer(true);
    Engine::HidePopUp(PANEL);
}

void openMenu(Task& task) {
    makeWay();
    Item* hero = Engine::curScene ? Engine::curScene->CurCharacterItem : nullptr;
    if (hero) task.ApplyExpression(hero->NormalExpresion, true, hero);
}

void PerformMenuInv(Task& task) {
    Engine::MenuInvTask = &task;
    openMenu(task);
    Engine::ShowMenuInv(task.Flow, &task);
}

// The screen's own code finishes the task, or its frames run out.
void PerformScreen(Task& task) {
    if (!task.SubType.empty() && task.SubType != START) return task.Finish();
    if (!Main::child(task.MovieName)) {
        Main::Log("No existe el Screen: " + task.MovieName);
        return task.Finish();
    }
    if (task.ScreenFrames > 0) {
        task.CurScreenDelay = 0;
        task.State = Task::PerFrame;
    }
    makeWay();
    const int before = task.State;
    Engine::ShowScreen(&task);  // finishes the screen that still shows
    if (task.State != before) return;
    Engine::ScreenTask = &task;
    if (task.SuspendScene && Engine::curScene) Engine::curScene->saveView();
    if (task.HideInventory) Inventario::setVisible(false);
}

void StepScreen(Task& task) {
    if (task.ScreenFrames <= 0) return;
    if (task.CurScreenDelay >= task.ScreenFrames)
        task.Finish();
    else
        ++task.CurScreenDelay;
}

void endScreen(Task& task) {
    Engine::HideTaskScreen();
    // The scene may have changed behind a screen that left the old one alone: the new one is still put away.
    Scene* scene = Engine::curScene;
    const bool putAway = scene && scene->Movie && (scene->Parked || !scene->Movie->takesMouse());
    if (scene && (task.SuspendScene || putAway)) scene->restoreView();
    if (task.HideInventory) Inventario::setVisible(true);
    Engine::ScreenTask = nullptr;
    if (Main::_stage) Main::_stage->showPointer(true);
}

void endMenuInv(Task&) {
    Engine::HideMenuInv();
    Engine::MenuInvTask = nullptr;
}

// ---- What no room uses yet ----

void PerformMenuScene(Task& task) {
    Engine::MenuSceneTask = &task;
    openMenu(task);
    Engine::ShowMenuScene(task.Flow->TargetItem, &task);
}

void endMenuScene(Task&) {
    Engine::HideMenuScene();
    Engine::MenuSceneTask = nullptr;
}

}  // namespace

const TaskTypes screenTasks = {
    {.code = SCREEN, .start = PerformScreen, .step = StepScreen, .end = endScreen},
    {.code = MENU_INV, .start = PerformMenuInv, .end = endMenuInv, .startsChildren = true},
    // No room uses this yet.
    {.code = MENU_SCENE, .start = PerformMenuScene, .end = endMenuScene, .startsChildren = true},
};
