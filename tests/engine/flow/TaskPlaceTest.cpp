/*
 * Checks tasks that place things or lock the player's input: turning, aligning, zooming, ordering
 * clips and switching what may be used. The cases run a task through play.run() and then read
 * positions, scales and frames from the clips, or the lock switches from Engine. Several run a
 * second task on the state the first one left, so the order of the steps within a case matters.
 * Calls into the shell go through the table Main::RootOperations.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/OneRoom.h"

TEST(TaskOrientation, TurnsTheHeroOrAnyoneNamed) {
    OneRoom play;
    play.begin();
    play.run(ORIENTATION, "", BACK);
    EXPECT_EQ(play.hero->mc->frame(), 2);
    play.run(ORIENTATION, "", RIGHT, [](Task& task) { task.ItemName = "TOBAL_UNO"; });
    // The clip is mirrored to face right, so a negative scaleX means RIGHT.
    EXPECT_LT(play.hero->mc->scaleX(), 0);
    // An unknown name must not fall back on the hero: he would turn left and his scale would
    // become positive. The flow is still in state 1 afterwards.
    EXPECT_EQ(play.run(ORIENTATION, "", LEFT, [](Task& task) { task.ItemName = "NADIE"; })->Flow->State, 1);
    EXPECT_LT(play.hero->mc->scaleX(), 0);
}

TEST(TaskWatch, TurnsTowardsAThing) {
    OneRoom play;
    play.begin();
    play.run(WATCH, ITEM, "", [](Task& task) { task.ItemName = "PUERTA"; });
    EXPECT_EQ(play.hero->mc->get(mark::Facing).text(), "LEFT");
    // The door stands at x 300. Moved to 100, the hero has it on his right, so the direction must
    // be worked out from both positions.
    play.hero->mc->setX(100);
    play.run(WATCH, MOVIE, "", [](Task& task) { task.MovieName = "mcPuerta"; });
    EXPECT_EQ(play.hero->mc->get(mark::Facing).text(), "RIGHT");
}

TEST(TaskAlign, CopiesOneOrBothCoordinates) {
    OneRoom play;
    play.begin();
    const auto align = [&play](std::string_view subtype) {
        play.run(ALIGN, subtype, "", [](Task& task) {
            task.MovieName = "mcPuerta";
            task.TargetMovieName = "mcTobal";
        });
        return Point{play.hero->mc->x(), play.hero->mc->y()};
    };
    // The hero starts at y 400 and the door is at (300, 320). "X" leaves his y alone; "XY" then
    // takes over the 320 as well.
    EXPECT_EQ(align("X"), (Point{300, 400}));
    EXPECT_EQ(align("XY"), (Point{300, 320}));
}

TEST(TaskZoom, InAndOutReturnsExactly) {
    OneRoom play;
    // The marker covers 400 x 300, half the screen each way, so zooming in on it needs a scale of
    // 2 and moves its corner from (200, 150) to (0, 0).
    play.room("mcCuartoDos").child("MarkerBox", "mcZoom", {.x = 200, .y = 150, .scaleX = 400, .scaleY = 300});
    play.begin();
    Scene* scene = play.addScene("CUARTO_DOS");
    const auto zoom = [&play](std::string_view subtype, int frames) {
        Task* task = play.run(ZOOM, subtype, "", [frames](Task& made) {
            made.MovieName = "mcZoom";
            made.ZoomFrames = frames;
        });
        // After 29 of 30 frames the zoom must still be under way, and three more are ample to end
        // it. With 0 frames it is finished at once.
        play.frames(frames - 1);
        EXPECT_EQ(task->State, frames ? Task::PerFrame : Task::Finished);
        play.frames(3);
        EXPECT_EQ(task->State, Task::Finished);
    };
    for (const int frames : {30, 0}) {
        zoom(frames ? TWEEN : DIRECT, frames);
        EXPECT_EQ(scene->Movie->child("mcZoom")->bounds(nullptr), (Rect{0, 0, 800, 600}));
        EXPECT_TRUE(scene->InZoom);
        // Saving and restoring the view while zoomed must keep the scale of 2 and not fall back to
        // the plain view.
        scene->saveView();
        scene->restoreView();
        EXPECT_EQ(scene->Movie->scaleX(), 2);
        zoom(frames ? TWEEN_RESET : RESET, frames);
        // These are exact comparisons: thirty small steps back must leave no rounding remainder,
        // or each zoom would shift the room a little.
        EXPECT_EQ(scene->Movie->x(), 0);
        EXPECT_EQ(scene->Movie->y(), 0);
        EXPECT_EQ(scene->Movie->scaleX(), 1);
        EXPECT_FALSE(scene->InZoom);
    }
    const Task* lost = play.run(ZOOM, TWEEN, "", [](Task& made) { made.MovieName = "mcNada"; });
    EXPECT_EQ(lost->State, Task::Finished);
    EXPECT_FALSE(Engine::GameOver);
}

TEST(TaskLocks, AreGivenAndTakenAsAWhole) {
    OneRoom play;
    play.begin();
    // A lock that the task doesn't mention stays open, as the menu does here.
    play.run(INPUT_LOCK, DISABLED, "", [](Task& task) {
        task.WalkBlocked = true;
        task.EnabledInventoryItems = "SOGA";
    });
    EXPECT_TRUE(Engine::WalkBlocked);
    EXPECT_FALSE(Engine::MenuSceneBlocked);
    EXPECT_EQ(Engine::DraggableItems, "SOGA");

    play.run(INPUT_LOCK, ALL, DISABLED);
    EXPECT_TRUE(Engine::MouseDisabled && Engine::InventoryBlocked && Engine::MenuSceneBlocked);
    play.run(INPUT_LOCK, ENABLED, "");
    EXPECT_FALSE(Engine::WalkBlocked || Engine::InventoryBlocked || Engine::MenuSceneBlocked);
    // ENABLED lifts the locks on walking, inventory and menu, but leaves MouseDisabled as ALL set
    // it.
    EXPECT_TRUE(Engine::MouseDisabled) << "its own switch";
}

TEST(TaskLocks, ACharactersLocksApplyWhileThePlayerControlsHim) {
    OneRoom play;
    play.begin();
    play.run(INPUT_LOCK, CHARACTER_DISABLED_TOTAL, "",
             [](Task& task) { task.CharacterMovieName = "mcTobal"; });
    // mcTobal is the hero under control, so his own locks reach the Engine's switches at once and
    // are also kept on his MovieCharacter.
    EXPECT_TRUE(Engine::MouseStateCharacterMode);
    EXPECT_TRUE(Engine::WalkBlocked);
    EXPECT_TRUE(play.hero->MovieCharacter->InventoryDragBlocked);
    play.run(INPUT_LOCK, CHARACTER_ENABLED, "", [](Task& task) { task.CharacterMovieName = "mcTobal"; });
    EXPECT_FALSE(Engine::WalkBlocked);
    // A general lock task, unlike one for a character, takes the mouse out of character mode.
    play.run(INPUT_LOCK, WALK, ENABLED);
    EXPECT_FALSE(Engine::MouseStateCharacterMode);
}

TEST(TaskSystem, OrdersTwoClipsAndCallsTheShell) {
    OneRoom play;
    play.begin();
    const Clip* room = play.scene->Movie;
    const auto order = [&](const char* front, const char* back) {
        play.run(SYSTEM, ORDER_DEPTHS, "", [&](Task& task) {
            task.DepthMovie1 = front;
            task.DepthMovie2 = back;
        });
        return room->indexOf(room->child(front)) > room->indexOf(room->child(back));
    };
    EXPECT_TRUE(order("mcPuerta", "mcTobal"));
    // Asking again for an order that already holds must change nothing; a plain swap would reverse
    // it.
    EXPECT_TRUE(order("mcPuerta", "mcTobal"));
    EXPECT_TRUE(order("mcTobal", "mcPuerta"));

    int calls = 0;
    Main::RootOperations["Suena"] = [&calls](const stage::List&) { return Value(++calls); };
    // The operation is registered as "Suena" and found although the task gives a longer dotted
    // name. The unknown name that follows is passed over without a call.
    play.run(SYSTEM, CALL, "", [](Task& task) { task.FunctionName = "Main.Root.Suena"; });
    play.run(SYSTEM, CALL, "", [](Task& task) { task.FunctionName = "NoEsta"; });
    EXPECT_EQ(calls, 1);
}
