#pragma once

#include "engine/state/Types.h"

// Sound on or off, for everything. It stands on the title.
class AudioButton {
  public:
    static void firstFrame(Clip& button);
    static void refresh();  // the player has chosen something else in the menu

  private:
    static void showState(Clip& button);
};
