/*
 * Plays a small game in which saving can't succeed and checks what the player is left with. The
 * fixture takes the host away after loading and counts the calls of tellSaveFailed, and the tests
 * reach a save by the menu, by a lost focus and by the clock.
 */
#include <gtest/gtest.h>

#include "tests/engine/SmallGame.h"

// Without a host no file can be written.
class FailedSave : public ::testing::Test {
  protected:
    FailedSave() {
        game.load();
        Main::host = nullptr;
        Engine::LocalStorageEnabled = true;
        Main::tellSaveFailed = [this] { ++told; };
    }
    SmallGame game;
    int told = 0;
};

TEST_F(FailedSave, ByHandLeavesTheMenuUsable) {
    Engine::HandleBackPressed();
    game.frames(5);
    Engine::SavingGame = Engine::ExitAfterSave = true;  // as the menu's buttons do
    game.menu()->setMouse(false);
    game.frames(5);
    // One message after five frames: a failed save is not tried and told again in each frame.
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(Engine::SavingGame);
    EXPECT_FALSE(Engine::ExitAfterSave);
    EXPECT_EQ(Engine::GameState, Engine::STATE_PAUSED);
    EXPECT_TRUE(game.menu()->takesMouse());
    EXPECT_TRUE(Engine::SaveFailed) << "he may exit now";
    Engine::HandleBackPressed();
    game.frames(1);
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
}

TEST_F(FailedSave, WhileThePlayerIsAwayIsTriedAgainWhenHeExits) {
    game.stage->tell(stage::EventType::Deactivate);
    game.frames(5);
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(Engine::SaveFailed);
}

TEST_F(FailedSave, ByItselfLetsThePlayerPlayOnAndWaitsForItsNextTime) {
    // Puts the last save 6,000 behind, so that the next one is due while the game runs.
    Engine::NewVersionSaved = Engine::NewVersion - 300 * 20;
    game.frames(20);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
    // The failure starts the waiting time anew as well, or each following frame would tell the
    // player again.
    EXPECT_LT(Engine::SecondsSinceSave, 2);
}
