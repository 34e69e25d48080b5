/*
 * Follows one mini game through stepping, pausing, restarting and resetting, beside an idle one
 * without callbacks that must stay idle.
 */
#include <gtest/gtest.h>

#include "tests/World.h"

TEST(MiniGames, ThoseThatPlayArePausedAndSayThemselvesWhenTheyPlayAgain) {
    World world;
    std::string heard;
    const auto say = [&heard](const char* word) { return [&heard, word] { heard += word; }; };
    MiniGame* game = Engine::AddMiniGame(
        "TOPOS", {say("pause "), say("step "), say("go "), say("reset "), nullptr, nullptr});
    MiniGame* idle = Engine::AddMiniGame("NADA", {});
    game->State = MiniGame::PLAYING;

    Engine::ProcessMiniGames();
    Engine::PauseMiniGames();
    Engine::ProcessMiniGames();
    EXPECT_EQ(game->State, MiniGame::PAUSED);
    EXPECT_EQ(idle->State, MiniGame::IDLE);
    // Restarting calls "go" but does not set the state back to PLAYING. The game does that itself,
    // so the next ProcessMiniGames() adds no "step" until the state is set by hand.
    Engine::RestartMiniGames();
    Engine::ProcessMiniGames();
    game->State = MiniGame::PLAYING;
    Engine::ProcessMiniGames();
    Engine::ResetMiniGames();
    EXPECT_EQ(heard, "step pause go step reset ");
    EXPECT_EQ(game->State, MiniGame::IDLE);
}
