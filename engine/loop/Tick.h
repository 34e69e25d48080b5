#pragma once

#include "engine/state/Types.h"

// The tick, once a frame of the stage. Tick.cpp lists what happens in it.
namespace Engine {

void OnEnterFrame(stage::Event& event);
void OnExitFrame(stage::Event& event);
void OnLoaderEnterFrame(stage::Event& event);  // before a game begins
void OnLoaderExitFrame(stage::Event& event);

}  // namespace Engine
