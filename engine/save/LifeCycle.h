#pragma once

#include "engine/state/Types.h"

// The game is saved when the app is put away.
namespace Engine {

void OnAppActivate(stage::Event& event);
void OnAppDeactivate(stage::Event& event);
void onApplicationExiting(stage::Event& event);
void SaveLog();

}  // namespace Engine
