/*
 * Builds the grid of a scene, converts between points and cells, and answers whether a point can
 * be walked on. InitMap makes two grids of one size: TerrainMask takes the bare ground that
 * decodeTerrain opens, while Terrain holds the state of the moment. PointIsWalkable asks the
 * blocking clips first, then the bases of items, then Terrain. openTargetCells lends a walker some
 * cells of Terrain and closeTargetCells takes them back, so the two belong together.
 */
#include <cmath>

#include "engine/debug/DebugView.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// The walk grid of a scene: cells over the rectangle of its ground.

namespace {

// Rounds to the nearest whole number of cells: with cells of 10, a length of 99 gives 10 and a
// length of 104 gives 11.
int cellsAlong(double length, double cellSize) { return int(std::floor((length + 1) / cellSize + 0.5)); }

// Takes a point in the coordinates of the scene's clip. Rounding down keeps points left of or
// above the ground negative, so that isInside turns them away; a plain cast would put -0.5 into
// cell 0.
Cell cellAt(const Scene& scene, Point point) {
    if (!scene.WalkBounds) return {-1, -1};
    return {int(std::floor((point.y - scene.WalkBounds->top()) / scene.CellHeight)),
            int(std::floor((point.x - scene.WalkBounds->left()) / scene.CellWidth))};
}

bool isInside(const WalkGrid& grid, Cell cell) {
    return cell.row >= 0 && cell.row < int(grid.size()) && cell.col >= 0 &&
           cell.col < int(grid[size_t(cell.row)].size());
}

// The clips that keep walkers out of a part of the ground: mcBlockWalk, mcBlockWalk1, mcBlockWalk2 ...
template <class Work>
void forWalkBlocks(const Clip* room, Work work) {
    // The numbers must follow on without a gap, because the search ends at the first one that is
    // missing. The clip without a number may be absent.
    constexpr int most = 50;
    if (Clip* block = childOf(room, "mcBlockWalk")) work(block);
    for (int number = 1; number <= most; ++number) {
        Clip* block = childOf(room, "mcBlockWalk" + std::to_string(number));
        if (!block) return;
        work(block);
    }
}

const Clip* walkBlockAt(const Clip* room, Point onStage) {
    const Clip* found = nullptr;
    forWalkBlocks(room, [&](const Clip* block) {
        if (!found && block->visible() && block->hitsShape(onStage)) found = block;
    });
    return found;
}

// Looks at the drawn shape of the base, which is finer than the cells that it closes.
bool standsOn(const Item& item, Point onStage) {
    if (!item.BaseBlocked || item.AlwaysWalkable || !item.BlockWalkOnBase) return false;
    const Clip* base = item.mc && item.mc->visible() ? item.mc->child("mcBase") : nullptr;
    return base && base->hitsShape(onStage);
}

// Why nobody may walk to a point; empty when he may
std::string obstacleAt(const Scene& scene, Point onStage, bool useBlockers) {
    if (const Clip* block = useBlockers ? walkBlockAt(scene.Movie, onStage) : nullptr)
        return "El BlockWalk" + (block->name() == "mcBlockWalk" ? "" : "=" + block->name()) +
               " contiene el punto deseado, no es caminable";
    for (const Item* item : scene.Items)
        if (item != scene.CurCharacterItem && standsOn(*item, onStage))
            return "El item =" + item->ID + " tiene su base en el punto deseado, no es caminable";
    // The clips above are tested with the stage point, but the grid is measured in the scene
    // clip's own coordinates.
    const Point own = scene.Movie->toOwn(onStage);
    return scene.isCellBlocked(own.x, own.y) ? "El punto no es caminable según el arreglo de terreno" : "";
}

}  // namespace

Cell Engine::PointToCell(double x, double y) {
    return Engine::curScene ? cellAt(*Engine::curScene, {x, y}) : Cell{-1, -1};
}

// The half cell leads to the centre: with cells 10 wide, column 2 lies 25 from the ground's left
// edge, and PointToCell turns that back into 2.
Point Engine::CellToPoint(double row, double col) {
    const Scene* scene = Engine::curScene;
    if (!scene || !scene->WalkBounds) return {};
    return {scene->WalkBounds->left() + (col + 0.5) * scene->CellWidth,
            scene->WalkBounds->top() + (row + 0.5) * scene->CellHeight};
}

bool Engine::IsWalkableCell(const WalkGrid& grid, int row, int col) {
    // Here even a cell outside the grid counts as walkable, so a true answer alone doesn't permit
    // an index into the grid.
    if (Engine::SkipTerrain || Main::FastTesting) return true;
    return isInside(grid, {row, col}) && grid[size_t(row)][size_t(col)];
}

void Scene::InitMap() {
    if (!WalkBounds)
        return Main::Log("WARNING!!! Entro a InitMap de la escena: " + Name +
                         " BoundsTerreno=undefined .... la unica posiblidad es que WalkRange no existe");
    nCols = cellsAlong(WalkBounds->width, CellWidth);
    nRows = cellsAlong(WalkBounds->height, CellHeight);
    // Both grids start out blocked throughout. What they held before is lost, so the ground has to
    // be opened again afterwards.
    Terrain = TerrainMask = WalkGrid(size_t(nRows), std::vector<uint8_t>(size_t(nCols)));
    Mapped = true;
}

void Scene::decodeTerrain() { openCells(WalkRuns, TerrainMask); }

bool Scene::PointIsWalkable(double x, double y, bool useBlockers, bool log) const {
    if (Main::FastTesting) return true;
    const std::string obstacle = obstacleAt(*this, {x, y}, useBlockers);
    // Depends on how obstacleAt words its message about items; a change there must be made here
    // too.
    const bool onceInARow = obstacle.starts_with("El item");
    if (log && !obstacle.empty()) Main::Log("¡¡¡WARNING!!! " + obstacle, false, onceInARow);
    return obstacle.empty();
}

bool Scene::isCellBlocked(double x, double y) const {
    const Cell cell = cellAt(*this, {x, y});
    return !Engine::IsWalkableCell(Terrain, cell.row, cell.col);
}

// Somebody who walks to a thing may step on the ground that it stands on, along the row and the column.
bool Scene::openTargetCells(double x, double y) {
    const Cell target = cellAt(*this, {x, y});
    // isInside has to be asked as well, because IsWalkableCell may say true for a cell that
    // doesn't exist.
    if (Main::FastTesting || !isInside(Terrain, target) ||
        Engine::IsWalkableCell(Terrain, target.row, target.col))
        return false;
    openedCells.clear();
    const auto open = [this](int row, int col) {
        uint8_t& cell = Terrain[size_t(row)][size_t(col)];
        // Cells that are open already are not noted, or closeTargetCells would block them later.
        // Cells that the mask closes stay closed even for this walker.
        if (cell || !TerrainMask[size_t(row)][size_t(col)]) return;
        cell = 1;
        openedCells.push_back({row, col});
    };
    for (int row = 0; row < int(Terrain.size()); ++row) open(row, target.col);
    for (int col = 0; col < int(Terrain[0].size()); ++col) open(target.row, col);
    return true;
}

// Must run before cells are opened for another target, because openTargetCells starts the list
// anew.
void Scene::closeTargetCells() {
    for (const Cell cell : openedCells) Terrain[size_t(cell.row)][size_t(cell.col)] = 0;
    openedCells.clear();
}

void Scene::hideWalkBlocks() {
    if (DebugView::ShowDebugMap()) return;
    forWalkBlocks(Movie, [](Clip* block) {
        block->setAlpha(0);  // still visible, so that it counts
        block->setMouse(false);
    });
}

// One line for each row, ended by a carriage return. A mark is put before its cell's own sign, so
// a hero on open ground reads "▒1" and that line is longer than the others. When there is a hero,
// the other point is marked on blocked cells alone.
std::string Scene::mapText(std::optional<Point> point) const {
    const Cell none{-1, -1};
    const Cell hero = Personaje ? cellAt(*this, {Personaje->x(), Personaje->y()}) : none;
    const Cell marked = point ? cellAt(*this, *point) : none;
    std::string text;
    for (int row = 0; row < int(Terrain.size()); ++row) {
        for (int col = 0; col < int(Terrain[size_t(row)].size()); ++col) {
            const Cell cell{row, col};
            if (Terrain[size_t(row)][size_t(col)]) {
                if (cell == hero)
                    text += "▒";
                else if (!Personaje && cell == marked)
                    text += "O";
                text += "1";
            } else {
                if (cell == hero) text += "■";
                if (cell == marked) text += "Ø";
                text += "X";
            }
        }
        text += "\r";
    }
    return text;
}
