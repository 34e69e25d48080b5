/*
 * Builds the developer's buttons over the game and wires those that it answers itself. Clips are
 * made on Main::Root and found again by name through Main::child, so the names link layout,
 * listeners and later changes. No variable keeps the chosen frame rate: the visible border on a
 * rate button is the record, which changeRate moves and refreshTestPanel reads. Outside the test
 * version makeTestPanel only writes a log line.
 */
#include "app/TestPanel.h"

#include <string>
#include <utility>

#include "engine/flow/Task.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"
#include "host/Host.h"

namespace {

constexpr char panel = 0;  // its address is the key under which the panel listens
constexpr double width = 46, height = 15, gap = 2, left = 4, top = 4;
constexpr int buttonsInRow = 11;
constexpr stage::Colour ink = 0xffffffff, ground = 0x190f2bc0, chosen = 0x7fd34dff;

struct Button {
    std::string_view name, label;
    int place;  // in rows from the left; of two that take turns in one, the first is seen at first
};

// Places begin at 6 because the six rate buttons take 0 to 5; another rate would need these moved.
// Two buttons of one place must be neighbours here, since makeTestPanel compares a button only
// with the one before it.
constexpr Button buttons[] = {
    {"btnPauseGame", "Pause", 6},        {"btnContinueGame", "Go on", 6},  {"btnShowLog", "Log", 7},
    {"btnSaveLog", "Save log", 8},       {"btnScan", "Save", 9},           {"btnRead", "Load", 10},
    {"btnShowActions", "Flags", 11},     {"btnShowMap", "Grid", 12},       {"btnShowVis", "Depths", 13},
    {"btnNormalPanel", "Skip", 14},      {"btnFastPanel", "Skip: on", 14}, {"btnFastTesting", "Fast", 15},
    {"btnNormalTesting", "Normal", 15},  {"btnFPS1", "Frozen", 16},        {"btnAbortFlow", "Abort", 17},
    {"btnTimerAlcanzar", "Time up", 18}, {"btnTimerPausar", "Hold", 19},   {"btnTimerContinuar", "Run", 19},
    {"btnRestartGame", "Reload", 20},
};
// 25 has to stay in the list, as its border is the one visible at first.
constexpr int rates[] = {1, 5, 10, 25, 50, 150};

std::string borderOf(int rate) { return "mcFastTestingBorder" + std::to_string(rate); }

// Eleven places fill a row. Place 14 is column 3 of row 1, at x = 4 + 48 * 3 = 148 and y = 4 + 17
// = 21.
ClipRef place(std::string_view name, int place) {
    ClipRef clip = Main::_stage->createEmpty();
    clip->setName(std::string(name));
    clip->setPosition(left + (width + gap) * (place % buttonsInRow),
                      top + (height + gap) * (place / buttonsInRow));
    Main::Root->addChild(clip);
    return clip;
}

void makeText(Clip& parent, const stage::TextStyle& style, std::string_view name) {
    const ClipRef text = Main::_stage->createText(style);
    text->setName(std::string(name));
    // The text lies on its button and must not catch the click meant for it.
    text->setMouse(false);
    parent.addChild(text);
}

void makeButton(const Button& button) {
    const ClipRef clip = place(button.name, button.place);
    clip->pen().fill(ground);
    clip->pen().rect(0, 0, width, height);
    makeText(*clip,
             {.width = width,
              .height = height,
              .size = 10,
              .colour = ink,
              .align = stage::TextStyle::Align::Centre,
              .text = std::string(button.label)},
             "txtLabel");
    clip->setHandCursor(true);
}

// A name without a clip is passed over. The panel's own key keeps these listeners apart from those
// that onClick sets.
void answer(std::string_view name, std::function<void()> click) {
    if (Clip* clip = Main::child(name))
        clip->listen(stage::EventType::Click, &panel, [click = std::move(click)](stage::Event&) { click(); });
}

void hideFpsBorders() {
    for (const int rate : rates) hide(Main::child(borderOf(rate)));
}

void changeRate(int rate) {
    // Read before the change, for the log line below.
    const double before = Main::_stage->frameRate();
    // Hiding all borders first keeps at most one visible, which refreshTestPanel relies on.
    hideFpsBorders();
    show(Main::child(borderOf(rate)));
    Engine::SetFrameRate(rate);
    Main::Log((rate == 1 ? "Se cambia FPS de " : "Se cambia frame de ") + stage::numberText(before) + " a " +
              std::to_string(rate));
}

void makeRateButtons() {
    for (int i = 0; i < int(std::size(rates)); ++i) {
        const int rate = rates[i];
        const std::string name = "btn" + std::to_string(rate) + "FPS", label = std::to_string(rate) + " fps";
        makeButton({name, label, i});
        answer(name, [rate] { changeRate(rate); });
        // Added after its button, so it is drawn over it; without the mouse it lets clicks through
        // to the button.
        const ClipRef border = place(borderOf(rate), i);
        border->pen().line(2, chosen);
        border->pen().rect(0, 0, width, height);
        border->setMouse(false);
        border->setVisible(rate == 25);
    }
}

void makeLogPanel() {
    stage::TextStyle log;
    log.width = 780;
    log.height = 500;
    log.size = 11;
    log.colour = ink;
    log.wrap = log.multiline = true;
    makeText(*Main::Root, log, "txtLog");
    Main::child("txtLog")->setTextGlow(4, 0x190f2bff);  // to be read on any room
    // Starts hidden; btnShowLog brings it up.
    hide(Main::child("txtLog"));
}

// A pause gives the stage its usual speed again; the chosen one holds.
void refreshTestPanel() {
    // At most one border is visible, so the rate is set once at most. With 50 chosen, only the
    // border of 50 passes the test.
    for (const int rate : rates)
        if (isShown(Main::child(borderOf(rate)))) Engine::SetFrameRate(rate);
    // The two buttons share place 6, and the state of the game picks which one is seen.
    const bool paused = Engine::GameState == Engine::STATE_PAUSED;
    show(Main::child("btnContinueGame"), paused);
    show(Main::child("btnPauseGame"), !paused);
}

// Only a page has an address at which it can be had anew.
void restartGame() {
    if (HostPage* page = Main::host->page()) (void)Main::host->openAddress(page->address(), "_level0");
}

// Saving and loading run while the game stands still. The result of act is dropped, so the game
// goes on after a failure too.
void inPause(Engine::Result (*act)(std::string_view slot)) {
    Engine::PauseGame();
    (void)act(Engine::DefaultSlot);
    Engine::RestartGame();
}

// Writes the end straight into the task, where runTimer and holdTimer add a flag that the task
// names.
void endTimer() {
    if (!Engine::TimerTask) return;
    Engine::TimerTask->TimerState = "E";
    Engine::TimerTask->TimerCounter = 0;
}

void runTimer() {
    show(Main::child("btnTimerPausar"));
    hide(Main::child("btnTimerContinuar"));
    if (Engine::TimerTask) Engine::AddFlag(Engine::TimerTask->EnableAction);
}

void holdTimer() {
    if (Engine::TimerTask) Engine::AddFlag(Engine::TimerTask->PauseAction);
}

}  // namespace

void makeTestPanel() {
    if (!Main::TestVersion) return Main::Log("TestVersion=false");
    makeLogPanel();
    makeRateButtons();
    // No place is -1, so the first button always stays visible.
    int taken = -1;
    for (const Button& button : buttons) {
        makeButton(button);
        // exchange stores this place and returns the one before; equal places mean the second of a
        // pair, which is hidden. Pause (6 after -1) stays, Go on (6 after 6) is hidden, Log (7
        // after 6) stays.
        if (std::exchange(taken, button.place) == button.place) hide(Main::child(button.name));
    }
    answer("btnShowLog", DebugLog::toggleLogPanel);
    answer("btnSaveLog", Engine::SaveLog);
    answer("btnScan", [] { inPause(Engine::SaveGame); });
    answer("btnRead", [] { inPause(Engine::LoadGame); });
    answer("btnRestartGame", restartGame);
    answer("btnTimerAlcanzar", endTimer);
    answer("btnTimerContinuar", runTimer);
    answer("btnTimerPausar", holdTimer);
    for (const std::string_view name : {"btnTimerAlcanzar", "btnTimerPausar"})
        hide(Main::child(name));  // a countdown shows them
    // Without a page there is nothing to load anew, so the button is hidden.
    show(Main::child("btnRestartGame"), WebPage::isWebBuild);
    Main::refreshTestPanel = refreshTestPanel;
}
