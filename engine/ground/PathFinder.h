#pragma once

#include <vector>

#include "engine/ground/WalkGrid.h"

// Finds the cheapest way over the walkable cells of a grid.
class PathFinder {
  public:
    // From the target back to the start, both included; empty when there is no way.
    static std::vector<Cell> FindPath(const WalkGrid& grid, Cell start, Cell end);
};
