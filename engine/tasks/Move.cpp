/*
 * Moves clips for MOVE tasks and lines them up for ALIGN ones. A move finds its clip, may free the
 * ground under the clip's item, finds an optional guide and works out a target in the coordinates
 * of the clip's parent. A jump is placed and finished in that same call; a slide stores its target
 * and steps in the task, which then goes on frame by frame until both axes arrive. The moving mark
 * that an item's clip gets at the start is cleared on arrival, on failure or when the task is
 * broken off, and tells the last case whether there is a base to block again.
 */
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/ClipTasks.h"
#include "engine/tasks/TaskType.h"

// Clips go elsewhere without walking, at once or over some frames (MOVE), or beside another (ALIGN).

namespace {

// Also undoes a start that got part of the way: when the guide is missing, the mark may be set and
// the cells free already.
void giveUpMove(Task& task, const std::string& why = {}) {
    if (!why.empty()) Main::Log(why);
    if (task.MovingClip) setMoving(task.MovingClip, false);
    if (Item* item = itemOf(task.MovingClip)) blockBaseAgain(item);
    task.Finish();
}

// Sets MovingClip. False: the task is over.
bool findMovingClip(Task& task) {
    task.MovingClip = nullptr;
    if (task.SubType == ITEM) {
        const Item* item = Engine::FindItem(task.ItemName, &task);
        if (item) task.MovingClip = item->mc;
        if (!item)
            giveUpMove(task,
                       "FATAL ERROR: NO SE ENCONTRO EL ITEM: " + task.ItemName + " " + std::string(42, '!'));
        else if (!item->mc)
            giveUpMove(task, "FATAL ERROR: El item:" + item->ID + " tiene como movie: undefined");
    } else if (task.SubType == MOVIE) {
        task.MovingClip = task.FindClip(task.MovieName);
        if (!task.MovingClip)
            giveUpMove(task, "EL MOVIE :" + task.MovieName + " NO EXISTE EN LA ESCENA ACTUAL");
    } else {
        const std::string name = Engine::ExpandText(task.CharacterMovieName, &task).text();
        const Scene& scene = *Engine::curScene;
        // Without a name, the hero of the current scene moves.
        task.MovingClip = name.empty() ? scene.Personaje.get() : childOf(scene.Movie, name);
        if (!task.MovingClip) giveUpMove(task);
    }
    return task.MovingClip;
}

bool isHero(const Item& item) { return item.Scene && item.Scene->CurCharacterItem == &item; }

// The hero blocks nobody's way. Everything else frees its cells, and blocks others where it ends.
void releaseBase(Task& task, Item* item) {
    // Only a state of 1 lets this line decide; otherwise the task keeps the choice it came with.
    if (task.RefreshTerrainState == 1) task.pRefreshTerrain = !isHero(*item);
    if (task.RefreshTerrain()) {
        Engine::BlockItemBase(item->Scene, item, false, true);
        Engine::RefreshWalkGrid();
    }
    // The base must be scanned anew even if no cells were freed, since the item will stand
    // elsewhere.
    item->ReScanBase = true;
}

// Into the exit that was clicked, looking the way that it leads
void aimAtClickedItem(Task& task) {
    const Item* item = task.Flow->Item;
    // The item is looked at only once the target is known to be CLICKED_ITEM; a target clip set by
    // the task wins.
    if (task.TargetItemName != CLICKED_ITEM || !task.TargetMovieName.empty() ||
        !childOf(item->mc, "mcTarget"))
        return;
    task.TargetMovieName = item->mc->name() + ".mcTarget";
    if (!task.Position.empty()) return;
    constexpr std::pair<std::string_view, std::string_view> sides[] = {
        {"DERECHA", RIGHT}, {"IZQUIERDA", LEFT}, {"ARRIBA", BACK}, {"ABAJO", FRONT}};
    // The search doesn't stop at a match, so the last one counts: an ID with both DERECHA and
    // ABAJO gives FRONT.
    for (const auto& [word, facing] : sides)
        if (item->ID.find(word) != item->ID.npos) task.Position = facing;
}

// Sets TargetMovie. False: there is a name, but no such clip.
bool findGuide(Task& task) {
    task.TargetMovie = nullptr;
    // No name is no failure: the clip then moves by its distances.
    if (task.TargetMovieName.empty()) return true;
    const std::string name = Engine::ExpandText(task.TargetMovieName, &task).text();
    // Of two rooms' clips, the one beside it
    Clip* guide = name.empty() ? nullptr : descendantOf(task.MovingClip->parent(), name);
    if (!guide) guide = task.FindClip(task.TargetMovieName);
    if (!guide) return false;
    Clip* inner = task.UseTargetClip ? guide->child("mcTarget") : nullptr;
    task.TargetMovie = inner ? inner : guide;
    return true;
}

// In the coordinates that the clip moves in
Point findTarget(const Task& task) {
    const Clip* clip = task.MovingClip;
    // From x = 100 with a distance of 30 the target is 130. A guide replaces this, and then the
    // offsets count instead of the distances.
    Point target{clip->x() + task.DistanceX, clip->y() + task.DistanceY};
    if (task.TargetMovie) {
        // The guide may have another parent, so its origin goes through the stage into the
        // coordinates of the clip's parent.
        const Point onStage = task.TargetMovie->toStage({0, 0});
        const Point own = clip->parent() ? clip->parent()->toOwn(onStage) : onStage;
        target = {own.x + task.OffsetX, own.y + task.OffsetY};
    }
    return {task.FixX ? clip->x() : target.x, task.FixY ? clip->y() : target.y};
}

void showThere(Task& task) {
    Item* item = itemOf(task.MovingClip);
    // A choice made by the task stays; otherwise only characters get it. From here on the value is
    // set, so the next line can read it.
    if (!task.ProcessProximity) task.ProcessProximity = item && item->IsCharacter;
    if (*task.ProcessProximity) Engine::ProcessProximity(task.MovingClip, true);
    if (item) item->UpdateGraphRect();
}

void place(Task& task, Point target) {
    task.MovingClip->setPosition(target.x, target.y);
    setMoving(task.MovingClip, false);
    showThere(task);
    const Item* item = itemOf(task.MovingClip);
    if (item && item->IsCharacter) Engine::SortDepths();
    task.Finish();
}

// One axis: the first step is done at once, the others a frame each. An axis without a step is there already.
void beginAxis(double from, double target, int frames, double& distance, double& step, double& current) {
    constexpr double almost = 1e-6;  // guides are found by way of the stage
    distance = target - from;
    // From 100 to 160 in 4 frames the step is 15 and current becomes 115. Without frames the step
    // given by the task stays; if that is 0, the axis jumps to its target.
    if (frames > 0) step = distance / frames;
    current = step == 0 || std::abs(distance) < almost ? target : from + step;
}

void slide(Task& task, Point target) {
    Clip* clip = task.MovingClip;
    // Kept in the task, because StepMove reads target, step and position from there in later
    // frames.
    task.TargetX = target.x;
    task.TargetY = target.y;
    beginAxis(clip->x(), target.x, task.Frames, task.DistanceX, task.DeltaX, task.CurrentX);
    beginAxis(clip->y(), target.y, task.Frames, task.DistanceY, task.DeltaY, task.CurrentY);
    clip->setPosition(task.CurrentX, task.CurrentY);
    showThere(task);
    task.State = Task::PerFrame;
}

void PerformMove(Task& task) {
    // A task may give just the step, which then is the whole distance too. This must come before
    // slide, which overwrites both.
    if (task.DistanceX == 0) task.DistanceX = task.DeltaX;
    if (task.DistanceY == 0) task.DistanceY = task.DeltaY;
    if (!findMovingClip(task)) return;
    // A MOVIE move frees no cells and sets no moving mark, even if the clip belongs to an item.
    if (Item* item = task.SubType == MOVIE ? nullptr : itemOf(task.MovingClip)) {
        setMoving(task.MovingClip, true);
        releaseBase(task, item);
        if (item->IsCharacter) task.ItemCharacter = item;  // he takes the end position
        if (task.SubType == CHARACTER)
            task.ItemName = item->ID;  // by which the scheduler blocks the base again
    } else {
        task.pRefreshTerrain = false;
    }
    const bool slides = task.MoveMode == TWEEN && !Main::FastTesting;
    // Before findGuide, which reads the target name that this may fill in.
    if (!slides) aimAtClickedItem(task);
    if (!findGuide(task)) return giveUpMove(task, slides ? "El TargetMovie es undefined" : "");
    if (slides)
        slide(task, findTarget(task));
    else
        place(task, findTarget(task));
}

void StepMove(Task& task) {
    if (!task.MovingClip) return task.Finish();
    // Both axes step before either result is tested, so one that has arrived doesn't hold up the
    // other.
    const bool thereX =
        step(task.CurrentX, stepTowards(task.TargetX, task.CurrentX, task.DeltaX), task.TargetX);
    const bool thereY =
        step(task.CurrentY, stepTowards(task.TargetY, task.CurrentY, task.DeltaY), task.TargetY);
    task.MovingClip->setPosition(task.CurrentX, task.CurrentY);
    if (task.ProcessProximity.value_or(false)) Engine::ProcessProximity(task.MovingClip, true);
    if (Item* item = itemOf(task.MovingClip)) item->UpdateGraphRect();
    task.SortDepthsSoon();
    if (!thereX || !thereY) return;
    setMoving(task.MovingClip, false);
    task.Finish();
}

// The clip is left half-way, and stands where it is.
void leave(Task& task) {
    // No mark means that the move is over or freed nothing, so there is no base to block again.
    if (!isMoving(task.MovingClip)) return;
    setMoving(task.MovingClip, false);
    blockBaseAgain(itemOf(task.MovingClip));
}

void endMove(Task& task) {
    Item* item = itemOf(task.MovingClip);
    if (!item) return;
    item->FitFrontLine();
    item->UpdateGraphRect();
}

// ---- What no room uses yet ----

// Who looks the way that somebody else does
struct Pair {
    Item* model = nullptr;
    Item* copy = nullptr;
};

Item* findCharacter(const std::string& name, const Task& task) {
    Item* item = Engine::FindItem(name, &task);
    if (item && item->mc && item->IsCharacter) return item;
    Main::Log("FATAL ERROR ... El item : " + name +
              (item ? " no es character... se detiene el engine!!!!!"
                    : " no existe ... se detiene el engine!!!!!"));
    return nullptr;
}

Item* ownerOf(const Clip* clip, const std::string& path) {
    Item* item = itemOf(clip);
    if (item && item->MovieCharacter) return item;
    Main::Log("FATAL ERROR ... El moviechar : " + (clip ? clip->name() : path) +
              " no existe ... se detiene el engine!!!!!");
    return nullptr;
}

// A missing character has been logged by then, so it is passed over quietly here.
void copyFacing(const Pair& pair) {
    if (!pair.model || !pair.copy || !pair.copy->Scene) return;
    const std::string facing = pair.model->mc->get(property::Facing).text();
    if (facing.empty())
        return Main::Log("ERROR!!!! El caracter: " + pair.model->mc->name() +
                         " no tiene una ultima posición registrada (FRONT, LEFT, RIGHT, BACK)");
    pair.copy->Scene->StandCharacter(facing, pair.copy);
}

void PerformAlign(Task& task) {
    Clip* from = nullptr;
    Clip* to = nullptr;
    if (task.SubType == POSITION_ITEM) {
        // The variable from stays null here, so only the facing is copied and no position.
        const Pair pair{findCharacter(task.ItemName, task), findCharacter(task.TargetItemName, task)};
        copyFacing(pair);
        if (pair.copy) to = pair.copy->mc;
    } else {
        from = task.FindClip(task.MovieName);
        to = task.FindClip(task.TargetMovieName);
        if (task.SubType == POSITION_MOVIE_CHAR)
            copyFacing({ownerOf(from, task.MovieName), ownerOf(to, task.TargetMovieName)});
    }
    // Plain coordinates, not converted as in findTarget, so the clips line up on screen only if
    // their parents do.
    if (from && to && (task.SubType == "X" || task.SubType == XY)) to->setX(from->x());
    if (from && to && (task.SubType == "Y" || task.SubType == XY)) to->setY(from->y());
    task.Finish();
    task.SortDepthsSoon();
    const Item* moved = itemOf(to);
    if (!task.ProcessProximity && moved) task.ProcessProximity = moved->IsCharacter;
    if (to && task.ProcessProximity.value_or(false)) Engine::ProcessProximity(to, true);
}

}  // namespace

const TaskTypes moveTasks = {
    {.code = MOVE,
     .start = PerformMove,
     .step = StepMove,
     .end = endMove,
     .breakOff = leave,
     .made = [](Task& task) { task.pRefreshTerrain = true; }},
    // No room uses this yet.
    {.code = ALIGN, .start = PerformAlign},
};
