/*
 * Moves things and people, at once or in a slide, and checks where they end, which way they look
 * and which ground they block. The target is a guide clip, another item or a distance. The place
 * changes as soon as the task runs, or makes its first step then, but the new ground is looked at
 * only after some further frames. The last test covers the copying of coordinates from one clip to
 * another.
 */
#include <gtest/gtest.h>

#include "engine/tasks/TaskType.h"
#include "tests/engine/OneRoom.h"
#include "tests/engine/WalkRoom.h"

namespace {

// A walkable room with a guide at 460, 440. The crate stands at 400, 400, so the guide is 60 to
// the right of it and 40 below.
struct Guided : WalkRoom {
    Guided() { clips->child("MarkerBox", "mcGuia", {.x = 460, .y = 440}); }
    Point placeOf(const Item* item) const { return {item->mc->x(), item->mc->y()}; }
};

}  // namespace

TEST(TaskMove, AThingGoesToAGuideAndBlocksTheGroundThere) {
    Guided play;
    play.begin();
    play.run(MOVE, ITEM, "", [](Task& task) {
        task.ItemName = "CAJA";
        task.TargetMovieName = "mcGuia";
        task.OffsetX = 10;
    });
    // The guide's x of 460 plus the offset of 10 gives 470.
    EXPECT_EQ(play.placeOf(play.crate), (Point{470, 440}));
    // The old place is free at once, while the new one is checked after four more frames.
    EXPECT_TRUE(play.isOpen(400, 400));
    play.frames(4);
    EXPECT_FALSE(play.isOpen(470, 440));
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

TEST(TaskMove, ASlideTakesItsFramesTheFirstStepAtOnce) {
    Guided play;
    play.begin();
    const Task* move = play.run(MOVE, ITEM, "", [](Task& task) {
        task.ItemName = "CAJA";
        task.TargetMovieName = "mcGuia";
        task.MoveMode = TWEEN;
        task.Frames = 4;
        // Keeps the crate at y 400 although the guide is at 440.
        task.KeepY = true;
    });
    // The first place is noted before a frame has passed, because the first step belongs to the
    // start of the task.
    std::vector<double> way{play.crate->mc->x()};
    for (int frame = 0; frame < 3; ++frame) {
        play.frames(1);
        way.push_back(play.crate->mc->x());
    }
    // The 60 units in 4 frames make steps of 15, starting from 400.
    EXPECT_EQ(way, (std::vector<double>{415, 430, 445, 460}));
    EXPECT_EQ(play.crate->mc->y(), 400);
    EXPECT_FALSE(isMoving(play.crate->mc));
    play.frames(3);
    EXPECT_EQ(move->State, Task::Finished);
    EXPECT_FALSE(play.isOpen(460, 402));
}

TEST(TaskMove, ASlideCanRunAgain) {
    Guided play;
    play.begin();
    Friend* flow = play.flow();
    Task* move = flow->AddTask("T", MOVE, ITEM, "", START);
    move->ItemName = "CAJA";
    move->DistanceX = 60;
    move->MoveMode = TWEEN;
    move->Frames = 3;
    // The distance counts from where the crate stands when the task starts: 400 + 60 = 460, then
    // 460 + 60 = 520. The second start must work out its target anew and not reuse the first one.
    for (const double end : {460, 520}) {
        Engine::InitTasks(flow);
        play.frames(8);
        EXPECT_EQ(play.crate->mc->x(), end);
    }
}

TEST(TaskMove, ASlideWithoutFramesTakesTheStepsThatItIsGivenEachTime) {
    Guided play;
    play.begin();
    Friend* flow = play.flow();
    Task* move = flow->AddTask("T", MOVE, ITEM, "", START);
    move->ItemName = "CAJA";
    move->TargetMovieName = "mcGuia";
    move->MoveMode = TWEEN;
    move->DeltaX = move->DeltaY = 20;
    // Starts the same task from another place and returns where the first step led. In the first
    // run x is already right and just y moves. If the task kept that as a step of 0 for x, the
    // second run would never arrive at 460.
    const auto slideFrom = [&](double x, double y) {
        play.crate->mc->setPosition(x, y);
        Engine::InitTasks(flow);
        const Point first = play.placeOf(play.crate);
        play.frames(8);
        EXPECT_EQ(play.placeOf(play.crate), (Point{460, 440}));
        return first;
    };
    EXPECT_EQ(slideFrom(460, 400), (Point{460, 420})) << "it stands below the guide already";
    EXPECT_EQ(slideFrom(400, 400), (Point{420, 420}));
}

TEST(TaskMove, TheHeroStepsIntoAnExitAndLooksItsWay) {
    Guided play;
    play.begin();
    // The direction comes from the exit's ID. This one holds both ABAJO and IZQUIERDA, and the
    // hero must look to the FRONT.
    play.crate->ID = "FLECHA_ABAJO_IZQUIERDA";
    play.run(
        MOVE, CHARACTER, "", [](Task& task) { task.TargetItemName = CLICKED_ITEM; }, play.crate);
    EXPECT_EQ(play.placeOf(play.hero), (Point{400, 420}));
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), "FRONT");
}

TEST(TaskMove, SomebodyElseLooksWhereTheTaskSays) {
    Guided play;
    play.begin();
    play.run(MOVE, CHARACTER, "", [](Task& task) {
        task.CharacterMovieName = "mcMono";
        task.TargetMovieName = "mcGuia";
        task.Position = "LEFT";
    });
    EXPECT_EQ(play.monkey->mc->get(property::Facing).text(), "LEFT");
    // The turn is meant for the monkey alone, so the hero must look as before.
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), "FRONT");
    play.frames(4);
    EXPECT_TRUE(play.isOpen(703.5, 402.5));
    EXPECT_FALSE(play.isOpen(460, 440));
}

TEST(TaskMove, AMissingGuideLeavesAllAsItWas) {
    // Both ways of moving are tried, since a slide without a target could leave the clip marked as
    // moving and the friend waiting for good.
    for (const std::string_view mode : {DIRECT, TWEEN}) {
        Guided play;
        play.begin();
        play.run(MOVE, ITEM, "", [mode](Task& task) {
            task.ItemName = "CAJA";
            task.TargetMovieName = "mcNada";
            task.MoveMode = mode;
        });
        play.frames(4);
        EXPECT_EQ(play.placeOf(play.crate), (Point{400, 400}));
        EXPECT_FALSE(isMoving(play.crate->mc));
        EXPECT_FALSE(play.isOpen(400, 402));
        EXPECT_EQ(Engine::curFlowFriend, nullptr);
    }
}

TEST(TaskMove, AMoveStopsOnItsTargetAndNoFurther) {
    OneRoom play;
    play.begin();
    Task* task = play.flow()->AddTask("A", MOVE, ITEM);
    // The fields are filled in by hand and step is called directly, so no frames run here and the
    // arithmetic is tested alone.
    task->MovingClip = play.door->mc;
    task->CurrentX = 0;
    task->TargetX = 25;
    task->DeltaX = 10;
    task->CurrentY = task->TargetY = 7;
    // Set by hand because the test expects the step that arrives to clear it.
    setMoving(play.door->mc, true);
    // The third step of 10 would lead to 30 and is cut to the target of 25.
    for (const double x : {10, 20, 25}) {
        EXPECT_TRUE(isMoving(play.door->mc));
        task->Kind->step(*task);
        EXPECT_EQ(play.door->mc->x(), x);
    }
    EXPECT_EQ(play.door->mc->y(), 7);
    EXPECT_FALSE(isMoving(play.door->mc));
}

TEST(TaskAlign, CopiesOneOrBothCoordinates) {
    OneRoom play;
    play.begin();
    const auto align = [&play](std::string_view subtype) {
        play.run(ALIGN, subtype, "", [](Task& task) {
            // MovieName is the clip that is read, and TargetMovieName the one that is moved.
            task.MovieName = "mcPuerta";
            task.TargetMovieName = "mcTobal";
        });
        return Point{play.hero->mc->x(), play.hero->mc->y()};
    };
    // X has to come first: the hero still has his own y of 400, which XY then replaces with the
    // door's 320.
    EXPECT_EQ(align("X"), (Point{300, 400}));
    EXPECT_EQ(align("XY"), (Point{300, 320}));
}
