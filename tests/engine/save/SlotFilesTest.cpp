/*
 * Checks what becomes of a saved game's files when they are good, outdated, damaged, unreadable or
 * in the way. The fixture plays a small game with a title clip and saves it once; the tests then
 * alter the files and call Engine::InitStorage, or start the program again, to see what the title
 * is told. That is the pair nSavedGames and SavedGameVersion, where -1 stands for damaged and 0
 * for an unknown version. A game that can't be used is set aside under a numbered name instead of
 * being lost.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/save/Fingerprint.h"
#include "tests/engine/save/SavedWorld.h"

namespace {

using Names = std::vector<std::string>;
constexpr std::string_view folderName = "tobal_vexo_game/Player1";

struct SlotFiles : testing::Test {
    SlotFiles() {
        // The build is kept in the world because a restart needs the same title again; the label
        // "Incompatible" on frame 2 is where a broken load ends up.
        world.build = [](SmallGame& game) {
            game.clip("Title", 2).label("Intro", 1).label("Incompatible", 2).mark(1, "stop");
            game.main().child("Title", "mcPresentation");
        };
        world.play();
        EXPECT_TRUE(world.pauseAndSave());
    }
    Names files() { return world.host.listFiles(folderName); }
    // Rewrites the slot record by record: the callback gets the new game, still empty, and must
    // save into it whatever is to stay. A record it passes over is missing afterwards, while the
    // slot as a whole can still be decoded.
    void change(const std::function<void(SavedGame&, const std::string& name, std::string record)>& change) {
        const auto old = SavedGame::ParseSaveBuffer(world.slotText());
        SavedGame changed;
        for (const auto& [name, record] : old->records()) change(changed, name, record);
        world.setSlotText(changed.SaveBuffer());
    }
    SavedWorld world;
};

}  // namespace

TEST_F(SlotFiles, TheTitleHearsWhetherThereIsAGameThatFits) {
    Engine::InitStorage();
    EXPECT_EQ(Engine::nSavedGames, 1);
    EXPECT_EQ(Engine::SavedGameVersion, Main::GameVersion);

    // The game on disk keeps its old number while the program moves on by one, so the two no
    // longer match.
    ++Main::GameVersion;
    Engine::InitStorage();
    EXPECT_EQ(Engine::nSavedGames, 1);
    EXPECT_NE(Engine::SavedGameVersion, Main::GameVersion);
    EXPECT_GE(Engine::SavedGameVersion, 0) << "of another version";
    --Main::GameVersion;
    // The slot file itself stays, so the game still exists, but its version can't be told.
    world.host.deleteFile(Storage::versionFile());
    Engine::InitStorage();
    EXPECT_EQ(Engine::SavedGameVersion, 0) << "nobody knows";

    world.host.replaceFile(Storage::slotFile(), "damaged");
    Engine::InitStorage();
    // Even a damaged file counts as a game; just its version gives the damage away.
    EXPECT_EQ(Engine::nSavedGames, 1);
    EXPECT_EQ(Engine::SavedGameVersion, -1) << "damaged";

    Engine::DeleteSavedGame();
    EXPECT_EQ(Engine::nSavedGames, 0);
    // Deleting leaves an empty file and not a missing one, and InitStorage must take the empty one
    // for no game.
    EXPECT_EQ(world.host.readFile(Storage::slotFile()), "");
    Engine::InitStorage();
    EXPECT_EQ(Engine::nSavedGames, 0);
}

TEST_F(SlotFiles, AGameThatNobodyCanReadIsKeptUnderAnotherName) {
    // The second round finds slot1_1.txt taken and has to go on to the next number, or the first
    // game would be overwritten.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(world.host.replaceFile(Storage::slotFile(), "of another version"));
        Engine::SetSavedGameAside();
        EXPECT_EQ(Engine::nSavedGames, 0);
    }
    EXPECT_EQ(files(), (Names{"slot1_1.txt", "slot1_2.txt"}));
}

// Without the right to read it, or too large to be one
TEST(UnreadableSlot, CountsAsDamagedAndIsSetAside) {
    namespace fs = std::filesystem;
    // The process number keeps test runs that go on at the same time out of each other's folders.
    const fs::path folder = fs::temp_directory_path() / ("tobal-slot-" + std::to_string(getpid()));
    {
        // The inner block ends the world before its folder is removed below.
        SavedWorld world(std::make_unique<FolderFiles>(folder.string()));
        fs::create_directories(folder / Storage::slotFile());  // nobody can read a folder as a file
        world.start();
        EXPECT_EQ(Engine::nSavedGames, 1);
        EXPECT_EQ(Engine::SavedGameVersion, -1);
        Engine::SetSavedGameAside();
        EXPECT_EQ(world.host.listFiles(folderName), Names{"slot1_1.txt"});
        Engine::InitStorage();
        EXPECT_EQ(Engine::nSavedGames, 0);
    }
    fs::remove_all(folder);
}

TEST_F(SlotFiles, AGameWithOtherThingsInItIsRefusedBeforeAnythingIsRead) {
    // Taken before the restart, while the game still has the contents that it was saved with.
    const std::string before = Fingerprint::ofGame();
    const auto build = world.build;
    world.build = [&build](SmallGame& game) {
        build(game);
        // One item more in the first room is enough to change the fingerprint, so the load must
        // fail and LoadingGame must not stay set.
        game.rooms["CUARTO_UNO"] = [] { Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta"); };
    };
    world.start();
    EXPECT_NE(Fingerprint::ofGame(), before);
    EXPECT_EQ(Engine::LoadGame(Engine::DefaultSlot), Engine::Result::Failed);
    EXPECT_FALSE(Engine::LoadingGame);
}

// A breach in the middle of the records: half of them have been applied.
TEST_F(SlotFiles, ADamagedGameStopsAtTheTitleAndIsKept) {
    // One round for each record left out. Each sets its own game aside, which gives the three
    // numbered files at the end.
    for (const std::string damaged : {"Friends.txt", "scene_2.txt", "Blocks.txt"}) {
        SCOPED_TRACE(damaged);
        world.play();
        ASSERT_TRUE(world.pauseAndSave());
        change([&](SavedGame& game, const std::string& name, std::string record) {
            if (name != damaged) game.SaveFile2(name, record);
        });
        // Goes through the whole start with the saved game, which breaks off where the record is
        // missing and lands on frame 2 of the title.
        world.goOn();
        EXPECT_TRUE(Engine::GameOver);
        EXPECT_TRUE(Main::LoadAborted);
        EXPECT_EQ(Main::child("mcPresentation")->frame(), 2);
        // NewVersion counts the frames of play, so it has to stand still while the clips run on
        // for 10 frames.
        const int frame = Engine::NewVersion;
        world.game->frames(10);
        EXPECT_EQ(Engine::NewVersion, frame) << "nothing of it goes on";
        // The slot's name is free again, because the broken game was moved away and not copied.
        EXPECT_FALSE(world.host.readFile(Storage::slotFile()));
    }
    EXPECT_EQ(files(), (Names{"slot1_1.txt", "slot1_2.txt", "slot1_3.txt"}));
}

TEST_F(SlotFiles, ASaveThatFailsKeepsTheOldGameAndPlayGoesOn) {
    const std::string old = *world.host.readFile(Storage::slotFile());
    // A clip renamed like this makes the save fail. The slot file must then be the same as before,
    // byte for byte.
    world.game->root->child("mcCuartoUno")->child("mcPuerta")->setName("Puerta");  // against the rule
    EXPECT_FALSE(world.pauseAndSave());
    EXPECT_EQ(world.host.readFile(Storage::slotFile()), old);
    EXPECT_FALSE(Engine::GameOver);
}

TEST(ManyFiles, HoldARecordEachAndTheirFoldersAreListed) {
    SavedWorld world;
    const auto files = [&world] { return world.host.listFiles(folderName); };
    const auto holds = [&files](std::string_view name) {
        const Names all = files();
        return std::find(all.begin(), all.end(), name) != all.end();
    };
    world.play();
    Engine::AddFlag("LLAVE");
    ASSERT_TRUE(world.save());
    // The build runs on each start, so from here on the game writes a file for each record. The
    // game saved before in one file must still load.
    world.build = [](SmallGame&) { Engine::SingleFileSave = false; };
    world.goOn();
    EXPECT_TRUE(Engine::HasFlag("LLAVE")) << "of the one file";

    // A leftover record that the next save has to clear away, along with slot1.txt; otherwise it
    // would mix with the new records.
    world.host.replaceFile(std::string(folderName) + "/OLVIDADO_mg.txt", "of a game that is no longer there");
    Engine::AddFlag("MAZO");
    ASSERT_TRUE(world.pauseAndSave());
    // Another slot gets a folder of its own, so the list of names below has two entries.
    EXPECT_EQ(Engine::SaveGame("Player2"), Engine::Result::Done);
    EXPECT_TRUE(holds("Engine.txt") && holds("scene_2.txt"));
    EXPECT_FALSE(holds("slot1.txt") || holds("OLVIDADO_mg.txt"));
    world.goOn();
    EXPECT_TRUE(Engine::HasFlag("MAZO"));
    EXPECT_EQ(Names(Engine::SavedGameNames.begin(), Engine::SavedGameNames.end()),
              (Names{"Player1", "Player2"}));
    EXPECT_EQ(Engine::nSavedGames, 2);

    // One bad record is enough to make the whole game count as damaged.
    world.host.replaceFile(std::string(folderName) + "/Blocks.txt", "damaged");
    Engine::InitStorage();
    EXPECT_EQ(Engine::SavedGameVersion, -1);
    Engine::SetSavedGameAside();
    // The records move together into a folder, slot1_1, so the damaged game stays in one piece for
    // whoever looks into it.
    EXPECT_EQ(files(), Names{"slot1_1"});
    EXPECT_EQ(world.host.readFile(std::string(folderName) + "/slot1_1/Blocks.txt"), "damaged");
    Engine::InitStorage();
    // Player2 is left; a folder that was set aside doesn't count as a game.
    EXPECT_EQ(Engine::nSavedGames, 1);
}

TEST_F(SlotFiles, TheTestVersionKeepsPlainFilesOnTheDesktopIfItMay) {
    Main::TestVersion = true;
    Engine::InitStorage();
    ASSERT_TRUE(world.save());
    // The text starts with the mark of the first record, the fingerprint, so it was written
    // without scrambling.
    EXPECT_TRUE(world.host.readFile("Brivogames/tobal_vexo_game/Player1/slot1.txt")
                    ->starts_with("_$#|_fingerprint.txt_$|#_"));
    // There is no second place to turn to: without the desktop the test version finds no game and
    // can't save one.
    world.host.keepsOnDesktop = false;
    Engine::InitStorage();
    EXPECT_EQ(Engine::nSavedGames, 0);
    EXPECT_FALSE(world.save());
}

TEST_F(SlotFiles, TheTestVersionSavesNothingWhileTwoClipsShareAName) {
    Clip* door = world.game->root->child("mcCuartoUno")->child("mcPuerta");
    Clip* first = door->childAt(0);
    const ClipRef second = world.game->stage->createEmpty();
    // Now the door has two children of one name, and the first of them is entered in both frozen
    // lists, which go in step. The ordinary version saves all the same; the test version refuses
    // but lets play go on.
    second->setName(first->name());
    door->addChild(second);
    Engine::FrozenMovies.add(first);
    Engine::FrozenFrames.add(1);
    EXPECT_TRUE(world.save());
    Main::TestVersion = true;
    EXPECT_FALSE(world.save());
    EXPECT_FALSE(Engine::GameOver);
}
