/*
 * Runs frame by frame once the loader is through, and ends by starting the game. PrepareSceneIndex
 * carries the progress: it points at the room whose turn it is, and a value past the last room
 * means that preparation is over. prepareGame picks the way: a saved game, a quick test start, no
 * grids at all, grids decoded from stored tables, or grids scanned a few rows a frame and then
 * exported.
 */
#include "engine/loop/Loader.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

// After the loader: the walk grids of a new game, one scene a frame, or the saved game.

namespace {

void endPreparation() {
    // One past the last room is the mark that prepareGame reads as finished.
    Engine::PrepareSceneIndex = Engine::Scenes.count() + 1;
    hide(Engine::LoadingBarMovie);
}

void startGame() {
    endPreparation();
    Engine::StartGameAfterLoading();
    hide(Main::child("btnAudio2"));
}

void parkOtherScenes() {
    for (Scene* scene : Engine::Scenes)
        if (scene != Engine::curScene) scene->park();
}

// Reading takes one frame, and play begins in the next.
void loadSavedGame() {
    // The first call finds the index within the rooms, loads and moves it past the end; the second
    // lands here and starts. StartGameAfterLoading then clears ContinueGame, so later frames take
    // the ordinary path in prepareGame.
    if (Engine::PrepareSceneIndex > Engine::Scenes.count()) return startGame();
    if (Engine::LoadGame(Engine::DefaultSlot) == Engine::Result::Failed) return Engine::AbortLoadAndExit();
    Engine::GameState = Engine::STATE_PAUSED;
    Engine::PrepareSceneIndex = Engine::Scenes.count() + 1;
}

void startWithoutGrids() {
    for (Scene* scene : Engine::Scenes) {
        scene->InitMap();
        for (Item* item : scene->Items) item->AlwaysWalkable = true;
    }
    parkOtherScenes();
    startGame();
}

bool blocksTheGround(const Scene& scene, const Item* item) {
    // The room's current character does not block its own ground.
    if (!item->mc || !item->IsObstacle || item->AlwaysWalkable || item == scene.CurCharacterItem)
        return false;
    // Type "T" blocks even while its clip is hidden; other items block only when visible.
    return item->Tipo == "T" || item->mc->visible();
}

void markBlocked(Item* item) {
    item->BaseBlocked = true;
    if (item->PerformBaseCache && !item->BaseCacheRows.empty()) item->BaseCached = true;
}

// Six rows of the item's base; true once all are done.
bool scanBase(Scene* scene, Item* item) {
    // True here means that there is nothing to scan, so callers move on to the next item. The same
    // goes for a scan that InitBaseScan declines to begin.
    if (!scene->WalkBounds || !blocksTheGround(*scene, item)) return true;
    if (!item->BaseScanPending && Engine::InitBaseScan(scene, item) != 0) return true;
    if (Engine::ScanBaseRows(scene, item, true) == 0) return false;
    markBlocked(item);
    return true;
}

void buildGrid(Scene* scene) {
    if (!scene->Mapped) scene->InitMap();
    if (scene->TerrainData.empty()) {  // a room that is newer than the tables
        // Repeats until each base is done, so such a room is finished within this one frame.
        for (Item* item : scene->Items)
            while (!scanBase(scene, item)) continue;
    } else {
        openCells(scene->TerrainData, scene->Terrain);
        scene->decodeTerrain();
        // The decoded terrain spares the scan, but the items must still be marked as blocking.
        for (Item* item : scene->Items)
            if (blocksTheGround(*scene, item)) markBlocked(item);
    }
}

void buildNextGrid() {
    buildGrid(Engine::Scenes[Engine::PrepareSceneIndex]);
    if (Clip* bar = childOf(Engine::LoadingBarMovie, "mcBar"))
        bar->setWidth(bar->width() + Engine::LoadingBarUnit);
    if (++Engine::PrepareSceneIndex <= Engine::Scenes.count()) return;
    parkOtherScenes();
    Engine::RefreshWalkGrid();
    startGame();
}

// For the tables that the build makes: all grids are scanned, then exported, and then play begins.
void scanNextRows() {
    Scene* scene = Engine::Scenes[Engine::PrepareSceneIndex];
    // 0 means that the room is not begun. Its first frame only makes the map; after that each
    // frame gives one item one turn. In a room with 2 items the counter goes from 0 to 1, 2 and 3,
    // and at 3 the room is done.
    if (scene->curBaseItem == 0) {
        scene->curBaseItem = 1;
        if (!scene->Mapped) scene->InitMap();
        return;
    }
    if (scene->curBaseItem <= scene->Items.count()) {
        if (!scanBase(scene, scene->Items[scene->curBaseItem])) return;
        ++scene->curBaseItem;
    }
    if (scene->curBaseItem <= scene->Items.count()) return;
    if (Clip* bar = childOf(Engine::LoadingBarMovie, "mcBar"))
        bar->setWidth(Engine::LoadingBarUnit * (Engine::PrepareSceneIndex + Engine::nLoadSteps));
    if (++Engine::PrepareSceneIndex <= Engine::Scenes.count()) return;
    parkOtherScenes();
    Engine::TerrainExportState = 1;
}

bool exportIsRunning() {
    if (Engine::TerrainExportState == 1) {
        // The export is started while its scene counter is at 1; past that, this only keeps
        // preparation waiting.
        if (Engine::TerrainExportScene == 1) Engine::ExportTerrainMap(1);
        return true;
    }
    if (Engine::ItemBaseExportState == 1) {
        if (Engine::ItemBaseExportScene == 1) Engine::SaveCacheItemBase(1);
        return true;
    }
    return false;
}

}  // namespace

bool prepareGame() {
    if (Engine::ContinueGame) {
        loadSavedGame();
        return false;
    }
    const bool isFirst = Engine::PrepareSceneIndex == 1;
    if (Main::FastTesting && isFirst) {
        // Moves the index off 1, so this branch is taken once. No grids are built here.
        endPreparation();
        parkOtherScenes();
        Engine::StartGameAfterLoading();
        return true;
    }
    // Asked before the index, because scanNextRows leaves the index past the end when it calls for
    // the export, and play would begin too early.
    if (exportIsRunning()) return false;
    if (Engine::PrepareSceneIndex > Engine::Scenes.count()) return true;
    if (Engine::SkipTerrain && isFirst)
        startWithoutGrids();
    else if (Engine::UseTerrainMaps)
        buildNextGrid();
    else
        scanNextRows();
    return false;
}
