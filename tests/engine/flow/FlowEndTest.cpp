/*
 * Checks what ending one friend does to all the others: the main one, the free ones beside it, the
 * queued one, and the clips and walkers they have set in motion. Friends are started with
 * Engine::InitTasks, whose last argument makes them free, and stopped with FinishFriend for one or
 * StopAllTasks for many.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"
#include "tests/engine/WalkRoom.h"

class FlowEnd : public ::testing::Test {
  protected:
    FlowEnd() { play.begin(); }
    OneRoom play;
};

TEST_F(FlowEnd, WhatIsQueuedStartsOnlyWhenAllElseHasStopped) {
    Friend* free = play.lasting("FREE");
    Engine::InitTasks(play.lasting("MAIN"));
    Engine::InitTasks(free, {}, nullptr, true);
    Friend* danger = play.flow("DANGER");
    // The danger's first task starts FREE once more. That works only if the old run was stopped
    // before, since a running friend is not started again.
    danger->AddTask("A", FREE_FLOW, START, "", START)->FriendToLunch = "FREE";
    danger->FindTask("A")->ItemName = danger->Item->ID;
    danger->FindTask("A")->WaitFramesAtEnd = 99;
    Engine::FriendToLunch = danger;
    Engine::StopAllTasks();
    EXPECT_EQ(Engine::curFlowFriend, danger);
    EXPECT_TRUE(Engine::IsFreeFlowRunning(free)) << "started anew by the danger";
}

TEST_F(FlowEnd, StoppingAFreeFriendLeavesTheOthersAlone) {
    Friend* main = play.lasting("MAIN");
    Friend* free = play.lasting("FREE");
    // Same name but another item: friends must be told apart by the object and not by the name.
    Friend* twin = play.door->AddFriend("FREE");
    twin->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 99;
    Engine::InitTasks(main);
    Engine::InitTasks(free, {}, nullptr, true);
    Engine::InitTasks(twin, {}, nullptr, true);
    Engine::FinishFriend(twin, true);
    EXPECT_EQ(Engine::curFlowFriend, main);
    EXPECT_TRUE(Engine::IsFreeFlowRunning(free)) << "of the same name";
    EXPECT_FALSE(Engine::IsFreeFlowRunning(twin));
}

TEST(FlowEndOfWalkers, StoppingAFriendStopsAllWhoWalkUnlessTheyMayWalkOn) {
    WalkRoom play;
    play.begin();
    Friend* chase = play.flow(nullptr, "PERSIGUE");
    Task* follow = chase->AddTask("A", WALK, MOVIE, "", START);
    follow->CharacterMovieName = "mcMono";
    follow->MovieName = "mcCaja.mcTarget";
    chase->ResolveParents();
    // Runs as a free friend, which leaves the main place to the hero's walk below.
    Engine::InitTasks(chase, {}, nullptr, true);
    const Task* walk = play.walkTo(160, 402);
    play.frames(3);
    // True has to come first: both must still be walking for the second round to show that they
    // are stopped.
    for (const bool walkOn : {true, false}) {
        Engine::StopAllTasks(chase, walkOn);
        EXPECT_EQ(play.monkey->MovieCharacter->swWalking, walkOn);
        EXPECT_EQ(play.tobal()->swWalking, walkOn);
        // The hero's friend stays current in both rounds, even when his walking is stopped.
        EXPECT_EQ(Engine::curFlowFriend, walk->Flow);
    }
}

TEST_F(FlowEnd, AFriendThatDoesNotRunTakesNothingFromTheOneThatDoes) {
    Friend* main = play.lasting("MAIN");
    Engine::InitTasks(main);
    Engine::FinishFriend(play.lasting("IDLE"));
    EXPECT_EQ(Engine::curFlowFriend, main);
    // Ending an idle friend must not give the mouse back while the main one still needs it
    // blocked.
    EXPECT_TRUE(Engine::MouseBlocked);
}

TEST_F(FlowEnd, AClipThatWasSlidingStandsStillAfterwards) {
    Friend* flow = play.flow();
    Task* slide = flow->AddTask("A", MOVE, ITEM, "", START);
    slide->ItemName = "PUERTA";
    slide->MoveMode = TWEEN;
    slide->DistanceX = 100;
    // Ten frames for the way, so after the two played below the slide is still under way.
    slide->Frames = 10;
    play.run(flow);
    play.frames(2);
    ASSERT_TRUE(isMoving(play.door->mc));
    Engine::StopAllTasks();
    EXPECT_FALSE(isMoving(play.door->mc));
    const double x = play.door->mc->x();
    play.frames(2);
    EXPECT_EQ(play.door->mc->x(), x);
}
