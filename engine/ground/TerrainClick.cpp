#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/ground/PathFinder.h"
#include "engine/people/MovieCharacter.h"
#include "engine/people/Walking.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// Nobody wants to wait until the hero has walked out of the room.
bool goesDirectly(Task& walk) {
    if (!Engine::DirectArrowWalk) return false;
    if (walk.Teleport) return *walk.Teleport;
    const Friend& flow = *walk.Flow;
    const bool toAnExit = flow.TargetItem && flow.TargetItem->ID.starts_with("FLECHA");
    if (!toAnExit || flow.Name.starts_with("DELAY")) return false;
    if (flow.HasTaskOfType(INVENTORY)) {
        Main::Log("El flujo " + flow.Name +
                  " tiene tareas de inventario .... por eso no se camina en forma directa ....");
        return false;
    }
    walk.Teleport = true;
    return true;
}

void placeAt(MovieCharacter& walker, Point target) {
    Item* item = walker.CurItem;
    walker.CurMovie->setPosition(target.x, target.y);
    if (item) item->ReScanBase = true;
    if (Task* walk = std::exchange(walker.WalkTask, nullptr)) {
        if (item && !walk->Position.empty()) Engine::curScene->StandCharacter(walk->Position, item);
        walk->Finish();
    }
    Engine::ProcessProximity(walker.CurMovie, true);
    Engine::SortDepths();
}

bool isOnGround(const Scene& scene, Point point) {
    if (!scene.WalkBounds) return false;
    const Rect& bounds = *scene.WalkBounds;
    return point.x >= bounds.left() && point.x <= bounds.right() && point.y >= bounds.top() &&
           point.y <= bounds.bottom();
}

// Others walk round the hero, who blocks no cells of his own.
Item* heroInTheWay(const Scene& scene, const MovieCharacter& walker) {
    Item* hero = scene.CurCharacterItem;
    const Clip* clip = scene.Personaje;
    if (!hero || !clip || clip->name() == walker.MovieName || !clip->visible() || hero->BaseBlocked)
        return nullptr;
    const Clip* ground = childOf(scene.Movie, "mcWalkRange");
    return ground && clip->hits(*ground) && !clip->hits(*walker.CurMovie) ? hero : nullptr;
}

// Nobody stays bent down because he is sent where no ground is.
void standAsBefore(const MovieCharacter& walker) {
    const std::string side = walker.CurMovie->get(property::LastWalkMode).text();
    if (walker.CurItem && !walker.curWalkMode.empty() && !side.empty())
        Engine::curScene->StandCharacter(side, walker.CurItem);
}

// The marked cell nearest to a point; unset when none is marked
std::optional<Cell> nearestCell(const WalkGrid& marked, Point point) {
    std::optional<Cell> nearest;
    double least = 0;
    for (int row = 0; row < int(marked.size()); ++row) {
        for (int col = 0; col < int(marked[size_t(row)].size()); ++col) {
            if (!marked[size_t(row)][size_t(col)]) continue;
            const Point centre = Engine::CellToPoint(row, col);
            const double distance = std::hypot(centre.x - point.x, centre.y - point.y);
            if (nearest && distance >= least) continue;
            nearest = Cell{row, col};
            least = distance;
        }
    }
    return nearest;
}

bool hasOpenCells(const WalkGrid& grid) {
    return std::any_of(grid.begin(), grid.end(),
                       [](const auto& row) { return std::find(row.begin(), row.end(), 1) != row.end(); });
}

// Where he enters the ground: his own cell, or when he stands off it, the nearest that leads to the end.
Cell findEntry(const WalkGrid& ground, Point here, Cell end) {
    const Cell own = Engine::PointToCell(here.x, here.y);
    if (hasOpenCells(PathFinder::FindReachable(ground, own))) return own;
    if (const auto entry = nearestCell(PathFinder::FindReachable(ground, end), here)) return *entry;
    return nearestCell(ground, here).value_or(own);
}

// Whoever stands off the ground walks to it first, as fast as on it.
void walkInFromOutside(MovieCharacter& walker, const Scene& scene) {
    const Point entry = walker.fPath.back(), here{walker.CurMovie->x(), walker.CurMovie->y()};
    const double x = here.x - entry.x, y = here.y - entry.y;
    double steps = std::ceil(std::max(std::abs(x) / scene.CellWidth, std::abs(y) / scene.CellHeight));
    if (steps <= 1) return;
    if (walker.WalkTask && walker.WalkTask->WalkSpeed == SLOW) steps *= 2;
    for (int step = 1; step <= int(steps); ++step)
        walker.fPath.push_back({entry.x + x * step / steps, entry.y + y * step / steps});
    walker.curWalking = int(walker.fPath.size()) - 1;
}

// To the point where the mouse is. No path: there is no way.
void findWay(MovieCharacter& walker, bool comesNear) {
    const Scene& scene = *Engine::curScene;
    const Point target{walker.MouseX, walker.MouseY}, here{walker.CurMovie->x(), walker.CurMovie->y()};
    Cell end = Engine::PointToCell(target.x, target.y);
    end = {std::min(end.row, scene.nRows - 1), std::min(end.col, scene.nCols - 1)};  // half a cell further
    const Cell start = findEntry(scene.Terrain, here, end);
    const auto look = [&walker, start](Cell to) {
        Engine::StartRow = start.row, Engine::StartCol = start.col;
        Engine::EndRow = to.row, Engine::EndCol = to.col;
        Engine::ComputePath(&walker);
    };
    look(end);
    if (walker.fPath.empty() && comesNear) {
        Main::Log("WARNING!!: " + walker.MovieName + " no puede llegar a (" + stage::numberText(target.x) +
                  "," + stage::numberText(target.y) + ") en la escena " + scene.Name + ", se queda cerca");
        end = nearestCell(PathFinder::FindReachable(scene.Terrain, start), target).value_or(start);
        const Point near = Engine::CellToPoint(end.row, end.col);
        walker.MouseX = near.x, walker.MouseY = near.y;
        look(end);
    }
    if (!walker.fPath.empty()) walkInFromOutside(walker, scene);
}

// Half the speed: a stop between each pair of cells
std::vector<Point> withHalfSteps(const std::vector<Point>& path) {
    std::vector<Point> slow{path.front()};
    for (size_t i = 1; i < path.size(); ++i) {
        slow.push_back({(path[i - 1].x + path[i].x) / 2, (path[i - 1].y + path[i].y) / 2});
        slow.push_back(path[i]);
    }
    return slow;
}

}  // namespace

bool Engine::ProcessTerrainClick(double x, double y, MovieCharacter* walker) {
    Scene* scene = Engine::curScene;
    if (!scene) return false;
    if (!walker && scene->Personaje) walker = Engine::FindMovieCharacter(scene->Personaje->name());
    if (!walker || !walker->CurMovie) return false;
    if (walker->swWalking) {
        Main::Log("Esta Caminando ya no puede seguir caminando...otra vez!!!!!!");
        Main::Log("Esto deberia ser algo IMPOSIBLE!!!!!");
        return false;
    }
    if (Main::FastTesting || (walker->WalkTask && goesDirectly(*walker->WalkTask))) {
        placeAt(*walker, {x, y});
        return true;
    }
    const bool comesNear =
        walker->WalkTask && walker->WalkTask->WalkOption && !isPlayersWish(*walker->WalkTask);
    if (!isOnGround(*scene, {x, y})) {
        Main::Log("Punto destino no cae dentro del Terreno!!!!");
        if (!comesNear || !scene->WalkBounds) {
            standAsBefore(*walker);
            refuseWalk(*walker);
            return false;
        }
    }

    walker->MouseX = x;
    walker->MouseY = y;
    walker->LastWalkMode = upperCase(walker->curWalkMode);
    walker->curWalkMode.clear();
    Item* hero = heroInTheWay(*scene, *walker);
    if (hero) BlockItemBase(scene, hero, true, true);
    findWay(*walker, comesNear);
    if (hero) BlockItemBase(scene, hero, false, true);

    if (!walker->fPath.empty()) return true;
    Main::Log("MovieCharacter.fPath==null");
    refuseWalk(*walker);
    return false;
}

void Engine::ComputePath(MovieCharacter* walker) {
    const Cell start{Engine::StartRow, Engine::StartCol}, end{Engine::EndRow, Engine::EndCol};
    const std::vector<Cell> cells = PathFinder::FindPath(Engine::curScene->Terrain, start, end);
    walker->fPath.clear();
    if (cells.empty()) {
        Main::Log(
            "1.  No hay forma de llegar a ese punto ... como si no hubiera hecho nada ... "
            "MovieCharacter.fPath==null");
        return Engine::SaveLog();
    }
    for (const Cell cell : cells) walker->fPath.push_back(CellToPoint(cell.row, cell.col));
    if (walker->WalkTask && walker->WalkTask->WalkSpeed == SLOW) walker->fPath = withHalfSteps(walker->fPath);

    walker->swWalking = true;
    walker->curWalking = int(walker->fPath.size()) - 1;
    AddWalkingCharacter(walker);
}
