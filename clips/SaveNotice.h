#pragma once

// Tells the player that the game could not be saved, over everything else, until he taps or some seconds have
// passed.
class SaveNotice {
  public:
    static void show();
};
