#pragma once

#include <string_view>
#include <vector>

#include "tools/movie/Poses.h"
#include "tools/movie/SvgReader.h"

namespace movie {

// Where a pose puts the parts of a figure. A part turns and scales about its joint; `stretch` lengthens its
// own picture and moves the joints on it, but doesn't bend what hangs there.

// The part's own coordinates, and what its nested parts count from.
stage::Matrix turned(const PartState& state);
stage::Matrix jointOf(const stage::Matrix& around, double stretchAround, const Part& part);

// Where the whole figure stands in its pose.
stage::Matrix figureMatrix(const Pose& pose);

// From the drawing down to the part; empty when there is none of that name.
std::vector<const Part*> chainTo(const Part& drawing, std::string_view part);

// From the part to the figure's own coordinates, `all` included.
stage::Matrix partMatrix(const Part& drawing, const Pose& pose, std::string_view part);

}  // namespace movie
