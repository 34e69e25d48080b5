#pragma once

// The walk grid, drawn over the scene.
namespace Engine {

void ShowWalkGrid(bool force = false);
void RefreshWalkGrid();  // where the debug view follows each change
void HideWalkGrid();

}  // namespace Engine
