/*
 * Checks where log lines go, how they are written and how the panel shows them. The fixture begins
 * outside the game, where lines land in the boot log; `enterGame` swaps the root for a clip on
 * frame 7, after which they land in the game log.
 */
#include <gtest/gtest.h>

#include "engine/debug/DebugLog.h"
#include "tests/World.h"

// The game's frame is the seventh of the main timeline.
class DebugLogTest : public ::testing::Test {
  protected:
    DebugLogTest() {
        world.clip("Seven", 7);
        world.clip("Log").text({});
        world.main().child("Log", "txtLog");
        world.start();
        Main::logEnabled = Main::SaveLogEnabled = true;
        // The number that appears as ENTERFRAME=12 in the expected lines.
        Engine::NewVersion = 12;
    }
    void enterGame() {
        Main::Root = world.stage->create("Seven");
        Main::Root->gotoAndStop(7);
    }
    World world;
};

TEST_F(DebugLogTest, KeepsTheGameApartFromWhatCameBefore) {
    Main::Log("menu");
    enterGame();
    Main::Log("uno");
    Main::Log("uno", false, true);
    Main::Log("dos");
    EXPECT_EQ(DebugLog::bootLog, "menu\r\n");
    EXPECT_EQ(DebugLog::gameLog, "uno( ENTERFRAME=12)\r\ndos( ENTERFRAME=12)\r\n");
    EXPECT_EQ(DebugLog::lastMessage, "dos");
}

// The expected number is taken from __LINE__ - 1, so the expectation has to stay on the line
// directly below the call.
TEST_F(DebugLogTest, TellsWhereALineComesFromWhenItShould) {
    DebugLog::appendStackLocation = true;
    Main::Log("uno");
    EXPECT_EQ(DebugLog::bootLog, "uno ....[DebugLogTest.cpp:" + std::to_string(__LINE__ - 1) + "]\r\n");
}

TEST_F(DebugLogTest, StaysWithinItsSize) {
    enterGame();
    // 40 messages of 1000 make at least 40000 characters, well over the 30000 that may remain.
    for (int i = 0; i < 40; ++i) Main::Log(std::string(1000, 'x'));
    EXPECT_EQ(DebugLog::gameLog.size(), 30000u);
    EXPECT_TRUE(DebugLog::gameLog.ends_with("\r\n"));
}

TEST_F(DebugLogTest, KeepsNothingUnlessItMaySave) {
    Main::SaveLogEnabled = false;
    Main::Log("uno");
    EXPECT_EQ(DebugLog::bootLog, "");
    EXPECT_EQ(DebugLog::lastMessage, "uno");
}

TEST_F(DebugLogTest, ThePanelShowsIt) {
    Clip* panel = world.root->child("txtLog");
    panel->setVisible(false);
    Main::Log("uno");
    DebugLog::toggleLogPanel();
    EXPECT_TRUE(panel->visible());
    Main::Log("dos");
    // The panel adds one more line break after the log's own.
    EXPECT_EQ(panel->text(), "uno\r\ndos\r\n\r\n");
    DebugLog::toggleLogPanel();
    EXPECT_FALSE(panel->visible());
}
