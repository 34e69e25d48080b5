/*
 * Checks the way from an empty small game to a running first room. A test describes its room as a
 * function in rooms or replaces a hook of Main, lets the loader run and reads what the engine then
 * holds: scenes, items, ground, log and state. Rooms and hooks must be in place before the loader
 * reaches them. Where loading has to fail, LoadStep tells how far it came.
 */
#include <gtest/gtest.h>

#include "tests/engine/SmallGame.h"

TEST(Loader, ASmallGameLoadsAndItsFirstFlowPlaysFromItsStartToItsEnd) {
    SmallGame game;
    game.rooms["CUARTO_UNO"] = [] {
        Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta");
        Friend* opening = Engine::CreateItem(nullptr, "SCENE_ITEM", "S")->AddFriend("INTRO");
        Task* open = opening->AddTask("OPEN", ITEM, PLAY_LABEL, "", START);
        open->ItemName = "PUERTA";
        open->Label = "Abre";
        // The task lasts as long as the animation, and the flag hangs on its end. A flag that is
        // set therefore proves that the flow has run through both steps.
        open->WaitMode = WAIT;
        opening->AddTask("FLAG", FLAG, ADD, "ABIERTA", "OPEN");
    };
    game.load();
    EXPECT_EQ(Engine::curScene->Name, "CUARTO_UNO");
    EXPECT_TRUE(Engine::curScene->Movie->visible());
    EXPECT_FALSE(Engine::FindScene("CUARTO_DOS")->Movie->visible());
    EXPECT_EQ(Engine::curScene->CurCharacterItem, Engine::FindItem("TOBAL_UNO"));
    EXPECT_FALSE(game.root->child("mcStageLoader")->visible());
    EXPECT_GE(Engine::LoadingBarMovie->child("mcBar")->width(), 100) << "the bar was full";
    EXPECT_EQ(game.stage->frameRate(), 25);

    EXPECT_TRUE(Engine::curFlowFriend);
    EXPECT_TRUE(Engine::MouseBlocked);
    game.frames(10);
    EXPECT_TRUE(Engine::HasFlag("ABIERTA"));
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    EXPECT_FALSE(Engine::MouseBlocked);
}

TEST(Loader, NumbersEverythingAlikeEachTime) {
    // Each call builds and loads a game of its own, so any numbering left over from the first load
    // would show as a different list in the second.
    const auto load = [] {
        SmallGame game;
        game.rooms["CUARTO_UNO"] = [] {
            Engine::CreateItem("mcPuerta", "PUERTA", "W")->AddFriend(MOUSE)->AddTask("A", NOP, "", "", START);
        };
        game.load();
        Texts all;
        for (const Item* item : Engine::Items) all.push_back(item->ID);
        for (const Task* task : Engine::Tasks) all.push_back(task->ID);
        return all;
    };
    const Texts first = load();
    EXPECT_EQ(first.front(), "ANY");
    EXPECT_EQ(first, load());
}

TEST(Loader, GroundWithoutTablesIsScannedAndItsObstaclesBlockIt) {
    SmallGame game;
    game.rooms["CUARTO_UNO"] = [] { Engine::CreateItem("mcPuerta", "PUERTA", "W"); };
    game.load();
    EXPECT_TRUE(Engine::FindItem("PUERTA")->BaseBlocked);
    // The door blocks the ground at its base; 50 further down the same column is free.
    EXPECT_TRUE(Engine::curScene->isCellBlocked(300, 350));
    EXPECT_FALSE(Engine::curScene->isCellBlocked(300, 400));
}

TEST(Loader, ItSaysThatTheGroundIsWrittenOnlyWhenItIs) {
    for (const bool written : {true, false}) {
        SmallGame game;
        Main::logEnabled = Main::SaveLogEnabled = true;
        Engine::UseTerrainMaps = false;
        // Takes the place of the real writer and reports success or failure. The message must
        // follow that answer, and the game must run either way.
        Main::exportLines = [written](const std::string&) { return written; };
        game.load();
        const std::string log = DebugLog::bootLog + DebugLog::gameLog;
        EXPECT_EQ(log.find("Terminoooooo") != log.npos, written);
        EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
    }
}

TEST(Loader, TablesGiveTheGroundWithoutAScan) {
    SmallGame game;
    // A pair gives a start and an end, counted from 1, with the end left out. So 3 and 5 fill
    // indexes 2 and 3 of the ground, and 1 and 9 fill the mask up to index 7.
    Main::registerTerrainMaps = [] { Engine::AddTerrainMap("CUARTO_UNO", {3, 5, -1}, {1, 9, -1}); };
    game.load();
    const WalkGrid& grid = Engine::curScene->Terrain;
    EXPECT_EQ(std::vector<uint8_t>(grid[0].begin(), grid[0].begin() + 5),
              (std::vector<uint8_t>{0, 0, 1, 1, 0}));
    EXPECT_EQ(Engine::curScene->TerrainMask[0][7], 1);
    EXPECT_EQ(Engine::curScene->TerrainMask[0][8], 0);
}

TEST(Loader, StopsAtAFatalMistakeOfARoomOrAnUnknownStart) {
    SmallGame game;
    game.rooms["CUARTO_UNO"] = [] {
        Friend* flow = Engine::CreateItem(nullptr, "D", "D")->AddFriend("DOBLE");
        flow->AddTask("A", NOP, "", "", START);
        // A second START task in the same friend is the fatal mistake; loading must stop at the
        // step that builds the room.
        flow->AddTask("B", NOP, "", "", START);
    };
    game.load();
    EXPECT_TRUE(Engine::GameOver);
    EXPECT_EQ(Engine::LoadStep, 2);

    SmallGame lost;
    // begin leaves the loading to the frames that follow, so the hooks can still be changed here.
    lost.begin();
    Main::setupMovieCharacters = [] {};
    Main::StartSceneName = "CUARTO_NADA";
    lost.frames(60);
    EXPECT_TRUE(Engine::GameOver);
    EXPECT_EQ(Engine::LoadStep, 7);
}

TEST(Loader, AnOpeningThatCannotRunLeavesThePlayerFree) {
    SmallGame game;
    // The friend has no task to start with. Had the opening blocked the mouse, nothing would ever
    // release it.
    game.rooms["CUARTO_UNO"] = [] { Engine::CreateItem(nullptr, "SCENE_ITEM", "S")->AddFriend("INTRO"); };
    game.load();
    EXPECT_FALSE(Engine::MouseBlocked);
}
