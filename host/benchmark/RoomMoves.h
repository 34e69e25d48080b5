#pragma once

#include <optional>
#include <string>

#include "stage/Geometry.h"

// What goes on in a room while its speed is measured: the same on the desktop and in the browser page. Frames
// are counted from 0.
namespace moves {

void enter(const std::string& scene);           // from the title, which is there; a new game begins
std::optional<stage::Point> tapsAt(int frame);  // where to send the hero, who walks to and fro
void zoom(int frame);

}  // namespace moves
