#pragma once

#include "engine/ground/WalkGrid.h"
#include "engine/state/Types.h"

// The loader builds all rooms, a step or a page of it in each frame, so that the loading bar moves on.
namespace Engine {

int ProcessLoadingStep();  // -2: fatal mistake in a room

// Its steps
void BuildScenesPage();
void InitItemsInitialState();
void CollectEventScenes();
void InitStartScene();
void SetupScenesPage();
void AddTerrainMap(std::string_view sceneId, WalkRunList walk, WalkRunList ground);
void AddItemBaseCache(std::string_view itemId, std::string_view shape);
void InitCostumes();
void InitInventoryBoxes();
void InitItemsPass1();
void InitItemsChunk();
int InitItemsPass3();  // -2: fatal mistake in a room

}  // namespace Engine

// Between the loader's last step and play: the walk grids of a new game, or a saved game. True once play may
// go on in the same frame.
bool prepareGame();
