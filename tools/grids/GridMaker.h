#pragma once

#include <functional>
#include <string>

struct Grids {
    std::string text;   // as GridTable reads it
    std::string fault;  // why there is none
};

// Lets a game that has been started go on, frame by frame, until it has found the walk grids of all its
// rooms.
Grids findGrids(const std::function<void()>& nextFrame);
