#include <gtest/gtest.h>

#include <initializer_list>
#include <string>

#include "host/script/PeopleWatch.h"
#include "tests/engine/FullScreen.h"

namespace {

// What the watch finds when everybody is shown and hidden by turns, for so many frames each.
std::string faultAfter(std::initializer_list<int> turns) {
    FullScreen play;
    play.begin();
    PeopleWatch watch(play.stage->movie());
    bool shown = true;
    for (const int frames : turns) {
        for (const Item* who : {play.ana, play.tobal}) who->mc->setVisible(shown);  // both are drawn alike
        shown = !shown;
        for (int i = 0; i < frames; ++i) {
            play.frames(1);
            watch.look();
        }
    }
    return watch.fault();
}

TEST(PeopleWatch, LetsPeopleComeAndGo) { EXPECT_EQ(faultAfter({5, 10, 5}), ""); }

TEST(PeopleWatch, TellsWhoIsGoneOrThereForAMoment) {
    EXPECT_TRUE(faultAfter({5, 2, 1}).ends_with(" vanishes for a moment, frames: 2"));
    EXPECT_TRUE(faultAfter({5, 10, 2, 1}).ends_with(" shows up for a moment, frames: 2"));
}

}  // namespace
