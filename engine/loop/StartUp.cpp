/*
 * Connects the engine to the stage and takes it off again. InitNativeApp and AddLoaderListeners
 * listen on the root and on mcMain2 before a game; InitEngine prepares windows, texts and
 * counters, then hooks the tick to mcMain. RemoveLoaderListeners ends the first stage, and
 * StopEngine ends the tick and the mouse. Listeners are removed by event type and key, so each
 * removal must use the key that was given when listening.
 */
#include "engine/flow/Task.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/LineVariant.h"
#include "host/Host.h"

using stage::EventType;

namespace {

// Two keys keep the two KeyDown listeners on the root apart. StopEngine removes the one under
// keyLog, while the back key handler under engine stays.
constexpr char engine = 0, keyLog = 0;  // their addresses are the keys under which the engine listens

void onClick(Clip* button, void (*answer)()) {
    // The answer is captured by value, since the listener outlives this call.
    if (button) button->listen(EventType::Click, &engine, [answer](stage::Event&) { answer(); });
}

// The later, the higher
void stackOverlays() {
    for (const std::string_view name : {"mcPopUp2", "mcPopUp", "mcGameLoader", "mcStageLoader", "mcExit"})
        if (Clip* clip = Main::child(name)) clip->bringToTop();
}

double textWidthOf(std::string_view popUp) {
    const Clip* text = childOf(Main::child(popUp), "txtPopUp");
    return text ? text->width() : 0;
}

}  // namespace

void Engine::InitEngine() {
    GameFrameRate = Main::startFrameRate;
    Main::Log("GameFrameRate=" + stage::numberText(GameFrameRate));
    if (AutoSaveAllowed && Main::skipPresentation) LocalStorageEnabled = true;

    hide(Main::child("mcXFiles"));
    hide(Main::child("mcCuartoTemplate"));
    hide(Main::child("mcGlobalDrag"));
    startDeveloperPanel();
    // Sets DialogWindow, which the help clip below is looked up in and without which the tick does
    // nothing.
    InitDialogWindow(Main::child("mcDialogWindow"));
    stackOverlays();
    GlobalTask = Tasks.make(GLOBAL_TASK, GLOBAL_TASK, "", "", nullptr, "");
    if (Clip* help = childOf(DialogWindow, "mcDialogHelp")) (void)help->gotoAndStop(Main::Language);

    if (!Main::skipAudioDetection) DetectAudio();
    SetCurrentLanguage();
    // The widths are noted at the start, before play puts texts into the pop-ups.
    PopUpTextWidth = textWidthOf("mcPopUp");
    PopUp2TextWidth = textWidthOf("mcPopUp2");
    EmptyTextLine = std::make_shared<LineVariant>("", "", "");

    AddMouseListenersEngine();
    // One past the limit means that no reading time is running: with a curDelay of 40 the counter
    // starts at 41, and the tick counts only while it is below 40.
    curDelayTexto = curDelay + 1;
    curDelayTextoFreeFlow = curDelayFreeFlow + 1;
    if (Clip* clip = Main::child("mcMain")) {
        clip->listen(EventType::EnterFrame, &engine, OnEnterFrame);
        clip->listen(EventType::ExitFrame, &engine, OnExitFrame);
    }
    Started = true;
}

// All that the engine listens to before a game begins
void Engine::InitNativeApp() {
    if (Main::host) Main::host->keepAwake();
    Clip* root = Main::Root;
    root->listen(EventType::KeyDown, &engine, OnBackKeyDown);
    root->listen(EventType::KeyUp, &engine, OnBackKeyUp);
    root->listen(EventType::Activate, &engine, OnAppActivate);
    root->listen(EventType::Deactivate, &engine, OnAppDeactivate);
    root->listen(EventType::Exiting, &engine, onApplicationExiting);
}

// The frame listeners sit on mcMain2, apart from the game's own tick on mcMain, so either pair can
// be removed without the other.
void Engine::AddLoaderListeners() {
    Main::Root->listen(EventType::KeyDown, &keyLog, OnKeyDown);
    Clip* clip = Main::child("mcMain2");
    if (!clip) return;
    clip->listen(EventType::EnterFrame, &engine, OnLoaderEnterFrame);
    clip->listen(EventType::ExitFrame, &engine, OnLoaderExitFrame);
}

void Engine::RemoveLoaderListeners() {
    // The key listener of AddLoaderListeners is not taken off here; it lasts until StopEngine.
    Clip* clip = Main::child("mcMain2");
    if (!clip) return;
    clip->unlisten(EventType::EnterFrame, &engine);
    clip->unlisten(EventType::ExitFrame, &engine);
}

// While a saved game is read, no press reaches the half-restored world.
void Engine::AddMouseListenersEngine() {
    // Called again once ContinueGame is cleared, to add the presses. Releases are listened to in
    // either case.
    if (!ContinueGame)
        Main::Root->listen(EventType::Press, &engine, [](stage::Event&) { OnStageMouseDown(); });
    Main::Root->listen(EventType::Release, &engine, OnStageMouseUp);
}

void Engine::RemoveMouseListenersEngine() {
    Main::Root->unlisten(EventType::Press, &engine);
    Main::Root->unlisten(EventType::Release, &engine);
}

void Engine::StopTicking() {
    Clip* clip = Main::child("mcMain");
    if (!clip) return;
    clip->unlisten(EventType::EnterFrame, &engine);
    clip->unlisten(EventType::ExitFrame, &engine);
}

void Engine::StopEngine() {
    StopTicking();
    if (Main::Root) {
        RemoveMouseListenersEngine();
        Main::Root->unlisten(EventType::KeyDown, &keyLog);
    }
    // The listeners are gone, but the tick that led here may still be running; it looks at this
    // flag to leave early.
    GameOver = true;
    SetAllBlocks(true);
}

void Engine::ReadAppVersion() {
    if (Main::host) Main::versionNumber = Main::host->version();
    const std::string& version = Main::versionNumber;
    // Only the part before the first dot counts: "3.2.1" shows "3" and gives GameVersion 3.
    // Without a dot that part is empty and the text is blank.
    const size_t dot = version.find('.');
    const std::string major = dot == version.npos ? "" : version.substr(0, dot);
    Main::GameVersion = int(Value(major).number());
    if (Clip* text = Main::child("txtVersion")) {
        text->setMouse(false);
        text->setText(major);
    }
}

void Engine::setStartButton(Clip* button) {
    StartButtonMovie = button;
    // Hidden for now; while this button is the visible mcComenzar, the tick waits for its click.
    hide(button);
    if (button) button->listen(EventType::Click, &engine, OnStartButtonClick);
}

void Engine::OnStartButtonClick(stage::Event&) {
    StopMenuMusic();
    StartGameAfterLoading();
}

void Engine::setLoadingBar(Clip* bar) {
    LoadingBarMovie = bar;
    Clip* measure = childOf(bar, "mcBar");
    if (!measure) return;
    // The full width must be read before the bar is set to 0, from where the loading steps widen
    // it.
    LoadingBarWidth = measure->width();
    measure->setWidth(0);
    show(bar);
}

void Engine::InitDialogWindow(Clip* window) {
    onClick(childOf(window, "btnQuitDialogEnglish"), QuitDialog);
    onClick(childOf(window, "btnQuitDialogSpanish"), QuitDialog);
    DialogWindow = window;
}
