/*
 * Works out when a game in play should save itself, and lets that moment be put off. The time
 * since the last save is derived, not counted: autoSaveIsDue divides the distance between
 * NewVersion and NewVersionSaved by the clock's rate, and postponeAutoSave shortens that distance.
 */
#include "engine/save/AutoSave.h"

#include <algorithm>

#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

int framesPerSecond() { return Main::isMobileApp ? 20 : 25; }  // of this clock, whatever the stage's rate

double overdueSeconds() { return Engine::SecondsSinceSave - Engine::SecondsAutoSave; }

}  // namespace

bool savesByItself() { return Engine::AutoSave && Engine::LocalStorageEnabled && Engine::AutoSaveAllowed; }

// A main friend may hold it back for a while, a free one or a running countdown as long as they last.
bool autoSaveIsDue() {
    if (Engine::AutoSaveSetupRunning || Engine::AutoSavePending || !savesByItself()) return false;
    // With 1500 versions since the save and a rate of 25 this gives 60 seconds.
    Engine::SecondsSinceSave = double(Engine::NewVersion - Engine::NewVersionSaved) / framesPerSecond();
    if (overdueSeconds() < 0 || isShown(Main::child("mcFacebookShare"))) return false;
    if (Engine::TimerRunning || !Engine::FreeFlows.empty()) return false;
    return !Engine::curFlowFriend || overdueSeconds() > Engine::AutoSaveToleranciaSeconds;
}

void postponeAutoSave(int seconds) {
    constexpr int latestOverdueSeconds = 10;
    // Once a save is more than ten seconds overdue, further calls can't hold it back.
    if (overdueSeconds() > latestOverdueSeconds) return;
    Engine::SecondsSinceSave = std::max(1.0, Engine::SecondsSinceSave - seconds);
    // autoSaveIsDue works the seconds out anew, so the delay lasts through NewVersionSaved. That
    // may not pass NewVersion, or the time would turn negative.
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
