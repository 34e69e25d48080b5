/*
 * Checks the tasks that start, queue or end other flows, along with the map signs and the changes
 * to an item's look and text. The fixture prepares a second flow, NEXT, and launch() runs one task
 * that names it, so each flow case differs in a few fields. Engine::FriendToLunch holds a queued
 * flow until the current one is over, and Engine::curFlowFriend is the main flow; free flows run
 * beside it.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

class TaskFlow : public ::testing::Test {
  protected:
    TaskFlow() {
        // The clips are declared and placed before begin(), so that the map is there when play
        // starts.
        play.clip("Mapa")
            .child("Puerta", "mcDoctorHouse")
            .child("Puerta", "mcDoctorHouseMapa")
            .child("Puerta", "mcSignoDoctorHouse")
            .child("Puerta", "mcEquisDoctorHouse");
        play.main().child("Mapa", "mcCuartoMapa");
        play.begin();
        next = play.flow("NEXT");
        // The long pause keeps NEXT running while a case looks at it; without it the flow could be
        // over before the check.
        next->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 99;
    }
    Task* launch(std::string_view type, std::string_view subtype,
                 const std::function<void(Task&)>& set = {}) {
        // The fields are filled in first and set() comes last, so a case can replace a default, as
        // the wrong names "NADA" and "NADIE" do.
        return play.run(type, subtype, 0, [&](Task& task) {
            task.ItemName = "DELAY_CUARTO_UNO";
            task.FriendToLunch = "NEXT";
            if (set) set(task);
        });
    }
    OneRoom play;
    Friend* next = nullptr;
};

TEST_F(TaskFlow, ADelayedFriendFollowsTheMainOneAndActsOnTheSameItem) {
    const Task* delay = launch(DELAY, "", [this](Task& task) { task.Flow->TargetItem = play.door; });
    EXPECT_EQ(Engine::FriendToLunch, next);
    EXPECT_EQ(next->TargetItem, play.door);
    // Two frames let the delaying flow end, which puts its State back to 0, and let the queued one
    // take its place as the main flow.
    play.frames(2);
    EXPECT_EQ(delay->Flow->State, 0);
    EXPECT_EQ(Engine::curFlowFriend, next);
}

TEST_F(TaskFlow, AFreeFriendStartsAtOnceAndIsEndedByName) {
    launch(FREE_FLOW, START);
    EXPECT_TRUE(Engine::IsFreeFlowRunning(next));
    launch(FREE_FLOW, END);
    EXPECT_FALSE(Engine::IsFreeFlowRunning(next));
    // The same DELAY task that queued its flow in the case above starts it at once when this
    // switch is on.
    launch(DELAY, "", [](Task& task) { task.LaunchAsFreeFlow = true; });
    EXPECT_TRUE(Engine::IsFreeFlowRunning(next));
}

TEST_F(TaskFlow, AMissingItemOrFriendIsLoggedAndPlayGoesOn) {
    const auto toNowhere = [](Task& task) { task.FriendToLunch = "NADA"; };
    const auto ofNobody = [](Task& task) { task.ItemName = "NADIE"; };
    // A task that cannot find its target must still finish, or the flow would hang on it.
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
    // NEXT now becomes the main flow, started by hand, so its parents are resolved first. The free
    // flow then ends NEXT and not itself: curFlowFriend goes from NEXT to null.
    next->ResolveParents();
    Engine::InitTasks(next);
    Friend* free = play.flow("FREE");
    free->AddTask("A", FINISH_MAIN_FLOW, "", "", START);
    Engine::InitTasks(free, {}, nullptr, true);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

TEST_F(TaskFlow, TheMapMarksRooms) {
    const Clip* map = play.root->child("mcCuartoMapa");
    const auto shown = [map](const char* sign) { return map->child(sign)->visible(); };
    // mcSignoDoctorHouse is left out on purpose: it is still visible, so SHOW has to hide it
    // itself. The others start hidden, so what appears later is the task's work.
    for (const char* sign : {"mcDoctorHouse", "mcDoctorHouseMapa", "mcEquisDoctorHouse"})
        map->child(sign)->setVisible(false);
    play.run(MAP, SHOW, "CUARTO_DOCTOR_HOUSE");
    EXPECT_TRUE(shown("mcDoctorHouseMapa"));
    EXPECT_FALSE(shown("mcSignoDoctorHouse") || shown("mcEquisDoctorHouse"));
    play.run(MAP, SHOW_X, "CUARTO_DOCTOR_HOUSE");
    EXPECT_TRUE(shown("mcEquisDoctorHouse"));
}

TEST_F(TaskFlow, AnItemGetsAnotherLookAndAnotherText) {
    const auto ofDoor = [](Task& task) {
        task.ItemName = "PUERTA";
        task.AddTranslation("A wall");
    };
    play.run(ITEM, GRAPH_LABEL, "Abre", ofDoor);
    EXPECT_EQ(play.door->mc->child("mcGraph")->frame(), 2);
    EXPECT_EQ(play.door->curGraphFrame.text(), "Abre");
    play.run(ITEM, DESCRIPTION, "Un muro", ofDoor);
    // Index 1 reads the text given as the task's value and index 2 the first translation added to
    // it.
    Engine::LanguageIndex = 1;
    EXPECT_EQ(play.door->Description(), "Un muro");
    Engine::LanguageIndex = 2;
    EXPECT_EQ(play.door->Description(), "A wall");
}
