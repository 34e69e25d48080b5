#pragma once

#include "tools/movie/Content.h"
#include "tools/movie/Library.h"

namespace movie {

// The marker clips of an area; `place` becomes where it stands: a rectangle's corner, a point itself.
uint32_t makeArea(Library& library, const Child& child, Place& place);

// The areas that every walking figure has, for those that the clip doesn't set itself.
std::vector<Child> figureAreas(const Body& body);

}  // namespace movie
