/*
 * Follows a change of room from the task to the last frame of its fade, and the change of a room's
 * sound. The hero has a separate item in each room, so a change has to carry his looks over to the
 * other item and place that at the entry. The old room's movie is then hidden and the new one
 * brought back from where it was parked. The fixture's change helper runs the task and lets four
 * frames pass, so what the tests read is the state after those.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/OneRoom.h"

// Two rooms, both with Tobal; the second one has an entry 51 wide, at 100.
class TaskScene : public ::testing::Test {
  protected:
    TaskScene() {
        for (const char* music : {"fondo", "peligro"}) play.sound(music, 60);
        play.clip("Flecha")
            .child("PuertaGraph", "mcGraph")
            .child("MarkerBox", "mcTarget", {.scaleX = 51, .scaleY = 20});
        play.room("mcCuartoDos").child("Tobal", "mcTobal").child("Flecha", "mcFlecha", {.x = 100, .y = 400});
        play.begin();
        second = play.addScene("CUARTO_DOS");
        other = Engine::CreateItem("mcTobal", "TOBAL_DOS", "W");
        Engine::CreateItem("mcFlecha", "FLECHA_DOS", "W");
        play.index();
        // Creating the second room and its items comes first, and then the game is set back to the
        // first room, so that each test starts there.
        Engine::curScene = play.scene;
        second->park();
    }
    Task* change(std::string_view subtype, const Value& value, const std::function<void(Task&)>& set = {}) {
        Task* task = play.run(SCENE, subtype, value, set);
        play.frames(4);
        return task;
    }
    OneRoom play;
    Scene* second = nullptr;
    Item* other = nullptr;
};

TEST_F(TaskScene, TheHeroStandsAtTheEntryOfTheNewRoom) {
    // An unusual value, to show that the hero's alpha passes to his item in the new room.
    play.hero->mc->setAlpha(0.5);
    change(GOTO_SCENE, "CUARTO_DOS", [](Task& task) {
        task.ItemName = "FLECHA_DOS";
        task.Position = BACK;
        task.Expresion = "Alegre";
    });
    EXPECT_EQ(Engine::curScene, second);
    EXPECT_EQ(second->CurCharacterItem, other);
    EXPECT_EQ(other->MovieCharacter->CurrentScene, second);
    // The middle of the entry is 100 + 51 / 2 = 125.5, which is rounded to 126. For y it is 400 +
    // 20 / 2 = 410.
    EXPECT_EQ(other->mc->x(), 126);
    EXPECT_EQ(other->mc->y(), 410);
    EXPECT_EQ(other->mc->frame(), 2);
    EXPECT_EQ(other->mc->child("mcCabeza")->frame(), 2);
    EXPECT_EQ(other->mc->alpha(), 0.5);
    EXPECT_EQ(second->Movie->y(), 0) << "back from where it was parked";
    EXPECT_TRUE(second->Movie->visible());
    EXPECT_EQ(second->Movie->alpha(), 1);
    EXPECT_FALSE(play.scene->Movie->visible());
    EXPECT_EQ(Engine::SceneChangeTask, nullptr);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

TEST_F(TaskScene, AFadeShowsBothRoomsForAWhile) {
    // The task asks for its own fade below, and the game's setting is switched on for it as well.
    Engine::SceneTransitions = true;
    Task* task = change(GOTO_SCENE, "CUARTO_DOS", [](Task& made) { made.Fade = true; });
    // The fade moves by a tenth in each frame. Four frames leave the old room at 0.6 and the new
    // one at 0.4, and eight more are enough to end it.
    EXPECT_NEAR(play.scene->Movie->alpha(), 0.6, 1e-9);
    EXPECT_NEAR(second->Movie->alpha(), 0.4, 1e-9);
    play.frames(8);
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_FALSE(play.scene->Movie->visible());
    EXPECT_EQ(second->Movie->alpha(), 1);
}

TEST_F(TaskScene, PreviousSceneGoesToAndFro) {
    change(GOTO_SCENE, "CUARTO_DOS");
    change(PREVIOUS_SCENE, "");
    EXPECT_EQ(Engine::curScene, play.scene);
    // Going back is remembered as a change too, so a second time leads forward again.
    change(PREVIOUS_SCENE, "");
    EXPECT_EQ(Engine::curScene, second);
}

TEST_F(TaskScene, AChangeToTheSameRoomOnlyMovesTheHero) {
    // Set by hand to a room the hero has not come from, so that an overwritten value would show.
    Engine::PrevScene = second;
    const Task* task = play.run(SCENE, GOTO_SCENE, "CUARTO_UNO", [](Task& made) {
        // The dot leads from the door's clip to the child inside it.
        made.MovieName = "mcPuerta.mcTarget";
        made.Position = RIGHT;
    });
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_EQ(Engine::PrevScene, second);
    EXPECT_NEAR(play.hero->mc->x(), 301, 1);
    EXPECT_LT(play.hero->mc->scaleX(), 0);
}

TEST_F(TaskScene, AnUnknownRoomEndsTheFriendAndPlayGoesOn) {
    change(GOTO_SCENE, "CUARTO_NADA");
    EXPECT_EQ(Engine::curScene, play.scene);
    // The change can't be made, so the friend must be ended rather than wait for a new room.
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    EXPECT_FALSE(Engine::GameOver);
}

TEST_F(TaskScene, ARoomsSoundCanChangeBeforeItIsEntered) {
    change(CHANGE_SCENE_SOUND, "CUARTO_DOS", [](Task& task) { task.SoundName = "fondo"; });
    EXPECT_EQ(second->AmbientalSound, "fondo");
    // The second room is not the current one, so its new sound is just stored.
    EXPECT_EQ(Engine::PrevAmbSound, "");
    change(CHANGE_SCENE_SOUND, "", [](Task& task) { task.SoundName = "aqui"; });
    EXPECT_EQ(play.scene->AmbientalSound, "aqui");
    // For the current room the sound takes effect now, and the name last played changes with it.
    EXPECT_EQ(Engine::PrevAmbSound, "aqui");
}

TEST_F(TaskScene, MusicThatIsToBeRememberedPlaysAtOnceAllTheSame) {
    Engine::AudioDetected = true;
    play.scene->playAmbientSound("fondo");
    // Holds on to the old channel, because the engine's own variable points to the new one
    // afterwards.
    const auto before = Engine::SceneMusicChannel;
    play.run(SCENE, CHANGE_SCENE_SOUND, "", [](Task& task) {
        task.SoundName = "peligro";
        task.RememberAmbient = true;
    });
    EXPECT_FALSE(before->playing());
    EXPECT_TRUE(Engine::SceneMusicChannel->playing());
}
