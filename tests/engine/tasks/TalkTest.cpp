/*
 * Checks what tasks do with words: a spoken line turns its speaker and sets his face, a page types
 * itself letter by letter and fades, and a message reaches another thing's friend. The page is
 * stepped by hand, so that the text can be compared after every step.
 */
#include <gtest/gtest.h>

#include "engine/tasks/TaskType.h"
#include "tests/engine/OneRoom.h"

TEST(TaskSay, TheSpeakerTurnsAndShowsHisMood) {
    OneRoom play;
    play.begin();
    Task* remark = play.run(PANEL, ASYNC, "Hola", [](Task& task) {
        task.Position = BACK;
        task.Expresion = "Alegre";
    });
    EXPECT_EQ(play.hero->mc->frame(), 2);
    EXPECT_EQ(play.hero->mc->child("mcCabeza")->frame(), 2);
    EXPECT_EQ(remark->State, Task::Finished) << "nobody waits for it";
}

TEST(TaskTypewriter, TypesWholeLettersOfAnyAlphabet) {
    OneRoom play;
    play.clip("Hoja").child("Texto", "txtTexto1");
    play.clip("Texto").text({});
    play.main().child("Hoja", "mcXFiles");
    play.begin();
    const Clip* page = play.root->child("mcXFiles");
    Task* task = play.flow()->AddTask("A", XFILESTEXT, "", "aЖñ");
    // The state is set by hand because the task's kind is stepped directly here.
    task->State = Task::PerFrame;
    // The first step shows nothing, and each later one adds a letter. In UTF-8 the last two
    // letters take two bytes each, so counting bytes would cut them in half.
    for (const char* text : {"", "a", "aЖ", "aЖñ"}) {
        task->Kind->step(*task);
        EXPECT_EQ(page->child("txtTexto1")->text(), text);
    }
    // Forty steps of standing and one of fading take the page from 1 to 0.9.
    for (int frame = 0; frame < 41; ++frame) task->Kind->step(*task);
    EXPECT_NEAR(page->alpha(), 0.9, 1e-9) << "after it has stood for 40 frames";
    // Ten more steps are enough to fade away the remaining 0.9, end the task and hide the page.
    for (int frame = 0; frame < 10; ++frame) task->Kind->step(*task);
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_FALSE(page->visible());
}

TEST(TaskFlowMessage, AThingTellsSomethingElseUnderThePointer) {
    OneRoom play;
    play.begin();
    Friend* click = play.door->AddFriend(MOUSE);
    Friend* change = play.flow();
    change->TargetItem = play.door;
    // The task belongs to one friend of the door but names another, and that one's message must
    // change.
    change->AddTask("T", FLOW_MESSAGE, SET_MESSAGE, click->Name, START)->FlowMessageValue = "Abierta";
    play.run(change);
    EXPECT_EQ(click->Message(), "Abierta");
}
