/*
 * Ties the scripted clips of the movie to the functions that run on their frames. A table pairs
 * class name and frame with a function, and scriptClips registers its rows on the stage; link
 * buttons register themselves through scriptLinkButtons. Two small buttons are scripted here: a
 * close button, which calls whatever closeCallback its clip carries, and the title's audio button,
 * which switches the stage volume.
 */
#include "clips/ClipScripts.h"

#include "clips/Buttons.h"
#include "clips/DoorCode.h"
#include "clips/ExitMenu.h"
#include "clips/GameOver.h"
#include "clips/Keypad.h"
#include "clips/LanguageFrame.h"
#include "clips/LinkButton.h"
#include "clips/LookAtScreen.h"
#include "clips/MapRoom.h"
#include "clips/MenuPanels.h"
#include "clips/PopUp.h"
#include "clips/Preloader.h"
#include "clips/Presentation.h"
#include "clips/SaveNotice.h"
#include "clips/SharePanel.h"
#include "clips/TipScreen.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// The holder says what closing means. It answers also on a screen that a saved game brings back.
void closeButton(Clip& button) {
    button.set(property::keepMouseEnabled, true);
    // The callback is looked up by name at the click, so it may be offered before or after this
    // frame runs. closeEndsTask offers one on mcCloseScreen.
    onClick(button.child("btnCerrarSpanish"), [&button] { call(&button, "closeCallback"); });
}

// Only full volume counts as on. At 0.5 the button shows frame 2, and a click raises the volume to
// 1 instead of silencing it.
bool soundIsOn() { return Main::_stage->volume() == 1; }
void showSound(Clip& button) { button.gotoAndStop(soundIsOn() ? 1 : 2); }

// On the title: all sound on or off
void audioButton(Clip& button) {
    showSound(button);
    onClick(&button, [&button] {
        Engine::SetGlobalVolume(soundIsOn() ? 0 : 1);
        // Reads the volume again, so the picture follows what the stage really has.
        showSound(button);
    });
}

// run is a plain function pointer, which keeps the table constexpr; a script gets what it needs
// from the clip passed to it.
struct Script {
    std::string_view className;
    int frame;
    void (*run)(Clip& clip);
};
// A class has one row for each frame that is scripted, as mcPresentation_28 has for 1 to 4 and 6.
// The names are matched with those in the movie, so the number at the end of some belongs to them.
constexpr Script scripts[] = {
    {"mcPreloader_1", 1, Preloader::updateProgress},
    {"mcPreloader_1", 2, Preloader::checkDone},
    {"mcPresentation_28", 1, Presentation::Init},
    {"mcPresentation_28", 2, Presentation::confirmationPage},
    {"mcPresentation_28", 3, Presentation::instructionsPage},
    {"mcPresentation_28", 4, Presentation::languagePage},
    {"mcPresentation_28", 6, Presentation::incompatiblePage},
    {"movBotonAudio_1584", 1, audioButton},
    {"mcExitMovie_73", 1, ExitMenu::firstFrame},
    {"mcMovieConfirmMusic_96", 1, MusicQuestion::firstFrame},
    {"mcInstrucciones2_93", 1, InstructionsPanel::firstFrame},
    {"mcPerdiste_1410", 1, GameOver::firstFrame},
    {"mcVolverJuegoGameOver_1412", 1, GameOver::retryButton},
    {"mcIngresoCodigo_1380", 1, Keypad::firstFrame},
    {"mcScreenEspejoTocador_1406", 1, LookAtScreen::firstFrame},
    {"mcCloseScreen_1393", 1, closeButton},
    {"mcTipButton", 1, TipScreen::button},
    {"mcTips", 1, TipScreen::firstFrame},
    {"mcCompartir", 1, SharePanel::firstFrame},
    {"mcCuartoPrevioGallina", 1, DoorCode::firstFrame},
    {"mcCuartoMapa", 1, MapRoom::firstFrame},
    {"mcPopUp_1511", 1, PopUp::firstFrame},
    {"mcMenuItem_1501", 1, showLanguageGroupFrame},
    {"mcCrewfolk_symbOption_1495", 1, showLanguageGroupFrame},
};

}  // namespace

// Has to run before the stage gets its root, so that the first frames find their scripts. The rows
// belong to this one stage, which is why LoadingScreen registers updateProgress again on its own.
void scriptClips(stage::Stage& stage) {
    for (const Script& script : scripts) stage.onFrame(script.className, script.frame, script.run);
    scriptLinkButtons(stage);
    // Main holds the function, so whoever reports a failed save needs to know nothing of
    // SaveNotice.
    Main::tellSaveFailed = SaveNotice::show;
}
