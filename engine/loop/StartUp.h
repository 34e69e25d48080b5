#pragma once

#include "engine/state/Types.h"

// What the engine listens to, from the start of the program to the end of a game.
namespace Engine {

void InitNativeApp();
void AddLoaderListeners();  // until a game begins
void RemoveLoaderListeners();
void InitEngine();  // on the game frame, once
void InitDialogWindow(Clip* window);
void AddMouseListenersEngine();
void RemoveMouseListenersEngine();
void StopTicking();
void StopEngine();  // for good, the mouse as well

// The screen that is seen while the game loads
void ReadAppVersion();
void setStartButton(Clip* button);
void OnStartButtonClick(stage::Event& event);
void setLoadingBar(Clip* bar);

}  // namespace Engine
