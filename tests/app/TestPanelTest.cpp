#include "tests/app/RealGame.h"

namespace {

void click(RealGame& game, std::string_view button) {
    game.host.click(Main::child(button)->bounds(nullptr).centre());
}

TEST(TestPanel, only_the_test_version_has_buttons) {
    RealGame game;
    game.play();
    EXPECT_FALSE(Main::child("btn150FPS"));
}

TEST(TestPanel, the_chosen_speed_outlasts_a_pause) {
    RealGame game;
    Main::TestVersion = true;
    game.play();
    click(game, "btn150FPS");
    EXPECT_TRUE(game.shown("mcFastTestingBorder150"));
    EXPECT_FALSE(game.shown("mcFastTestingBorder25"));

    click(game, "btnPauseGame");
    game.host.frames(5);
    EXPECT_TRUE(game.shown("btnContinueGame"));
    EXPECT_FALSE(game.shown("btnPauseGame"));
    click(game, "btnContinueGame");
    game.host.frames(5);
    EXPECT_TRUE(game.shown("btnPauseGame"));
    EXPECT_EQ(game.host.stage().frameRate(), 150);
    EXPECT_EQ(Engine::GameFrameRate, 150);
}

}  // namespace
