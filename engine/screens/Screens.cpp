#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

// Clips that fill the screen, and the button that skips the opening.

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

// The opening is a film: no number stands on it.
void showIntroButton(bool shown) {
    Engine::ProcessScoreTimer = !shown;
    show(Main::child("mcSkipIntroText"), shown);
    show(Main::child("txtVersion"), !shown);
    Engine::SkipIntroVisible = shown;
}

}  // namespace

void Engine::ShowScreen(Task* task) {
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

void Engine::BeginIntro() { showIntroButton(true); }
void Engine::EndIntro() { showIntroButton(false); }

void Engine::OnSkipIntroClick() {
    Engine::FriendToLunch = nullptr;  // the next part of the opening
    Engine::CharacterAlwaysForward = false;
    EndIntro();
    const Scene* scene = Engine::curScene;
    const Item* hero = scene ? scene->CurCharacterItem : nullptr;
    if (hero) (void)wearFace(hero, hero->mc, hero->NormalExpresion);
    if (Engine::DialogTask) Engine::QuitDialog();
    hide(Main::child("mcXFiles"));
    Engine::StopAllTasks();
    Engine::InitTasks(Engine::SkipIntroFriend);
}

void Engine::HideTaskScreen() {
    const Task* task = taskOf(curMovieScreen);
    if (!task || !task->HideOnFinish) return;
    hide(curMovieScreen);
    hide(Main::child("mcFondo"));
}
