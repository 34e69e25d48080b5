/*
 * Checks the containers that number their entries from one, and resetGame(), which puts the shared
 * state of Engine, Inventario and Main back to its start.
 */
#include <gtest/gtest.h>

#include "engine/inventory/Inventario.h"
#include "engine/people/SceneGroup.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Registry.h"
#include "engine/state/Reset.h"

TEST(Registry, NumbersRecordsFromOneInTheOrderOfTheirMaking) {
    Registry<SceneGroup> groups;
    groups.make("A");
    SceneGroup* second = groups.make("B");
    EXPECT_EQ(second->Index, 2);
    EXPECT_EQ(groups[2], second);
    // at() answers null outside the range: 0 comes before the first record, and 3 is past the two
    // made here.
    EXPECT_EQ(groups.at(0), nullptr);
    EXPECT_EQ(groups.at(3), nullptr);
}

TEST(Registry, ALoopGoesOnSafelyWhileRecordsAreMade) {
    Registry<SceneGroup> groups;
    groups.make("A");
    groups.make("B");
    std::string seen;
    // The loop covers the two records present when it began. The 200 made inside it are not
    // visited, and the pointers stay good while the registry grows.
    for (SceneGroup* group : groups) {
        seen += group->ID;
        for (int more = 0; more < 100; ++more) groups.make("new");
    }
    EXPECT_EQ(seen, "AB");
}

TEST(Numbered, RemovingClosesTheGap) {
    Numbered<std::string> names{"A", "B", "C"};
    EXPECT_TRUE(names.remove("B"));
    EXPECT_FALSE(names.remove("B"));
    // C moves from place 3 to 2, so at(3) is now past the end and gives an empty text.
    EXPECT_EQ(names.count(), 2);
    EXPECT_EQ(names[2], "C");
    EXPECT_EQ(names.find("C"), 2);
    EXPECT_EQ(names.at(3), "");
}

TEST(Reset, GivesEveryFieldItsStartValueAgain) {
    Engine::SceneGroups.make("A");
    Engine::GameState = Engine::STATE_PAUSED;
    Engine::Actions.push_back("FLAG");
    Inventario::BoxDragged = 3;
    Main::Language = "Ruso";
    resetGame();
    EXPECT_TRUE(Engine::SceneGroups.empty());
    EXPECT_EQ(Engine::GameState, Engine::STATE_LOADING);
    EXPECT_TRUE(Engine::Actions.empty());
    EXPECT_EQ(Inventario::BoxDragged, -1);
    EXPECT_EQ(Main::Language, "Spanish");
}
