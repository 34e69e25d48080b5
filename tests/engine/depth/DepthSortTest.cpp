/*
 * Checks who is drawn over whom once the engine has sorted a room. `Furniture` adds a table and a
 * chair to WalkRoom; tests move the hero with `sortAt`, which sorts at once without running a
 * frame, and compare places in the room's child list. Later tests add sort rules and a second
 * character. Since a sort may leave clips where they are, the order before it matters, and several
 * tests set it on purpose.
 */
#include <gtest/gtest.h>

#include "tests/engine/WalkRoom.h"

namespace {

// Things that reach down to the floor, where the hero's feet can touch them. The front of each is a line at
// the height where it stands.
struct Furniture : WalkRoom {
    // The front is the lowest 20 of an 80 x 80 picture. The table at (300, 400) has its front at x
    // 260 to 340 and y 380 to 400, the chair at (340, 410) at x 300 to 380 and y 390 to 410. The
    // positions in the tests are chosen against these numbers.
    Furniture() {
        clip("Mesa")
            .child("MesaGraph", "mcGraph")
            .child("MarkerBox", "mcFront", {.x = -40, .y = -20, .scaleX = 80, .scaleY = 20});
        clip("MesaGraph").box({-40, -80, 80, 80});
        clips->child("Mesa", "mcMesa", {.x = 300, .y = 400}).child("Mesa", "mcSilla", {.x = 340, .y = 410});
    }
    void begin() {
        WalkRoom::begin();
        table = Engine::CreateItem("mcMesa", "MESA", "W");
        chair = Engine::CreateItem("mcSilla", "SILLA", "W");
        // WalkRoom::begin has indexed already, but before these two items existed.
        index();
    }
    // The hero's feet are 30 x 10.
    void sortAt(double x, double y) const {
        hero->mc->setPosition(x, y);
        Engine::SortDepths();
    }
    // From the bottom to the top, as a higher index is drawn later.
    std::vector<std::string> order() const {
        std::vector<std::string> names;
        for (int i = 0; i < scene->Movie->childCount(); ++i)
            names.push_back(scene->Movie->childAt(i)->name());
        return names;
    }
    Item *table = nullptr, *chair = nullptr;
};

}  // namespace

TEST(DepthSort, TheHeroPassesBehindAndInFrontOfATable) {
    Furniture play;
    play.begin();
    EXPECT_FALSE(play.isAbove(play.hero, play.table));
    play.sortAt(270, 385);
    EXPECT_TRUE(play.isAbove(play.hero, play.table)) << "his feet touch its front";
    // At y 340 he is within the table's picture, which spans 320 to 400, but clear of its front,
    // so he goes behind it.
    play.sortAt(270, 340);
    EXPECT_FALSE(play.isAbove(play.hero, play.table));
    // Put on top by hand and then moved to x 100, away from the table, he has to stay on top: the
    // sort leaves alone what he doesn't touch.
    play.scene->Movie->setChildIndex(play.hero->mc, play.scene->Movie->childCount() - 1);
    play.sortAt(100, 340);
    EXPECT_TRUE(play.isAbove(play.hero, play.table)) << "what he doesn't touch stays as it is";
}

// Else a thing would flicker for one frame.
TEST(DepthSort, OnePassIsEnough) {
    Furniture play;
    play.begin();
    for (const std::string_view first : {"mcMesa", "mcSilla"}) {
        // At x 320 the three heights lie above both fronts, in the table's front alone (386) and
        // in both (396).
        for (const double y : {340, 386, 396}) {
            Clip* room = play.scene->Movie;
            // The hero starts at the bottom and one piece of furniture on top, so the single pass
            // has real work to do from two different orders.
            room->setChildIndex(play.hero->mc, 0);
            room->child(first)->bringToTop();
            play.sortAt(320, y);
            const auto once = play.order();
            play.sortAt(320, y);
            EXPECT_EQ(play.order(), once) << first << " at " << y;
        }
    }
}

TEST(DepthSort, SomeThingsAreAlwaysInFrontAndSomeNever) {
    Furniture play;
    play.begin();
    play.table->AlwaysForward = play.chair->AlwaysBackward = true;
    play.sortAt(100, 480);
    EXPECT_TRUE(play.isAbove(play.table, play.hero));
    EXPECT_TRUE(play.isAbove(play.hero, play.chair));
    // For the character this outranks the table's own AlwaysForward, which had put it over him a
    // moment ago.
    Engine::CharacterAlwaysForward = true;
    play.sortAt(100, 480);
    EXPECT_TRUE(play.isAbove(play.hero, play.table));
    Engine::CharacterAlwaysForward = false;
    // With sorting off the last order stays. Otherwise the table would come back over him, as in
    // the first check.
    Engine::VisibilityDisabled = true;
    play.sortAt(100, 480);
    EXPECT_TRUE(play.isAbove(play.hero, play.table));
}

TEST(DepthSort, ARuleKeepsItsThingsInOrderWithoutMovingThemAcrossTheHero) {
    Furniture play;
    play.begin();
    SortRule* rule = play.scene->AddSortRule("RULE");
    rule->AddItemByName("MESA");
    rule->AddItemByName("SILLA");
    // No item has this name, so it isn't counted: two things remain, with one bucket more than
    // there are things.
    rule->AddItemByName("NADA");
    EXPECT_EQ(rule->Items.count(), 2);
    EXPECT_EQ(rule->Buckets.size(), 3U);

    play.sortAt(320, 340);  // behind both
    EXPECT_TRUE(play.isAbove(play.table, play.chair));
    EXPECT_TRUE(play.isAbove(play.chair, play.hero));
    play.sortAt(320, 375);  // in front of the table alone
    // The chair stays over him while the table drops beneath, so table and chair have changed
    // places since the check before.
    EXPECT_TRUE(play.isAbove(play.chair, play.hero));
    EXPECT_TRUE(play.isAbove(play.hero, play.table));
    rule->Enabled = false;
    play.sortAt(320, 340);
    EXPECT_TRUE(play.isAbove(play.table, play.hero));
}

// Else the chair would jump in front of him as soon as he touches it, too.
TEST(DepthSort, ARuleDecidesAboutItsThingsTogetherThoughHeTouchesOnlyOne) {
    for (const bool ruled : {false, true}) {
        Furniture play;
        play.begin();
        // Far to the right, so that at x 270 the hero touches the table alone. The chair's stored
        // rectangle has to be refreshed after the move.
        play.chair->mc->setPosition(600, 410);
        play.chair->UpdateGraphRect();
        if (ruled) {
            SortRule* rule = play.scene->AddSortRule("RULE");
            rule->AddItemByName("MESA");
            rule->AddItemByName("SILLA");
        }
        // He starts above both, so whatever ends up over him was moved there by the sort.
        play.hero->mc->bringToTop();
        play.sortAt(270, 340);
        EXPECT_TRUE(play.isAbove(play.table, play.hero));
        // Without the rule the chair stays below him; with it, it follows the table.
        EXPECT_EQ(play.isAbove(play.chair, play.hero), ruled);
    }
}

TEST(DepthSort, SeveralPeopleStandByTheirHeightAmongTheThingsOfTheRule) {
    Furniture play;
    play.begin();
    play.scene->MultiCharacterSort = true;
    SortRule* rule = play.scene->AddSortRule("RULE");
    rule->AddItemByName("MESA");  // its front begins at y 380
    rule->ProcessAllItems = true;
    play.scene->collectSortCharacters();
    // Both ways of sorting have to give the same order.
    for (const bool byScene : {true, false}) {
        play.scene->UseSceneSort = byScene;
        // The monkey at y 350 is behind the front that begins at 380, the hero at 420 before it.
        // Moved to 450 below, the monkey comes out in front of the hero too.
        play.monkey->mc->setPosition(300, 350);
        play.sortAt(300, 420);
        EXPECT_TRUE(play.isAbove(play.hero, play.table));
        EXPECT_TRUE(play.isAbove(play.table, play.monkey));
        play.monkey->mc->setPosition(300, 450);
        play.sortAt(310, 420);
        EXPECT_TRUE(play.isAbove(play.monkey, play.hero));
        EXPECT_TRUE(play.isAbove(play.hero, play.table));
    }
    play.scene->UseSceneSort = true;
    play.hero->AlwaysForward = true;
    // By height, y 320 would put him behind the monkey at 450, so only the flag can bring him to
    // the front.
    play.sortAt(310, 320);
    EXPECT_TRUE(play.isAbove(play.hero, play.monkey));
    EXPECT_TRUE(play.isAbove(play.hero, play.chair)) << "they stand on top of everything else";
}
