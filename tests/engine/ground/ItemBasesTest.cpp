/*
 * Checks the walk grid of a scene: which cells are open, and how the bases of items close and open
 * them again. BlockItemBase() takes the scene, the item, whether to block or release, and whether
 * a release leaves the neighbours' bases blocked. Scene::Terrain is the grid that changes and
 * TerrainMask the bare floor it must return to. An item that has moved needs ReScanBase set before
 * it is blocked again, since its cells are otherwise taken as known.
 */
#include <gtest/gtest.h>

#include "tests/engine/WalkRoom.h"

namespace {

// The crate's base is 40 x 10 around (400, 400).
struct TwoCrates : WalkRoom {
    // At x 430 this base reaches from 410 to 450 and the first crate's from 380 to 420, so they
    // share the strip from 410 to 420. The points 388, 414 and 440 used below lie in the first, in
    // both and in the second.
    TwoCrates() { clips->child("Caja", "mcOtra", {.x = 430, .y = 400}); }
    void begin() {
        WalkRoom::begin();
        other = Engine::CreateItem("mcOtra", "OTRA", "W");
        index();
        Engine::BlockItemBase(scene, other, true, true);
    }
    Item* other = nullptr;
};

}  // namespace

TEST(ItemBases, ReleasingOneLeavesWhatItSharesWithAnotherBlocked) {
    TwoCrates play;
    play.begin();
    Engine::BlockItemBase(play.scene, play.crate, false, true);
    EXPECT_TRUE(play.isOpen(388, 402));
    EXPECT_FALSE(play.isOpen(414, 402)) << "both stand here";
    EXPECT_FALSE(play.isOpen(440, 402));

    Engine::BlockItemBase(play.scene, play.crate, true, true);
    // With false at the end, the release also opens the second crate's cells. ReblockNearBases()
    // closes those again but leaves the first crate released.
    Engine::BlockItemBase(play.scene, play.crate, false, false);
    EXPECT_TRUE(play.isOpen(440, 402)) << "released for a moment";
    Engine::ReblockNearBases();
    EXPECT_FALSE(play.isOpen(440, 402));
    EXPECT_TRUE(play.isOpen(388, 402));
}

TEST(ItemBases, AThingThatHasMovedBlocksOnlyWhereItStands) {
    WalkRoom play;
    play.begin();
    // Both bases are released first, because the last check compares the whole grid with the bare
    // floor.
    for (Item* item : {play.monkey, play.crate}) Engine::BlockItemBase(play.scene, item, false, true);
    play.crate->mc->setX(500);
    play.crate->ReScanBase = true;
    Engine::BlockItemBase(play.scene, play.crate, true, true);
    EXPECT_TRUE(play.isOpen(400, 402));
    EXPECT_FALSE(play.isOpen(500, 402));
    Engine::BlockItemBase(play.scene, play.crate, false, true);
    // The base now covers y 293 to 303 and the floor starts at 300. Releasing it must not open
    // cells that were outside the floor before.
    play.crate->mc->setPosition(600, 298);  // half outside the floor
    play.crate->ReScanBase = true;
    Engine::BlockItemBase(play.scene, play.crate, true, true);
    Engine::BlockItemBase(play.scene, play.crate, false, true);
    EXPECT_TRUE(play.scene->Terrain == play.scene->TerrainMask);
}

TEST(ItemBases, WhatMovesOrPlaysIsBlockedLater) {
    WalkRoom play;
    play.begin();
    Engine::BlockItemBase(play.scene, play.crate, false, true);
    for (void (*mark)(Clip*, bool) : {setMoving, setPlaying}) {
        mark(play.crate->mc, true);
        // The call is refused while the clip is marked, and BaseBlocked stays false so that a
        // later call can still do the work.
        Engine::BlockItemBase(play.scene, play.crate, true, true);
        EXPECT_FALSE(play.crate->BaseBlocked);
        mark(play.crate->mc, false);
    }
    Engine::BlockItemBase(play.scene, play.crate, true, true);
    EXPECT_FALSE(play.isOpen(400, 402));
}

TEST(ItemBases, OthersWalkRoundTheHero) {
    WalkRoom play;
    play.begin();
    MovieCharacter* monkey = play.monkey->MovieCharacter;
    play.hero->mc->setX(550);
    for (int row = 0; row < play.scene->nRows; ++row)  // a corridor of five cells
        if (row < 18 || row > 22)
            for (uint8_t& cell : play.scene->Terrain[size_t(row)]) cell = 0;
    ASSERT_TRUE(Engine::ProcessTerrainClick(450, 402, monkey));
    bool aside = false;
    for (const Point point : monkey->fPath) {
        EXPECT_FALSE(play.hero->mc->child("mcBase")->hitsShape(point));
        // 402.5 is the centre of row 20, the row of the clicked point. Some point must leave it,
        // which shows that the walk did go round.
        aside = aside || point.y != 402.5;
    }
    EXPECT_TRUE(aside);
    EXPECT_TRUE(play.isOpen(550, 402)) << "he blocks nothing afterwards";
}

TEST(SceneGrid, CellsBelongToTheGroundThatTheirCentreHits) {
    WalkRoom play;
    play.begin();
    EXPECT_EQ(play.scene->nCols, 114);
    EXPECT_EQ(play.scene->nRows, 40);
    EXPECT_EQ(Engine::PointToCell(0, 300), (Cell{0, 0}));
    // Just left of the edge the column is -1: the division rounds down, where plain truncation
    // would give 0 and count the point as inside.
    EXPECT_EQ(Engine::PointToCell(-0.1, 300), (Cell{0, -1}));
    // Cells are 7 wide and 5 high and start at (0, 300). Row 2, column 1 has its centre at 7 + 3.5
    // and 300 + 10 + 2.5.
    EXPECT_EQ(Engine::CellToPoint(2, 1), (Point{10.5, 312.5}));
    EXPECT_FALSE(play.isOpen(-0.1, 300));
    EXPECT_TRUE(play.isOpen(0, 300));
}

TEST(SceneGrid, ABaseIsScannedSixRowsACall) {
    WalkRoom play;
    play.begin();
    Item* item = play.crate;
    ASSERT_EQ(Engine::InitBaseScan(play.scene, item), 0);
    // The range is replaced after InitBaseScan(), which would set it from the base. Up to row 20,
    // six rows a call make three full calls and a fourth for the rest; calls starts at 1 to count
    // that last one.
    item->ScanRow = 0;
    item->BaseRowEnd = 20;
    int calls = 1;
    while (Engine::ScanBaseRows(play.scene, item, true) == 0) ++calls;
    EXPECT_EQ(calls, 4);
}

TEST(SceneGrid, TheWayToABlockedTargetIsClosedAgain) {
    WalkRoom play;
    play.begin();
    const WalkGrid before = play.scene->Terrain;
    // False means that nothing had to be opened.
    EXPECT_FALSE(play.scene->openTargetCells(200, 402)) << "free already";
    EXPECT_TRUE(play.scene->openTargetCells(400, 402));
    EXPECT_TRUE(play.isOpen(400, 402));
    EXPECT_FALSE(play.isOpen(393, 397)) << "neither in its row nor in its column";
    EXPECT_TRUE(play.isOpen(703.5, 402)) << "the monkey stands in the same row";
    // Closing must put back just the cells that were opened, including those of the monkey's base,
    // so the whole grid is compared with the copy.
    play.scene->closeTargetCells();
    EXPECT_TRUE(play.scene->Terrain == before);
}

TEST(SceneGrid, APointIsWalkableWhereNothingStandsOnIt) {
    WalkRoom play;
    // The number 2 is left out on purpose: the blocks are looked up by number from 1 and the
    // search stops at the first gap.
    play.clips->child("MarkerBox", "mcBlockWalk1", {.x = 200, .y = 400, .scaleX = 20, .scaleY = 20})
        .child("MarkerBox", "mcBlockWalk3", {.x = 300, .y = 400, .scaleX = 20, .scaleY = 20});
    play.begin();
    const auto walkable = [&](double x, bool blocks) { return play.scene->PointIsWalkable(x, 402, blocks); };
    EXPECT_TRUE(walkable(210, false));
    EXPECT_FALSE(walkable(210, true));
    EXPECT_TRUE(walkable(310, true)) << "the second is missing, so the third doesn't count";
    EXPECT_FALSE(walkable(400, false));
    EXPECT_TRUE(walkable(101.5, false)) << "the hero himself";
    EXPECT_FALSE(play.scene->PointIsWalkable(400, 100, false));
}
