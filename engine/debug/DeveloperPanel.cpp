#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"

// The developer's buttons, which only the test version shows

namespace {

void showFirst(std::string_view shown, std::string_view hidden) {
    show(Main::child(shown));
    hide(Main::child(hidden));
}

void setFastTesting(bool on) {
    Main::Log(on ? "Cambiamos a Fast Testing Mode" : "Cambiamos a Normal Testing Mode");
    Main::FastTesting = on;
    if (on)
        showFirst("btnNormalTesting", "btnFastTesting");
    else
        showFirst("btnFastTesting", "btnNormalTesting");
}

void setFastPanel(bool on) {
    Main::Log(on ? "Cambiamos a Fast Panel" : "Cambiamos a Normal Panel");
    Engine::FastPanel = on;
    if (on)
        showFirst("btnFastPanel", "btnNormalPanel");
    else
        showFirst("btnNormalPanel", "btnFastPanel");
}

}  // namespace

void Engine::SetFrameRate(double rate) {
    GameFrameRate = rate;
    Main::setFrameRate(rate);
}

void Engine::OnFps1Click() { Main::setFrameRate(1); }
void Engine::OnAbortFlowClick() { AbortFlowRequested = true; }

void Engine::OnFastTestingClick() {
    setFastTesting(true);
    FastTestingChosen = true;
}

void Engine::OnNormalTestingClick() { setFastTesting(false); }
void Engine::OnFastPanelClick() { setFastPanel(true); }
void Engine::OnNormalPanelClick() { setFastPanel(false); }

void Engine::OnPauseGameClick() {
    Main::Log("Entra a OnPauseGameClick");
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
    FlowAux = curFlowFriend;
    for (const Item* item : curScene->Items) {
        if (item->Tipo != "D") continue;
        Friend* flow = item->FindFriend("DELAY_FAST_TESTING");
        if (!flow) continue;
        StopAllTasks();
        InitTasks(flow);
    }
}
