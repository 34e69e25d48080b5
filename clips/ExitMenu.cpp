/*
 * Joins the menu's buttons to the engine's state. firstFrame offers the four methods that the
 * engine calls by name; openMenu sets the menu up before the game, addMenuHandlers and
 * showMenuButtons during it. A save is merely requested here, by flags that the engine acts on. A
 * click on an option changes the Engine setting, redraws its check mark and stores the settings at
 * once, except that turning music on first asks.
 */
#include "clips/ExitMenu.h"

#include "clips/Buttons.h"
#include "clips/LanguageFrame.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/Host.h"

namespace {

constexpr double continueButtonYBeforeGame = 91;
constexpr std::string_view readingTimes[] = {"mcShortTimeCheck", "mcNormalTimeCheck", "mcLongTimeCheck"};
constexpr std::string_view optionControls[] = {
    "mcAmbMusicLabel",          "mcSoundEffectsLabel",    "mcReadingTimeLabel",  "mcShortReadingTimeLabel",
    "mcNormalReadingTimeLabel", "mcLongReadingTimeLabel", "mcBordeSetupOptions", "mcSonidoAmbiental",
    "mcEfectoSonido",           "mcShortTimeCheck",       "mcNormalTimeCheck",   "mcLongTimeCheck"};

bool canSave() { return Engine::LocalStorageEnabled && Engine::AutoSaveAllowed; }

void showReadingTime(const Clip& menu) {
    // TextTime is an index into readingTimes, so while it is 0, 1 or 2 exactly one of the three
    // marks is set.
    for (int time = 0; time < 3; ++time) setChecked(menu.child(readingTimes[time]), time == Engine::TextTime);
}

// Raises the request and returns. The handlers come off and the buttons go before SavingGame is
// set, so the sign stands alone while the engine works. A call during a running save changes
// nothing.
void save(Clip& menu, bool thenExit) {
    if (Engine::SavingGame) return;
    if (!thenExit) Main::setFrameRate(Main::startFrameRate);  // who leaves has time to read the sign
    ExitMenu::removeMenuHandlers(menu);
    show(menu.child("mcSaving"));
    ExitMenu::showMenuButtons(menu, false);
    Engine::SaveFrameCounter = 0;
    Engine::ExitAfterSave = thenExit;
    Engine::SavingGame = true;
}

void onExitClick(Clip& menu) {
    Main::Log("Engine.AutoSave=" + Value(Engine::AutoSave).text());
    Main::Log("Main.Root.currentFrame=" + stage::numberText(Main::Root->frame()));
    // A save that has failed before is not tried again: the click then exits at once. Otherwise
    // the exit waits for the save, by way of ExitAfterSave.
    const bool saves = Engine::AutoSave && canSave() && Engine::GameState != Engine::STATE_LOADING;
    if (saves && !Engine::SaveFailed)
        save(menu, true);
    else if (Main::host)
        Main::host->exit(0);
}

// What is turned on is heard. The button that has silenced everything stands on the title, out of reach.
void endSilence() {
    if (gameRuns()) Engine::PrevVolume = 1;
}

void turnMusic(const Clip& menu, bool on) {
    Engine::AmbientalSoundEnabled = on;
    if (on) endSilence();
    setChecked(menu.child("mcSonidoAmbiental"), on);
    Engine::SaveSettings();
}

void onMusicToggle(const Clip& menu) {
    // Turning music on just opens the question; a yes there comes back through turnMusicOn. Until
    // then the setting and its mark stay off.
    if (!Engine::AmbientalSoundEnabled) return show(menu.child("mcMovieConfirmMusic"));
    turnMusic(menu, false);
}

void onEffectsToggle(const Clip& menu) {
    const bool on = Engine::SoundEffectsEnabled = !Engine::SoundEffectsEnabled;
    if (on) endSilence();
    setChecked(menu.child("mcEfectoSonido"), on);
    // Before the game runs the setting changes, but the volume is left alone.
    if (gameRuns()) Engine::SetMasterVolume(on ? 1 : 0);
    Engine::SaveSettings();
}

void onReadingTime(const Clip& menu, int time) {
    Engine::TextTime = time;
    showReadingTime(menu);
    Engine::SaveSettings();
}

void onAutoSaveToggle(Clip& menu) {
    Engine::AutoSave = !Engine::AutoSave;
    setChecked(menu.child("mcAutoSave"), Engine::AutoSave);
    Engine::SaveSettings();
}

void showLanguage(const Clip& container) {
    for (int i = 0; i < container.childCount(); ++i) {
        Clip* child = container.childAt(i);
        // A clip that has the label is turned and not searched further; the others are searched to
        // any depth.
        if (child->hasLabel("English"))
            showLanguageFrame(*child);
        else
            showLanguage(*child);
    }
}

}  // namespace

void ExitMenu::firstFrame(Clip& menu) {
    const Clip* button = menu.child("mcContinue");
    // The button's place in the movie is kept before showMenuButtons can move it, as that method
    // reads it back for the running game.
    menu.set("continueButtonY", button ? button->y() : 0);
    offer(menu, "openMenu", openMenu);
    offer(menu, "addMenuHandlers", addMenuHandlers);
    offer(menu, "removeMenuHandlers", removeMenuHandlers);
    offer(menu, "showMenuButtons", showMenuButtons);
    Init(menu);
    menu.stop();
}

void ExitMenu::Init(Clip& menu) {
    for (const std::string_view name :
         {"mcInstrucciones2", "mcTextoJuegoPausa", "mcMovieConfirmMusic", "mcSaving"})
        hide(menu.child(name));
    for (const std::string_view name :
         {"mcSaving", "mcTextoComoJugar", "mcAmbMusicLabel", "mcSoundEffectsLabel", "mcAutoSaveLabel",
          "mcShortReadingTimeLabel", "mcNormalReadingTimeLabel", "mcLongReadingTimeLabel"})
        letMouseThrough(menu.child(name));
    setChecked(menu.child("mcSonidoAmbiental"), Engine::AmbientalSoundEnabled);
    setChecked(menu.child("mcEfectoSonido"), Engine::SoundEffectsEnabled);
    setChecked(menu.child("mcAutoSave"), Engine::AutoSave);
    showReadingTime(menu);
}

void ExitMenu::openMenu(Clip& menu) {
    menu.setVisible(true);
    menu.setAlpha(1);
    // This takes the clicks off the two save buttons as well, and openMenu does not give them
    // back.
    removeMenuHandlers(menu);
    showMenuButtons(menu, false);
    // Must come after showMenuButtons, whose last step hides these same controls.
    showOptionControls(menu, true);
    show(menu.child("mcExit"));
    onClick(menu.child("mcExit"), [&menu] { onExitClick(menu); });
    onClick(menu.child("mcContinue"), Engine::HandleBackPressed);
    addOptionHandlers(menu);
}

void ExitMenu::addMenuHandlers(Clip& menu) {
    onClick(menu.child("mcExit"), [&menu] { onExitClick(menu); });
    onClick(menu.child("mcContinue"), Engine::HandleBackPressed);
    onClick(menu.child("mcSave"), [&menu] { save(menu, false); });
    onClick(menu.child("mcSaveExit"), [&menu] { save(menu, true); });
    addOptionHandlers(menu);
}

void ExitMenu::addOptionHandlers(Clip& menu) {
    onClick(menu.child("mcEfectoSonido"), [&menu] { onEffectsToggle(menu); });
    onClick(menu.child("mcSonidoAmbiental"), [&menu] { onMusicToggle(menu); });
    for (int time = 0; time < 3; ++time)
        onClick(menu.child(readingTimes[time]), [&menu, time] { onReadingTime(menu, time); });
    onClick(menu.child("mcAutoSave"), [&menu] { onAutoSaveToggle(menu); });
    onClick(menu.child("btnMainComoJugar"), [&menu] { show(menu.child("mcInstrucciones2")); });
}

void ExitMenu::removeMenuHandlers(Clip& menu) {
    // The option handlers stay on; showMenuButtons with false hides those controls instead.
    for (const std::string_view name : {"mcExit", "mcContinue", "mcSave", "mcSaveExit"})
        offClick(menu.child(name));
}

// The state of the game counts as much as the wish. With false, a running game loses exit and
// continue, but before the game both stay, since they follow shown || !running. With true in a
// game that cannot be saved now, the pause text, exit and continue appear without the two save
// buttons.
void ExitMenu::showMenuButtons(Clip& menu, const Value& wanted) {
    const bool shown = wanted.flag(), running = gameRuns();
    const bool saves = running && canSave();
    if (running && !saves) {
        Main::Log("Engine.LocalStorageEnabled=" + Value(Engine::LocalStorageEnabled).text());
        Main::Log("Engine.AllowSaveGame=" + Value(Engine::AutoSaveAllowed).text());
        Main::Log("NO SE PUEDE GRABAR!!!!!");
    }
    show(menu.child("mcTextoJuegoPausa"), running && shown);
    show(menu.child("mcSave"), saves && shown);
    show(menu.child("mcSaveExit"), saves && shown);
    show(menu.child("mcExit"), shown || !running);
    if (Clip* button = menu.child("mcContinue")) {
        button->setVisible(shown || !running);
        // Before the game the button stands at 91, in the game at the height that firstFrame kept.
        button->setY(running ? menu.get("continueButtonY").number() : continueButtonYBeforeGame);
    }
    if (running) {
        show(menu.child("btnMainComoJugar"), shown);
        show(menu.child("mcTextoComoJugar"), shown);
    }
    showOptionControls(menu, shown);
}

void ExitMenu::showOptionControls(Clip& menu, bool shown) {
    // The question and the instructions close whether the controls are being shown or hidden.
    hide(menu.child("mcMovieConfirmMusic"));
    hide(menu.child("mcInstrucciones2"));  // left open when the back key closed the menu
    for (const std::string_view name : optionControls) show(menu.child(name), shown);
    // Unlike the save buttons, this option does not ask whether the game runs: canSave() is
    // enough.
    show(menu.child("mcAutoSave"), shown && canSave());
    show(menu.child("mcAutoSaveLabel"), shown && canSave());
}

void ExitMenu::setLabelsLanguage(Clip& menu) { showLanguage(menu); }

void ExitMenu::turnMusicOn(Clip& menu) { turnMusic(menu, true); }
