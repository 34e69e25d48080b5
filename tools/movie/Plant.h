#pragma once

#include <vector>

#include "tools/movie/Poses.h"
#include "tools/movie/SvgReader.h"

namespace movie {

// Keeps planted parts on the ground. `poses` are an act's frames as played; a planted part stays where it was
// when it was put down, or moves back under a figure that walks, and the limb above it is turned to reach it.
// What this changes in a limb fades out while it swings to its next step, so that nothing jumps.
void plantParts(const Part& drawing, const PoseBook::Script& script, std::vector<Pose>& poses);

}  // namespace movie
