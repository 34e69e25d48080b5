#pragma once

#include <string_view>

#include "stage/Sound.h"

inline constexpr int forGood = 9999;  // rounds

namespace Engine {

// Null when nothing plays. `effect`: silent while the player has effects off. `start` in seconds.
stage::Ref<stage::Channel> PlaySound(std::string_view name, int loops = 1, bool forced = false,
                                     double start = 0, bool effect = false);
void StopAllSounds();

}  // namespace Engine
