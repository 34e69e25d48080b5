#pragma once

#include "tools/movie/Content.h"
#include "tools/movie/Library.h"

namespace movie {

// The small clips that are made without a file.
uint32_t makePicture(Library& library, const Part& drawing);  // a drawing that scripts address
uint32_t makeButton(Library& library, const Drawings& drawings, const Part& drawing);

// Gives a thing that can be held its look in an inventory box, on frame 2. `place` turns and sizes it there.
void fitIntoBox(Library& library, uint32_t clip, const Place& place);

}  // namespace movie
