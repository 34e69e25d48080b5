/*
 * Checks tasks that speak, freeze a character, set flags, show a screen or change the message of
 * another flow. Each case runs one or more tasks in a fresh OneRoom and reads the effect from the
 * clips, the Engine's flags or the task's State.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskSay, TheSpeakerTurnsAndShowsHisMood) {
    OneRoom play;
    play.begin();
    Task* remark = play.run(PANEL, ASYNC, "Hola", [](Task& task) {
        task.Position = BACK;
        task.Expresion = "Alegre";
    });
    // Frame 2 of the body is the BACK stance and frame 2 of the head the "Alegre" mood; the head
    // is a clip of its own and has to be set separately.
    EXPECT_EQ(play.hero->mc->frame(), 2);
    EXPECT_EQ(play.hero->mc->child("mcCabeza")->frame(), 2);
    EXPECT_EQ(remark->State, Task::Finished) << "nobody waits for it";
}

TEST(TaskFreeze, AFrozenCharacterKeepsHisStance) {
    OneRoom play;
    play.begin();
    play.run(FREEZE, START, "");
    // The same remark that turned him in the case above must leave the body on frame 1 here.
    play.run(PANEL, ASYNC, "Hola", [](Task& task) { task.Position = BACK; });
    EXPECT_EQ(play.hero->mc->frame(), 1);
    play.run(FREEZE, END, "", [](Task& task) { task.CharacterName = "TOBAL_UNO"; });
    EXPECT_FALSE(play.hero->Frozen);
}

TEST(TaskFlag, SetsAndClearsWholeLists) {
    OneRoom play;
    play.begin();
    Engine::SetDynVar("N", 2);
    // The list is split at the semicolon and <N> is replaced by the variable's value, so the
    // second flag is stored as LLAVE_2 and can be removed under that name.
    play.run(FLAG, ADD, "UNO;LLAVE_<N>");
    EXPECT_TRUE(Engine::HasFlag("UNO") && Engine::HasFlag("LLAVE_2"));
    play.run(FLAG, REMOVE, "UNO;LLAVE_2");
    EXPECT_FALSE(Engine::HasFlag("UNO") || Engine::HasFlag("LLAVE_2"));
}

TEST(TaskScreen, AScreenThatIsNotThereHoldsNobody) {
    OneRoom play;
    play.begin();
    EXPECT_EQ(play.run(SCREEN, "", "", [](Task& task) { task.MovieName = "mcNada"; })->State, Task::Finished);
    EXPECT_EQ(Engine::ScreenTask, nullptr);
}

TEST(TaskFlowMessage, AThingTellsSomethingElseUnderThePointer) {
    OneRoom play;
    play.begin();
    Friend* click = play.door->AddFriend(MOUSE);
    Friend* change = play.flow();
    change->TargetItem = play.door;
    // The value names the flow whose message changes, and TargetItem tells on which item that flow
    // is found.
    change->AddTask("T", FLOW_MESSAGE, SET_MESSAGE, click->Name, START)->FlowMessageValue = "Abierta";
    play.run(change);
    EXPECT_EQ(click->Message(), "Abierta");
}
