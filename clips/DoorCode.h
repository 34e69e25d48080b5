#pragma once

#include "engine/state/Types.h"

// The code of a door, drawn anew for each game and saved with it. It stands on the clip of the door's room,
// as "mcSolucionCarta2", where the room's script finds it, and its number as "codeIndex".
class DoorCode {
  public:
    static void firstFrame(Clip& room);
};
