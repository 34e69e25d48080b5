#pragma once

#include <vector>

#include "tools/sound/Instruments.h"

namespace sound {

// A gut string over a small wooden body.
std::vector<float> playString(const Stroke&);

}  // namespace sound
