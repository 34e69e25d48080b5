/*
 * Covers the tasks by which one friend, a chain of tasks, starts, ends or replaces another. A main
 * friend sits in Engine::curFlowFriend, and one that is to follow it waits in
 * Engine::FriendToLunch. Free ones run beside the main one and are asked for through
 * IsFreeFlowRunning. The tests launch a friend, let some frames pass and look at these places.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"
#include "tests/engine/WalkRoom.h"

class TaskFlow : public ::testing::Test {
  protected:
    TaskFlow() {
        play.begin();
        next = play.flow("NEXT");
        // The 99 frames at the end keep NEXT alive, so that a test can still find it running some
        // frames after its launch.
        next->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 99;
    }
    Task* launch(std::string_view type, std::string_view subtype,
                 const std::function<void(Task&)>& set = {}) {
        return play.run(type, subtype, 0, [&](Task& task) {
            task.ItemName = "DELAY_CUARTO_UNO";
            task.FriendToLunch = "NEXT";
            // The caller's changes come after the defaults, so a test can replace the item or the
            // friend with a wrong name.
            if (set) set(task);
        });
    }
    OneRoom play;
    Friend* next = nullptr;
};

TEST_F(TaskFlow, ADelayedFriendFollowsTheMainOneAndActsOnTheSameItem) {
    const Task* delay = launch(DELAY, "", [this](Task& task) { task.Flow->TargetItem = play.door; });
    // NEXT is merely queued at this point and already has the door as its target. Two frames later
    // the first friend is over and NEXT has become the main one.
    EXPECT_EQ(Engine::FriendToLunch, next);
    EXPECT_EQ(next->TargetItem, play.door);
    play.frames(2);
    EXPECT_EQ(delay->Flow->State, 0);
    EXPECT_EQ(Engine::curFlowFriend, next);
}

TEST_F(TaskFlow, AFreeFriendStartsAtOnceAndIsEndedByName) {
    launch(FREE_FLOW, START);
    EXPECT_TRUE(Engine::IsFreeFlowRunning(next));
    launch(FREE_FLOW, END);
    EXPECT_FALSE(Engine::IsFreeFlowRunning(next));
    launch(DELAY, "", [](Task& task) { task.LaunchAsFreeFlow = true; });
    EXPECT_TRUE(Engine::IsFreeFlowRunning(next));
}

TEST_F(TaskFlow, AMissingItemOrFriendIsLoggedAndPlayGoesOn) {
    // Each mistake is tried alone: the item is right when the friend is wrong, and the other way
    // round.
    const auto toNowhere = [](Task& task) { task.FriendToLunch = "NADA"; };
    const auto ofNobody = [](Task& task) { task.ItemName = "NADIE"; };
    EXPECT_EQ(launch(DELAY, "", toNowhere)->State, Task::Finished);
    EXPECT_EQ(launch(DELAY, "", ofNobody)->State, Task::Finished);
    EXPECT_EQ(launch(FREE_FLOW, START, toNowhere)->State, Task::Finished);
    EXPECT_EQ(launch(FREE_FLOW, START, ofNobody)->State, Task::Finished);
    EXPECT_FALSE(Engine::GameOver);
    EXPECT_EQ(Engine::FriendToLunch, nullptr);
}

TEST_F(TaskFlow, FinishMainFlowEndsItsOwnFriendOrTheOneBesideIt) {
    play.run(FINISH_MAIN_FLOW, "", "");
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    // NEXT is started by hand as the main friend, and its parents have to be resolved before that.
    // FREE is then started as a free one by the last argument, so its task must end NEXT and not
    // itself.
    next->ResolveParents();
    Engine::InitTasks(next);
    Friend* free = play.flow("FREE");
    free->AddTask("A", FINISH_MAIN_FLOW, "", "", START);
    Engine::InitTasks(free, {}, nullptr, true);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

TEST(TaskJumpFlow, TheFriendOfAnotherItemTakesOver) {
    WalkRoom play;
    play.begin();
    Friend* next = play.flow(play.crate, "SIGUE");
    next->AddTask("A", FLAG, ADD, "DESDE_EL_PRINCIPIO", START);
    next->AddTask("B", FLAG, ADD, "SIGUIO", "");
    play.run(JUMP_FLOW, "", "", [](Task& task) {
        // Item and friend are written in small letters here although their names are in capitals,
        // so the search must not depend on case.
        task.TargetItemName = "caja";
        task.TargetFlowName = "sigue";
        // The jump enters at B. Task A, which would run on a normal start, is passed over, and its
        // flag stays unset.
        task.StartTaskName = "B";
    });
    play.frames(3);
    EXPECT_TRUE(Engine::HasFlag("SIGUIO"));
    EXPECT_FALSE(Engine::HasFlag("DESDE_EL_PRINCIPIO"));
}

TEST(TaskJumpFlow, AFriendThatBeginsAnewEndsAsAnyOther) {
    WalkRoom play;
    play.begin();
    Friend* flow = play.flow(play.crate, "SIGUE");
    // The friend jumps into itself, so it is restarted while one of its own tasks is running. It
    // must still go on to B and then leave the place of the main friend empty.
    Task* jump = flow->AddTask("A", JUMP_FLOW, "", "", START);
    jump->TargetItemName = "CAJA";
    jump->TargetFlowName = "SIGUE";
    jump->StartTaskName = "B";
    flow->AddTask("B", FLAG, ADD, "SIGUIO", "");
    Engine::InitTasks(flow);
    play.frames(3);
    EXPECT_TRUE(Engine::HasFlag("SIGUIO"));
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

TEST_F(TaskFlow, ALauncherStartsItsFollowersWhateverElseTheyWaitFor) {
    Friend* flow = play.flow();
    flow->AddTask("GO", LUNCHER, "", "", START);
    Task* child = flow->AddTask("A", DELAY, "", 1, "GO");
    // A now waits for both GO and LATE, and LATE takes five frames. The launcher has to start A at
    // once all the same.
    child->AddParent("LATE");
    flow->AddTask("LATE", DELAY, "", 5, "GO");
    play.run(flow);
    EXPECT_NE(child->State, Task::Ready);
}
