#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/screens/PointedAt.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"

// Clips that fill the screen, the button that skips the opening, and what lies under the pointer.

namespace {

// At most one screen is up. The task of the old one ends, and puts away what it has shown.
void closeScreen(const Task& next) {
    Clip* old = Engine::curMovieScreen;
    if (isShown(old)) {
        Task* task = taskOf(old);
        if (task && task != &next) task->Finish();
        hide(old);
        setTask(old, nullptr);
    }
    Engine::curMovieScreen = nullptr;
}

void showIntroButton(bool shown) {
    Engine::ProcessScoreTimer = !shown;
    show(Main::child("mcSkipIntroText"), shown);
    Engine::SkipIntroVisible = shown;
}

}  // namespace

void EngineInterface::ShowScreen(Task* task) {
    closeScreen(*task);
    Clip* screen = Main::child(task->MovieName);
    if (!screen) return;
    if (task->ShowBackground) show(Main::child("mcFondo"));
    setTask(screen, task);
    const std::string label = Engine::ExpandText(task->Label, task).text();
    if (!label.empty()) {
        if (screen->frame() != 1) screen->gotoAndStop(1);
        if (!screen->gotoAndStop(label))
            Main::Log("El Screen: " + screen->name() + " no tiene el label: " + label);
    }
    call(screen, "Init", {label});
    setTask(screen, task);  // its own code may have taken the link
    show(screen);
    if (task->MovieName == "mcScreen") Effects::play("papel");  // something to read
    Engine::curMovieScreen = Engine::LastMovieScreen = screen;
}

void EngineInterface::BeginIntro() { showIntroButton(true); }
void EngineInterface::EndIntro() { showIntroButton(false); }

void EngineInterface::OnSkipIntroClick() {
    Engine::FriendToLunch = nullptr;  // the next part of the opening
    Engine::CharacterAlwaysForward = false;
    EndIntro();
    show(Main::child("txtVersion"));
    const Scene* scene = Engine::curScene;
    const Item* hero = scene ? scene->CurCharacterItem : nullptr;
    if (hero && scene->Personaje) {
        scene->Personaje->set(mark::Expresion, hero->NormalExpresion);
        if (Clip* head = scene->Personaje->child("mcCabeza")) (void)head->gotoAndStop(hero->NormalExpresion);
    }
    if (Engine::DialogTask) Engine::QuitDialog();
    hide(Main::child("mcXFiles"));
    Engine::StopAllTasks();
    Engine::InitTasks(Engine::SkipIntroFriend);
}

bool EngineInterface::IsMouseOverMenuScene() { return isUnderPointer(Main::child("mcMenuScene")); }
bool EngineInterface::IsMouseOverMenuInv() { return isUnderPointer(Main::child("mcMenuInv")); }

bool EngineInterface::IsMouseOverItem() {
    if (!Engine::curScene) return false;
    for (const Item* item : Engine::curScene->Items)
        if (item->HasMouseEvents && item->Tipo != "T" && isShown(item->mc) &&
            isUnderPointer(item->mc->find("mcGraph")))
            return true;
    return false;
}
