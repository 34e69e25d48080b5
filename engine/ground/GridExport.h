#pragma once

#include <string_view>

// What a developer's run finds out once, so that the game needn't: walk grids and bases.
namespace Engine {

void ExportTerrainMap(int sceneNumber);
void SaveCacheItemBase(int sceneNumber);
void SaveFastTestingState(std::string_view text);

}  // namespace Engine
