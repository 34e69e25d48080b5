/*
 * Tests the way from the loading screen to the title, into a new game and out at its end. The
 * frame of the main timeline tells how far the game has come, and fields of the host, such as the
 * part of the movie that is loaded or the language of the device, decide what it finds when it
 * starts. Each test has games of its own.
 */
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "tests/app/RealGame.h"

namespace {

constexpr int loading = 1, title = 5, end = 13;  // frames of the main timeline

TEST(StartUp, TheTitleWaitsUntilTheMovieHasCome) {
    RealGame game;
    // Half of the movie is there, so the game must stay on the loading frame however many frames
    // pass.
    game.host.loaded = 0.5;
    game.start();
    game.host.frames(50);
    EXPECT_EQ(game.frame(), loading);
    EXPECT_TRUE(game.shown("mcPreloader"));
    // Ten times the 25 of the title and the game, so the same number of frames is a much shorter
    // time here.
    EXPECT_EQ(game.host.stage().frameRate(), 250);

    game.host.loaded = 1;
    game.host.frames(10);
    EXPECT_EQ(game.frame(), title);
    EXPECT_EQ(game.host.stage().frameRate(), 25);
    EXPECT_TRUE(game.shown("mcSetupGame"));
    EXPECT_FALSE(game.shown("mcExit"));
}

// A saved game of another build counts as version 0, and the title has to tell the two apart.
TEST(StartUp, TheGameHasAVersionOfItsOwn) {
    RealGame game;
    game.start();
    game.host.frames(10);
    EXPECT_GT(Main::GameVersion, 0);
    EXPECT_TRUE(game.shown("txtVersion"));
    EXPECT_EQ(Main::child("txtVersion")->text(), std::to_string(Main::GameVersion));
}

TEST(StartUp, TheGameSpeaksTheLanguageOfTheDevice) {
    // The last two codes, zh and sv, show the fallback: both devices get English.
    for (const auto& [code, language] : {std::pair{"es", "Spanish"},
                                         {"ru", "Ruso"},
                                         {"de", "Aleman"},
                                         {"zh", "English"},
                                         {"sv", "English"}}) {
        RealGame game;
        game.host.deviceLanguage = code;
        game.start();
        game.host.frames(10);
        EXPECT_EQ(Main::Language, language) << code;
    }
}

TEST(StartUp, ANewGameHasAllRoomsAndTheHeroInHis) {
    RealGame game;
    game.play("");
    // The count and the two indices below give away a room that was lost, added or moved.
    EXPECT_EQ(Engine::Scenes.count(), 53);
    EXPECT_EQ(Engine::FindScene("CUARTO_DORMITORIO")->Index, 23);
    EXPECT_EQ(Engine::FindScene("CUARTO_RALA")->Index, 44);
    EXPECT_EQ(Engine::FindItem(ANY)->Scene->Name, "CUARTO_LEYENDA");
    for (const Scene* scene : Engine::Scenes) {
        // Works in both directions: the room with index 1 must have no ambient sound, and every
        // other room must have one. The next line does the same for visibility, so exactly the
        // current room is shown.
        EXPECT_EQ(scene->AmbientalSound.empty(), scene->Index == 1) << scene->Name;
        EXPECT_EQ(scene->Movie->visible(), scene == Engine::curScene) << scene->Name;
    }
    const MovieCharacter* hero = Engine::FindMovieCharacter("mcTobal");
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->CurrentScene, Engine::curScene);
    EXPECT_EQ(Engine::curScene->Name, "CUARTO_DORMITORIO");
    EXPECT_EQ(game.host.stage().frameRate(), 25);
}

TEST(StartUp, TheEndOffersTheStoreAndTheWayOut) {
    RealGame game;
    game.play();
    Engine::EndLabel = "Ganaste";
    Engine::FinishGame();
    // No frame passes in between: FinishGame moves the timeline at once.
    EXPECT_EQ(game.frame(), end);
    // Calls the function that the root keeps under this name, without a click on a button.
    Main::Root->get("openStoreAndExit").call();
    ASSERT_EQ(game.host.openedAddresses.size(), 1u);
    EXPECT_TRUE(game.host.openedAddresses[0].ends_with("/store/apps/developer?id=Brivo+Games"));
    EXPECT_EQ(game.host.exitCode, 0);
}

}  // namespace
