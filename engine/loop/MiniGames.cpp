/*
 * Keeps the mini-games, each with a state and optional hooks, and passes the engine's tick, pause,
 * resume and reset on to them. The state decides what a game receives: a playing one is processed
 * or paused, a paused one is restarted, and a reset reaches them all whatever they are doing. Data
 * slots and tips are registered here too.
 */
#include "engine/screens/Tips.h"
#include "engine/state/DataSlot.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

MiniGame* Engine::AddMiniGame(std::string_view name, MiniGameHooks game) {
    return MiniGames.make(name, std::move(game));
}

MiniGame* Engine::FindMiniGame(std::string_view name) {
    return MiniGames.first([name](const MiniGame& game) { return game.Name == name; });
}

void Engine::PauseMiniGames() {
    for (MiniGame* game : MiniGames) {
        if (game->State != MiniGame::PLAYING) continue;
        // The state changes even without a hook, so such a game is no longer processed either.
        if (game->Movie.Pause) game->Movie.Pause();
        game->State = MiniGame::PAUSED;
    }
}

void Engine::ProcessMiniGames() {
    for (const MiniGame* game : MiniGames)
        if (game->State == MiniGame::PLAYING && game->Movie.Process) game->Movie.Process();
}

// The game sets itself playing again.
void Engine::RestartMiniGames() {
    for (const MiniGame* game : MiniGames)
        if (game->State == MiniGame::PAUSED && game->Movie.Restart) game->Movie.Restart();
}

void Engine::ResetMiniGames() {
    for (MiniGame* game : MiniGames) {
        if (game->Movie.Reset) game->Movie.Reset();
        game->State = MiniGame::IDLE;
    }
}

DataSlot* Engine::AddData(std::string_view name) { return DataSlots.make(name); }

int Engine::FindDataIndex(std::string_view name) {
    if (const DataSlot* slot = DataSlots.first([name](const DataSlot& one) { return one.Name == name; }))
        return slot->Index;
    // An unknown name gives a log line and 0, which callers have to tell apart from a real index.
    Main::Log("No se encontró el elemento Data : " + std::string(name));
    return 0;
}

void Engine::AddTip(std::string_view id, std::string_view spanish, std::string_view english,
                    std::string_view flag, std::string_view secondFlag) {
    // Made with the first tip; later calls add to the same object.
    if (!TipsEngine) TipsEngine = std::make_shared<Tips>();
    TipsEngine->AddTip({std::string(id), std::string(spanish), std::string(english), std::string(flag),
                        std::string(secondFlag)});
}
