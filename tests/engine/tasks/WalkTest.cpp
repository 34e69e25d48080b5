/*
 * Sends the hero or the monkey walking and checks the chosen goal, the flags, the direction they
 * face, and the walkable ground before and after. A walk is started by running a task, after which
 * frames carry it out. The grid in the scene is shared by everybody, so several tests compare it
 * with a copy or ask whether a single place is open.
 */
#include <gtest/gtest.h>

#include "tests/engine/WalkRoom.h"

namespace {

// The monkey's mcTarget lies 60 to his right.
struct Meeting : WalkRoom {
    // The monkey's base is blocked anew after he has been moved, since the search for a goal
    // depends on the ground around his present place.
    void begin() {
        WalkRoom::begin();
        monkey->mc->setPosition(500, 402.5);
        monkey->ReScanBase = true;
        Engine::BlockItemBase(scene, monkey, true, true);
        monkey->mc->child("mcTarget")->setPosition(60, 0);
    }
    void meet(bool vertical = false) const {
        run(WALK, CHARACTER, "", [vertical](Task& task) {
            task.TargetMovieCharacter = "mcMono";
            task.TryVertical = vertical;
        });
    }
    // Closes five cells of the column at this x, two above and two below the monkey's height, so
    // that a goal there is not to be had.
    void block(double x) const {
        const Cell cell = Engine::PointToCell(x, 402.5);
        for (int row = cell.row - 2; row <= cell.row + 2; ++row)
            scene->Terrain[size_t(row)][size_t(cell.col)] = 0;
    }
    // The point the hero was sent to, readable as soon as the walk has been started.
    Point goal() const { return {tobal()->MouseX, tobal()->MouseY}; }
};

}  // namespace

TEST(TaskWalk, TheHeroStandsBesideWhomeverHeMeetsAndTheyLookAtEachOther) {
    Meeting play;
    play.begin();
    play.meet();
    // The monkey stands at 500 and his target is 60 away, so the left side gives 440 and the right
    // one 560.
    EXPECT_EQ(play.goal(), (Point{440, 402.5}));
    EXPECT_TRUE(Engine::HasFlag("WALK_CHARACTER_LEFT"));
    play.frames(55);
    EXPECT_FALSE(play.tobal()->swWalking);
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), "RIGHT");
    EXPECT_EQ(play.monkey->mc->get(property::Facing).text(), "LEFT");
}

TEST(TaskWalk, TheSideWithMoreRoomWins) {
    Meeting play;
    play.begin();
    play.block(428);  // left, at 1.2 times the distance
    play.meet();
    // The goal at 440 is itself open. The closed cells at 428, which is 500 - 1.2 * 60, are what
    // turns the choice to 560.
    EXPECT_EQ(play.goal(), (Point{560, 402.5}));
    EXPECT_TRUE(Engine::HasFlag("WALK_CHARACTER_RIGHT"));
    EXPECT_FALSE(Engine::HasFlag("WALK_CHARACTER_LEFT"));
}

TEST(TaskWalk, WithoutRoomAtTheSidesHeStandsAboveOrBelow) {
    Meeting play;
    play.begin();
    play.block(440);
    play.block(560);
    // Both sides are closed, so the vertical distance counts: the goal lies at 402.5 + 15, half of
    // the 30 set here.
    play.monkey->mc->child("mcTarget")->setPosition(-60, -30);
    play.meet(true);
    EXPECT_EQ(play.goal(), (Point{500, 417.5}));
    EXPECT_TRUE(Engine::HasFlag("WALK_CHARACTER_DOWN"));
}

TEST(TaskWalk, AThingIsReachedEvenWhenItsTargetLiesUnderIt) {
    WalkRoom play;
    play.begin();
    play.crate->mc->child("mcTarget")->setPosition(0, 0);
    // A copy, because the search for a way may change the grid for a while and must put it back.
    const WalkGrid before = play.scene->Terrain;
    play.run(WALK, ITEM, "", [](Task& task) { task.ItemName = "CAJA"; });
    EXPECT_TRUE(play.tobal()->swWalking);
    EXPECT_TRUE(play.scene->Terrain == before) << "the way is open only while it is looked for";
    play.frames(50);
    EXPECT_EQ(play.hero->mc->x(), 400);
}

TEST(TaskWalk, SomebodyWhoStandsInTheWayLeavesItAndBlocksAnother) {
    WalkRoom play;
    play.begin();
    play.run(WALK, MOVIE, "", [](Task& task) {
        task.MovieName = "mcCaja.mcTarget";
        task.CharacterMovieName = "mcMono";
        task.ItemName = "MONO";
    });
    // The monkey's old place is open as soon as he sets out, and must stay so after he has
    // arrived. Then the ground at his new place is closed instead.
    EXPECT_TRUE(play.isOpen(703.5, 402.5));
    play.frames(60);
    EXPECT_FALSE(play.monkey->MovieCharacter->swWalking);
    EXPECT_TRUE(play.isOpen(703.5, 402.5));
    EXPECT_FALSE(play.isOpen(400, 420));
}

TEST(TaskWalk, AWalkThatIsRefusedLeavesTheGroundAsItWas) {
    WalkRoom play;
    play.begin();
    const WalkGrid before = play.scene->Terrain;
    play.run(WALK, ITEM, "", [](Task& task) {
        task.ItemName = "CAJA";
        task.CharacterMovieName = "mcMono";
        // The check refuses whatever goal it is given, so the flow ends at once and the grid must
        // equal the copy.
        task.ValidateFunction = [](double, double) { return false; };
    });
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    EXPECT_TRUE(play.scene->Terrain == before);
}

TEST(TaskWalk, AMistakeInTheRoomCostsTheWalkAndNotTheGame) {
    // Each entry pairs a kind of walk with one wrong or missing name. The flow must still come to
    // its end, or the game would wait for it.
    const std::pair<std::string_view, std::function<void(Task&)>> mistakes[] = {
        {CHARACTER, [](Task&) {}},
        {CHARACTER, [](Task& task) { task.TargetMovieCharacter = "mcNadie"; }},
        {CHARACTER, [](Task& task) { task.TargetMovieCharacter = "mcMono", task.MovieName = "mcNada"; }},
        {MOVIE, [](Task& task) { task.CharacterMovieName = "mcNadie"; }},
        {ITEM, [](Task& task) { task.ItemName = "NADA"; }},
    };
    for (const auto& [subtype, set] : mistakes) {
        WalkRoom play;
        play.begin();
        play.run(WALK, subtype, "", set);
        play.frames(4);
        EXPECT_EQ(Engine::curFlowFriend, nullptr);
        EXPECT_FALSE(Engine::GameOver);
    }
}
