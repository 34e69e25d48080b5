/*
 * Shows the walk grid over a WalkRoom and checks its size, that clicks pass through it and that it
 * empties when hidden.
 */
#include <gtest/gtest.h>

#include "tests/engine/WalkRoom.h"

TEST(GridView, LiesOverTheRoomUntilItIsHidden) {
    WalkRoom play;
    play.begin();
    Engine::ShowWalkGrid(true);
    const Clip* overlay = play.scene->Movie->get(property::GridOverlay).clip();
    ASSERT_NE(overlay, nullptr);
    // 114 columns of 7 make 798, just short of the room's 800.
    EXPECT_NEAR(overlay->width(), 114 * 7, 1);
    EXPECT_NE(play.stage->clipAt({300, 400}), overlay);
    Engine::HideWalkGrid();
    EXPECT_EQ(overlay->width(), 0);
}

TEST(GridView, InTheDebugViewFramesTheMarkersOfThings) {
    WalkRoom play;
    play.begin();
    play.crate->mc->setY(100);  // on the wall, above the grid
    play.run(TEST_MODE, "", true);
    Engine::RefreshWalkGrid();
    EXPECT_LT(play.scene->Movie->get(property::GridOverlay).clip()->bounds(nullptr).y, 110);
}
