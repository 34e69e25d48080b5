#include "host/script/PeopleWatch.h"

#include <gtest/gtest.h>

#include "tests/engine/FullScreen.h"

namespace {

TEST(PeopleWatch, TellsWhoVanishesForAMomentAndLetsPeopleGo) {
    FullScreen play;
    play.begin();
    PeopleWatch watch(play.stage->movie());
    const auto look = [&](int frames, bool shown) {
        for (const Item* who : {play.ana, play.tobal}) who->mc->setVisible(shown);  // both are drawn alike
        for (int i = 0; i < frames; ++i) {
            play.frames(1);
            watch.look();
        }
    };
    look(5, true);
    look(10, false);
    look(5, true);
    EXPECT_EQ(watch.fault(), "");
    look(2, false);
    look(1, true);
    EXPECT_TRUE(watch.fault().ends_with(" vanishes for a moment, frames: 2")) << watch.fault();
}

}  // namespace
