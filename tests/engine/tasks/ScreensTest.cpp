/*
 * Checks that a screen task finishes at once when its clip is missing, and otherwise by counting
 * its steps.
 */
#include <gtest/gtest.h>

#include "engine/tasks/TaskType.h"
#include "tests/engine/OneRoom.h"

TEST(TaskScreen, AScreenThatIsNotThereHoldsNobody) {
    OneRoom play;
    play.begin();
    EXPECT_EQ(play.run(SCREEN, "", "", [](Task& task) { task.MovieName = "mcNada"; })->State, Task::Finished);
    EXPECT_EQ(Engine::ScreenTask, nullptr);
}

TEST(TaskScreen, AScreenClosesAfterItsFrames) {
    OneRoom play;
    play.begin();
    Task* task = play.flow()->AddTask("A", SCREEN);
    task->ScreenFrames = 3;
    // With ScreenFrames at 3, three steps leave the task unfinished, and the fourth one ends it.
    for (int frame = 0; frame < 3; ++frame) task->Kind->step(*task);
    EXPECT_NE(task->State, Task::Finished);
    task->Kind->step(*task);
    EXPECT_EQ(task->State, Task::Finished);
}
