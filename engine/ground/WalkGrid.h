#pragma once

#include <cstdint>
#include <vector>

// The cells of a scene's ground, [row][column]: 1 is walkable, 0 is blocked.
using WalkGrid = std::vector<std::vector<uint8_t>>;

// The same as a list of cell numbers, counted from 1 row by row, at which the state flips; blocked at first,
// and -1 ends the list.
using WalkRunList = std::vector<int>;

struct Cell {
    int row = 0, col = 0;
    bool operator==(const Cell&) const = default;
};

// Opens the cells that the list tells to, and leaves the others as they are.
void openCells(const WalkRunList& runs, WalkGrid& grid);
WalkRunList runsOf(const WalkGrid& grid);  // the list that opens the same cells
