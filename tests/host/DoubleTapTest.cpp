/*
 * Checks when a second tap close after the first is ignored: when the clip under the finger has
 * changed in between. The same clip, a longer pause or another place lets it count.
 */
#include <gtest/gtest.h>

#include "host/DoubleTap.h"
#include "tests/stage/MovieBuilder.h"

TEST(DoubleTap, IsOneTapForWhatTheFirstHasBroughtUnderTheFinger) {
    MovieBuilder builder;
    builder.clip("Box").box({0, 0, 100, 100});
    builder.clip("Main").child("Box", "below").child("Box", "above").child("Box", "beside", {.x = 110});
    const stage::Movie movie = builder.build();
    stage::Stage stage(movie);
    stage::Clip* above = stage.setRoot("Main")->child("above");
    DoubleTap taps;
    EXPECT_TRUE(taps.counts(stage, {50, 50}, 10));
    EXPECT_TRUE(taps.counts(stage, {52, 49}, 10.2)) << "two digits are two";
    above->setVisible(false);
    // Hiding the upper box brings the lower one under the finger 0.2 seconds after the last tap.
    EXPECT_FALSE(taps.counts(stage, {50, 50}, 10.4));
    EXPECT_TRUE(taps.counts(stage, {50, 50}, 10.7)) << "a new tap";
    above->setVisible(true);
    // Just 0.1 seconds later, but on the box that begins at 110.
    EXPECT_TRUE(taps.counts(stage, {150, 50}, 10.8)) << "elsewhere";
}
