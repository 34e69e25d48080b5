#pragma once

#include "engine/state/Types.h"

// The clock of the autosave measures play since the last save.

bool savesByItself();                // the player wants it, and there is a place for saved games
bool autoSaveIsDue();                // asked once a frame of play
void postponeAutoSave(int seconds);  // so that it doesn't interrupt right after an advert

// For a device whose place for saved games takes time to make ready: switch AutoSaveSetupRunning on, and the
// clock waits for the answer.
namespace Engine {

void SetAutoSaveSetupState(const Value& state);
void AutoSaveSetupCallBack(int result);  // 0: it is ready; else there is none

}  // namespace Engine
