#include "engine/save/AutoSave.h"
#include "engine/save/Storage.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// What the game does when the player leaves it, comes back, or closes it; and the log, for developers.

namespace {

std::string logFile(std::string_view name) { return Storage::GameFolder() + std::string(name); }

// The log of the run before
void keepOldLog() {
    Main::Log("Copiamos el anterior a otro nombre");
    Storage::SaveFile(logFile("log_2.txt"), Storage::LoadFile(logFile("log.txt")).value_or(""));
}

// At once, for there may be no further frame. A game that goes on is as it was.
bool saveNow() {
    const bool played = Engine::GameState == Engine::STATE_RUNNING;
    if (played) Engine::PauseGame();
    const bool saved = Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Done;
    if (played && !saved) Engine::RestartGame();
    return saved;
}

}  // namespace

void Engine::SaveLog() {
    if (!Main::SaveLogEnabled) return;
    if (std::exchange(Storage::FirstLogSave, false)) keepOldLog();
    Main::Log("Antes de SaveFile2");
    const std::string text = DebugLog::bothLogs();
    for (const std::string& folder : {Storage::GameFolder(), Storage::PlayerFolder()})
        Storage::SaveFile(folder + "log.txt", text);
}

void Engine::OnAppActivate(stage::Event&) {
    if (std::exchange(Engine::BackOnActivate, false)) Engine::HandleBackPressed();
}

void Engine::OnAppDeactivate(stage::Event&) {
    Main::Log("Main.Engin_.AppDeactivate=" + Value(Engine::AppDeactivate).text());
    const Clip* menu = Main::child("mcExit");
    if (!menu) return;
    Engine::AppDeactivate = true;  // an open menu may be that of a save, after which play would go on
    if (!menu->visible()) Engine::HandleBackPressed();
    Main::Log("--------Se desactiva la aplicacion!!!!!!!!!!!!!!!!", true);
    SaveLog();
}

// Closing the window is like the menu's exit: the game is saved. When that fails the player is told, and the
// window stays; the host closes it the next time in any case.
void Engine::onApplicationExiting(stage::Event& event) {
    Main::Log("onApplicationExiting!!!!!!!!!!!!!", true);
    SaveLog();
    event.stopped = true;
    const bool played = gameRuns() && !GameOver && !ContinueGame;
    if (!played || !savesByItself() || saveNow()) return;
    event.prevented = true;
    Main::tellSaveFailed();
}
