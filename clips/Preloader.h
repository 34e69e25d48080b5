#pragma once

#include "engine/state/Types.h"

// Counts how much of the movie has come, while the main timeline waits on its first frame. The title begins
// when everything is there and the advert before it is over, whichever comes last.
class Preloader {
  public:
    static void updateProgress(Clip& preloader);
    static void checkDone(Clip& preloader);
};
