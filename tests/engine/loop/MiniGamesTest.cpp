/*
 * Checks how mini games go through their states, seen through the callbacks they were given, and
 * how the end of an advert moves the time of the last save.
 */
#include <gtest/gtest.h>

#include "tests/World.h"

TEST(MiniGames, ThoseThatPlayArePausedAndSayThemselvesWhenTheyPlayAgain) {
    World world;
    std::string heard;
    // Makes a callback that adds its word to heard, so the text keeps the order of the calls.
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
    Engine::RestartMiniGames();
    Engine::ProcessMiniGames();
    // The restart brings "go" but no step; steps come again only after the game itself has set
    // this state.
    game->State = MiniGame::PLAYING;
    Engine::ProcessMiniGames();
    Engine::ResetMiniGames();
    EXPECT_EQ(heard, "step pause go step reset ");
    EXPECT_EQ(game->State, MiniGame::IDLE);
}

TEST(Adverts, PostponeTheAutosaveUnlessItIsLongOverdue) {
    struct {
        // The current frame is 7000. The saved frame moves on by 600 but not past it: 1000 becomes
        // 1600, 6800 becomes 7000. At 320 seconds nothing moves, so the save comes without further
        // delay.
        double sinceSave;
        int savedBefore, savedAfter;
    } const cases[] = {{295, 1000, 1600}, {310, 1000, 1600}, {320, 1000, 1000}, {5, 6800, 7000}};
    for (const auto& one : cases) {
        World world;
        world.clip("Frames", 2);
        world.start();
        Main::Root = world.stage->create("Frames");
        Main::Root->gotoAndStop(2);  // the first frame is the preloader's
        Engine::AdShowing = true;
        Engine::NewVersion = 7000;
        Engine::SecondsSinceSave = one.sinceSave;
        Engine::NewVersionSaved = one.savedBefore;
        Engine::IMA_ResumeGame();
        EXPECT_EQ(Engine::NewVersionSaved, one.savedAfter) << one.sinceSave;
        EXPECT_FALSE(Engine::AdShowing);
    }
}
