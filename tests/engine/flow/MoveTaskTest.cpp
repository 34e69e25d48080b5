/*
 * Checks MOVE tasks on things and on characters: where they end up, how a slide is spread over
 * frames, which way a character looks, and which ground is blocked afterwards. The ground follows
 * later than the clip, so tests move first, play some frames and only then ask isOpen() about the
 * new place.
 */
#include <gtest/gtest.h>

#include "tests/engine/WalkRoom.h"

namespace {

struct Guided : WalkRoom {
    // The guide must be in the clip before begin() is called, so it is placed in the constructor.
    Guided() { clips->child("MarkerBox", "mcGuia", {.x = 460, .y = 440}); }
    Point placeOf(const Item* item) const { return {item->mc->x(), item->mc->y()}; }
};

}  // namespace

TEST(MoveTask, AThingGoesToAGuideAndBlocksTheGroundThere) {
    Guided play;
    play.begin();
    play.run(MOVE, ITEM, "", [](Task& task) {
        task.ItemName = "CAJA";
        task.TargetMovieName = "mcGuia";
        task.OffsetX = 10;
    });
    // The guide's x of 460 plus the offset of 10; y is taken over unchanged.
    EXPECT_EQ(play.placeOf(play.crate), (Point{470, 440}));
    // The old place is free right after the move, while the new one is checked only after some
    // frames.
    EXPECT_TRUE(play.isOpen(400, 400));
    play.frames(4);
    EXPECT_FALSE(play.isOpen(470, 440));
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

TEST(MoveTask, ASlideTakesItsFramesTheFirstStepAtOnce) {
    Guided play;
    play.begin();
    const Task* move = play.run(MOVE, ITEM, "", [](Task& task) {
        task.ItemName = "CAJA";
        task.TargetMovieName = "mcGuia";
        task.MoveMode = TWEEN;
        task.Frames = 4;
        // Without it the crate would also slide down to the guide's y of 440.
        task.KeepY = true;
    });
    // The first value is read before any further frame is played. From 400 to 460 in 4 frames
    // makes 15 a frame, so it is already 415.
    std::vector<double> way{play.crate->mc->x()};
    for (int frame = 0; frame < 3; ++frame) {
        play.frames(1);
        way.push_back(play.crate->mc->x());
    }
    EXPECT_EQ(way, (std::vector<double>{415, 430, 445, 460}));
    EXPECT_EQ(play.crate->mc->y(), 400);
    EXPECT_FALSE(isMoving(play.crate->mc));
    play.frames(3);
    EXPECT_EQ(move->State, Task::Finished);
    EXPECT_FALSE(play.isOpen(460, 402));
}

TEST(MoveTask, ASlideCanRunAgain) {
    Guided play;
    play.begin();
    Friend* flow = play.flow();
    Task* move = flow->AddTask("T", MOVE, ITEM, "", START);
    move->ItemName = "CAJA";
    move->DistanceX = 60;
    move->MoveMode = TWEEN;
    move->Frames = 3;
    // DistanceX counts from where the crate stands at each start: 400 + 60 = 460, then 460 + 60 =
    // 520. The end of the first slide must not be reused.
    for (const double end : {460, 520}) {
        Engine::InitTasks(flow);
        // Enough for the slide and for the friend to end; a friend that still ran would not be
        // started again.
        play.frames(8);
        EXPECT_EQ(play.crate->mc->x(), end);
    }
}

TEST(MoveTask, TheHeroStepsIntoAnExitAndLooksItsWay) {
    Guided play;
    play.begin();
    // The crate plays the exit here: it gets the ID of one and is passed to run() as the clicked
    // item.
    play.crate->ID = "FLECHA_ABAJO_IZQUIERDA";
    play.run(
        MOVE, CHARACTER, "", [](Task& task) { task.TargetItemName = CLICKED_ITEM; }, play.crate);
    // The hero is put 20 below the crate's own point and not on it.
    EXPECT_EQ(play.placeOf(play.hero), (Point{400, 420}));
    EXPECT_EQ(play.hero->mc->get(mark::Facing).text(), "FRONT");
}

TEST(MoveTask, SomebodyElseLooksWhereTheTaskSays) {
    Guided play;
    play.begin();
    play.run(MOVE, CHARACTER, "", [](Task& task) {
        task.CharacterMovieName = "mcMono";
        task.TargetMovieName = "mcGuia";
        task.Position = "LEFT";
    });
    EXPECT_EQ(play.monkey->mc->get(mark::Facing).text(), "LEFT");
    // Only the character named by the task turns; the hero keeps his look.
    EXPECT_EQ(play.hero->mc->get(mark::Facing).text(), "FRONT");
    play.frames(4);
    EXPECT_TRUE(play.isOpen(703.5, 402.5));
    EXPECT_FALSE(play.isOpen(460, 440));
}

TEST(MoveTask, AMissingGuideLeavesAllAsItWas) {
    // Both ways of moving have to cope with a guide that is not there.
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
        // The crate still blocks the ground where it stands.
        EXPECT_FALSE(play.isOpen(400, 402));
        // The task must end although it could not move anything, else its friend would wait for
        // ever.
        EXPECT_EQ(Engine::curFlowFriend, nullptr);
    }
}
