/*
 * Tests the tasks that place, activate, layer and freeze characters. A character has an item of
 * his own in each room where he appears, and these items share one MovieCharacter, which knows the
 * current room and item. A task names the character by his clip, so the tests check the items of
 * several rooms after a single run. The last two tests need one room only.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/OneRoom.h"

// Tobal and Gordo, each in two rooms
class TaskCharacter : public ::testing::Test {
  protected:
    // The clips of all rooms are added before begin, and the items after the scene they belong to.
    // The index is built once the items exist, before anyone is placed. At the end Tobal is the
    // one played in the second room, and Gordo is in the third.
    TaskCharacter() {
        play.person("Gordo");
        play.room("mcCuartoDos").child("Tobal", "mcTobal").child("Gordo", "mcGordo");
        play.room("mcCuartoTres").child("Gordo", "mcGordo");
        play.begin();
        second = play.addScene("CUARTO_DOS");
        Engine::CreateItem("mcTobal", "TOBAL_DOS", "W");
        gordo = Engine::CreateItem("mcGordo", "GORDO_DOS", "W");
        third = play.addScene("CUARTO_TRES");
        awayGordo = Engine::CreateItem("mcGordo", "GORDO_TRES", "W");
        play.index();
        Engine::curScene = second;
        second->ChangeCharacter("TOBAL_DOS");
        Engine::PlaceCharacterInScene("mcTobal", second);
        Engine::PlaceCharacterInScene("mcGordo", third);
    }
    Task* character(std::string_view subtype, const Value& value, const std::string& clip) {
        return play.run(CHARACTER, subtype, value, [&clip](Task& task) { task.CharacterMovieName = clip; });
    }
    OneRoom play;
    Scene *second = nullptr, *third = nullptr;
    Item *gordo = nullptr, *awayGordo = nullptr;
};

TEST_F(TaskCharacter, MovesToAnotherRoom) {
    // Hidden beforehand, so that it must be the task that shows him.
    gordo->mc->setVisible(false);
    character(SET_SCENE, "CUARTO_DOS", "mcGordo");
    EXPECT_EQ(gordo->MovieCharacter->CurrentScene, second);
    EXPECT_EQ(gordo->MovieCharacter->CurItem, gordo);
    EXPECT_TRUE(gordo->mc->visible());
    EXPECT_FALSE(awayGordo->mc->visible());
    EXPECT_EQ(gordo->mc->get(property::Expresion).text(), "Normal");
}

TEST_F(TaskCharacter, ThePlayerTakesOverWhoeverIsActivated) {
    // Gordo is brought into the player's room first, as he starts out in the third one.
    Engine::PlaceCharacterInScene("mcGordo", second);
    character(ACTIVATE, "mcGordo", "mcGordo");
    EXPECT_EQ(second->CurCharacterItem, gordo);
    // The change reaches rooms other than the current one: where Gordo has an item, it becomes the
    // active one. The first room has no Gordo and is left with nobody.
    EXPECT_EQ(third->CurCharacterItem, awayGordo);
    EXPECT_EQ(play.scene->CurCharacterItem, nullptr) << "Tobal is active nowhere";

    const Task* nobody = character(ACTIVATE, "mcNadie", "mcNadie");
    play.frames(2);
    EXPECT_EQ(nobody->State, Task::Finished);
    EXPECT_FALSE(Engine::GameOver);
}

TEST_F(TaskCharacter, StaysInFrontInAllRoomsOrBehind) {
    character(ALWAYS_FORWARD, START, "mcGordo");
    EXPECT_TRUE(gordo->AlwaysForward && awayGordo->AlwaysForward);
    // The two layers exclude each other on an item, so being put behind takes away being in front.
    // The switches in Engine are not cleared in the same way, and both stay on.
    character(ALWAYS_BACKWARD, START, "mcGordo");
    EXPECT_TRUE(gordo->AlwaysBackward);
    EXPECT_FALSE(gordo->AlwaysForward);
    EXPECT_TRUE(Engine::CharacterAlwaysForward && Engine::CharacterAlwaysBackward);
}

TEST(TaskCharacterPosition, StepsBeforeOrBehindAClip) {
    OneRoom play;
    play.begin();
    const auto above = [&play] {
        return play.scene->Movie->indexOf(play.hero->mc) > play.scene->Movie->indexOf(play.door->mc);
    };
    const auto step = [&play](std::string_view where) {
        play.run(CHARACTER_POSITION, where, "", [](Task& task) { task.MovieName = "mcPuerta"; });
    };
    // Each side is asked for twice, because the second request finds the order already right and
    // must not reverse it.
    for (const std::string_view where : {BACK, BACK, FRONT, FRONT}) {
        step(where);
        EXPECT_EQ(above(), where == FRONT);
    }
}

TEST(TaskFreeze, AFrozenCharacterKeepsHisStance) {
    OneRoom play;
    play.begin();
    play.run(FREEZE, START, "");
    play.run(PANEL, ASYNC, "Hola", [](Task& task) { task.Position = BACK; });
    // Speaking with the position BACK would turn him to frame 2. Being frozen, he stays on 1.
    EXPECT_EQ(play.hero->mc->frame(), 1);
    play.run(FREEZE, END, "", [](Task& task) { task.CharacterName = "TOBAL_UNO"; });
    EXPECT_FALSE(play.hero->Frozen);
}
