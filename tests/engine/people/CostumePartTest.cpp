/*
 * Checks that a costume part shows only while each test in its list, parted by semicolons, holds.
 * The tests look at the flags and at the sign of the clip's horizontal scale; a changed flag
 * reaches the clip without a frame in between.
 */
#include <gtest/gtest.h>

#include "engine/people/CostumePart.h"
#include "tests/engine/WalkRoom.h"

TEST(CostumePart, ShowsWhileAllItsTestsHold) {
    struct Case {
        std::string_view condition;
        bool unmirrored, mirrored;
    };
    const Case cases[] = {
        {"zapatos", true, true},  // a bare word is a flag, in capitals
        {"HAVE@GORRO", false, false},
        {"DONTHAVE@GORRO;ZAPATOS", true, true},
        {"DONTHAVE@ZAPATOS;ZAPATOS", false, false},
        {"FLIP@POSITIVE", true, false},
        {"ZAPATOS;FLIP@negative", false, true},
        {"dontHave@ZAPATOS", true, true},  // a test that nobody knows holds
    };
    WalkRoom play;
    play.begin();
    // ZAPATOS is set for all cases and GORRO for none, so DONTHAVE@GORRO;ZAPATOS holds on both
    // counts, while DONTHAVE@ZAPATOS;ZAPATOS can never hold.
    Engine::AddFlag("ZAPATOS");
    for (const Case& one : cases) {
        const CostumePart part("mcPie", one.condition);
        Clip* clip = play.hero->mc;
        clip->setScaleX(1);
        EXPECT_EQ(part.CheckConditions(clip), one.unmirrored) << one.condition;
        clip->setScaleX(-1);
        EXPECT_EQ(part.CheckConditions(clip), one.mirrored) << one.condition;
    }
    // Without a clip there is no direction to compare, and the test fails rather than counting as
    // unmirrored.
    EXPECT_FALSE(CostumePart("mcPie", "FLIP@POSITIVE").CheckConditions(nullptr));
}

TEST(CostumePart, AFlagDressesACharacterAtOnce) {
    WalkRoom play;
    play.begin();
    play.tobal()->AddDisfraz("mcCabeza", "DONTHAVE@INVISIBLE");
    play.tobal()->AddDisfraz("mcNada.mcNada", "INVISIBLE");
    const Clip* head = play.hero->mc->child("mcCabeza");
    Engine::AddFlag("INVISIBLE");
    EXPECT_FALSE(head->visible());
    Engine::RemoveFlag("INVISIBLE");
    EXPECT_TRUE(head->visible());
}
