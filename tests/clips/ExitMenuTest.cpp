/*
 * Opens the exit menu as the title or a pause does, taps its entries, and reads the outcome from
 * the Engine's settings, the frames of the entries and what is visible. Menu chooses the way in by
 * its label, and the tests call pause again to lay the menu out anew after the state has changed.
 * Saving is judged by its flags, and leaving by the exit code that the host receives.
 */
#include <gtest/gtest.h>

#include <vector>

#include "engine/state/Clips.h"
#include "tests/clips/Screens.h"

namespace {

// The menu as a pause shows it, or, before the game runs, as the options button does.
class Menu : public Screens {
  public:
    // "BeginGame2" is the title, where openMenu does the work. Another label is taken as a game
    // under way, which is put into the paused state before the menu is shown.
    explicit Menu(const char* label) : Screens(label) {
        if (std::string_view(label) == "BeginGame2") {
            call(clip("mcExit"), "openMenu");
        } else {
            Engine::GameState = Engine::STATE_PAUSED;
            pause();
        }
    }
    void pause() {
        clip("mcExit")->setVisible(true);
        call(clip("mcExit"), "addMenuHandlers");
        call(clip("mcExit"), "showMenuButtons", {true});
    }
    // Names are paths inside mcExit, so entries of its dialogs can be tapped as well.
    void tap(const std::string& name) { click("mcExit." + name); }
    // Lists names in the order of this table, not of the screen. A space follows each name, so the
    // expected texts end in one.
    std::string seen() const {
        std::string names;
        for (const char* name : {"mcTextoJuegoPausa", "mcContinue", "mcSave", "mcSaveExit", "mcExit",
                                 "mcSonidoAmbiental", "mcAutoSave", "mcSaving"})
            if (shown(std::string("mcExit.") + name)) names += std::string(name) + " ";
        return names;
    }
};

}  // namespace

TEST(ExitMenu, ShowsWhatCanBeDoneNow) {
    {
        Menu before("BeginGame2");
        EXPECT_EQ(before.seen(), "mcContinue mcExit mcSonidoAmbiental mcAutoSave ");
        EXPECT_EQ(before.clip("mcExit.mcContinue")->y(), 91);
    }
    Menu paused("BeginGame");
    EXPECT_EQ(paused.seen(),
              "mcTextoJuegoPausa mcContinue mcSave mcSaveExit mcExit mcSonidoAmbiental mcAutoSave ");
    // Vertical positions grow downwards: below the heading of a pause, mcContinue stands lower
    // than on the title.
    EXPECT_GT(paused.clip("mcExit.mcContinue")->y(), 91);
    // Without storage nothing can be saved, so both save entries and the automatic saving go,
    // while leaving stays possible.
    Engine::LocalStorageEnabled = false;
    paused.pause();
    EXPECT_EQ(paused.seen(), "mcTextoJuegoPausa mcContinue mcExit mcSonidoAmbiental ");
}

TEST(ExitMenu, MusicIsTurnedOnOnlyAfterAQuestion) {
    Menu menu("BeginGame");
    // Music is on at first, so this tap turns it off, which needs no question.
    menu.tap("mcSonidoAmbiental");
    EXPECT_FALSE(Engine::AmbientalSoundEnabled);
    EXPECT_FALSE(menu.shown("mcExit.mcMovieConfirmMusic"));

    menu.tap("mcSonidoAmbiental");
    EXPECT_TRUE(menu.shown("mcExit.mcMovieConfirmMusic"));
    menu.tap("mcMovieConfirmMusic.mcNoActivate");
    EXPECT_FALSE(Engine::AmbientalSoundEnabled);
    // A refusal must not count as an answer for later: this tap has to ask again, or the next one
    // would find no dialog.
    menu.tap("mcSonidoAmbiental");
    menu.tap("mcMovieConfirmMusic.mcActivate");
    EXPECT_TRUE(Engine::AmbientalSoundEnabled);
    EXPECT_EQ(menu.frame("mcExit.mcSonidoAmbiental"), 2);
    EXPECT_FALSE(menu.shown("mcExit.mcMovieConfirmMusic"));
}

TEST(ExitMenu, OneReadingTimeIsChosenAndTheOtherOptionsToggle) {
    Menu menu("BeginGame");
    const std::vector<std::string> times{"mcShortTimeCheck", "mcNormalTimeCheck", "mcLongTimeCheck"};
    // The repeated 1 shows that tapping the chosen time again leaves it chosen instead of turning
    // it off.
    for (const int chosen : {2, 0, 1, 1}) {
        menu.tap(times[size_t(chosen)]);
        EXPECT_EQ(Engine::TextTime, chosen);
        // A ticked box is on frame 2: choosing 2 gives the frames 1, 1, 2.
        for (int time = 0; time < 3; ++time)
            EXPECT_EQ(menu.frame("mcExit." + times[size_t(time)]), time == chosen ? 2 : 1);
    }
    // Both options start switched on, so the first round turns them off and the second on again.
    for (const bool on : {false, true}) {
        menu.tap("mcEfectoSonido");
        menu.tap("mcAutoSave");
        EXPECT_EQ(Engine::SoundEffectsEnabled, on);
        EXPECT_EQ(Engine::AutoSave, on);
        EXPECT_EQ(menu.frame("mcExit.mcAutoSave"), on ? 2 : 1);
    }
}

TEST(ExitMenu, WhileItSavesOnlyTheSignIsSeenAndNothingAnswers) {
    Menu menu("BeginGame");
    Main::_stage->setFrameRate(1);  // as in a pause
    menu.tap("mcSave");
    EXPECT_TRUE(Engine::SavingGame);
    EXPECT_FALSE(Engine::ExitAfterSave);
    EXPECT_EQ(menu.seen(), "mcSaving ");
    // The slow rate of the pause has to give way to the normal one while the game is saved.
    EXPECT_EQ(Main::_stage->frameRate(), Main::startFrameRate);
    // A mark: if it is still 1 after the tap, no other save has begun.
    Engine::SaveFrameCounter = 1;
    // Saving hides this entry; it is shown by force so that the tap has something to hit.
    menu.clip("mcExit.mcSaveExit")->setVisible(true);
    menu.tap("mcSaveExit");
    EXPECT_FALSE(Engine::ExitAfterSave);
    EXPECT_EQ(Engine::SaveFrameCounter, 1);
}

TEST(ExitMenu, LeavingSavesFirstButNeverKeepsThePlayer) {
    {
        Menu menu("BeginGame");
        Main::_stage->setFrameRate(1);  // as in a pause
        menu.tap("mcExit");
        EXPECT_TRUE(Engine::SavingGame && Engine::ExitAfterSave);
        EXPECT_EQ(Main::_stage->frameRate(), 1) << "or the sign would only flash";
        EXPECT_FALSE(menu.host.exitCode);

        // Sets up by hand what a failed save leaves behind. The next tap on mcExit must then leave
        // at once instead of trying to save again.
        Engine::SavingGame = Engine::ExitAfterSave = false;
        Engine::SaveFailed = true;
        menu.pause();
        Main::tellSaveFailed();
        EXPECT_TRUE(menu.shown("mcNoGuardado"));
        menu.click("mcNoGuardado");
        EXPECT_FALSE(menu.shown("mcNoGuardado"));
        menu.tap("mcExit");
        EXPECT_EQ(menu.host.exitCode, 0);
    }
    {
        Menu menu("BeginGame");
        // With automatic saving off, leaving doesn't wait for a save.
        menu.tap("mcAutoSave");
        menu.tap("mcExit");
        EXPECT_EQ(menu.host.exitCode, 0);
    }
    Menu menu("BeginGame2");
    menu.tap("mcExit");
    EXPECT_EQ(menu.host.exitCode, 0);
}

TEST(ExitMenu, TheInstructionsAreGoneWhenTheMenuOpensAgain) {
    Menu menu("BeginGame");
    menu.tap("btnMainComoJugar");
    EXPECT_TRUE(menu.shown("mcExit.mcInstrucciones2"));
    menu.tap("mcInstrucciones2.mcBotonCerrar");
    EXPECT_FALSE(menu.shown("mcExit.mcInstrucciones2"));
    // Left open on purpose: showing the menu anew has to hide them.
    menu.tap("btnMainComoJugar");
    menu.pause();
    EXPECT_FALSE(menu.shown("mcExit.mcInstrucciones2"));
}
