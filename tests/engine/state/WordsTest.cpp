/*
 * Checks the helpers that turn scene names into clip names and split lists.
 */
#include <gtest/gtest.h>

#include "engine/state/Engine.h"

TEST(SceneNames, BecomeClipNames) {
    EXPECT_EQ(Engine::SceneMovieName("CUARTO_DOCTOR_HOUSE"), "mcCuartoDoctorHouse");
    EXPECT_EQ(Engine::SceneMovieName("CUARTO_CABRA2"), "mcCuartoCabra2");
    EXPECT_EQ(Engine::CamelCase("A__B"), "AB");
}

TEST(Lists, AreSplitAtEachSeparator) {
    EXPECT_EQ(Engine::Split("A;;B", ";"), (Texts{"A", "", "B"}));
    // An empty text splits into one empty entry, which is why the empty word is found in the empty
    // list below.
    EXPECT_EQ(Engine::Split("", ";"), (Texts{""}));
    EXPECT_TRUE(Engine::IsInList("A;B", "B"));
    EXPECT_FALSE(Engine::IsInList("A;B", "b"));
    EXPECT_TRUE(Engine::IsInList("", ""));
}
