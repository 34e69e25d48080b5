/*
 * Sends the window's events to a running game and checks what becomes of the saved game, the
 * window and the player's message. Each test starts with a game in play and no saved file, on
 * files kept in memory.
 */
#include <gtest/gtest.h>

#include "tests/engine/save/SavedWorld.h"

namespace {

struct LifeCycle : testing::Test {
    LifeCycle() {
        world.play();
        Main::tellSaveFailed = [this] { ++told; };
    }
    // True if the window may close: tell answers true when the game holds the event back.
    bool close() const { return !world.game->stage->tell(stage::EventType::Exiting); }
    SavedWorld world;
    int told = 0;
};

}  // namespace

TEST_F(LifeCycle, ClosingTheWindowSavesTheGame) {
    Engine::AddFlag("LLAVE");
    EXPECT_TRUE(close());
    world.goOn();
    EXPECT_TRUE(Engine::HasFlag("LLAVE"));
}

TEST_F(LifeCycle, ClosingWithoutAutosaveLeavesTheSavedGameAlone) {
    Engine::AutoSave = false;
    EXPECT_TRUE(close());
    // No file was there before, so none may be there now.
    EXPECT_FALSE(world.host.readFile(Storage::slotFile()));
}

TEST_F(LifeCycle, WhenNothingCanBeSavedTheWindowStaysAndThePlayerIsTold) {
    Main::host = nullptr;
    EXPECT_FALSE(close());
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
    EXPECT_FALSE(world.game->menu()->visible());
}

TEST_F(LifeCycle, APlayerWhoTurnsToAnotherWindowFindsTheGamePaused) {
    world.game->stage->tell(stage::EventType::Deactivate);
    world.game->frames(5);
    EXPECT_EQ(Engine::GameState, Engine::STATE_PAUSED);
    EXPECT_TRUE(world.host.readFile(Storage::slotFile()));
}

TEST_F(LifeCycle, TheLogOfTheLastRunIsKept) {
    Main::logEnabled = Main::SaveLogEnabled = true;
    const std::string folder = "tobal_vexo_game/";
    world.host.replaceFile(folder + "log.txt", "the last run");
    Engine::SaveLog();
    // The first call moves the old log to log_2.txt. The second must not do so again, or this
    // run's own log would replace the last one.
    Engine::SaveLog();
    EXPECT_EQ(world.host.readFile(folder + "log_2.txt"), "the last run");
    for (const char* log : {"log.txt", "Player1/log.txt"})
        EXPECT_NE(world.host.readFile(folder + log)->find("Antes de SaveFile2"), std::string::npos);
}
