#pragma once

#include "engine/state/Types.h"

bool isUnderPointer(const Clip* clip);  // maybe with something else over it; a null clip isn't

// Who has pressed something means that, and not what lies there afterwards, such as a box where a button was.
// Only when he moves does he point at it.
bool isMeant(const Clip* clip);

// The rest happens once a frame: nobody tells when the world changes under a pointer that rests.

// What a click would choose lights up: an answer, a line or a verb of a menu.
void lightPointedAt();

// The caption of a thing goes when the thing is no longer under the pointer, or can't be tapped for now.
void dropOldCaption();
