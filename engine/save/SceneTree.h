#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/state/Types.h"

// How the clips of a room stand: frames, what is seen, and for the room's own children their places and
// order. A line a clip, from the front to the back, each followed by what is in it:
//
//     0%mcDoor%12%M%3$1$1$80$0$1$1$40$310$200
//     1%mcGraph%0%M%5$1$1
class SceneTree {
  public:
    static std::optional<std::string> write(const Clip& room);  // nothing when a clip has a wrong name
    // False when the text is not of this room. Clips that it lacks are passed over, with all that is in them.
    [[nodiscard]] static bool read(std::string_view text, Clip& room);
    static int countIn(const Clip& container);  // children, without those that code has added to look at
};
