#pragma once

#include "engine/state/Types.h"

// The screen of a lost game, "mcPerdiste". A task shows it at the label of the loss; its retry button ends
// the task, and the room's sequence goes on.
class GameOver {
  public:
    static void firstFrame(Clip& screen);
    static void Init(Clip& screen, const Value& label);
    static void retryButton(Clip& button);  // its first frame
};
