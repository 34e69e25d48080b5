#pragma once

#include "engine/state/Types.h"

class Item;

bool isExit(const Item& item);  // an arrow in its room

// The exit whose doorway lies at that point of the stage, while it can be used and nothing that takes taps
// lies in front; else null. A room's clip draws its doorways as areas: mcPasoDerecha is that of
// mcFlechaDerecha.
Item* doorwayAt(Point onStage);
