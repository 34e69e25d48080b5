#pragma once

#include <vector>

#include "tools/sound/Instruments.h"

namespace sound {

// Air, brushes and toys. The pitch of a noise is where it is loudest.
std::vector<float> playBrush(const Stroke&);
std::vector<float> playBreath(const Stroke&);
std::vector<float> playWind(const Stroke&);
std::vector<float> playCreak(const Stroke&);
std::vector<float> playWhistle(const Stroke&);
std::vector<float> playSpring(const Stroke&);

}  // namespace sound
