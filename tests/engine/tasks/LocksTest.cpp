/*
 * Checks how one task sets several input locks together, both those of the whole game and those
 * kept for one character. The results are read from the switches in Engine and from the
 * character's own record.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/OneRoom.h"

TEST(TaskLocks, AreGivenAndTakenAsAWhole) {
    OneRoom play;
    play.begin();
    play.run(INPUT_LOCK, DISABLED, "", [](Task& task) {
        task.WalkBlocked = true;
        task.EnabledInventoryItems = "SOGA";
    });
    EXPECT_TRUE(Engine::WalkBlocked);
    // Locks that the task does not name stay open.
    EXPECT_FALSE(Engine::MenuSceneBlocked);
    EXPECT_EQ(Engine::DraggableItems, "SOGA");

    play.run(INPUT_LOCK, ALL, DISABLED);
    EXPECT_TRUE(Engine::MouseDisabled && Engine::InventoryBlocked && Engine::MenuSceneBlocked);
    play.run(INPUT_LOCK, ENABLED, "");
    EXPECT_FALSE(Engine::WalkBlocked || Engine::InventoryBlocked || Engine::MenuSceneBlocked);
    EXPECT_TRUE(Engine::MouseDisabled) << "its own switch";
}

TEST(TaskLocks, ACharactersLocksApplyWhileThePlayerControlsHim) {
    OneRoom play;
    play.begin();
    play.run(INPUT_LOCK, CHARACTER_DISABLED_TOTAL, "",
             [](Task& task) { task.CharacterMovieName = "mcTobal"; });
    EXPECT_TRUE(Engine::MouseStateCharacterMode);
    // The hero is the one being played, so his own lock reaches the game's switch as well.
    EXPECT_TRUE(Engine::WalkBlocked);
    EXPECT_TRUE(play.hero->MovieCharacter->InventoryDragBlocked);
    play.run(INPUT_LOCK, CHARACTER_ENABLED, "", [](Task& task) { task.CharacterMovieName = "mcTobal"; });
    EXPECT_FALSE(Engine::WalkBlocked);
    // A plain lock task takes the game out of the character mode again.
    play.run(INPUT_LOCK, WALK, ENABLED);
    EXPECT_FALSE(Engine::MouseStateCharacterMode);
}
