#pragma once

#include "engine/state/Types.h"

// Event tasks are asked once a frame whether what they watch for has happened.
bool runEventPass();  // true: it has, and nothing more happens in this frame

namespace Engine {

bool CheckEventTaskAction(std::string_view action);  // true: the name was a command to an event task

}  // namespace Engine
