/*
 * Plays the game through a simulated host and presses the buttons of the test version: speed,
 * pause, save and load, log. The tests that need these buttons set Main::TestVersion after
 * RealGame is built and before play or start, while the first leaves the flag alone and expects no
 * button. Results are read from the clips on the main timeline, from the stage and from the
 * Engine's shared state.
 */
#include <set>

#include "tests/app/RealGame.h"

namespace {

// bounds(nullptr) measures on the stage, where the host clicks too. The button must exist, as the
// pointer is followed unchecked.
void click(RealGame& game, std::string_view button) {
    game.host.click(Main::child(button)->bounds(nullptr).centre());
}

TEST(TestPanel, OnlyTheTestVersionHasButtons) {
    RealGame game;
    game.play();
    EXPECT_FALSE(Main::child("btn150FPS"));
}

TEST(TestPanel, NoButtonLiesOverAnotherOnTheTitle) {
    RealGame game;
    Main::TestVersion = true;
    game.start();
    game.until([] { return Main::child("mcPresentation"); });
    std::set<std::pair<double, double>> places;
    for (int i = 0; i < Main::Root->childCount(); ++i) {
        const Clip* button = Main::Root->childAt(i);
        if (!button->visible() || !button->child("txtLabel")) continue;
        // emplace gives false in `second` when the pair is in the set already, so the later of two
        // buttons at one place is named.
        EXPECT_TRUE(places.emplace(button->x(), button->y()).second) << button->name();
    }
    // Without this the loop would also pass if it found no buttons.
    EXPECT_GT(places.size(), 10u);
}

TEST(TestPanel, TheChosenSpeedOutlastsAPause) {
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
    // The stage's rate and the one the engine keeps are separate values, and both must be 150
    // after the pause.
    EXPECT_EQ(game.host.stage().frameRate(), 150);
    EXPECT_EQ(Engine::GameFrameRate, 150);
}

TEST(TestPanel, WhatMovesAsTheGameIsSavedMovesAfterItIsLoaded) {
    RealGame game;
    Main::TestVersion = true;
    game.play();
    Engine::PauseGame();
    // The count of frozen clips stands for what was moving; it is taken again after loading.
    const auto frozen = Engine::FrozenMovies.count();
    Engine::RestartGame();
    click(game, "btnScan");
    click(game, "btnRead");
    game.host.frames(1);
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
    Engine::PauseGame();
    EXPECT_EQ(Engine::FrozenMovies.count(), frozen);
}

TEST(TestPanel, TheLogOpensSelectedAndBeginsWithTheLoaders) {
    RealGame game;
    Main::TestVersion = Main::logEnabled = true;
    game.play();
    // %25 and %21 are escapes for "%" and "!", so the log's first line shows that the text was
    // decoded.
    Main::Root->set("LoaderLog", "100%25 en 2 s%21");
    click(game, "btnShowVis");
    click(game, "btnShowLog");
    const std::string log = Main::child("txtLog")->text();
    EXPECT_TRUE(log.starts_with("100% en 2 s!\n-------------------------------------\n"))
        << log.substr(0, 99);
    EXPECT_NE(log.find("SortType=FRONT"), log.npos);
    click(game, "btnShowLog");
    click(game, "btnShowLog");
    EXPECT_EQ(Main::child("txtLog")->text(), log) << "once";
    const size_t selected = game.host.stage().draw().size();
    Main::child("txtLog")->setText(log + " ");
    EXPECT_GT(game.host.stage().draw().size(), selected) << "each letter has its rim again";
}

}  // namespace
