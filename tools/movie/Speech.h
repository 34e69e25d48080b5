#pragma once

#include <cstdint>
#include <string>

#include "tools/movie/Library.h"

// How figures speak: parts named mouth, jaw or stache, and the head on its neck, wait on frame 1 until the
// game plays "Habla" in them, because their owner has the word. It ends where it began.
namespace movie::speech {

bool moves(const std::string& part);

// A clip of the part as it is shown in a pose, and speaking. `rests`: an open mouth closes in silence.
uint32_t speakingPart(Library& library, const Part& part, const Part& shown, bool rests);

constexpr int nodFrames = 72;
stage::Pose nod(int frame, stage::Point neck);

void waitForWords(stage::ClipDef& clip);

}  // namespace movie::speech
