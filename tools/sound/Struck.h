#pragma once

#include <vector>

#include "tools/sound/Instruments.h"

namespace sound {

// Bars, tines, blocks and skins, each a handful of tones that die away, and the knock that woke them.
std::vector<float> playMusicBox(const Stroke&);
std::vector<float> playCelesta(const Stroke&);
std::vector<float> playMarimba(const Stroke&);
std::vector<float> playBass(const Stroke&);
std::vector<float> playBowl(const Stroke&);
std::vector<float> playBlock(const Stroke&);
std::vector<float> playDrum(const Stroke&);
std::vector<float> playMetal(const Stroke&);

}  // namespace sound
