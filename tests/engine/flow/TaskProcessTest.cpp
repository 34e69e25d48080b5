/*
 * Checks the work that a task does frame by frame: fading, moving, typing a text, and counting the
 * frames of a screen. Some cases let play.frames() drive the task, while others call Process()
 * directly, one call standing for one frame, and set by hand the fields that starting the task
 * would otherwise fill. The timer text needs no room at all.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskProcess, TenStepsOfATenthEndAtNothing) {
    OneRoom play;
    play.begin();
    const Task* task = play.run(ITEM, ALPHA, "", [](Task& fade) {
        fade.ItemName = "PUERTA";
        fade.AlphaMode = TWEEN;
        fade.AlphaFrom = 100;
        fade.AlphaTo = 0;
        fade.Frames = 10;
    });
    play.frames(9);
    EXPECT_EQ(task->State, Task::PerFrame);
    play.frames(1);
    EXPECT_EQ(task->State, Task::Finished);
    // Ten steps of 0.1 don't add up to exactly 1 in binary, so a fade that just kept subtracting
    // would leave a trace. The result has to be exactly 0, and on the tenth frame, not the
    // eleventh.
    EXPECT_EQ(play.door->mc->alpha(), 0);
}

TEST(TaskProcess, AMoveStopsOnItsTargetAndNoFurther) {
    OneRoom play;
    play.begin();
    Task* task = play.flow()->AddTask("A", MOVE, ITEM);
    task->MovingClip = play.door->mc;
    task->CurrentX = 0;
    task->TargetX = 25;
    task->DeltaX = 10;
    task->CurrentY = task->TargetY = 7;
    setMoving(play.door->mc, true);
    // The third step would reach 30; it is cut to the target of 25, and the moving mark is cleared
    // in that same call.
    for (const double x : {10, 20, 25}) {
        EXPECT_TRUE(isMoving(play.door->mc));
        task->Process();
        EXPECT_EQ(play.door->mc->x(), x);
    }
    EXPECT_EQ(play.door->mc->y(), 7);
    EXPECT_FALSE(isMoving(play.door->mc));
}

TEST(TaskProcess, TypesWholeLettersOfAnyAlphabet) {
    OneRoom play;
    play.clip("Hoja").child("Texto", "txtTexto1");
    play.clip("Texto").text({});
    play.main().child("Hoja", "mcXFiles");
    play.begin();
    const Clip* page = play.root->child("mcXFiles");
    Task* task = play.flow()->AddTask("A", XFILESTEXT, "", "aЖñ");
    task->State = Task::PerFrame;
    // The first call shows an empty page, then each adds one letter. Ж and ñ take two bytes each
    // in UTF-8, so cutting by bytes would show half a letter.
    for (const char* text : {"", "a", "aЖ", "aЖñ"}) {
        task->Process();
        EXPECT_EQ(page->child("txtTexto1")->text(), text);
    }
    // 40 calls pass with the text standing still and the 41st takes the first tenth off the alpha,
    // which gives 0.9.
    for (int frame = 0; frame < 41; ++frame) task->Process();
    EXPECT_NEAR(page->alpha(), 0.9, 1e-9) << "after it has stood for 40 frames";
    for (int frame = 0; frame < 10; ++frame) task->Process();
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_FALSE(page->visible());
}

TEST(TaskProcess, AScreenClosesAfterItsFrames) {
    OneRoom play;
    play.begin();
    Task* task = play.flow()->AddTask("A", SCREEN);
    task->ScreenFrames = 3;
    for (int frame = 0; frame < 3; ++frame) task->Process();
    EXPECT_NE(task->State, Task::Finished);
    // Three frames are shown in full, so the call that closes the screen is the fourth.
    task->Process();
    EXPECT_EQ(task->State, Task::Finished);
}

TEST(TaskProcess, ATimerShowsMinutesAndSeconds) {
    Task task("A", GLOBAL_TASK, "", "", nullptr, "");
    const std::pair<int, const char*> cases[] = {
        {0, "00:00"}, {59, "00:59"}, {75, "01:15"}, {6000, "100:00"}};
    for (const auto& [count, text] : cases) {
        task.TimerCounter = count;
        EXPECT_EQ(task.TimerText(), text);
    }
}
