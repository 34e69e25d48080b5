/*
 * Registers mini-games and passes the engine's pause, process, restart and reset calls on to their
 * hooks. The state decides which games are called, and each hook is tested first because calling
 * an empty std::function throws.
 */
#include "engine/scene/MiniGame.h"

#include "engine/state/Engine.h"

MiniGame* Engine::AddMiniGame(std::string_view name, MiniGameHooks game) {
    return MiniGames.make(name, std::move(game));
}

MiniGame* Engine::FindMiniGame(std::string_view name) {
    return MiniGames.first([name](const MiniGame& game) { return game.Name == name; });
}

void Engine::PauseMiniGames() {
    for (MiniGame* game : MiniGames) {
        // Only playing games become paused, so a later restart does not wake idle ones.
        if (game->State != MiniGame::PLAYING) continue;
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
        // Runs in each state. IDLE is set after the hook and so overrides a state the hook may
        // have set.
        if (game->Movie.Reset) game->Movie.Reset();
        game->State = MiniGame::IDLE;
    }
}
