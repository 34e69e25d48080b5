#pragma once

#include "engine/state/Types.h"

// The back key and the menu button open the pause menu, which also leads out of the game.
namespace Engine {

void HandleBackPressed();  // asks for the menu to open or close
void ToggleExitMenu();
void OnBackKeyDown(stage::Event& event);
void OnBackKeyUp(stage::Event& event);
void OnSetupGameMouseDown(stage::Event& event);

// Once a frame
void ControlBackPressedDuringLoad();
int ControlBackPressedMobile();  // 0 play on; 1, 2: the tick ends here
void CheckAppDeactivate();

}  // namespace Engine
