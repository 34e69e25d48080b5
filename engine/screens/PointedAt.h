#pragma once

#include "engine/state/Types.h"

bool isUnderPointer(const Clip* clip);  // maybe with something else over it; a null clip isn't

// What a click would choose lights up: an answer, a line or a verb of a menu. Once a frame, since nobody
// tells when the world changes under a pointer that rests.
void lightPointedAt();
