#pragma once

#include <string>
#include <string_view>

#include "engine/state/Types.h"

// How a saved game names a clip, which is another one when it is read. A dotted path, "mcHall.mcDoor", has
// the names below the root. A pipe path, "mcHall|mcDoor|24°100°80|", also reaches clips whose names are not
// for good: by frame count and place, or as "UNIQUE_CHILD".
class ClipAddress {
  public:
    // Clips that are kept by their name: those named mc…, and a door in the lift.
    static bool isNamed(std::string_view name);

    static std::string GetMoviePath(const Clip* clip);  // empty for the root, and outside the tree
    static Clip* ResolveDottedPath(Clip* start, std::string_view path);  // null when a part is missing

    static std::string GetMovieSignature(const Clip& clip);
    static Clip* FindMovieBySignature(const Clip& parent, std::string_view signature);
    static std::string GetMoviePipePath(const Clip* clip);
    static Clip* ResolvePipePath(Clip* start, std::string_view path);
};
