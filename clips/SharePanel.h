#pragma once

#include "engine/state/Types.h"

// "mcFacebookShare" asks whether the player would tell his friends about the game, and thanks him when he
// has. A room's flow shows it and waits until it is closed.
class SharePanel {
  public:
    static void question(Clip& panel);
    static void thanks(Clip& panel);
};
