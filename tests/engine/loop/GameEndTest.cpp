/*
 * Checks that the game ends only if the main clip has the label for the end, and that play then
 * stands still.
 */
#include <gtest/gtest.h>

#include "tests/engine/SmallGame.h"

TEST(GameEnd, ComesOnlyWhereItCanBeShown) {
    SmallGame game;
    game.main().label("Fin", 1).child("Empty", "mcSkipIntroText");
    game.load();
    Engine::EndLabel = "Nada";
    Engine::FinishGame();
    EXPECT_FALSE(Engine::GameOver) << "the player plays on, and keeps his saved game";
    // NewVersion grows with each played frame, so it tells a running game from one that has
    // stopped.
    const int frame = Engine::NewVersion;
    game.frames(1);
    EXPECT_EQ(Engine::NewVersion, frame + 1);

    Engine::EndLabel = "Fin";
    Engine::FinishGame();
    EXPECT_TRUE(Engine::GameOver);
    EXPECT_FALSE(game.root->child("mcSkipIntroText")->visible());
    EXPECT_EQ(game.root->child("mcMain")->alpha(), 1);
    EXPECT_TRUE(Engine::WalkBlocked);
    EXPECT_FALSE(Inventario::Visible);
    game.frames(3);
    EXPECT_EQ(Engine::NewVersion, frame + 1);
}
