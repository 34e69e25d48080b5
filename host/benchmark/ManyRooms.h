#pragma once

#include "stage/Movie.h"

// Copies the first hall, with all that stands in it but the hero, until the movie has that many rooms on its
// main timeline.
void addRooms(stage::Movie& movie, int rooms);
