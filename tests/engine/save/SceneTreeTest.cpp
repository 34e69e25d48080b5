/*
 * Checks the parts of a save that describe what is on the stage: the tree of clips in a room, the
 * loops that were playing, the addresses by which clips are found again, and the cells that can be
 * walked on. Most tests write the state of one Hall and read it into another that is built afresh,
 * as a later run of the program would. Two Halls with a different `draw` stand for two versions of
 * the same drawing.
 */
#include <gtest/gtest.h>

#include "engine/loop/Pause.h"
#include "engine/save/ClipAddress.h"
#include "engine/save/SceneRecords.h"
#include "engine/save/SceneTree.h"
#include "tests/World.h"

namespace {

// A room with two things before a wall, and a lamp whose light blinks by itself. `draw` adds to the things'
// clip.
struct Hall {
    // `draw` runs before the thing gets its own lights, so what it adds comes ahead of them.
    explicit Hall(const std::function<void(MovieBuilder::Clip&)>& draw = {}) {
        world.clip("Luz", 20).box({0, 0, 9, 9});
        MovieBuilder::Clip& thing = world.clip("Cosa", 3).label("Abre", 2);
        if (draw) draw(thing);
        thing.child("Luz", "mcLuz", {}, 2, 3).child("Luz", "mcPanel");
        world.room("mcCuartoUno")
            .child("Cosa", "mcUno", {.x = 10})
            .box({0, 0, 800, 300})
            .child("Cosa", "mcDos", {.x = 20})
            .child("Luz", "mc12345", {.x = 30});
        world.start();
        room = world.root->child("mcCuartoUno");
        Engine::CreateScene("CUARTO_UNO", room, "");
        room->setVisible(true);
    }
    std::string order() const {
        std::string names;
        for (int i = 0; i < room->childCount(); ++i) names += room->childAt(i)->name() + " ";
        return names;
    }
    World world;
    Clip* room = nullptr;
};

}  // namespace

TEST(SceneTree, BringsBackOrderPlacesFramesAndLooks) {
    Hall hall;
    // Changes the order, so that the places of the other clips change as well.
    hall.room->child("mcUno")->bringToTop();
    Clip* thing = hall.room->child("mcDos");
    thing->gotoAndStop(2);
    thing->setPosition(0.5, -12.35);
    thing->setScaleX(-1);
    thing->child("mcLuz")->gotoAndStop(7);
    thing->child("mcPanel")->setVisible(false);
    hall.room->setAlpha(0.25);
    const std::string order = hall.order(), tree = *SceneTree::write(*hall.room);
    EXPECT_TRUE(tree.starts_with("0050%mcUno%4%M%")) << "five children, the first at depth 0";
    EXPECT_NE(tree.find("\r\n-1%1$0.25$"), std::string::npos) << "and last the room itself";

    Hall later;
    // Shows that the new room starts out different, so that the equal order below is the work of
    // read.
    EXPECT_NE(later.order(), order);
    ASSERT_TRUE(SceneTree::read(tree, *later.room));
    EXPECT_EQ(later.order(), order);
    // Writing the second room again compares everything the text holds, also what isn't checked
    // one by one.
    EXPECT_EQ(*SceneTree::write(*later.room), tree);
    EXPECT_EQ(later.room->child("mcDos")->child("mcLuz")->frame(), 7);
}

// Drawings change from version to version, and a saved game outlives that.
TEST(SceneTree, WhatWasDrawnAnewIsPassedOver) {
    // The old thing has a clip that the later one lacks, and the later one has shapes and a clip
    // that the old one lacked. mcPanel is in both and must still get its frame.
    Hall old([](MovieBuilder::Clip& thing) { thing.child("Cosa2", "mc11111").box({0, 0, 1, 1}); });
    old.room->child("mcUno")->child("mcPanel")->gotoAndStop(5);
    Hall later([](MovieBuilder::Clip& thing) {
        thing.box({0, 0, 1, 1}).box({0, 0, 2, 2}).child("Luz", "mc22222");
    });
    ASSERT_TRUE(SceneTree::read(*SceneTree::write(*old.room), *later.room));
    const Clip* thing = later.room->child("mcUno");
    EXPECT_EQ(thing->child("mcPanel")->frame(), 5);
    EXPECT_TRUE(thing->child("mc22222")->playing()) << "it was not there, and so it did not stand still";
}

// A developer may save and load while he looks at the walk grid.
TEST(SceneTree, LeavesOutWhatCodeHasAddedToLookAt) {
    Hall hall;
    Engine::ShowWalkGrid(true);
    const std::string tree = *SceneTree::write(*hall.room);
    // Still five children, though the grid is shown.
    EXPECT_TRUE(tree.starts_with("005"));
    EXPECT_TRUE(SceneTree::read(tree, *hall.room));
    EXPECT_EQ(*SceneTree::write(*hall.room), tree);
}

TEST(SceneTree, SignsSpeakTheLanguageThatIsChosenNow) {
    const auto sign = [](MovieBuilder::Clip& thing) { thing.label("Spanish", 1).label("English", 3); };
    Hall old(sign);
    const std::string tree = *SceneTree::write(*old.room);
    Hall later(sign);
    // Set after the room is built and before the tree is read, so it must be read that moves the
    // sign to frame 3, whatever frame was saved.
    Main::Language = "English";
    ASSERT_TRUE(SceneTree::read(tree, *later.room));
    EXPECT_EQ(later.room->child("mcUno")->frame(), 3);
}

TEST(SceneTree, TellsTextsThatAreNotOfThisRoom) {
    Hall hall;
    const std::string tree = *SceneTree::write(*hall.room);
    // The part to be replaced must occur in the tree: replace throws if find gives npos.
    const auto changed = [&tree](std::string_view from, std::string_view to) {
        std::string text = tree;
        return text.replace(text.find(from), from.size(), to);
    };
    // Nothing at all, a room without children, a wrong count, place 5 where the places end at 4,
    // place 4 that another clip already has, and a text cut short at its end.
    for (const std::string& text :
         {std::string(), std::string("000-1%1$1$0$1$1$0$0$0"), changed("005", "006"),
          changed("mcDos%3", "mcDos%5"), changed("mcDos%3", "mcDos%4"), tree.substr(0, tree.size() - 3)})
        EXPECT_FALSE(SceneTree::read(text, *hall.room)) << text;
    // The place of mcUno, x 10, becomes NaN. The text is accepted, and the clip stays where it is.
    EXPECT_TRUE(SceneTree::read(changed("$10$0\r", "$NaN$0\r"), *hall.room))
        << "a game that was saved can be loaded";
    EXPECT_EQ(hall.room->child("mcUno")->x(), 10);
    // Without the mc a clip couldn't be found again by its name, so write gives nothing.
    hall.room->child("mcDos")->setName("Dos");
    EXPECT_FALSE(SceneTree::write(*hall.room)) << "clips are named mc…";
}

TEST(PlayingMovies, SmallLoopsRunOnInAPictureThatStandsStill) {
    Hall hall;
    // Frozen before writing, as in a paused game. The tree holds the still picture, and a text of
    // its own tells which clips are to run on.
    freezeMovies();
    const std::string tree = *SceneTree::write(*hall.room), playing = SavePlayingMovies();
    Hall later;
    ASSERT_TRUE(SceneTree::read(tree, *later.room) && LoadPlayingMovies(playing));
    EXPECT_FALSE(later.room->child("mc12345")->playing()) << "until the game is resumed";
    // Resuming needs this entry to know which clip to start again.
    EXPECT_TRUE(Engine::FrozenMovies.contains(later.room->child("mc12345")));
}

TEST(ClipAddress, ReachesClipsWithAndWithoutNames) {
    Hall hall;
    Clip* light = hall.room->child("mcUno")->child("mcPanel");
    EXPECT_EQ(ClipAddress::GetMoviePath(light), "mcCuartoUno.mcUno.mcPanel");
    EXPECT_EQ(ClipAddress::ResolveDottedPath(hall.world.root, "mcCuartoUno.mcUno.mcPanel"), light);
    EXPECT_EQ(ClipAddress::GetMoviePipePath(light), "mcCuartoUno|mcUno|mcPanel|");

    // Without the mc the name no longer serves as an address. While the clip has no rival beside
    // it, UNIQUE_CHILD is enough.
    light->setName("btnPanel");
    light->setPosition(340, 200.5);
    EXPECT_EQ(ClipAddress::GetMoviePipePath(light), "mcCuartoUno|mcUno|UNIQUE_CHILD|");
    hall.room->child("mcUno")->addChild(hall.world.stage->create("Luz"));
    // A second light makes that unclear, so the clip is described by its 20 frames and its
    // position, x 340 and y 200.5.
    EXPECT_EQ(ClipAddress::GetMoviePipePath(light), "mcCuartoUno|mcUno|20°340°200.5|");
    // Positions may differ a little: 340.001 still finds the clip, 341 doesn't.
    EXPECT_EQ(ClipAddress::ResolvePipePath(hall.world.root, "mcCuartoUno|mcUno|20°340.001°200.5|"), light);
    EXPECT_FALSE(ClipAddress::ResolvePipePath(hall.world.root, "mcCuartoUno|mcUno|20°341°200.5|"));
    EXPECT_FALSE(ClipAddress::ResolvePipePath(hall.world.root, "mcCuartoUno|mcNada|mcPanel|"));
}

TEST(Terrains, CellsThatWereOpenedInPlayStayOpen) {
    Hall hall;
    Scene* scene = Engine::curScene;
    scene->InitMap();
    // Cells are numbered from 1, row after row, so these are 5, 6 and cols + 1. The text gives
    // each run of open cells as its first number and the first number after it, here 5,7 and cols
    // + 1, cols + 2, and ends with -1.
    scene->Terrain[0][4] = scene->Terrain[0][5] = scene->Terrain[1][0] = 1;
    const int cols = scene->nCols;
    const std::string text = SaveTerrains();
    EXPECT_EQ(text, "5,7," + std::to_string(cols + 1) + "," + std::to_string(cols + 2) + ",-1");
    const WalkGrid grid = scene->Terrain;
    // Closes the cells again, so that the comparison below depends on what is loaded.
    scene->InitMap();
    ASSERT_TRUE(LoadTerrains(text));
    EXPECT_EQ(scene->Terrain, grid);
    // No text, no end mark, numbers that go down, a letter, numbers after the end, and a line too
    // many.
    for (const char* wrong : {"", "5", "7,5,-1", "5,x,-1", "5,-1,7", "-1\r\n-1"})
        EXPECT_FALSE(LoadTerrains(wrong)) << wrong;
    ASSERT_TRUE(LoadTerrains("5,99999999,-1") == false);
    // Gives the room ground of its own, starting at cell 3, which is [0][2]. The saved 900000 lies
    // outside the grid, so the saved cells are dropped and these are used.
    scene->TerrainData = {3, -1};
    ASSERT_TRUE(LoadTerrains("5,900000,-1")) << "a room that had another size keeps its own ground";
    EXPECT_EQ(scene->Terrain[0][2], 1);
}
