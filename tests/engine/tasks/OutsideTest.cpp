/*
 * Checks that tasks for adverts and sharing finish at once when there is nothing to show, so that
 * the game is not held up.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskShowAd, IsPassedOverWhileAdvertsAreOff) {
    OneRoom play;
    play.begin();
    EXPECT_EQ(play.run(SHOW_AD, "", "")->State, Task::Finished);
    EXPECT_FALSE(Engine::AdShowing);
}

TEST(TaskShare, AMovieWithoutAPanelHoldsNobody) {
    OneRoom play;
    play.begin();
    Engine::ShareAllowed = true;
    EXPECT_EQ(play.run(FACEBOOK_SHARE, "", "")->State, Task::Finished);
}
