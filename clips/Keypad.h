#pragma once

#include "engine/state/Types.h"

// The lock "mcIngresoCodigo", on which the player types a code. What he accepts goes into the variable
// "CLAVE_INGRESADA", which the room's next task compares.
class Keypad {
  public:
    static void firstFrame(Clip& keypad);
    static void Init(Clip& keypad, const Value& label);  // each time it is shown
};
