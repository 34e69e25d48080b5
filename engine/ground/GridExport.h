#pragma once

#include <string_view>

// What a developer's run finds out once, so that the game needn't: walk grids, bases, and the frames on which
// segments end.
namespace Engine {

void ExportTerrainMap(int sceneNumber);
void SaveCacheItemBase(int sceneNumber);
void SaveFastTestingState(std::string_view text);
int GetTableValue(std::string_view parentName, std::string_view clipName, std::string_view label);

}  // namespace Engine
