#pragma once

#include "engine/state/Types.h"

// Presses anywhere on the stage. Items hear their own clicks.
namespace Engine {

void OnStageMouseDown(stage::Event* event = nullptr);
void OnStageMouseUp(stage::Event& event);
bool IsMouseOverItem();
void OnKeyDown(stage::Event& event);

}  // namespace Engine
