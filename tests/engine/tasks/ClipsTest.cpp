/*
 * Checks how tasks take hold of a clip, play a segment of it, fade or mask it, and let it go
 * again. Most tests use a lift whose labels and marks are set up in the fixture: a task starts it,
 * frames are played, and both the task's State and the clip's frame are compared. What matters
 * throughout is which task a cue may finish, and whether the clip stops there.
 */
#include <gtest/gtest.h>

#include "engine/tasks/ClipTasks.h"
#include "tests/engine/OneRoom.h"
#include "tests/engine/WalkRoom.h"

// A lift and a lamp, which are no items
class TaskMovie : public ::testing::Test {
  protected:
    // The lift has eight frames. "Sube" starts at 2 and runs to the cue at 6, and "Fin" lies on
    // that cue frame itself, so a jump there arrives at the end of the segment.
    TaskMovie() {
        play.clip("Lift", 8)
            .label("Normal", 1)
            .mark(1, "rest")
            .label("Sube", 2)
            .mark(6, "cue")
            .label("Fin", 6);
        play.room("mcCuartoDos").child("Lift", "mcLift").child("Lift", "mcLamp");
        play.main().child("Lift", "mcLamp");
        play.begin();
        room = play.addScene("CUARTO_DOS");
        lift = room->Movie->child("mcLift");
    }
    Task* run(std::string_view subtype, const Value& value, const std::function<void(Task&)>& set = {}) {
        return play.run(MOVIE, subtype, value, [&set](Task& task) {
            // Set before the caller's own settings, so that these can name another clip.
            task.MovieName = "mcLift";
            if (set) set(task);
        });
    }
    static void waitForRide(Task& task) {
        task.Label = "Sube";
        task.WaitMode = WAIT;
    }
    OneRoom play;
    Scene* room = nullptr;
    Clip* lift = nullptr;
};

TEST_F(TaskMovie, FindsAClipOnTheRootBeforeOneInTheRoom) {
    run(VISIBLE, false, [](Task& task) { task.MovieName = "mcLamp"; });
    EXPECT_FALSE(play.root->child("mcLamp")->visible());
    EXPECT_TRUE(room->Movie->child("mcLamp")->visible());
    run(VISIBLE, false);
    EXPECT_FALSE(lift->visible());
    // A name that fits no clip ends the task instead of holding up its friend.
    EXPECT_EQ(run(VISIBLE, false, [](Task& task) { task.MovieName = "mcNada"; })->State, Task::Finished);
}

TEST_F(TaskMovie, AWaitedForSegmentLetsGoOfItsClipAtTheEnd) {
    Task* ride = run(PLAY_LABEL, "", waitForRide);
    // From frame 2, three frames lead to 5 and the fourth to the cue at 6.
    play.frames(3);
    EXPECT_EQ(ride->State, Task::Running);
    play.frames(1);
    EXPECT_EQ(ride->State, Task::Finished);
    EXPECT_EQ(lift->frame(), 6);
    EXPECT_FALSE(lift->playing());
    // Once released, the clip no longer points to a finished task.
    EXPECT_EQ(taskOf(lift), nullptr);
}

TEST_F(TaskMovie, AClipStopsAtItsCueAlsoWhenItsFriendHasBegunAnew) {
    Friend* flow = play.flow("OTRA_VEZ");
    flow->AddTask("ESPERA", NOP, "", "", START)->WaitFramesAtEnd = 20;
    Task* ride = flow->AddTask("SUBE", MOVIE, PLAY_LABEL, "", "");
    ride->MovieName = "mcLift";
    ride->Label = "Sube";
    play.run(flow);
    // SUBE names no parent, so it is started by hand. Starting the friend anew does not start it
    // again, yet the lift is already under way and must still stop at 6. The nine frames below
    // would carry it beyond that.
    ride->Start();
    play.frames(2);
    Engine::StopAllTasks();
    Engine::InitTasks(flow);
    play.frames(9);
    EXPECT_EQ(lift->frame(), 6);
    EXPECT_FALSE(lift->playing());
}

TEST_F(TaskMovie, ASegmentOfOneFrameIsOverAtOnce) {
    const Task* ride = run(PLAY_LABEL, "", [](Task& task) {
        task.Label = "Fin";
        task.WaitMode = WAIT;
    });
    EXPECT_EQ(ride->State, Task::Finished);
    play.frames(2);
    EXPECT_EQ(lift->frame(), 6);
}

TEST_F(TaskMovie, AJumpOntoALastFrameFinishesOnlyItsOwnTaskAndOnlyOnce) {
    const Task* jump = run(STOP_LABEL, "", [](Task& task) {
        task.Label = "Fin";
        task.WaitFramesAtEnd = 5;
    });
    EXPECT_EQ(lift->frame(), 6);
    // The jump has ended its action but still counts its five frames. If the cue finished the task
    // a second time, this delay would be disturbed.
    EXPECT_EQ(jump->State, Task::InPostDelay);
}

TEST_F(TaskMovie, AFadeTakesTheClipFromNobody) {
    Task* ride = run(PLAY_LABEL, "", waitForRide);
    Friend* other = play.flow("OTRO");
    Task* fade = other->AddTask("FADE", MOVIE, ALPHA_TWEEN, "", START);
    fade->MovieName = "mcLift";
    fade->AlphaFrom = 100;
    fade->AlphaTo = 0;
    // From 100 to 0 in steps of 50 takes two frames. The ride needs four, so it must still be
    // running when the fade ends, and must be finished by its cue two frames later. A fade that
    // took over the clip would leave the ride waiting.
    fade->DeltaAlpha = 50;
    Engine::InitTasks(other, {}, nullptr, true);
    play.frames(2);
    EXPECT_EQ(ride->State, Task::Running);
    EXPECT_EQ(lift->alpha(), 0);
    EXPECT_EQ(fade->State, Task::Finished);
    play.frames(2);
    EXPECT_EQ(ride->State, Task::Finished);
}

TEST_F(TaskMovie, APlayThatIsWaitedForEndsAtTheNextCueAndTheClipPlaysOn) {
    run(STOP_LABEL, "", [](Task& task) { task.Label = "Sube"; });
    Task* ride = run(PLAY, "", [](Task& task) {
        task.WaitMode = WAIT;
        task.WaitFramesAtEnd = 1;
    });
    // Three frames bring the lift from 2 to 5. The next reaches the cue, and the one frame of
    // WaitFramesAtEnd follows, so the task is over within the second three. Unlike PLAY_LABEL,
    // PLAY leaves the clip running.
    play.frames(3);
    EXPECT_EQ(ride->State, Task::Running);
    play.frames(3);
    EXPECT_EQ(ride->State, Task::Finished);
    EXPECT_TRUE(lift->playing());
    // Eight frames are one full round of the clip.
    play.frames(8);  // it comes by its cue once more
    EXPECT_TRUE(lift->playing());
    EXPECT_EQ(ride->State, Task::Finished);
}

TEST(TaskMask, AClipHasOneMaskTheNewest) {
    WalkRoom play;
    play.begin();
    const auto mask = [&](std::string_view subtype, std::string_view by) {
        play.run(MASK, subtype, "mcCaja", [by](Task& task) { task.MovieName = by; });
        play.frames(3);
    };
    mask(START, "mcMono");
    mask(START, "mcTobal");
    EXPECT_EQ(play.crate->mc->mask(), play.hero->mc);
    // The second mask replaces the first entry instead of adding one, so a single END is enough to
    // clear everything.
    EXPECT_EQ(Engine::MaskedMovies.count(), 1);
    mask(END, "");
    EXPECT_EQ(play.crate->mc->mask(), nullptr);
    EXPECT_TRUE(Engine::MaskMovies.empty());
}

TEST(ClipTasks, KnowWhereASegmentEnds) {
    WalkRoom play;
    play.begin();
    EXPECT_EQ(Engine::GetTableValue("mcCaja", "mcGraph", "Abre"), 5);
    EXPECT_EQ(Engine::GetTableValue("mcCaja", "mcGraph", "Cierra"), -1);
}
