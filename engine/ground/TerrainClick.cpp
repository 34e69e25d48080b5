/*
 * Brings a walker to a point, either at once or along a path. ProcessTerrainClick takes the hero
 * when no walker is given, places him directly if the walk may be skipped, and otherwise turns
 * away points off the ground before it looks for a way. findWay hands both cells to ComputePath
 * through the Engine's row and column fields, and ComputePath fills fPath with points and starts
 * the walk. An empty fPath is how the caller learns that there is no way.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/ground/PathFinder.h"
#include "engine/people/MovieCharacter.h"
#include "engine/people/Walking.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// Nobody wants to wait until the hero has walked out of the room.
bool goesDirectly(Task& walk) {
    if (!Engine::DirectArrowWalk) return false;
    // A decision made earlier stands, whichever way it went.
    if (walk.Teleport) return *walk.Teleport;
    const Friend& flow = *walk.Flow;
    const bool toAnExit = flow.TargetItem && flow.TargetItem->ID.starts_with("FLECHA");
    if (!toAnExit || flow.Name.starts_with("DELAY")) return false;
    if (flow.HasTaskOfType(INVENTORY)) {
        Main::Log("El flujo " + flow.Name +
                  " tiene tareas de inventario .... por eso no se camina en forma directa ....");
        return false;
    }
    // Kept in the task, so that later questions about the same walk get this answer without
    // looking at the flow again.
    walk.Teleport = true;
    return true;
}

void placeAt(MovieCharacter& walker, Point target) {
    Item* item = walker.CurItem;
    walker.CurMovie->setPosition(target.x, target.y);
    // The walker lets go of the task before it is finished, so whatever Finish sets off finds him
    // without it. The stance comes first, while the task's Position is still at hand.
    if (Task* walk = std::exchange(walker.WalkTask, nullptr)) {
        if (item && !walk->Position.empty()) Engine::curScene->StandCharacter(walk->Position, item);
        walk->Finish();
    }
    Engine::SortDepths();
    Engine::ProcessProximity(walker.CurMovie, true);
}

// Tests the rectangle alone, edges included. A blocked cell inside it passes here and is left to
// the path search.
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
    // Nothing is to be done when the walker is the hero himself, or when the hero is hidden or has
    // blocked his cells already.
    if (!hero || !clip || clip->name() == walker.MovieName || !clip->visible() || hero->BaseBlocked)
        return nullptr;
    const Clip* ground = childOf(scene.Movie, "mcWalkRange");
    // A hero who touches the walker is left out too: his cells could close the ground around the
    // walker's start and leave no way out.
    return ground && clip->hits(*ground) && !clip->hits(*walker.CurMovie) ? hero : nullptr;
}

// To the point where the mouse is. No path: there is no way.
void findWay(MovieCharacter& walker) {
    const Cell start = Engine::PointToCell(walker.CurMovie->x(), walker.CurMovie->y());
    const Cell end = Engine::PointToCell(walker.MouseX, walker.MouseY);
    // ComputePath reads these four fields, so they must be set before the call.
    Engine::StartRow = start.row, Engine::StartCol = start.col;
    Engine::EndRow = end.row, Engine::EndCol = end.col;
    Engine::ComputePath(&walker);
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
    if (!isOnGround(*scene, {x, y})) {
        Main::Log("Punto destino no cae dentro del Terreno!!!!");
        if (walker->CurItem && !walker->curWalkMode.empty())  // he doesn't stay bent down
            scene->StandCharacter(walker->curWalkMode, walker->CurItem);
        refuseWalk(*walker);
        return false;
    }

    walker->MouseX = x;
    walker->MouseY = y;
    // The mode is remembered in capitals before the next line clears it.
    walker->LastWalkMode = upperCase(walker->curWalkMode);
    walker->curWalkMode.clear();
    Item* hero = heroInTheWay(*scene, *walker);
    // The hero's cells are closed just for the search. The release below must follow before either
    // return, or he would stay an obstacle in the grid.
    if (hero) BlockItemBase(scene, hero, true, true);
    findWay(*walker);
    if (hero) BlockItemBase(scene, hero, false, true);

    if (!walker->fPath.empty()) return true;
    Main::Log("MovieCharacter.fPath==null");
    refuseWalk(*walker);
    return false;
}

void Engine::ComputePath(MovieCharacter* walker) {
    const Cell start{Engine::StartRow, Engine::StartCol}, end{Engine::EndRow, Engine::EndCol};
    const std::vector<Cell> cells = PathFinder::FindPath(Engine::curScene->Terrain, start, end);
    // Cleared before the check, so that an old path can't pass for a new one when the search
    // fails.
    walker->fPath.clear();
    if (cells.empty()) {
        Main::Log(
            "1.  No hay forma de llegar a ese punto ... como si no hubiera hecho nada ... "
            "MovieCharacter.fPath==null");
        return Engine::SaveLog();
    }
    for (const Cell cell : cells) walker->fPath.push_back(CellToPoint(cell.row, cell.col));
    if (walker->WalkTask && walker->WalkTask->WalkSpeed == SLOW) walker->fPath = withHalfSteps(walker->fPath);

    walker->VWalkCounter = 0;
    walker->swWalking = true;
    // The path runs from the target back to the start, so the walk begins at its last entry.
    walker->curWalking = int(walker->fPath.size()) - 1;
    AddWalkingCharacter(walker);
}
