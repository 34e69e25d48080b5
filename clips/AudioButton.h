#pragma once

#include "engine/state/Types.h"

// Sound on or off, for everything.
class AudioButton {
  public:
    static void firstFrame(Clip& button);
};
