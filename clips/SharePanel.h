#pragma once

#include "engine/state/Types.h"

// "mcFacebookShare" asks whether the player would tell his friends about the game. A room's flow shows it and
// waits until it is closed.
class SharePanel {
  public:
    static void firstFrame(Clip& panel);
};
