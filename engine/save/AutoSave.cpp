#include "engine/save/AutoSave.h"

#include <algorithm>

#include "engine/save/SavedGames.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

int framesPerSecond() { return Main::isMobileApp ? 20 : 25; }  // of this clock, whatever the stage's rate

double overdueSeconds() { return Engine::SecondsSinceSave - Engine::SecondsAutoSave; }

// A main friend may hold it back for a while; a free one, a running countdown or an open menu as long as they
// last.
bool isDue() {
    if (Engine::AutoSaveSetupRunning || !savesByItself()) return false;
    Engine::SecondsSinceSave = double(Engine::NewVersion - Engine::NewVersionSaved) / framesPerSecond();
    if (overdueSeconds() < 0 || Engine::TimerRunning || !Engine::FreeFlows.empty()) return false;
    for (const std::string_view menu : {"mcFacebookShare", "mcMenuInv", "mcMenuScene"})
        if (isShown(Main::child(menu))) return false;
    return !Engine::curFlowFriend || overdueSeconds() > Engine::AutoSaveToleranciaSeconds;
}

}  // namespace

bool savesByItself() { return Engine::AutoSave && Engine::LocalStorageEnabled && Engine::AutoSaveAllowed; }

// When it fails, the old game is still there, and the next try comes when it is due again.
void saveWhenDue() {
    if (!isDue()) return;
    Engine::NewVersionSaved = Engine::NewVersion;
    Engine::SaveGameInPlay([](bool saved) { saved ? tellSaved() : Main::tellSaveFailed(); });
}

void tellSaved() {
    Clip* sign = Main::child("mcGuardado");
    if (!sign) return;
    sign->setMouse(false);
    (void)sign->gotoAndPlay("Guardado");
}

void postponeAutoSave(int seconds) {
    constexpr int latestOverdueSeconds = 10;
    if (overdueSeconds() > latestOverdueSeconds) return;
    Engine::SecondsSinceSave = std::max(1.0, Engine::SecondsSinceSave - seconds);
    Engine::NewVersionSaved =
        std::min(Engine::NewVersion, Engine::NewVersionSaved + seconds * framesPerSecond());
}

void Engine::SetAutoSaveSetupState(const Value& state) { AutoSaveSetupState = state; }

void Engine::AutoSaveSetupCallBack(int result) {
    LocalStorageEnabled = result == 0;
    Main::Log(LocalStorageEnabled ? "Engine.LocalStorageEnabled=true; desde AutoSaveSetupCallBack"
                                  : "1 Engine.LocalStorageEnabled=false;");
    AutoSaveSetupState = {};
    AutoSaveSetupRunning = false;
}
