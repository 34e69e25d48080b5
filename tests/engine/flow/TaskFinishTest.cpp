/*
 * Checks how a Task ends: after a pause, on a late report from its clip, broken off, or by a
 * direct call of Finish(). Each case builds a OneRoom, calls begin() and sets the task's fields,
 * then plays frames or calls Finish() itself. Results are read from the task's State, the Engine's
 * static switches and the clips, so the order of frames and checks matters.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

namespace {

Task* openDoor(Friend* flow, std::string_view mode) {
    // START as parent makes this the flow's first task. A case that wants something else to run
    // first has to clear IsStartTask and add another parent.
    Task* task = flow->AddTask("ABRE", ITEM, PLAY_LABEL, "", START);
    task->ItemName = "PUERTA";
    task->Label = "Abre";
    task->WaitMode = mode;
    return task;
}

}  // namespace

TEST(TaskFinish, TheDelayedEndAppliesSwitchesAndResets) {
    OneRoom play;
    play.begin();
    Friend* flow = play.flow();
    Task* other = flow->AddTask("OTHER", NOP, "", "", START);
    Task* task = flow->AddTask("A", NOP, "", "", "OTHER");
    task->WaitFramesAtEnd = 2;
    task->UnblockMouseOnFinish = true;
    task->ResetTaskOnFinish = "OTHER";
    play.run(flow);
    // One frame into a pause of 2 nothing of the end may show yet: the mouse is still blocked and
    // OTHER keeps its Finished state. The switches come with the real end, not with the start of
    // the pause.
    play.frames(1);
    EXPECT_TRUE(Engine::MouseBlocked);
    EXPECT_EQ(other->State, Task::Finished);
    play.frames(3);
    EXPECT_FALSE(Engine::MouseBlocked);
    EXPECT_EQ(other->State, Task::Ready);
}

TEST(TaskFinish, AClipThatReportsTheLastRunFinishesNothingInThisOne) {
    OneRoom play;
    play.begin();
    Friend* flow = play.flow();
    // PRIMERO holds the flow for 20 frames, so in both runs the flow itself doesn't get as far as
    // ABRE, which is started by hand below.
    flow->AddTask("PRIMERO", NOP, "", "", START)->WaitFramesAtEnd = 20;
    Task* open = openDoor(flow, WAIT);
    open->IsStartTask = false;
    open->AddParent("PRIMERO");
    Task* after = flow->AddTask("B", NOP, "", "", "ABRE");
    play.run(flow);
    open->Start();
    play.frames(2);
    // The clip plays on from the first run while the second has already begun. When it stops on
    // frame 5, its report must not finish ABRE, or B would start too.
    Engine::StopAllTasks();
    Engine::InitTasks(flow);
    play.frames(6);
    EXPECT_EQ(play.door->mc->child("mcGraph")->frame(), 5);
    EXPECT_FALSE(play.door->mc->child("mcGraph")->playing());
    EXPECT_EQ(open->State, Task::Ready);
    EXPECT_EQ(after->State, Task::Ready);
}

TEST(TaskFinish, ThePauseAfterASegmentThatNobodyWaitsForOutlastsTheSegment) {
    OneRoom play;
    play.begin();
    Friend* flow = play.flow();
    Task* open = openDoor(flow, NO_WAIT);
    open->WaitFramesAtEnd = 20;
    play.run(flow);
    play.frames(20);
    EXPECT_FALSE(play.door->mc->child("mcGraph")->playing());
    EXPECT_EQ(open->State, Task::InPostDelay);
    play.frames(1);
    EXPECT_EQ(open->State, Task::Finished);
}

TEST(TaskFinish, TheTickGoesOnWhicheverWayATaskEnds) {
    OneRoom play;
    play.begin();
    Friend* flow = play.flow();
    Task* open = openDoor(flow, NO_WAIT);
    play.run(flow);
    // Both values are tried, since a Finish() that set or cleared the gate would pass with one of
    // them.
    for (const bool gate : {true, false}) {
        Engine::CanProcessExitFrame = gate;
        open->Finish();  // late, as the clip calls it
        EXPECT_EQ(Engine::CanProcessExitFrame, gate);
    }
}

TEST(TaskFinish, ABrokenOffWalkTakesNoEndPosition) {
    OneRoom play;
    play.begin();
    Task* walk = play.flow()->AddTask("A", WALK, MOUSE);
    walk->Item = play.hero;
    walk->ItemCharacter = play.hero;
    walk->Position = BACK;
    play.scene->StandCharacter(FRONT);
    walk->Finish(true);
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), FRONT);
    walk->Finish();
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), BACK);
}

TEST(TaskFinish, ARoomEnteredBehindAScreenComesIntoViewWhenTheScreenEnds) {
    OneRoom play;
    play.room("mcCuartoDos");
    play.begin();
    Scene* second = play.addScene("CUARTO_DOS");
    second->saveView();
    second->park();
    Task* screen = play.flow()->AddTask("A", SCREEN);
    screen->SuspendScene = false;
    screen->Finish();
    EXPECT_EQ(second->Movie->y(), 0);
    EXPECT_TRUE(second->Movie->takesMouse());

    // The scene is in view by now, so a second Finish() must not put it back at 0 and lose the
    // zoom.
    second->Movie->setX(-50);  // zoomed
    screen->Finish();
    EXPECT_EQ(second->Movie->x(), -50) << "the screen had left it alone";
}
