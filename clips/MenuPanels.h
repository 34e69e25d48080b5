#pragma once

#include "engine/state/Types.h"

// The two small dialogs of the menu. Music uses the battery, so it is turned on only after a question.
class MusicQuestion {
  public:
    static void firstFrame(Clip& question);
};

class InstructionsPanel {
  public:
    static void firstFrame(Clip& panel);
};
