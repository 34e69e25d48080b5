#pragma once

#include <string>
#include <string_view>

#include "engine/ground/WalkGrid.h"
#include "engine/state/Types.h"

// Where one can walk: each scene has a grid of cells.
namespace Engine {

int PrepareScenes();  // -2: a scene is not ready
void ReloadMapTerrains();

// Of the current scene's grid
Cell PointToCell(double x, double y);
Point CellToPoint(double row, double col);  // its centre
bool IsWalkableCell(const WalkGrid& grid, int row, int col);

}  // namespace Engine

// Their record in a saved game
std::string SaveTerrains();
[[nodiscard]] bool LoadTerrains(std::string_view text);  // false for another text
