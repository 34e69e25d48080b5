/*
 * Checks when EVENT tasks fire and what that does to the friends that run. event() makes a pair: a
 * watcher task that is switched on and off by the action names passed to Engine::AddFlag, and a
 * danger friend that it launches. The frames played afterwards give the engine its chance to look
 * at the watchers.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

// Events that fire as soon as they are on, each with a friend of its own
class EventPass : public ::testing::Test {
  protected:
    EventPass() { play.begin(); }
    Task* event(const std::string& name) {
        Friend* danger = play.flow("DANGER_" + name);
        // Long enough for the danger to be still the current friend when a test looks.
        danger->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 99;
        Task* task = play.flow("WATCH_" + name)->AddTask(name, EVENT, HAVE_ACTION);
        task->FriendToLunch = danger->Name;
        task->EnableAction = "ACTIVA_" + name;
        task->DisableAction = "DESACTIVA_" + name;
        task->Flow->ResolveParents();
        // Assigned, not appended, so a second event() in the same room does not list the scene
        // twice.
        Engine::EventScenes = {play.scene};
        return task;
    }
    OneRoom play;
};

TEST_F(EventPass, ADangerStopsAllFriendsAndStartsItsOwn) {
    Task* task = event("UNO");
    play.run(NOP, "", "", [](Task& busy) { busy.WaitFramesAtEnd = 99; });
    Friend* before = Engine::curFlowFriend;
    play.frames(3);
    EXPECT_EQ(Engine::curFlowFriend, before);
    Engine::AddFlag("ACTIVA_UNO");
    EXPECT_FALSE(Engine::HasFlag("ACTIVA_UNO")) << "a command, not a flag";
    play.frames(2);
    EXPECT_EQ(Engine::curFlowFriend, play.flow()->Item->FindFriend("DANGER_UNO"));
    EXPECT_EQ(before->State, 0);
    EXPECT_FALSE(task->Waiting);
}

TEST_F(EventPass, OffMeansOffEvenBeforeTheFirstLook) {
    event("UNO");
    Engine::AddFlag("ACTIVA_UNO");
    Engine::AddFlag("DESACTIVA_UNO");
    play.frames(3);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);

    Task* alwaysOff = event("DOS");
    alwaysOff->EnableAction.clear();
    // An empty name must not match the empty EnableAction and switch the event on.
    Engine::AddFlag("");
    EXPECT_FALSE(alwaysOff->HasEnableAction);
}

TEST_F(EventPass, OneFiresAFrameAndNoneWhileAFriendIsQueued) {
    Task* first = event("UNO");
    Task* second = event("DOS");
    Engine::AddFlag("ACTIVA_UNO");
    Engine::AddFlag("ACTIVA_DOS");
    Engine::TotalFramesDelay = 5;
    Engine::FriendToLunch = first->Flow;
    play.frames(1);
    EXPECT_TRUE(first->HasEnableAction) << "not even looked at";
    Engine::FriendToLunch = nullptr;
    play.frames(1);
    EXPECT_FALSE(first->Waiting);
    EXPECT_FALSE(second->Waiting);
    // Still switched on, so the second event is left for a later frame.
    EXPECT_TRUE(second->HasEnableAction);
}
