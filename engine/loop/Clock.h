#pragma once

#include <string_view>

// Seconds on the host's clock. Without a host, frames count as time.
double secondsNow();

namespace Engine {

void StartTiming();
void LogDuration(std::string_view label);  // since then, or since the last one

}  // namespace Engine
