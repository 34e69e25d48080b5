/*
 * Drives the clock with a time set by hand and counts the frames it runs.
 */
#include <gtest/gtest.h>

#include "host/FrameClock.h"
#include "tests/stage/MovieBuilder.h"

namespace {

TEST(FrameClock, AComputerThatWasAsleepDoesNotCatchUp) {
    const stage::Movie movie = MovieBuilder().build();
    stage::Stage stage(movie, nullptr);
    stage.setFrameRate(25);
    int frames = 0;
    double time = 0;
    FrameClock clock([&] { return time; });
    clock.start();
    const auto framesAt = [&](double now) {
        time = now;
        frames = 0;
        clock.run(stage, [&] { return ++frames; });
        return frames - 1;
    };
    // A frame lasts 0.04 seconds: one is due by 0.041 and three by 0.121, two of them new. The
    // long gap up to 10 gives one frame instead of some 247, and counting goes on from there.
    EXPECT_EQ(framesAt(0.041), 1);
    EXPECT_EQ(framesAt(0.121), 2);
    EXPECT_EQ(framesAt(10), 1);
    EXPECT_EQ(framesAt(10.041), 1);
}

}  // namespace
