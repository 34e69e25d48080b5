#pragma once

#include "host/paint/Painter.h"
#include "stage/Movie.h"

// Paints the movie's clip "mcIcon", the game's picture for task bars and window lists. False when there is
// none.
bool paintIcon(const stage::Movie& movie, int size, paint::Painter& painter);
