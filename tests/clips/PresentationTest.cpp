/*
 * Walks through the pages of the title: play, the question before a new game, instructions,
 * languages and the notices about a saved game that can't go on. The pages are frames of
 * mcPresentation, which the buttons change; what was chosen is read from NewGameChosen,
 * ContinueGame and nSavedGames in the Engine. A saved game is made up by setting the Engine's
 * values and then entering the Intro page again.
 */
#include <gtest/gtest.h>

#include "tests/clips/Screens.h"

namespace {

// Frames count from 1 and the array from 0: frame 4 gives pages[3], "Language". The clip must be
// on one of the six frames; the fifth has no name here.
const char* page(const Screens& screens) {
    const char* const pages[] = {"Intro", "Confirmacion", "Instructions", "Language", "", "Incompatible"};
    return pages[screens.frame("mcPresentation") - 1];
}

// A player with a saved game comes to the title.
void saveGame(Screens& screens, int version) {
    // Both values must be set before Intro is entered again, or the page would still show what
    // fits the old ones.
    Engine::nSavedGames = 1;
    Engine::SavedGameVersion = version;
    (void)screens.clip("mcPresentation")->gotoAndStop("Language");
    (void)screens.clip("mcPresentation")->gotoAndStop("Intro");
}

}  // namespace

TEST(Presentation, WithoutASavedGameThereIsOnlyPlay) {
    Screens screens("BeginGame2");
    EXPECT_TRUE(screens.shown("mcPresentation.mcTextoBotonJugar"));
    for (const char* hidden : {"mcTextoBotonContinuarJuego", "btnMainNuevoJuego", "mcTextoNuevoJuego"})
        EXPECT_FALSE(screens.shown(std::string("mcPresentation.") + hidden)) << hidden;

    screens.click("mcPresentation.btnMainJugar");
    EXPECT_STREQ(page(screens), "Instructions");
    // The choice is already made on the instructions page; the main timeline moves to BeginGame
    // only with the next button.
    EXPECT_TRUE(Engine::NewGameChosen);
    EXPECT_FALSE(Engine::ContinueGame);
    screens.click("mcPresentation.btnMainContinuar");
    EXPECT_EQ(Main::Root->frame(), Main::Root->labelFrame("BeginGame"));
}

TEST(Presentation, ASavedGameGoesOnOrGivesWayToANewOneAfterAQuestion) {
    Screens screens("BeginGame2");
    saveGame(screens, Main::GameVersion);
    EXPECT_FALSE(screens.shown("mcPresentation.mcTextoBotonJugar"));
    EXPECT_TRUE(screens.shown("mcPresentation.mcTextoBotonContinuarJuego"));

    screens.click("mcPresentation.btnMainNuevoJuego");
    EXPECT_STREQ(page(screens), "Confirmacion");
    screens.click("mcPresentation.mcConfirmacionNO");
    EXPECT_STREQ(page(screens), "Intro");
    // Refusing must leave the saved game alone; the count drops to 0 after the yes below.
    EXPECT_EQ(Engine::nSavedGames, 1);

    screens.click("mcPresentation.btnMainNuevoJuego");
    screens.click("mcPresentation.mcConfirmacionSI");
    EXPECT_STREQ(page(screens), "Instructions");
    EXPECT_TRUE(Engine::NewGameChosen);
    EXPECT_EQ(Engine::nSavedGames, 0);

    // Still true from the new game above; cleared so that the check at the end tells what this
    // round has chosen.
    Engine::NewGameChosen = false;
    saveGame(screens, Main::GameVersion);
    // The same button that starts a first game continues a saved one of the current version,
    // without a question.
    screens.click("mcPresentation.btnMainJugar");
    EXPECT_STREQ(page(screens), "Instructions");
    EXPECT_TRUE(Engine::ContinueGame);
    EXPECT_FALSE(Engine::NewGameChosen);
}

TEST(Presentation, AGameOfAnotherVersionIsSetAside) {
    Screens screens("BeginGame2");
    // One version lower is enough to differ from the current one.
    saveGame(screens, Main::GameVersion - 1);
    screens.click("mcPresentation.btnMainJugar");
    EXPECT_STREQ(page(screens), "Incompatible");
    EXPECT_FALSE(Engine::ContinueGame);
    EXPECT_TRUE(screens.shown("mcPresentation.mcTextoOtraVersion"));
    // Accepting the notice turns to a new game, and the old one no longer counts as saved.
    screens.click("mcPresentation.btnMainContinuar");
    EXPECT_STREQ(page(screens), "Instructions");
    EXPECT_TRUE(Engine::NewGameChosen);
    EXPECT_EQ(Engine::nSavedGames, 0);
}

TEST(Presentation, ARefusedGameIsCalledWhatItIs) {
    Screens screens("BeginGame2");
    for (const bool unreadable : {false, true}) {
        // A version of -1 marks a game that couldn't be read, and 0 one of another version.
        // Exactly one of the two notices may be seen in either case.
        saveGame(screens, unreadable ? -1 : 0);
        screens.click("mcPresentation.btnMainJugar");
        EXPECT_STREQ(page(screens), "Incompatible");
        EXPECT_EQ(screens.shown("mcPresentation.mcTextoIlegible"), unreadable);
        EXPECT_EQ(screens.shown("mcPresentation.mcTextoOtraVersion"), !unreadable);
    }
}

TEST(Presentation, AfterAFailedLoadTheGameCanOnlyBeClosed) {
    Screens screens("BeginGame2");
    // Set before the page is entered, since the page picks its notice then.
    Main::LoadAborted = true;
    (void)screens.clip("mcPresentation")->gotoAndStop("Incompatible");
    EXPECT_TRUE(screens.shown("mcPresentation.mcTextoDanado"));
    EXPECT_FALSE(screens.shown("mcPresentation.mcTextoOtraVersion"));
    // Elsewhere this button leads on to the instructions; here it ends the program with code 0 and
    // the page stays.
    screens.click("mcPresentation.btnMainContinuar");
    EXPECT_EQ(screens.host.exitCode, 0);
    EXPECT_STREQ(page(screens), "Incompatible");
}

TEST(Presentation, TheChosenLanguageIsSeenEverywhereAtOnce) {
    Screens screens("BeginGame2");
    screens.click("mcPresentation.mcIdiomas");
    std::string offered;
    for (const LanguageRecord& language : Engine::Languages) {
        const std::string name(language.Name);
        // Languages without a visible button are skipped, so the expected text holds the offered
        // ones in the order of Engine::Languages.
        if (!screens.shown("mcPresentation.btn" + name)) continue;
        offered +=
            screens.clip("mcPresentation.mcLanguages.mcLangText" + name)->child("txtName")->text() + " ";
    }
    EXPECT_EQ(offered, "Español English Português Français Deutsch Italiano Русский ");

    screens.click("mcPresentation.btnRuso");
    EXPECT_EQ(Main::Language, "Ruso");
    EXPECT_STREQ(page(screens), "Intro");
    const auto words = [&](const char* caption) {
        return screens.clip(caption)->child("txtCaption")->text();
    };
    EXPECT_EQ(words("mcPresentation.mcTextoBotonJugar"), "Играть");
    // The menu lies outside the title and is hidden now, yet its captions must have changed as
    // well.
    EXPECT_EQ(words("mcExit.mcContinue.mcTexto"), "Продолжить");
    EXPECT_EQ(words("mcExit.mcInstrucciones2.mcCerrar"), "Закрыть");
}

TEST(Presentation, TheSoundButtonSilencesEverything) {
    Screens screens("BeginGame2");
    screens.click("mcPresentation.mcAudio");
    // The button acts on the volume of the whole stage, and its frame 2 shows that the sound is
    // off.
    EXPECT_EQ(Main::_stage->volume(), 0);
    EXPECT_EQ(screens.frame("mcPresentation.mcAudio"), 2);
    Main::_stage->setVolume(0.5);  // neither off nor on: a tap gives full sound
    screens.click("mcPresentation.mcAudio");
    EXPECT_EQ(Main::_stage->volume(), 1);
    EXPECT_EQ(screens.frame("mcPresentation.mcAudio"), 1);
}
