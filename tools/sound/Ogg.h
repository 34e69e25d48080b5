#pragma once

#include <cstdint>
#include <vector>

#include "tools/sound/Mix.h"

namespace sound {

// An Ogg Vorbis file; the same recording gives the same bytes. Empty when the encoder refuses.
std::vector<uint8_t> encode(const Recording& recording, double quality);

}  // namespace sound
