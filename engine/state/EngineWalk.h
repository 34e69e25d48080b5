#pragma once

#include <optional>
#include <string_view>

#include "engine/ground/WalkGrid.h"
#include "engine/state/Types.h"

class Item;
class MovieCharacter;
class Scene;

// The engine's operations for walking and depth. Call them as Engine::CheckWalking() and so on.
class EngineWalk {
  public:
    // Walking. Points are in the current scene's clip.
    static bool ProcessTerrainClick(double x, double y, MovieCharacter* walker = nullptr);  // false: refused
    static void ComputePath(MovieCharacter* walker);
    static void CheckWalking();  // once a frame
    static void AddWalkingCharacter(MovieCharacter* character);
    static void RemoveWalkingCharacter(MovieCharacter* character);
    static void MoveCharacterToScene(std::string_view clipName, std::string_view sceneName, bool blockBases,
                                     bool hideInOld);
    static void ProcessProximity(Clip* character = nullptr, bool force = false);  // scales by distance
    static void RefreshCharacterHeads();

    // The cells of the current scene's grid
    static Cell PointToCell(double x, double y);
    static Point CellToPoint(double row, double col);  // its centre
    static bool IsWalkableCell(const WalkGrid& grid, int row, int col);

    // Bases of items, which block cells
    static void BlockItemBase(Scene* scene, Item* item, bool block, bool nearBases, bool skipReblock = false);
    static void ReblockNearBases();
    static int InitBaseScan(Scene* scene, Item* item);              // 0 ready, 1 no clip, 2 no base
    static int ScanBaseRows(Scene* scene, Item* item, bool block);  // 0 rows remain, 2 done
    static bool HitTestCell(Scene* scene, double x, double y, Clip* clip);

    // Depth order
    static void SortDepths();
    static void SortDepthsByItems();
    static void SortDepthsBySortRules();
    static void LogVisibility(std::string_view title);

    // Developer tools
    static void ShowWalkGrid(bool force = false);
    static void RefreshWalkGrid();  // where the debug view follows each change
    static void HideWalkGrid();
    static void ExportTerrainMap(int sceneNumber);
    static void SaveCacheItemBase(int sceneNumber);
    static void SaveFastTestingState(std::string_view text);
    static int GetTableValue(std::string_view parentName, std::string_view clipName, std::string_view label);
};
