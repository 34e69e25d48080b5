#pragma once

#include <vector>

#include "tools/sound/Score.h"

namespace sound {

struct Recording {
    int rate = 24000;
    std::vector<std::vector<float>> channels;  // one or two
};

// All parts together, as loud as they happen to be. What rings on after the end of a loop sounds at its
// start, so that it goes round without a seam.
Recording mix(const Score& score);

// The finished sound: mixed, cut where it has become silent, and as loud as its score says.
Recording play(const Score& score);

// In LUFS, as broadcasters measure it: of the loudest 0.4 seconds, or of all but the silent stretches.
double loudness(const Recording& recording, bool wholeLength);

}  // namespace sound
