#pragma once

#include "engine/state/Main.h"

// The second tap of a double tap never skips the words that the first one has brought.
inline bool maySkipAfter(int shownFrames) {
    constexpr double doubleTapSeconds = 0.35;
    return Main::FastTesting || shownFrames >= doubleTapSeconds * Main::_stage->frameRate();
}
