/*
 * Checks in which frame tasks start, wait and finish, one engine pass at a time. Tasks with START
 * begin when the friend is run; the others are looked at in later passes, in the order they were
 * added, and start once their parents have finished. Counts of frames are exact here, so a change
 * in the order of steps within a pass shows up as a test that is one frame off.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

class Scheduler : public ::testing::Test {
  protected:
    Scheduler() {
        play.begin();
        flow = play.flow();
    }
    // It stays busy long enough to be looked at.
    Task* add(std::string_view name, std::string_view after) {
        return flow->AddTask(name, NOP, "", "", after);
    }
    OneRoom play;
    Friend* flow = nullptr;
};

TEST_F(Scheduler, InstantTasksRunThroughInOnePassInTheOrderOfTheirMaking) {
    add("A", START);
    Task* b = add("B", "A");
    // Added before its parent C. A pass goes through the tasks in this order, so EARLY is looked
    // at before C has finished and has to wait for the next pass, while B and C follow each other
    // within one.
    Task* early = add("EARLY", "C");
    Task* c = add("C", "B");
    play.run(flow);
    EXPECT_EQ(b->State, Task::Ready) << "children never start from within a finish";
    play.frames(1);
    EXPECT_EQ(b->State, Task::Finished);
    EXPECT_EQ(c->State, Task::Finished);
    EXPECT_EQ(early->State, Task::Ready) << "made before its parent";
    play.frames(1);
    EXPECT_EQ(early->State, Task::Finished);
}

TEST_F(Scheduler, ATaskWaitsForAllParentsOrForAnyFinishParent) {
    add("A", START);
    add("SLOW", "A")->WaitFramesAtEnd = 3;
    Task* both = add("BOTH", "A");
    // Parents add up: A alone is not enough, and BOTH waits for SLOW as well.
    both->AddParent("SLOW");
    Task* either = add("EITHER", "SLOW");
    // One finish parent is enough by itself, so EITHER goes on after A although its parent SLOW
    // still waits.
    either->AddFinishParent("A");
    Task* lost = add("LOST", "A");
    // A parent that does not exist can never finish, so this task stays ready for good.
    lost->AddParent("NOBODY");
    Task* manual = add("MANUAL", "");
    play.run(flow);
    play.frames(1);
    EXPECT_EQ(both->State, Task::Ready);
    EXPECT_EQ(either->State, Task::Finished);
    play.frames(5);
    EXPECT_EQ(both->State, Task::Finished);
    EXPECT_EQ(lost->State, Task::Ready);
    EXPECT_EQ(manual->State, Task::Ready);
}

TEST_F(Scheduler, APostDelayOfThreeFramesEndsOnTheFourthPass) {
    Task* task = add("A", START);
    task->WaitFramesAtEnd = 3;
    play.run(flow);
    play.frames(3);
    // Run() has already started the delay, and three passes use it up; the task finishes in the
    // pass after that.
    EXPECT_EQ(task->State, Task::InPostDelay);
    play.frames(1);
    EXPECT_EQ(task->State, Task::Finished);
}

TEST_F(Scheduler, FollowersWaitUntilTheGroundIsBlockedAgain) {
    Task* task = add("A", START);
    task->setRefreshTerrain(true);
    // The task is held back in two steps, first waiting for its turn and then while the ground is
    // rebuilt. Only then does it count as finished for B.
    task->WaitTerrainUntilFinish = true;
    Task* after = add("B", "A");
    play.run(flow);
    EXPECT_EQ(task->State, Task::WaitingForTerrain);
    play.frames(1);
    EXPECT_EQ(task->State, Task::RefreshingTerrain);
    EXPECT_EQ(after->State, Task::Ready);
    play.frames(1);
    EXPECT_EQ(after->State, Task::Finished);
}

TEST_F(Scheduler, AFriendEndsOnItsSecondIdlePassAndTheQueuedOneStartsWithinThatEnd) {
    add("A", START);
    Friend* next = play.flow("NEXT");
    next->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 9;
    play.run(flow);
    Engine::FriendToLunch = next;
    // A has already finished within run(), so this is the first idle pass and the next one ends
    // the friend.
    play.frames(1);
    EXPECT_EQ(Engine::curFlowFriend, flow);
    play.frames(1);
    EXPECT_EQ(Engine::curFlowFriend, next);
    EXPECT_EQ(Engine::FriendToLunch, nullptr);
    // The queued friend takes over within the same pass, and the mouse is blocked for it.
    EXPECT_TRUE(Engine::MouseBlocked);
    EXPECT_EQ(flow->State, 0);
}

TEST_F(Scheduler, ADeveloperRunEndsAFriendThatHangs) {
    Task* task = flow->AddTask("A", MOVIE, PLAY_LABEL, "", START);
    task->MovieName = "mcPuerta.mcGraph";
    task->Label = "Abre";
    task->WaitMode = WAIT;
    Engine::NewVersion = 1;
    play.run(flow);
    // Cuts the link from the clip back to its task, so the end of the animation is not noticed and
    // the wait goes on.
    setTask(task->CurrentMovie, nullptr);  // it will never report
    // Moving this on by 2000 is not enough to end the friend; Main::localMode has to be on as
    // well.
    Engine::NewVersion += 2000;
    play.frames(1);
    EXPECT_EQ(Engine::curFlowFriend, flow) << "the player's game goes on waiting";
    Main::localMode = true;
    play.frames(1);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}
