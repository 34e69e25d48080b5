/*
 * Checks which calls to Engine::InitTasks really start a friend, and which are refused or led to
 * another one. There is one place for a main friend, curFlowFriend, and a list of free ones,
 * FreeFlows; a friend may wait in Engine::FriendToLunch until it can start. Tests that start
 * several main friends in turn call FinishFriend in between to clear the place.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

class FlowStart : public ::testing::Test {
  protected:
    FlowStart() { play.begin(); }
    OneRoom play;
};

TEST_F(FlowStart, OneMainFriendRunsAtATimeAndFreeFriendsBesideIt) {
    Friend* main = play.lasting("MAIN");
    Friend* other = play.lasting("OTHER");
    Engine::InitTasks(main);
    Engine::InitTasks(other);
    EXPECT_EQ(Engine::curFlowFriend, main);
    EXPECT_EQ(other->State, 0);
    EXPECT_TRUE(Engine::MouseBlocked);

    // The friend refused as the main one is accepted as a free one, since free friends do not
    // compete for that place.
    Engine::InitTasks(other, {}, nullptr, true);
    EXPECT_TRUE(Engine::IsFreeFlowRunning(other));
    EXPECT_EQ(other->State, 1);
}

TEST_F(FlowStart, AFriendThatRunsIsNotStartedAgain) {
    Friend* flow = play.lasting("FREE");
    Engine::InitTasks(flow, {}, nullptr, true);
    play.frames(5);
    Engine::InitTasks(flow, {}, nullptr, true);
    // Asking for it as the main friend is refused as well, so it never runs in both roles.
    Engine::InitTasks(flow);
    EXPECT_EQ(Engine::FreeFlows.count(), 1);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    // Five and not zero: the refused calls have not reset the run.
    EXPECT_EQ(flow->PassedFrames, 5);
}

TEST_F(FlowStart, AFriendWithoutStartIsRefusedAndStopsNobody) {
    Friend* main = play.lasting("MAIN");
    Engine::InitTasks(main);
    Engine::InitTasks(play.flow("EMPTY"), {}, nullptr, true);
    EXPECT_EQ(Engine::curFlowFriend, main);
    EXPECT_TRUE(Engine::FreeFlows.empty());

    // Clears the main place first, so that the queued friend is refused for its missing start and
    // not for a busy engine.
    Engine::FinishFriend();
    Engine::FriendToLunch = play.flow("EMPTY_TOO");
    Engine::LaunchPendingFriend();
    EXPECT_EQ(Engine::FriendToLunch, nullptr) << "else it would be tried for ever";
    EXPECT_FALSE(Engine::MouseBlocked);
}

TEST_F(FlowStart, StartInvIsForTargetsThatAreHeld) {
    Friend* flow = play.door->AddFriend("LLAVE");
    // Both tasks are starting points, and the target's InInventory decides which is used. NOP ends
    // at once, so the one that was chosen is already finished when InitTasks returns, while the
    // other stays ready.
    Task* inScene = flow->AddTask("A", NOP, "", "", START);
    Task* held = flow->AddTask("B", NOP, "", "", START_INV);
    flow->TargetItem = play.door;
    Engine::InitTasks(flow);
    EXPECT_EQ(inScene->State, Task::Finished);
    EXPECT_EQ(held->State, Task::Ready);

    Engine::FinishFriend();
    play.door->InInventory = true;
    Engine::InitTasks(flow);
    // Starting the flow again sets its tasks back, so the earlier finish of A does not linger.
    EXPECT_EQ(inScene->State, Task::Ready);
    EXPECT_EQ(held->State, Task::Finished);
}

TEST_F(FlowStart, ALockingFriendHoldsAllInputUntilItEnds) {
    Friend* flow = play.lasting("CINE");
    flow->LockInput = true;
    Engine::InitTasks(flow);
    EXPECT_TRUE(Engine::MouseDisabled && Engine::MenuSceneBlocked && Engine::InventoryBlocked &&
                Engine::WalkBlocked);
    Engine::FinishFriend();
    EXPECT_FALSE(Engine::MouseDisabled || Engine::MenuSceneBlocked || Engine::InventoryBlocked ||
                 Engine::WalkBlocked);
}

TEST_F(FlowStart, UnderARestrictionOtherItemsRunItsOwnFriend) {
    Friend* holder = play.flow("HOLDER");
    Task* restriction = holder->AddTask("R", ITEM_RESTRICTION, START);
    // The restriction names the item that stays free to use. Friends of other items are replaced
    // by the friend AHORA_NO.
    restriction->ItemName = "PUERTA";
    restriction->FriendToLunch = "AHORA_NO";
    Engine::RestrictionTask = restriction;
    Friend* instead = play.door->AddFriend("AHORA_NO");
    instead->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 9;
    Friend* own = play.door->AddFriend("LLAVE");
    own->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 9;
    Friend* other = play.lasting("OTHER");  // of the item DELAY_CUARTO_UNO

    // Gives back the friend that really became current, which may not be the one passed in, and
    // ends it so that the next start is not refused.
    const auto starts = [](Friend* flow) {
        Engine::InitTasks(flow);
        Friend* started = Engine::curFlowFriend;
        Engine::FinishFriend();
        return started;
    };
    EXPECT_EQ(starts(own), own);
    EXPECT_EQ(starts(other), instead);
    // Exceptions match in either case, and % stands for any rest: DELAY% covers DELAY_CUARTO_UNO,
    // and % alone covers every item.
    for (const char* exception : {"delay_cuarto_uno", "DELAY%", "%"}) {
        Engine::AddRestrictionException(exception);
        EXPECT_EQ(starts(other), other) << exception;
        Engine::RemoveRestrictionException(exception);
        EXPECT_EQ(starts(other), instead) << exception;
    }
    // The count therefore tells how many were ever added, here three, and not how many still
    // apply.
    EXPECT_EQ(Engine::RestrictionExceptions.count(), 3) << "removed ones keep their place";
}

TEST_F(FlowStart, AQueuedFriendThatAlreadyRunsLeavesTheQueue) {
    Friend* flow = play.lasting("FREE");
    Engine::InitTasks(flow, {}, nullptr, true);
    Engine::FriendToLunch = flow;
    play.frames(5);
    EXPECT_EQ(Engine::FriendToLunch, nullptr) << "else no event would be asked until it ends";
}
