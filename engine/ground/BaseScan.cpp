/*
 * Tests the centres of grid cells against an item's base clip and opens, blocks or releases the
 * cells that are hit. ScanBaseRows does one band of rows per call and keeps its place in the
 * item's ScanRow, so it has to be called again until it returns done.
 */
#include <algorithm>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

// Finds the cells that lie under the base of an item, a few rows at a time.

namespace {

void takeCell(Scene& scene, Item& item, int row, int col, bool block) {
    uint8_t& ground = scene.TerrainMask[size_t(row)][size_t(col)];
    uint8_t& cell = scene.Terrain[size_t(row)][size_t(col)];
    // A cell of 1 is open and 0 is blocked. A T item opens the ground grid as well, so that a
    // later release, which copies from there, leaves its cells open.
    if (item.Tipo == "T") {
        cell = ground = 1;
    } else if (!block) {
        cell = ground;  // what lies outside the ground stays blocked
    } else {
        cell = 0;
        if (!item.PerformBaseCache) return;
        item.BaseCacheRows.push_back(row);
        item.BaseCacheCols.push_back(col);
    }
}

}  // namespace

bool Engine::HitTestCell(Scene* scene, double x, double y, Clip* clip) {
    const Rect& bounds = *scene->WalkBounds;
    return clip->hitsShape(scene->Movie->toStage({bounds.left() + x, bounds.top() + y}));
}

int Engine::ScanBaseRows(Scene* scene, Item* item, bool block) {
    constexpr int remain = 0, done = 2;
    if (!item->BaseMovie || !scene->WalkBounds) return done;
    // The band includes its last row: from ScanRow 0 with 5 rows per call, rows 0 to 5 are tested
    // and the next call begins at 6.
    const int bandEnd = item->ScanRow + Engine::ScanRowsPerCall;
    item->BaseScanPending = bandEnd < item->BaseRowEnd;

    const int lastRow = std::min({bandEnd, item->BaseRowEnd, int(scene->Terrain.size()) - 1});
    // An empty grid gives lastRow -1, and Terrain[0] must not be read then.
    const int lastCol = lastRow < 0 ? -1 : std::min(item->BaseColEnd, int(scene->Terrain[0].size()) - 1);
    for (int row = std::max(0, item->ScanRow); row <= lastRow; ++row) {
        for (int col = std::max(0, item->BaseColStart); col <= lastCol; ++col) {
            if (HitTestCell(scene, scene->CellWidth * (col + 0.5), scene->CellHeight * (row + 0.5),
                            item->BaseMovie))
                takeCell(*scene, *item, row, col, block);
        }
    }
    item->ScanRow = bandEnd + 1;
    return item->BaseScanPending ? remain : done;
}
