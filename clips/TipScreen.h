#pragma once

#include "engine/state/Types.h"

// The button that offers hints, "mcTipButton", and the screen that gives them, "mcTips".
class TipScreen {
  public:
    static void button(Clip& button);      // its first frame
    static void firstFrame(Clip& screen);  // Init shows the page that is due
};
