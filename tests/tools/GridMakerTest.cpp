/*
 * Builds a two-room movie in memory, runs a small game on it, and checks the grids that findGrids
 * works out and those that a game loads from movie.walkGrids. makeMovie gives the clips, SmallGame
 * hooks them into the engine's globals, and makeGrids lets findGrids step that game frame by
 * frame. The globals are shared by all tests here, so a SmallGame resets them at both ends of its
 * life, and only one should be alive at a time.
 */
#include <gtest/gtest.h>

#include "engine/ground/GridTable.h"
#include "engine/inventory/Inventario.h"
#include "engine/save/Fingerprint.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Reset.h"
#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"
#include "tools/grids/GridMaker.h"

namespace {

// Two rooms. The floor of the first is a triangle of three steps with a crate on it.
stage::Movie makeMovie() {
    MovieBuilder builder;
    // With a box of one unit, a scale is also a size: mc1 below is 300 wide and 20 high.
    builder.clip("Area").area().box({0, 0, 1, 1});
    builder.clip("Empty");
    builder.clip("Words").text({});
    builder.clip("PopUp").child("Words", "txtPopUp");
    builder.clip("Floor")
        .child("Area", "mc1", {.scaleX = 300, .scaleY = 20})
        .child("Area", "mc2", {.y = 20, .scaleX = 200, .scaleY = 20})
        .child("Area", "mc3", {.y = 40, .scaleX = 100, .scaleY = 20});
    builder.clip("CrateGraph").box({-20, -40, 40, 40}).label("Normal", 1);
    builder.clip("Crate")
        .child("CrateGraph", "mcGraph")
        .child("Area", "mcBase", {.x = -20, .y = -10, .scaleX = 40, .scaleY = 15});
    // In the room, the second step covers x 50 to 250 and y 320 to 340. The crate's base covers x
    // 100 to 140 and y 320 to 335, so it stands wholly on that step.
    builder.clip("mcCuartoUno")
        .child("Floor", "mcWalkRange", {.x = 50, .y = 300})
        .child("Crate", "mcCaja", {.x = 120, .y = 330});
    builder.clip("mcCuartoDos").child("Area", "mcWalkRange", {.y = 300, .scaleX = 70, .scaleY = 50});
    MovieBuilder::Clip& root = builder.clip("mcRoot");
    for (const char* name : {"mcMain", "mcMain2", "mcDialogWindow"}) root.child("Empty", name);
    root.child("mcCuartoUno", "mcCuartoUno").child("mcCuartoDos", "mcCuartoDos");
    root.child("PopUp", "mcPopUp").child("PopUp", "mcPopUp2");
    stage::Movie movie = builder.build();
    // The number comes back behind the room's name in the grid text, and it has to match for
    // stored grids to be used.
    movie.areaPrints = {{"mcCuartoUno", 11}, {"mcCuartoDos", 22}};
    return movie;
}

// The ground of each room, and all that has a base
void buildRoom(std::string_view sceneId) {
    const Scene* scene = Engine::curScene = Engine::FindScene(sceneId);
    const std::string end = "_" + scene->Name;
    Engine::CreateItem("mcWalkRange", "PISO" + end, "T");
    // Only the first room has a crate.
    if (scene->Movie->child("mcCaja")) Engine::CreateItem("mcCaja", "CAJA" + end, "W");
}

struct SmallGame {
    explicit SmallGame(const stage::Movie& movie) : stage(movie) {
        // The stage member is built before this body runs and destroyed after the destructor's
        // body, so both resets happen while it exists.
        reset();
        Main::_stage = &stage;
        Main::Root = stage.setRoot("mcRoot");
        Main::registerScenes = [] {
            for (const std::string_view id : {"CUARTO_UNO", "CUARTO_DOS"})
                Engine::CreateScene(id, Main::child(Engine::SceneMovieName(id)), "");
        };
        Main::roomScript = [](std::string_view sceneId) -> Main::Operation {
            // The operation can run after the text behind the view is gone, so it keeps a string
            // of its own.
            return [id = std::string(sceneId)] { buildRoom(id); };
        };
        Main::registerTerrainMaps = GridTable::registerTerrainMaps;
        Main::registerObjectShapes = GridTable::registerObjectShapes;
        Main::StartSceneName = "CUARTO_UNO";
        Engine::InitLanguages();
        Engine::InitEngine();
    }
    ~SmallGame() { reset(); }

    void play() {
        // The limit turns a game that never gets running into failed expectations instead of an
        // endless loop.
        for (int frame = 0; Engine::GameState != Engine::STATE_RUNNING && frame < 100; ++frame)
            stage.advance();
    }
    static void reset() { resetGame(); }
    stage::Stage stage;
};

Grids makeGrids(const stage::Movie& movie) {
    SmallGame game(movie);
    return findGrids([&game] { game.stage.advance(); });
}

}  // namespace

TEST(GridMaker, FindsTheGroundAndWhatStandsOnIt) {
    const Grids grids = makeGrids(makeMovie());
    EXPECT_EQ(grids.fault, "");
    EXPECT_NE(grids.text.find("room CUARTO_DOS 22\nwalk 1 -1\nground 1 -1\n"), std::string::npos);
    EXPECT_NE(grids.text.find("\nbase CAJA_CUARTO_UNO 4;7;6|5;7;6|6;7;6\n"), std::string::npos) << grids.text;
}

TEST(GridMaker, SaysWhyThereAreNone) {
    const stage::Movie movie = makeMovie();
    SmallGame game(movie);
    // The constructor has set a good name, so the bad one must come after it and before the first
    // step.
    Main::StartSceneName = "CUARTO_NADA";
    EXPECT_NE(findGrids([&game] { game.stage.advance(); }).fault.find("CUARTO_NADA"), std::string::npos);
    SmallGame::reset();
    EXPECT_NE(findGrids([] {}).fault, "");
}

TEST(GridTable, AGameLoadsTheGridsThatItWouldFind) {
    stage::Movie movie = makeMovie();
    const std::string grids = makeGrids(movie).text;
    // The first pass has no stored grids and leaves TerrainData empty; the second loads the text.
    // Both must give the same grids.
    for (const std::string& text : {std::string(), grids}) {
        movie.walkGrids = text;
        SmallGame game(movie);
        game.play();
        // The order is that of the maker's text: the fingerprint line, the grids of all scenes,
        // then all their bases.
        std::string found = Fingerprint::lineForBuild();
        for (const Scene* scene : Engine::Scenes) found += GridTable::gridsOf(*scene);
        for (const Scene* scene : Engine::Scenes) found += GridTable::basesOf(*scene);
        EXPECT_EQ(found, grids);
        EXPECT_EQ(Engine::curScene->TerrainData.empty(), text.empty());
    }
}

TEST(GridTable, GridsOfOtherAreasAreNotUsed) {
    stage::Movie movie = makeMovie();
    movie.walkGrids = makeGrids(movie).text;
    // The stored text still says 11 for this room, so its grids no longer fit, while those of the
    // other room do.
    movie.areaPrints["mcCuartoUno"] = 12;
    SmallGame game(movie);
    game.play();
    EXPECT_TRUE(Engine::FindScene("CUARTO_UNO")->TerrainData.empty());
    EXPECT_FALSE(Engine::FindScene("CUARTO_DOS")->TerrainData.empty());
    EXPECT_TRUE(Engine::FindItem("CAJA_CUARTO_UNO")->BaseBlocked) << "the room was scanned instead";
}
