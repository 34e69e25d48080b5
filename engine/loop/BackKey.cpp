#include "engine/loop/Clock.h"
#include "engine/loop/Pause.h"
#include "engine/save/AutoSave.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "host/Host.h"

// The back key, the menu's buttons, a window that is left and the autosave clock all ask for the same: the
// pause menu opens or closes. The request waits for the next frame, so that it never cuts into a frame's
// work.

namespace {

constexpr double bounceSeconds = 0.1;
constexpr double ratePaused = 1;

constexpr int playing = 0, held = 1, exiting = 2;  // answers of the pause control

void swallow(stage::Event& event) { event.prevented = event.stopped = true; }

Clip* menu() { return Main::child("mcExit"); }

// A keyboard has no back key: there it is Escape.
bool isBackKey(int key) { return key == int(stage::Key::Back) || key == int(stage::Key::Escape); }

bool dialogueCanBeQuit() {
    return Engine::DialogTask && !Engine::DialogsLocked && Engine::GameState == Engine::STATE_RUNNING;
}

void useMenu() {
    if (menu()) menu()->setMouse(true);
    Main::setFrameRate(ratePaused);
}

// An autosave needs no help from the player: he sees the menu's saving sign only.
void startAutoSave() {
    call(menu(), "removeMenuHandlers");
    show(childOf(menu(), "mcSaving"));
    Engine::SaveFrameCounter = 0;
    Engine::SavingGame = true;
}

void playOn() {
    Engine::AutoSavePending = false;
    Engine::RestartGame();
    hide(childOf(menu(), "mcSaving"));
}

// The old game is still there. After an autosave play goes on, else the menu can be used.
void saveFailed() {
    Main::Log("3.b");
    Main::tellSaveFailed();
    if (Engine::AutoSavePending) return playOn();
    Engine::SavingGame = Engine::ExitAfterSave = false;
    Engine::SaveFailed = true;
    Engine::NewVersionSaved = Engine::NewVersion;
    hide(childOf(menu(), "mcSaving"));
    call(menu(), "addMenuHandlers");
    call(menu(), "showMenuButtons", {true});
    useMenu();
}

// The saving sign is drawn once before the save takes its time.
int save() {
    if (Engine::SaveFrameCounter != 1) {
        ++Engine::SaveFrameCounter;
    } else if (Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Failed) {
        saveFailed();
    } else if (Engine::ExitAfterSave) {
        Engine::StopTicking();
        Engine::SaveLog();
        if (Main::host) Main::host->exit(0);
        return exiting;
    } else {
        playOn();
    }
    return held;
}

// A player who has left the game may never come back to this run of it.
void saveForLeavingPlayer() {
    if (!std::exchange(Engine::SaveWhenPaused, false)) return;
    if (!savesByItself()) return;
    if (Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Failed) Main::tellSaveFailed();
}

void pauseIsComplete() {
    Main::Log("-----------JUEGO PAUSADO!!!!!!!!!!!!!!!!!!!!!!!!!!");
    Engine::AutoSavePending ? startAutoSave() : useMenu();
    Engine::ExitMenuOpening = false;
    Engine::PauseStep = 3;
    if (Engine::FullPause) Engine::NotifyEvent("PAUSING", true);
    saveForLeavingPlayer();
}

void stepPause() {
    if (Engine::PauseStep == 2) return pauseIsComplete();
    if (Engine::PauseStep == 3) return saveForLeavingPlayer();
    if (!Engine::FullPause) {
        Engine::RemoveMouseListenersEngine();
        Engine::PauseStep = 2;
        return;
    }
    Engine::NotifyEvent("PAUSING", true);
    if (Engine::PauseStep++ == 0) return;
    freezeMovies();  // what the last frames have set going
    Engine::NotifyEvent("PAUSING", true);
    Engine::RemoveMouseListenersEngine();
}

}  // namespace

void Engine::HandleBackPressed() {
    if (ExitMenuOpening || SavingGame) return Main::Log("sale de HandleBackPressed por  1");
    BackPressed = true;
    if (isShown(menu())) Main::setFrameRate(GameFrameRate);  // an open menu has slowed the stage
}

// The menu is drawn once before the stage slows down.
void Engine::ControlBackPressedDuringLoad() {
    if (Main::_stage) Main::_stage->setFocus(nullptr);
    if (!menu()) BackPressed = false;  // it comes with the title
    if (!BackPressed) return;
    if (ExitMenuOpening) {
        Main::setFrameRate(ratePaused);
        BackPressed = ExitMenuOpening = false;
    } else if (isShown(menu())) {
        ToggleExitMenu();
        MusicOn();
        BackPressed = false;
    } else {
        ToggleExitMenu();
        MusicOff();
        ExitMenuOpening = true;
    }
}

void Engine::ToggleExitMenu() {
    if (!isShown(menu())) {
        call(menu(), "openMenu");
    } else {
        call(menu(), "removeMenuHandlers");
        hide(menu());
    }
}

int Engine::ControlBackPressedMobile() {
    if (SavingGame && isShown(menu())) return save();
    if (std::exchange(SavingGame, false)) return playing;
    if (BackPressed) {
        if (GameState == STATE_PAUSED) {
            RestartGame();
        } else {
            ExitMenuOpening = true;
            PauseGame();
        }
        BackPressed = false;
        NotifyEvent("PAUSING", true);
        return held;
    }
    if (GameState != STATE_PAUSED) return playing;
    stepPause();
    return held;
}

void Engine::CheckAppDeactivate() {
    if (!AppDeactivate || ExitMenuOpening || SavingGame) return;
    AppDeactivate = false;
    SaveWhenPaused = GameState != STATE_LOADING;
    AutoSavePending = false;  // this pause serves for it
    if (!isShown(menu())) HandleBackPressed();
}

// Escape has one meaning a press: it quits a dialogue, else it does what the back key does. A press right
// after another is a bounce, or a key that is held down: it counts once, when the key goes up, and the
// picture shows that meanwhile.
void Engine::OnBackKeyDown(stage::Event& event) {
    if (AdShowing) return swallow(event);
    if (!isBackKey(event.key) || GameOver) return;
    event.prevented = true;
    if (event.key == int(stage::Key::Escape) && dialogueCanBeQuit()) return QuitDialog();

    const double now = secondsNow();
    BackKeyRepeat = now - std::exchange(LastBackKeyTime, now) < bounceSeconds;
    Main::Log("Presiono tecla BACK!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!", true);
    if (BackKeyRepeat)
        Main::Root->setAlpha(0.5);
    else
        HandleBackPressed();
}

void Engine::OnBackKeyUp(stage::Event& event) {
    if (AdShowing) swallow(event);
    if (!isBackKey(event.key) || !std::exchange(BackKeyRepeat, false)) return;
    Main::Root->setAlpha(1);
    if (!AdShowing) HandleBackPressed();
}

void Engine::OnSetupGameMouseDown(stage::Event& event) {
    const Clip* button = Main::child("mcSetupGame");
    if (AdShowing || !button || !button->hitsShape(Main::_stage->pointer())) return;
    HandleBackPressed();
    swallow(event);
}
