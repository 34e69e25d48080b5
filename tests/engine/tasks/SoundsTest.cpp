/*
 * Plays sounds through tasks in a one-room game and checks when those tasks end, which of them a
 * stop reaches, and how pausing keeps the position. The fixture registers a short and a long sound
 * before the game begins, then switches audio on. Time passes by frames, so the lengths in seconds
 * decide how many are needed.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

// "golpe" lasts ten frames.
class TaskSound : public ::testing::Test {
  protected:
    TaskSound() {
        play.sound("golpe", 0.4);
        play.sound("musica", 60);
        play.begin();
        Engine::AudioDetected = true;
    }
    Task* sound(std::string_view subtype, const char* name = "golpe") {
        return play.run(SOUND, subtype, "", [name](Task& task) { task.SoundName = name; });
    }
    OneRoom play;
};

TEST_F(TaskSound, AWaitedForSoundEndsItsTaskAfterItsLastRound) {
    Task* task = play.run(SOUND, SYNC, "", [](Task& made) {
        made.SoundName = "golpe";
        made.Loops = 2;
    });
    // Two rounds of ten frames make 20: after 18 the task still waits, and after 22 it is over.
    play.frames(18);
    EXPECT_EQ(task->State, Task::Running);
    play.frames(4);
    EXPECT_EQ(task->State, Task::Finished);
}

TEST_F(TaskSound, ASoundThatCannotStartEndsItsTaskAndPlayGoesOn) {
    EXPECT_EQ(sound(SYNC, "nada")->State, Task::Finished);
    EXPECT_EQ(sound(ASYNC, "nada")->State, Task::Finished);
    EXPECT_EQ(sound("ALTO")->State, Task::Finished) << "of no known kind";
    EXPECT_FALSE(Engine::GameOver);
}

TEST_F(TaskSound, StoppingANameStopsAllThatPlayIt) {
    Task *one = sound(ASYNC), *two = sound(ASYNC), *other = sound(ASYNC, "musica");
    sound(STOP);
    EXPECT_FALSE(one->PlayingSound);
    EXPECT_FALSE(two->PlayingSound);
    EXPECT_TRUE(other->PlayingSound);

    play.scene->playAmbientSound("musica", true);
    // The task's channel is cleared by hand, so the next stop finds no task playing this name.
    other->SoundChannel->stop();
    other->SoundChannel = nullptr;
    sound(STOP, "musica");
    EXPECT_FALSE(Engine::PlayingSceneMusic) << "no task plays it, so the scene's own music is meant";
}

TEST_F(TaskSound, APausedSoundPlaysOnWhereItWas) {
    Task* task = sound(SYNC);
    play.frames(5);
    task->PauseSound();
    // Five frames at 25 a second are 0.2 seconds. The other half of the sound needs five more, so
    // the seven after resuming are enough, but would not be if it began again.
    EXPECT_NEAR(task->PlayingSoundPosition, 0.2, 0.05);
    task->ResumeSound();
    play.frames(7);
    EXPECT_EQ(task->State, Task::Finished);
}

TEST_F(TaskSound, AWaitForASilentChannelIsCutShort) {
    Task* task = sound(SYNC, "musica");
    task->SoundChannel->stop();
    // The sound would last 60 seconds, but with its channel stopped the wait ends between the 51st
    // and the 53rd frame.
    play.frames(50);
    EXPECT_EQ(task->State, Task::Running);
    play.frames(3);
    EXPECT_EQ(task->State, Task::Finished);
}
