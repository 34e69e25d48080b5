/*
 * Turns a WALK task into a path request. PerformWalk checks the room and the click, finds the
 * walker and the clip he is to reach, and walkTo makes a point of it and hands that to
 * Engine::ProcessTerrainClick. While the path is sought, OpenGround keeps blocked cells out of the
 * way. The finders that return null have already dealt with the task, so their callers simply
 * return. The side chosen beside another character is kept in the walker's FaceToFaceAction, from
 * which endWalk later turns the two towards each other.
 */
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/people/Walking.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// The WALK task: who walks, where to, and with whose bases out of the way.

namespace {

// A mistake in the content costs the walk, not the game.
MovieCharacter* giveUpWalk(Task& task, const std::string& why) {
    // The result is null in every case, so a finder can log, finish the task and report failure in
    // a single return.
    Main::Log(why);
    task.Finish();
    return nullptr;
}

// Also finds his item. Null: the task is over.
MovieCharacter* findWalker(Task& task) {
    const Scene& scene = *Engine::curScene;
    Clip* clip = scene.Personaje;
    std::string name = Engine::ExpandText(task.CharacterMovieName, &task).text();
    if (!name.empty()) {
        // A named walker is sought in the current scene; without a name the hero walks. If there
        // is no hero either, the flow's tasks are stopped, not just this one.
        clip = scene.findClip(name);
        if (!clip) return giveUpWalk(task, "No se encontró el movie:" + name + " se cancela el juego");
    } else if (!clip) {
        Main::Log("FATAL ERROR .....No hay caracter activo para efectuar la caminata!!!!!!!!");
        Engine::StopAllTasks(task.Flow);
        return nullptr;
    }
    Item* item = itemOf(clip);
    MovieCharacter* walker = item ? Engine::FindMovieCharacter(clip->name()) : nullptr;
    if (!walker) return giveUpWalk(task, "FATAL ERROR ... El item: " + clip->name() + " NO EXISTE!!!!!!!!");
    task.Item = task.ItemCharacter = item;
    // With ITEM the name is the goal, which findTargetClip still has to read, so it must not be
    // replaced by the walker's ID.
    if (task.SubType != ITEM && !task.ItemName.empty()) task.ItemName = item->ID;
    return walker;
}

// Then the first walk goes on, undisturbed.
bool isWalkingAlready(Task& task, const MovieCharacter& walker) {
    if (!walker.swWalking) return false;
    Main::Log("Esta Caminando ya no puede seguir caminando...otra vez!!!!!!");
    Main::Log("Esto deberia ser algo IMPOSIBLE!!!!!");
    task.Finish(true);
    return true;
}

Clip* targetOf(const Item* item, bool useTarget) {
    if (!item) return nullptr;
    // With useTarget there is no falling back on the item's own clip: without an mcTarget the
    // result is null.
    return useTarget ? childOf(item->mc, "mcTarget") : item->mc.get();
}

// For CLICKED_ITEM, ITEM and MOVIE
Clip* findTargetClip(const Task& task) {
    Clip* clip = nullptr;
    std::string sought;
    if (task.SubType == MOVIE) {
        clip = task.FindClip(task.MovieName);
        sought = "Movie: " + task.MovieName;
    } else {
        const bool clicked = task.SubType == CLICKED_ITEM;
        const Item* item = clicked ? task.Flow->TargetItem : Engine::FindItem(task.ItemName, &task);
        // A clicked item is approached by its mcTarget in any case, an item given by name only if
        // UseTargetClip is set.
        clip = targetOf(item, clicked || task.UseTargetClip);
        sought = "Target del item: " + (item ? item->ID : task.ItemName);
    }
    if (clip) return clip;
    Main::Log("FATAL ERROR!!!!! No se pudo encontrar el " + sought + " !!!!!");
    Main::Log("FATAL ERROR!!!!! No se pudo encontrar el punto destino para caminar!!!!!");
    return nullptr;
}

// A place beside somebody, and one a little further off, which shows whether there is room. On the stage.
struct Side {
    std::string_view flag;
    Point near, far;
};

double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

// The side with more room wins, and of two alike the nearer one; null when both are blocked.
const Side* chooseSide(const Side& first, const Side& second, Point walker, bool checkFar, bool onGround) {
    const auto isFree = [onGround](Point point) {
        return Engine::curScene->PointIsWalkable(point.x, point.y, onGround, false);
    };
    const bool firstFree = isFree(first.near), secondFree = isFree(second.near);
    // Wide means that the far point is free as well; without checkFar it is the same as free.
    const bool firstWide = firstFree && (!checkFar || isFree(first.far));
    const bool secondWide = secondFree && (!checkFar || isFree(second.far));
    const bool anyWide = firstWide || secondWide;
    // As soon as one side is wide, merely free ones drop out. If both near points are free but
    // only the first has a free far point, the first wins even when the second is closer.
    const bool takeFirst = anyWide ? firstWide : firstFree, takeSecond = anyWide ? secondWide : secondFree;
    // At exactly equal distances the second side is taken.
    if (takeFirst && takeSecond)
        return distance(walker, first.near) < distance(walker, second.near) ? &first : &second;
    return takeFirst ? &first : takeSecond ? &second : nullptr;
}

// Where to stand beside the other character: at the distance that his guide clip tells.
Point findPlaceBeside(Task& task, const Clip* guide, const MovieCharacter& walker, bool onGround) {
    const Point other = originOf(task.TargetCharMovie), guided = originOf(guide);
    const Point from = originOf(walker.CurMovie);
    // The guide gives only the distance, not the side. With the other at x 100 and the guide at
    // 160, aside is 60 and above 15: left is 40 with its far point at 28, right is 160 with 172,
    // and up and down lie 15 away with far points at 18.
    const double aside = std::abs(guided.x - other.x), above = aside / 4;
    const auto beside = [other](std::string_view flag, double x, double y) {
        return Side{flag, {other.x + x, other.y + y}, {other.x + 1.2 * x, other.y + 1.2 * y}};
    };
    const Side left = beside(WALK_CHARACTER_LEFT, -aside, 0), right = beside(WALK_CHARACTER_RIGHT, aside, 0);
    const Side up = beside(WALK_CHARACTER_UP, 0, -above), down = beside(WALK_CHARACTER_DOWN, 0, above);

    const Side* side =
        task.TryLateral ? chooseSide(left, right, from, task.CheckFarPoint, onGround) : nullptr;
    // Above and below are tried only if neither side was found, and there the far point is always
    // tested.
    if (!side && task.TryVertical) side = chooseSide(up, down, from, true, onGround);
    // With no side free he heads for the guide itself, and no flag is set.
    if (!side) return guided;
    // The item keeps the side for turnToEachOther at the end of the walk, while the engine's flag
    // makes it known to others.
    task.Item->FaceToFaceAction = side->flag;
    Engine::AddFlag(side->flag);
    return side->near;
}

// Null: the task is over.
Clip* findGuideInPerson(Task& task) {
    // The flags of an earlier approach go first, so that at most the side chosen this time
    // remains.
    for (const auto flag :
         {WALK_CHARACTER_RIGHT, WALK_CHARACTER_LEFT, WALK_CHARACTER_UP, WALK_CHARACTER_DOWN})
        Engine::RemoveFlag(flag);
    if (task.MovieName.empty()) task.MovieName = "mcTarget";
    const std::string name = Engine::ExpandText(task.TargetMovieCharacter, &task).text();
    const std::string guideName = Engine::ExpandText(task.MovieName, &task).text();
    task.TargetCharMovie = name.empty() ? nullptr : childOf(Engine::curScene->Movie, name);
    Clip* guide = childOf(task.TargetCharMovie, guideName);
    if (!task.TargetCharMovie)
        giveUpWalk(task,
                   "No se encontró el character: " + name + " en la escena actual ... se cancela el juego");
    else if (!guide)
        giveUpWalk(task, "No se encontró la guia: " + guideName + " en el character: " + name);
    return guide;
}

// The clip that tells where to go. Null: the task is over.
const Clip* findGoal(Task& task, MovieCharacter& walker) {
    if (task.SubType == CHARACTER) return findGuideInPerson(task);
    const Clip* clip = findTargetClip(task);
    if (clip) return clip;
    // refuseWalk receives only the walker, so the task has to hang on him before the call.
    walker.WalkTask = &task;
    refuseWalk(walker);
    return nullptr;
}

// In the scene clip
Point findTarget(Task& task, const Clip* goal, const MovieCharacter& walker, bool onGround) {
    const Clip* room = Engine::curScene->Movie;
    // Without a goal clip this is a walk to the mouse: the point where the button was released,
    // converted from the stage.
    if (!goal) return room->toOwn({Engine::ReleaseXMouse, Engine::ReleaseYMouse});
    const Point onStage =
        task.SubType == CHARACTER ? findPlaceBeside(task, goal, walker, onGround) : originOf(goal);
    const Point target = room->toOwn(onStage);
    // A fixed axis keeps the walker's own coordinate: from (50, 80) to a target at (200, 120),
    // FixX gives (50, 120).
    return {task.FixX ? walker.CurMovie->x() : target.x, task.FixY ? walker.CurMovie->y() : target.y};
}

bool OriginBlocked(const Item* item) { return Engine::curScene->isCellBlocked(item->mc->x(), item->mc->y()); }

void ReleaseOrigin(Task& task, Item* item) {
    // If his own cell is free, no base is touched.
    if (!OriginBlocked(item)) return;
    if (!item->BaseBlocked) item->BaseCached = false;  // somebody else's base lies under him
    item->BaseBlocked = true;
    Engine::BlockItemBase(item->Scene, item, false, !task.ReleaseNearBases.value_or(false));
    item->ReScanBase = true;
}

// The walker's own base, and those that touch it, don't hold him; a target under a thing can be reached. All
// of this ends when the path is known.
class OpenGround {
  public:
    // Needs task.Item, which findWalker has set by now.
    OpenGround(Task& task) : task_(task) { ReleaseOrigin(task, task.Item); }
    // A copy would undo the same opening a second time in its destructor.
    OpenGround(const OpenGround&) = delete;
    OpenGround& operator=(const OpenGround&) = delete;
    // Runs on every way out of walkTo, also when the room refuses the target, so no cell stays
    // open by accident. His own base comes last, after the neighbours and the target are closed
    // again.
    ~OpenGround() {
        if (task_.ReleaseNearBases.value_or(false)) Engine::ReblockNearBases();
        if (opened_) scene_->closeTargetCells();
        blockBaseAgain(task_.Item);  // unless he walks now
    }
    void openTarget(Point target) { opened_ = scene_->openTargetCells(target.x, target.y); }

  private:
    Task& task_;
    // Kept from the beginning, so that the cells are closed in the scene where they were opened.
    Scene* scene_ = Engine::curScene;
    bool opened_ = false;
};

void logFailure(const Task& task, const Clip* target) {
    if (!Main::logEnabled) return;
    const Clip* walker = task.Item->mc;
    if (task.SubType == CHARACTER)
        Main::Log("No se pudo alcanzar el caracter:" + task.TargetCharMovie->name());
    else if (target)
        Main::Log("Task.PerformWalk ...No se pudo alcanzar el movie:" + target->name());
    Main::Log(Engine::curScene->mapText(Point{walker->x(), walker->y()}));
    Engine::SaveLog();
}

void requestPath(Task& task, MovieCharacter& walker, Point target, const Clip* clip) {
    if (OriginBlocked(task.Item)) Main::Log("El origen está bloqueado");  // he may still step out of it
    // Set before the request, which gets only the walker and finds his task through him.
    walker.WalkTask = &task;
    const bool done = Engine::ProcessTerrainClick(target.x, target.y, &walker);
    Engine::RefreshWalkGrid();
    // A click that leads nowhere is part of ordinary play and isn't logged; a scripted goal out of
    // reach is.
    if (!done && task.SubType != MOUSE) logFailure(task, clip);
}

// False: the room doesn't want it.
bool walkTo(Task& task, MovieCharacter& walker, const Clip* goal, bool onGround) {
    // Stands before findTarget, which may ask for walkable places beside somebody: by then the
    // walker's own base should be out of the way.
    OpenGround ground(task);
    const Point target = findTarget(task, goal, walker, onGround);
    // The room judges the point in coordinates of the scene clip, before it is stored in the task
    // or a path is sought.
    if (task.ValidateFunction && !task.ValidateFunction(target.x, target.y)) {
        Main::Log("StopAllTasks desde PerformWalk ValidateFunction " + task.SubType);
        Engine::StopAllTasks(task.Flow);
        return false;
    }
    task.TargetX = target.x;
    task.TargetY = target.y;
    const bool opens = task.FreeTargetPointIfBlocked.value_or(false) || Engine::FastTestingChosen;
    // Cells are opened only for a goal clip other than a character. Beside a character a place has
    // been chosen already, and a clicked point was tested in PerformWalk.
    if (goal && task.SubType != CHARACTER && opens && !Engine::SkipTerrain) ground.openTarget(target);
    requestPath(task, walker, target, goal);
    return true;
}

void showNormalFace(Task& task, const MovieCharacter& walker) {
    Item* item = task.CharacterMovieName.empty() ? Engine::curScene->CurCharacterItem : walker.CurItem;
    if (!item) return;
    task.ApplyExpression(item->NormalExpresion, true, item);
    Engine::NotifyEvent("INIT_WALK", false, item->MovieCharacter);
}

void PerformWalk(Task& task) {
    const Item* owner = task.Flow->Item;
    if (!owner->Scene || !owner->Scene->WalkBounds) {
        giveUpWalk(task, "FATAL ERROR: Está intentando caminar sin haber definido un WalkRange!!!!!");
        return;
    }
    const bool onGround = owner->Tipo == "T";  // the room's walk blocks count, too
    // A click off the walkable ground ends the flow's tasks before a walker is even looked for.
    if (task.SubType == MOUSE &&
        !Engine::curScene->PointIsWalkable(Engine::ReleaseXMouse, Engine::ReleaseYMouse, onGround, true))
        return Engine::StopAllTasks(task.Flow);
    MovieCharacter* walker = findWalker(task);
    if (!walker || isWalkingAlready(task, *walker)) return;
    // Must happen before the goal is sought, because the side and the fixed axes are worked out
    // from where his clip stands in this room.
    if ((task.BringCharacter || !walker->CurMovie) && walker->CurrentScene != Engine::curScene)
        Engine::MoveCharacterToScene(walker->MovieName, Engine::curScene->Name, true, true);

    const Clip* goal = task.SubType == MOUSE ? nullptr : findGoal(task, *walker);
    // For MOUSE a null goal is normal; for the others it means that findGoal has already ended the
    // task.
    if (task.SubType != MOUSE && !goal) return;
    // walkTo is false only when the room refuses the point. A path that wasn't found still gives
    // true, and the face changes as well.
    if (walkTo(task, *walker, goal, onGround)) showNormalFace(task, *walker);
}

void face(Clip* clip, std::string_view direction) {
    const Item* owner = itemOf(clip);
    const MovieCharacter* character = owner ? owner->MovieCharacter : nullptr;
    // The clip is left unmirrored only if its character's art is known to face that way; a clip
    // without a character is mirrored for both directions.
    mirror(clip, !character || character->LateralArtFacing != direction);
}

// Whoever has walked up to somebody looks at him, and he looks back.
void turnToEachOther(Task& task) {
    Item* walker = task.Item;
    Clip* other = task.TargetCharMovie;
    if (!walker || !other || !Engine::curScene) return;
    // Who stands on the right looks left, and the other looks right. After an approach from above
    // or below, neither turns.
    const bool onTheRight = walker->FaceToFaceAction == WALK_CHARACTER_RIGHT;
    if (!onTheRight && walker->FaceToFaceAction != WALK_CHARACTER_LEFT) return;
    Engine::curScene->StandCharacter(onTheRight ? LEFT : RIGHT, walker);
    const std::string_view back = onTheRight ? RIGHT : LEFT;
    Item* owner = itemOf(other);
    Scene* scene = task.ItemCharacter ? task.ItemCharacter->Scene : Engine::curScene;
    // TurnTarget gives the other a proper stance, provided he has an item and a scene; otherwise
    // his clip is just mirrored.
    if (task.TurnTarget && owner && scene)
        scene->StandCharacter(back, owner, true);
    else
        face(other, back);
}

void endWalk(Task& task) {
    if (task.CanStop()) task.Flow->LastWalkTask = true;
    Engine::RefreshCaption();
    if (task.SubType == CHARACTER && task.FaceToFace) turnToEachOther(task);
    Item* walker = task.Item;
    const Item* hero = Engine::curScene ? Engine::curScene->CurCharacterItem : nullptr;
    // Somebody other than the hero becomes an obstacle once he stands still, so his base is
    // blocked again where he arrived.
    if (walker && hero && walker != hero) Engine::BlockItemBase(walker->Scene, walker, true, true);
}

// What the room says for all walks in it
void takeRulesOfRoom(Task& task) {
    // Fills in only what the task leaves unset, so a value of its own, even false, wins over the
    // room's. Without a scene both become false.
    const Scene* scene = task.Flow->Item ? task.Flow->Item->Scene : nullptr;
    if (!task.ReleaseNearBases) task.ReleaseNearBases = scene && scene->ReleaseNearBases;
    if (!task.FreeTargetPointIfBlocked)
        task.FreeTargetPointIfBlocked = scene && scene->FreeTargetPointIfBlocked;
}

}  // namespace

// The room's rules are taken in loaded, not in made, because the scene's settings are complete
// only when all rooms are built.
const TaskTypes walkTasks = {
    {.code = WALK,
     .start = PerformWalk,
     .end = endWalk,
     .made = [](Task& task) { task.pRefreshTerrain = task.WaitTerrainUntilFinish = true; },
     .loaded = takeRulesOfRoom,
     .itemIsGoal = true},
};
