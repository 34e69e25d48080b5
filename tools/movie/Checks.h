#pragma once

#include "tools/movie/Content.h"
#include "tools/movie/Library.h"

namespace movie {

// What would stop the game later: names, frames, labels and areas that the game asks for in every clip of a
// kind.
void checkClips(const Content& content, const Library& library, Mistakes& mistakes);

// The movie's fingerprints of each room: of its tree, for saved games, and of its areas, for walk grids.
void printRooms(const Content& content, Library& library);

}  // namespace movie
