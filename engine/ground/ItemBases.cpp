/*
 * Blocks and reopens the walk grid's cells under the bases of items. BlockItemBase leads to
 * setCells, which uses the item's remembered cells or scans the rows that InitBaseScan has marked
 * out. A release passes from base to touching base and notes the neighbours in WalkItemBases;
 * blockReleased then blocks those again and takes the marks off. If nearBases is false on a
 * release, the neighbours stay open until a later call, such as ReblockNearBases, blocks them.
 */
#include <algorithm>
#include <cmath>

#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Things and people stand on the ground, and nobody walks through them: the cells under an item's base are
// blocked while it stands. Bases overlap. So whoever releases one first releases all that touch it, and
// blocks those again afterwards, which closes the cells that they share.

namespace {

Clip* baseOf(const Item* item) { return childOf(item->mc, "mcBase"); }

void forgetCells(Item& item) {
    item.BaseCached = false;
    item.BaseCacheRows.clear();
    item.BaseCacheCols.clear();
}

void setRememberedCells(Scene& scene, const Item& item, bool block) {
    for (size_t i = 0; i < item.BaseCacheRows.size(); ++i) {
        const size_t row = size_t(item.BaseCacheRows[i]), col = size_t(item.BaseCacheCols[i]);
        if (row >= scene.Terrain.size() || col >= scene.Terrain[row].size()) continue;  // a damaged game
        // A release puts back what TerrainMask holds instead of a plain 1, so ground that was
        // closed before the item stood there stays closed.
        scene.Terrain[row][col] = block ? 0 : scene.TerrainMask[row][col];
    }
}

// The geometry of a clip is the same when its scene is hidden, parked or zoomed.
void setCells(Scene* scene, Item* item, bool block) {
    if (Engine::InitBaseScan(scene, item) != 0) return;
    // An item that is due for a new scan must lose its old cells first, or the branch below would
    // block the old outline again.
    if (block && item->PerformBaseCache && item->ReScanBase) forgetCells(*item);
    if (item->PerformBaseCache && item->BaseCached) {
        setRememberedCells(*scene, *item, block);
    } else {
        if (block) forgetCells(*item);
        while (Engine::ScanBaseRows(scene, item, block) == 0) continue;
        if (block) {
            // While this stays set, BlockItemBase scans a base again even though it is blocked
            // already.
            item->ReScanBase = false;
            item->BaseCached = item->PerformBaseCache;
        }
    }
    item->BaseBlocked = block;
}

// Tells whether the other base must be released along with this one. A character also counts as
// near when his origin stands on the other base. Items that are already marked are passed over,
// which ends the recursion when bases touch in a ring.
bool isNear(const Item& item, const Item& other) {
    const Clip* base = baseOf(&other);
    if (&other == &item || !base || other.CheckingWalkItemBases || !other.BaseBlocked ||
        !other.mc->visible() || other.AlwaysWalkable || !other.BlockWalkOnBase)
        return false;
    const bool standsOnIt = item.IsCharacter && base->hitsShape(item.mc->toStage({0, 0}));
    return standsOnIt || baseOf(&item)->hits(*base);
}

// Goes on from base to base, as long as they touch.
void release(Scene* scene, Item* item) {
    if (!item->CheckingWalkItemBases) {
        // The mark comes before the loop: if a table touches a chair, the chair's own pass finds
        // the table marked and doesn't go back to it.
        item->CheckingWalkItemBases = true;
        item->WalkItemBases.clear();
        for (Item* other : scene->Items) {
            if (!isNear(*item, *other)) continue;
            release(scene, other);
            item->WalkItemBases.insert(item->WalkItemBases.begin(), other);
        }
    }
    setCells(scene, item, false);
}

// Each list is emptied as it is read, so that no neighbour is left over for the next release. The
// item that a release began with isn't listed by its neighbours, because it was marked before
// them, and so it stays open.
void blockReleased(Scene* scene) {
    for (Item* item : scene->Items)
        for (Item* near : std::exchange(item->WalkItemBases, {}))
            Engine::BlockItemBase(scene, near, true, true);
    for (Item* item : scene->Items) item->CheckingWalkItemBases = false;
}

std::string_view whyNotNow(const Clip* clip) {
    if (isMoving(clip))
        return "WARNING: Se quiso bloquear la base de un item en MOVE, se omite porque al finalizar el MOVE "
               "se bloqueara!!!!!!!!!!!!!!";
    if (isPlaying(clip))
        return "WARNING: Se quiso bloquear la base de un item que esta en PLAY, se omite porque al finalizar "
               "el PLAY se bloqueara!!!!!!!!!!!!!!";
    return "";
}

}  // namespace

void Engine::BlockItemBase(Scene* scene, Item* item, bool block, bool nearBases) {
    if (!scene || !scene->WalkBounds || Main::FastTesting || item->AlwaysWalkable || !baseOf(item)) return;
    if (!block) {
        if (!item->BaseBlocked) return;
        release(scene, item);
        if (nearBases) blockReleased(scene);
        return;
    }
    if (item->BaseBlocked && !item->ReScanBase) return;
    if (const std::string_view reason = whyNotNow(item->mc); !reason.empty()) return Main::Log(reason);
    setCells(scene, item, true);
}

void Engine::ReblockNearBases() {
    if (Engine::curScene) blockReleased(Engine::curScene);
}

// Needs the scene's WalkBounds. The first row and column are held at 0 or above, but the last ones
// may lie beyond the grid.
int Engine::InitBaseScan(Scene* scene, Item* item) {
    enum { Ready, NoClip, NoBase };
    if (!item->mc) return NoClip;
    Clip* base = item->Tipo == "T" ? item->mc.get() : baseOf(item);
    if (!base) return NoBase;

    constexpr int margin = 4;
    const Rect rect = base->bounds(scene->Movie), &ground = *scene->WalkBounds;
    const auto cells = [](double length, double cellSize) {
        return int(std::floor((length + 1) / cellSize + 0.5));
    };
    // With cells 10 wide, a base from 100 to 150 right of the ground's edge gives 10 and 15, which
    // the margin widens to columns 6 to 19.
    item->BaseColStart = std::max(0, cells(rect.left() - ground.left(), scene->CellWidth) - margin);
    item->BaseColEnd = cells(rect.right() - ground.left(), scene->CellWidth) + margin;
    item->BaseRowStart = std::max(0, cells(rect.top() - ground.top(), scene->CellHeight) - margin);
    item->BaseRowEnd = cells(rect.bottom() - ground.top(), scene->CellHeight) + margin;
    item->ScanRow = item->BaseRowStart;
    item->BaseMovie = base;
    item->BaseScanPending = false;
    return Ready;
}

// The current character and whoever is walking are left out, since a path is searched in the same
// grid and their own cells would stand in their way.
void blockBaseAgain(Item* item) {
    if (!item || !item->mc || !item->mc->visible() || item->AlwaysWalkable) return;
    if (Engine::curScene && item == Engine::curScene->CurCharacterItem) return;
    if (item->MovieCharacter && item->MovieCharacter->swWalking) return;
    Engine::BlockItemBase(item->Scene, item, true, true);
}
