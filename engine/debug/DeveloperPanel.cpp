/*
 * Connects the developer's buttons with the engine. startDeveloperPanel finds them on the main
 * timeline, attaches the handlers and then sets which are visible; outside the test version all
 * are hidden. Of a pair of buttons one is shown at a time, and a click changes the setting and
 * swaps the two through showFirst. Other handlers change the speed, ask for the end of a flow, or
 * write the depth order and the player's flags to the log.
 */
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

void showFirst(std::string_view shown, std::string_view hidden) {
    show(Main::child(shown));
    hide(Main::child(hidden));
}

// The buttons of this pair name the mode that a click leads to: in fast testing "btnNormalTesting"
// is the one to be seen.
void setFastTesting(bool on) {
    Main::Log(on ? "Cambiamos a Fast Testing Mode" : "Cambiamos a Normal Testing Mode");
    Main::FastTesting = on;
    if (on)
        showFirst("btnNormalTesting", "btnFastTesting");
    else
        showFirst("btnFastTesting", "btnNormalTesting");
}

// This pair works the other way round and names the present mode: with FastPanel on,
// "btnFastPanel" is shown, and a click on it calls OnNormalPanelClick.
void setFastPanel(bool on) {
    Main::Log(on ? "Cambiamos a Fast Panel" : "Cambiamos a Normal Panel");
    Engine::FastPanel = on;
    if (on)
        showFirst("btnFastPanel", "btnNormalPanel");
    else
        showFirst("btnNormalPanel", "btnFastPanel");
}

constexpr char panel = 0;  // its address is the key under which the panel listens

void onClick(Clip* button, void (*answer)()) {
    // A button that isn't on the timeline is passed over.
    if (button) button->listen(stage::EventType::Click, &panel, [answer](stage::Event&) { answer(); });
}

void wireButtons() {
    onClick(Main::child("btnPauseGame"), Engine::OnPauseGameClick);
    onClick(Main::child("btnContinueGame"), Engine::OnPauseGameClick);
    onClick(Main::child("btnFastPanel"), Engine::OnNormalPanelClick);  // each switches to the other
    onClick(Main::child("btnNormalPanel"), Engine::OnFastPanelClick);
    onClick(Main::child("btnFastTesting"), Engine::OnFastTestingClick);
    onClick(Main::child("btnNormalTesting"), Engine::OnNormalTestingClick);
    onClick(Main::child("btnFPS1"), Engine::OnFps1Click);
    onClick(Main::child("btnShowMap"), Engine::OnShowMapClick);
    onClick(Main::child("btnShowActions"), Engine::OnShowActionsClick);
    onClick(Main::child("btnShowVis"), Engine::OnShowVisClick);
    onClick(Main::child("btnAbortFlow"), Engine::OnAbortFlowClick);
}

void showButtons() {
    for (const std::string_view name :
         {"btnShowActions", "btnShowMap", "btnShowVis", "btnPauseGame", "btnContinueGame", "btnFastPanel",
          "btnNormalPanel", "btnFastTesting", "btnNormalTesting", "btnFPS1", "btnAbortFlow"})
        show(Main::child(name), Main::TestVersion);
    if (!Main::TestVersion) return;
    hide(Main::child("btnContinueGame"));
    // The loop has shown both buttons of the pair, so the one that does not name the present mode
    // goes again.
    hide(Main::child(Engine::FastPanel ? "btnNormalPanel" : "btnFastPanel"));
    hide(Main::child("btnNormalTesting"));
    show(Main::child("btnFastTesting"), !Main::FastTesting);
}

}  // namespace

void startDeveloperPanel() {
    wireButtons();
    showButtons();
}

void Engine::SetFrameRate(double rate) {
    GameFrameRate = rate;
    Main::setFrameRate(rate);
}

// Leaves GameFrameRate alone, unlike SetFrameRate, so the chosen speed is still known while the
// movie crawls at one frame a second.
void Engine::OnFps1Click() { Main::setFrameRate(1); }
// Only leaves a request; nothing is stopped within the click itself.
void Engine::OnAbortFlowClick() { AbortFlowRequested = true; }

void Engine::OnFastTestingClick() {
    setFastTesting(true);
    FastTestingChosen = true;
}

void Engine::OnNormalTestingClick() { setFastTesting(false); }
void Engine::OnFastPanelClick() { setFastPanel(true); }
void Engine::OnNormalPanelClick() { setFastPanel(false); }

// Both the pause and the continue button come here, and GameState decides which way it goes. While
// paused with the exit menu open, a click changes nothing, so the game can't run on behind the
// menu.
void Engine::OnPauseGameClick() {
    Main::Log("Entra a OnPauseGameClick");
    // True just for the length of this call, so that what runs inside it can tell the developer's
    // pause from another.
    DevPauseClick = true;
    if (GameState != STATE_PAUSED) {
        PauseGame();
        showFirst("btnContinueGame", "btnPauseGame");
    } else if (!isShown(Main::child("mcExit"))) {
        RestartGame();  // which also gives the panel its look and the chosen speed again
    }
    DevPauseClick = false;
}

void Engine::OnShowMapClick() {
    MapShown = !MapShown;
    if (MapShown)
        ShowWalkGrid(true);
    else
        HideWalkGrid();
}

void Engine::OnShowVisClick() {
    // Both switches are on for this one sort only; left on, they would fill the log at each later
    // sort.
    LogSortRules = LogVisibilityOn = true;
    SortDepths();
    LogSortRules = LogVisibilityOn = false;
}

void Engine::OnShowActionsClick() {
    std::string list;
    int number = 0;
    for (const std::string& flag : Actions)
        if (flag != "LOCAL_MODE" && flag != "ENGINE_SHOW_FACEBOOK_SHARE")
            list += std::to_string(++number) + "." + flag + std::string(CR);
    Main::Log(list);
}

// A developer's aid: starts the scene's flows of this name in place of the running one.
void Engine::StartDelayFastTesting() {
    // Noted first, because the loop stops the running tasks and starts others.
    FlowAux = curFlowFriend;
    for (const Item* item : curScene->Items) {
        if (item->Tipo != "D") continue;
        Friend* flow = item->FindFriend("DELAY_FAST_TESTING");
        if (!flow) continue;
        StopAllTasks();
        InitTasks(flow);
    }
}
