#pragma once

#include "engine/state/Types.h"

// "mcScreen" shows a thing from near by: a label for each. The sheet with the drawings goes with the code
// that the door has in this game.
class LookAtScreen {
  public:
    static void firstFrame(Clip& screen);
    static void Init(Clip& screen, const Value& label);
};
