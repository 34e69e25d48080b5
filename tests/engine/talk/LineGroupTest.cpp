/*
 * Drives a line group through its rotation of variants and through the rule that answers only
 * persistent fruitless attempts. The fixture builds a World first, then sets the global tracker
 * and empty line that the Engine reads, and fills two registered groups. Tests ask the group
 * directly, or through attempt(), which must report the item pair to the tracker before it reads
 * the group's answer.
 */
#include <gtest/gtest.h>

#include "engine/inventory/AttemptTracker.h"
#include "engine/talk/LineGroup.h"
#include "engine/talk/LineVariant.h"
#include "tests/World.h"

class LineGroups : public ::testing::Test {
  protected:
    LineGroups() {
        Engine::RepeatCombos = std::make_shared<AttemptTracker>();
        Engine::EmptyTextLine = std::make_shared<LineVariant>("", "", "");
        group = Engine::GetLineGroup("NO");
        for (const char* text : {"uno", "dos", "tres"}) group->AddVariant(text);
        Engine::GetLineGroup("BASTA")->AddVariant("basta");
    }
    std::string attempt(Item& dragged, Item& target, bool counted = true) {
        Engine::RepeatCombos->Process(&dragged, &target, counted);
        return group->NextVariant()->Text;
    }

    World world;
    LineGroup* group = nullptr;
    Item rope{nullptr, "CUERDA", "W"}, door{nullptr, "PUERTA", "W"}, box{nullptr, "CAJA", "W"};
};

TEST_F(LineGroups, GoRoundAndRound) {
    EXPECT_EQ(Engine::GetLineGroup("NO"), group);
    EXPECT_EQ(Engine::FindLineGroup("OTRO"), nullptr);
    std::string said;
    for (int i = 0; i < 4; ++i) said += group->NextVariant()->Text + " ";
    EXPECT_EQ(said, "uno dos tres uno ");
    EXPECT_EQ(LineGroup("VACIO").NextVariant(), nullptr);
}

// The targets alternate, so the count does not depend on repeating one pair. Attempts one to three
// give the empty line, the fourth gives "uno", and the fifth is silent again.
TEST_F(LineGroups, RemarkOnEveryFourthFruitlessAttempt) {
    group->UseRepeatRules = Engine::TrackRepeatCounter = true;
    Item* targets[] = {&door, &box, &door, &box};
    std::string said;
    for (Item* target : targets) said += attempt(rope, *target) + ";";
    EXPECT_EQ(said, ";;;uno;");
    EXPECT_EQ(attempt(rope, door), "");
    EXPECT_EQ(attempt(rope, door, false), "") << "a use that fits counts from the start again";
    EXPECT_EQ(Engine::RepeatCombos->Attempts, 0);

    group->FallbackGroup = "BASTA";
    said.clear();
    for (int i = 0; i < 4; ++i) said += attempt(rope, door) + ";";
    EXPECT_EQ(said, ";;;basta;") << "for somebody who insists";
}
