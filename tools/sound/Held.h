#pragma once

#include <vector>

#include "tools/sound/Instruments.h"

namespace sound {

// What sounds for as long as somebody blows, bows or hums.
std::vector<float> playReed(const Stroke&);
std::vector<float> playFlute(const Stroke&);
std::vector<float> playHum(const Stroke&);
std::vector<float> playPad(const Stroke&);
std::vector<float> playBow(const Stroke&);
std::vector<float> playSaw(const Stroke&);

}  // namespace sound
