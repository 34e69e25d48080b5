#pragma once

#include "engine/state/Types.h"

class Task;

// Presses anywhere on the stage. Items hear their own clicks.
namespace Engine {

void OnStageMouseDown();
void OnStageMouseUp(stage::Event& event);
bool IsMouseOverItem();
void OnKeyDown(stage::Event& event);

}  // namespace Engine

bool canSkip(const Task* panel);  // by a press
