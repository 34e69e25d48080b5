#pragma once

#include "engine/state/Main.h"

// Words stay for a moment, or a double tap would skip what its first tap has brought. The moment is shorter
// than the slowest double tap (stage/Reach.h), since players also tap one line after the other away.
inline bool maySkipAfter(int shownFrames) {
    constexpr double seconds = 0.35;
    return Main::FastTesting || shownFrames >= seconds * Main::_stage->frameRate();
}
