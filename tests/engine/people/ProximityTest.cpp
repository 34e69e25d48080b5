/*
 * Checks how a character's size follows his height on the stage, either between two lines or
 * between marker clips that carry a scale. The steps of a test build on each other, since a size
 * may simply be kept from the call before.
 */
#include <gtest/gtest.h>

#include "tests/engine/WalkRoom.h"

namespace {

// Lines at 400 and 200, as a room script has them, and a hero who began at `startY`
void setLines(WalkRoom& play, double startY) {
    play.scene->HasProximityLines = true;
    play.scene->ProximityLineFront = play.crate->mc;
    play.scene->ProximityLineBottom = play.monkey->mc;
    play.crate->mc->setY(400);
    play.monkey->mc->setY(200);
    play.hero->StartY = startY;
}

double sizeAt(WalkRoom& play, double y, bool force = false) {
    play.hero->mc->setY(y);
    Engine::ProcessProximity(play.hero->mc, force);
    return play.hero->mc->scaleY();
}

}  // namespace

TEST(Proximity, WhoComesFromTheFrontShrinksBetweenTheLines) {
    WalkRoom play;
    play.begin();
    setLines(play, 450);
    EXPECT_DOUBLE_EQ(sizeAt(play, 450), 1);
    // 300 is halfway from 400 to 200, so he has lost half of 0.15: 1 - 0.075 = 0.925.
    EXPECT_DOUBLE_EQ(sizeAt(play, 300), 0.925);
    EXPECT_DOUBLE_EQ(sizeAt(play, 200), 0.85);
    EXPECT_DOUBLE_EQ(sizeAt(play, 300), 0.925);
    EXPECT_DOUBLE_EQ(sizeAt(play, 150), 0.925) << "beyond the far line the size stays";
    // Force works out the size beyond the line too, and it stops at the value of the line itself,
    // 0.85.
    EXPECT_DOUBLE_EQ(sizeAt(play, 150, true), 0.85);
}

TEST(Proximity, WhoComesFromTheBackGrowsAndStaysMirrored) {
    WalkRoom play;
    play.begin();
    setLines(play, 150);
    play.hero->mc->setScaleX(-1);
    EXPECT_DOUBLE_EQ(sizeAt(play, 150), 1);
    EXPECT_DOUBLE_EQ(sizeAt(play, 300), 1.075);
    EXPECT_DOUBLE_EQ(sizeAt(play, 450, true), 1.15);
    EXPECT_DOUBLE_EQ(play.hero->mc->scaleX(), -1.15);
    play.scene->ProximityLineBottom = play.crate->mc;
    // With both lines at 400 there is no distance to divide by, and the size falls back to 1.
    EXPECT_DOUBLE_EQ(sizeAt(play, 300), 1) << "two lines at one height";
}

TEST(Proximity, CopiesAtSeveralHeightsTellTheSizeThere) {
    WalkRoom play;
    play.clips->child("MarkerBox", "mcProximity1", {.y = 500})
        .child("MarkerBox", "mcProximity2", {.y = 300, .scaleX = 0.8F, .scaleY = 0.8F})
        .child("MarkerBox", "mcProximity3", {.y = 200, .scaleX = 0.6F, .scaleY = 0.6F});
    play.begin();
    play.hero->SetProximityMovies("mcProximity1;mcProximity2;mcProximity3");
    // Between two markers the size is interpolated: 400 is halfway from 500 (1) to 300 (0.8),
    // which gives 0.9. Above and below all markers the nearest one counts. The tolerance is needed
    // because the scales are floats.
    const std::pair<double, double> sizes[] = {{600, 1}, {400, 0.9}, {250, 0.7}, {100, 0.6}};
    for (const auto& [y, size] : sizes) EXPECT_NEAR(sizeAt(play, y), size, 1e-6) << "at " << y;
}
