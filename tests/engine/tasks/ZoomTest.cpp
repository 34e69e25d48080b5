/*
 * Zooms a scene on to a marker and back, first over 30 frames and then at once, and checks that
 * position and scale return exactly. Both rounds use the same scene, so an error left by the first
 * would show in the second.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskZoom, InAndOutReturnsExactly) {
    OneRoom play;
    play.room("mcCuartoDos").child("MarkerBox", "mcZoom", {.x = 200, .y = 150, .scaleX = 400, .scaleY = 300});
    play.begin();
    Scene* scene = play.addScene("CUARTO_DOS");
    const auto zoom = [&play](std::string_view subtype, int frames) {
        Task* task = play.run(ZOOM, subtype, "", [frames](Task& made) {
            made.MovieName = "mcZoom";
            made.ZoomFrames = frames;
        });
        // After 29 of 30 frames the task is still at work. With 0 frames it has finished before
        // any frame is played.
        play.frames(frames - 1);
        EXPECT_EQ(task->State, frames ? Task::PerFrame : Task::Finished);
        play.frames(3);
        EXPECT_EQ(task->State, Task::Finished);
    };
    for (const int frames : {30, 0}) {
        zoom(frames ? TWEEN : DIRECT, frames);
        // The marker of 400 by 300 fills the stage of 800 by 600, which makes the scale 2.
        EXPECT_EQ(scene->Movie->child("mcZoom")->bounds(nullptr), (Rect{0, 0, 800, 600}));
        EXPECT_TRUE(scene->InZoom);
        scene->saveView();
        scene->restoreView();
        EXPECT_EQ(scene->Movie->scaleX(), 2);
        zoom(frames ? TWEEN_RESET : RESET, frames);
        EXPECT_EQ(scene->Movie->x(), 0);
        EXPECT_EQ(scene->Movie->y(), 0);
        EXPECT_EQ(scene->Movie->scaleX(), 1);
        EXPECT_FALSE(scene->InZoom);
    }
    const Task* lost = play.run(ZOOM, TWEEN, "", [](Task& made) { made.MovieName = "mcNada"; });
    EXPECT_EQ(lost->State, Task::Finished);
    EXPECT_FALSE(Engine::GameOver);
}
