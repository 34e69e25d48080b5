/*
 * Runs a task that acts on one item. PerformItem first has FindItemTarget settle the item, the
 * effective SubType and the clip to act on, then releases the ground under the item if the change
 * may alter it, and hands over to the helper for that subtype. A helper that returns true has left
 * something running, so the task stays open; otherwise PerformItem ends with Finish. The steps
 * share the task's own fields, such as Item, SubType, mcTarget and pRefreshTerrain, so
 * FindItemTarget has to succeed before the rest may run.
 */
#include <algorithm>
#include <cmath>

#include "engine/depth/SortRule.h"
#include "engine/flow/ClipTasks.h"
#include "engine/flow/Flows.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Flights.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

bool isPlayLabel(std::string_view subtype) { return isOneOf(subtype, PLAY_LABEL, GOTOANDPLAYMC); }
bool isStopLabel(std::string_view subtype) { return isOneOf(subtype, STOP_LABEL, GOTOANDSTOPMC); }

// Characters, and things whose whole clip has frames, move as a whole; all others move their graph.
bool movesAsAWhole(const Item& item) {
    // An item without an mcGraph has no graph to move, so it counts as whole too. The limit is
    // more than 2 frames: with a graph inside, a clip of 2 frames still moves the graph, and one
    // of 3 moves itself.
    return item.IsCharacter || !item.mc->find("mcGraph") || item.mc->frameCount() > 2;
}

// Turns the label subtypes into their whole-clip forms, so that later code can tell from SubType
// alone which kind of jump it is. STOP_LABEL on a character becomes GOTOANDSTOPMC, while ALPHA
// passes unchanged.
std::string_view subtypeForWholeClip(std::string_view subtype) {
    if (subtype == STOP_LABEL) return GOTOANDSTOPMC;
    if (subtype == PLAY_LABEL) return GOTOANDPLAYMC;
    return subtype;
}

// The ground

// Whether the change can give the item's base another place or shape, so that the cells under it are released
// now and blocked again at the end.
bool changesTheGround(const Task& task) {
    const Item& item = *task.Item;
    const std::string& subtype = task.SubType;
    if (isMoving(item.mc) || (item.Scene && item.Scene->CurCharacter == item.ID)) return false;
    // Leaves out just the plays without a wait; a play that is waited for goes on to the next
    // test.
    if (isPlayLabel(subtype) && task.WaitMode == NO_WAIT) return false;
    if (isPlayLabel(subtype) || isStopLabel(subtype)) {
        const Clip* base = item.mc->child("mcBase");
        // For anything but a character, a label counts as a change of the ground only when mcBase
        // has frames of its own to change to. A base with a single frame keeps its cells.
        return item.IsCharacter || (base && base->frameCount() > 1);
    }
    // What is not listed here counts as a change of the ground, so a new subtype will release and
    // rescan the base unless it is added. FLIP and RESIZE, for instance, give true.
    return !isOneOf(subtype, BRING_TO_FRONT, SEND_BACKWARD, ALWAYS_BACKWARD, ALWAYS_FORWARD, ALPHA,
                    MOUSE_ENABLED, MOUSE_DISABLED, DESCRIPTION, GRAPH_LABEL, CHANGE_OWNER);
}

void releaseBase(const Task& task) {
    Item* item = task.Item;
    item->ReScanBase = true;  // it may come back in another shape
    // These two switch the cells without giving the base another shape, so the rescan asked for
    // above is taken back.
    if (isOneOf(task.SubType, BLOCK_BASE, UNBLOCK_BASE)) {
        Main::Log("PerformMovieItem");
        Main::Log("Pasamos Item.ReScanBase a false para : Item.ID" + item->ID);
        item->ReScanBase = false;
    }
    Engine::BlockItemBase(item->Scene, item, false, true);
    Engine::RefreshWalkGrid();
}

void setBase(Item& item, bool blocked) {
    item.BaseBlocked = !blocked;  // in any case
    if (!Engine::SkipTerrain) Engine::BlockItemBase(item.Scene, &item, blocked, true);
}

// Showing and hiding

void showOrHide(const Task& task, Item& item, bool shown) {
    if (shown) Inventario::removeUsed(&item);
    // A clip that belongs to a known character is brought over by MoveCharacterToScene instead,
    // and nothing below runs for it: neither the visibility nor the base is touched here.
    if (shown && task.BringCharacter && item.Scene && Engine::FindMovieCharacter(item.mc->name()))
        return Engine::MoveCharacterToScene(item.mc->name(), item.Scene->Name, true, true);
    item.mc->setVisible(shown);
    if (!item.mc->child("mcBase") || !task.RefreshTerrain()) return;
    // The rule is processed before the base is blocked, and only for an item that appears. A
    // hidden item goes straight on to have its cells released.
    if (shown && item.HaveRule && item.SortRule) item.SortRule->Process();
    Engine::BlockItemBase(item.Scene, &item, shown, true);
}

// A graph may bring a shadow of its own.
void chooseShadow(const Item& item) {
    Clip* shadow = item.mc->child("mcSombra");
    // The item's own shadow shows just while the graph has none, so the two do not appear
    // together. It has to be chosen again after a jump, as the new frame may hold another graph.
    if (shadow) shadow->setVisible(!childOf(item.mc->find("mcGraph"), "mcSombra"));
}

// Labels

void applyExpression(Task& task) {
    if (!task.Expresion.empty())
        task.ApplyExpression();
    else if (Engine::DialogTask)
        Main::Log(
            "WARNING!!!!! ESTA HACIENDO UN GOTOANDSTOP A UN CHARACTER QUE ESTA EJECUTANDO UN DIALOGO ... "
            "TIENE QUE ESPECIFICAR LA EXPRESION DENTRO DEL GOTOANDSTOP");
}

// False: the clip lacks the label, and stays as it was.
bool goToLabel(Task& task, Item& item, Clip* clip) {
    // Two forms of the label are in use: the clip is asked for the expanded text, while
    // recordedEndFrame is given the Label as the task holds it.
    const std::string label = Engine::ExpandText(task.Label, &task).text();
    const bool plays = isPlayLabel(task.SubType);
    const bool found = clip->hasLabel(label);
    if (found) {
        takeClip(task, clip, Engine::GlobalTask);  // a cue on the first frame ends the segment before it
        // A recorded end above 0 replaces the playing: with an end of 40 the clip is marked as not
        // playing and put on frame 40 at once. With 0 it plays from the label, or stands on it for
        // a stop subtype. An item without a scene gets 0 as well.
        const int end =
            plays && item.Scene ? recordedEndFrame(item.Scene->Movie->name(), item.mc, task.Label) : 0;
        setPlaying(clip, plays && end == 0);
        if (end > 0)
            clip->gotoAndStop(end);
        else
            (void)(plays ? clip->gotoAndPlay(label) : clip->gotoAndStop(label));
    } else if (task.SubType == GOTOANDSTOPMC) {
        Main::Log("WARNING!!!!! EL CARACTER NO TIENE EL LABEL:" + label);
    } else {
        Main::Log("El movie: " + clip->name() + " no tiene definido el label:" + label);
    }
    // Runs even when the label was missing, so a character can still change his face.
    if (isOneOf(task.SubType, GOTOANDPLAYMC, GOTOANDSTOPMC)) applyExpression(task);
    return found;
}

// True: the task goes on until the clip reports the end of the segment.
bool moveToLabel(Task& task, Item& item, Clip* clip) {
    const bool found = goToLabel(task, item, clip);
    // Tests for the graph's subtypes; after a jump of the whole clip the shadow stays as it was.
    if (isOneOf(task.SubType, PLAY_LABEL, STOP_LABEL)) chooseShadow(item);
    refreshCostume(task.SubType, &item);
    if (!found || isStopLabel(task.SubType)) return false;
    // Clip and task are tied together even if the task will not wait. Only the return value
    // decides whether PerformItem leaves the task open.
    setTask(clip, &task);
    task.AniMovieTarget = clip;
    if (!canWaitFor(task, clip)) return false;
    task.WaitTerrainUntilFinish = true;
    return true;
}

// Size and place

struct Size {
    double width = 0, height = 0;
};

Size targetSize(const Task& task, const Item& item) {
    // ORIGINAL goes before a named clip, and a name that finds no clip falls through to the scale
    // factors. These count from the initial size, not the current one, so repeated resizes do not
    // add up: an InitWidth of 80 with a ResizeScaleX of 1.5 gives 120 each time. A factor of 0 or
    // less counts as 1.
    if (task.TargetMovieName == ORIGINAL) return {item.InitWidth, item.InitHeight};
    if (!task.TargetMovieName.empty())
        if (const Clip* model = task.FindClip(task.TargetMovieName)) return {model->width(), model->height()};
    const auto factor = [](double given) { return given > 0 ? given : 1; };
    return {item.InitWidth * factor(task.ResizeScaleX), item.InitHeight * factor(task.ResizeScaleY)};
}

// Uses just the magnitude of size and takes the sign from where the target lies: from 100 to 60
// with a size of 10 or -10, the step is -10.
double stepTowards(double target, double current, double size) {
    return target < current ? -std::abs(size) : std::abs(size);
}

// True: it goes on frame by frame.
bool resize(Task& task, Clip* clip, const Size& target) {
    task.MovingClip = clip;
    // The X and Y fields carry width and height here, because StepResize advances the same
    // Current, Delta and Target numbers that StepMove uses for places.
    task.ResizeWidth = task.TargetX = target.width;
    task.ResizeHeight = task.TargetY = target.height;
    task.CurrentX = clip->width();
    task.CurrentY = clip->height();
    // From a width of 100 to 160 in 20 frames the step is 3. Without a frame count, the DeltaWidth
    // and DeltaHeight already in the task serve as the step.
    if (task.Frames > 0) {
        task.DeltaWidth = (target.width - task.CurrentX) / task.Frames;
        task.DeltaHeight = (target.height - task.CurrentY) / task.Frames;
    }
    const bool atOnce = task.SubType == RESIZE_DIRECT || Main::FastTesting;
    task.DeltaX = atOnce ? 0 : stepTowards(target.width, task.CurrentX, task.DeltaWidth);
    task.DeltaY = atOnce ? 0 : stepTowards(target.height, task.CurrentY, task.DeltaHeight);
    // An axis without a step jumps to its target now. If only the width differs, the height is
    // settled here and the width goes on by itself.
    if (task.DeltaX == 0) clip->setWidth(task.CurrentX = target.width);
    if (task.DeltaY == 0) clip->setHeight(task.CurrentY = target.height);
    if (task.DeltaX == 0 && task.DeltaY == 0) return false;
    task.State = Task::PerFrame;
    return true;
}

void syncPosition(Clip* clip) {
    const Clip* place = clip->child("mcSincro");
    if (!place || !clip->parent()) return;
    // The marker's origin goes to stage coordinates and back into the parent's, since setPosition
    // counts in the parent's space. The clip's origin thus lands where its marker stood.
    const Point point = clip->parent()->toOwn(place->toStage({}));
    clip->setPosition(point.x, point.y);
}

// What is over at once
void change(const Task& task, Item& item, Clip* target) {
    const std::string& subtype = task.SubType;
    const bool on = task.val.flag();
    Clip* clip = item.mc;
    // STOP and PLAY act on target, which may be the graph alone; the other subtypes use the item's
    // whole clip or its flags. A subtype that matches nothing changes nothing, and the task still
    // finishes.
    if (subtype == STOP) setRunning(target, false);
    if (subtype == PLAY) setRunning(target, true);
    if (subtype == ALPHA) setPercentAlpha(clip, task.val);
    if (subtype == FLIP) flip(clip, task.ScaleSign);
    if (subtype == SYNC_POSITION) syncPosition(clip);
    if (subtype == RESTORE_VISUAL_PROPERTIES) item.RestoreVisual();
    if (subtype == BRING_TO_FRONT) clip->bringToTop();
    if (subtype == SEND_BACKWARD && clip->parent()) clip->parent()->setChildIndex(clip, 0);
    if (subtype == ALWAYS_FORWARD) item.AlwaysForward = on;
    if (subtype == ALWAYS_BACKWARD) item.AlwaysBackward = on;
    if (subtype == ALWAYS_WALKABLE) item.AlwaysWalkable = on;
    if (subtype == BLOCK_BASE) setBase(item, true);
    if (subtype == UNBLOCK_BASE) setBase(item, false);
    if (subtype == FORCE_OWNER) item.ForceOwner = on;
    if (subtype == MOUSE_ENABLED) item.MouseBlocked = false;
    if (subtype == MOUSE_DISABLED) item.MouseBlocked = true;
}

}  // namespace

// Fills Item, CurrentMovie, SubType and mcTarget. On failure these keep their former values, and
// the task is finished here if finishOnFailure is set, so such a caller must not finish it again.
bool Task::FindItemTarget(bool finishOnFailure) {
    if (WaitMode.empty()) WaitMode = NO_WAIT;
    ::Item* item = ItemName == DRAGGED_ITEM ? Inventario::LastItemDragged : Engine::FindItem(ItemName, this);
    if (!item || !item->mc) {
        Main::Log(item ? "El Item:" + ItemName + " no tiene un movie asociado!!!!!!!!"
                       : "No se encontró el Item:" + ItemName + "!!!!!!!!!!!!!!");
        if (finishOnFailure) Finish();
        return false;
    }
    Item = item;
    CurrentMovie = item->mc;
    item->mc->set(mark::ItemRef, item);
    // Chosen anew at each run, as the item may be another one each time.
    const bool whole = movesAsAWhole(*item);
    SubType = whole ? subtypeForWholeClip(ItemSubType) : ItemSubType;
    // Showing and the whole-clip jumps aim at the item's clip even if the item otherwise moves its
    // graph. PLAY on such an item aims at mcGraph.
    const bool onClip = whole || isOneOf(SubType, VISIBLE, GOTOANDPLAYMC, GOTOANDSTOPMC);
    mcTarget = onClip ? item->mc.get() : item->mc->find("mcGraph");
    return true;
}

void Task::PerformItem() {
    if (!FindItemTarget(true)) return;
    ::Item& item = *Item;
    const ClipRef target = mcTarget;
    const bool shown = val.flag();
    // A VISIBLE task that asks for the present state is no change, so its base is not released.
    const bool changes = SubType != VISIBLE || item.mc->visible() != shown;
    // The state 1 leaves the decision to the subtype; otherwise pRefreshTerrain keeps the value it
    // has.
    if (RefreshTerrainState == 1) pRefreshTerrain = changesTheGround(*this);
    // Has to come before the change, while the clip still has the shape under which its cells were
    // blocked.
    if (pRefreshTerrain && changes) releaseBase(*this);

    if (SubType == DESCRIPTION) return PerformItemGraph();  // which finishes the task
    bool waits = false;
    if (SubType == GRAPH_LABEL) {
        PerformItemGraph();
        waits = AniMovieTarget && canWaitFor(*this, AniMovieTarget);
    } else if (SubType == CHANGE_OWNER) {
        PerformChangeOwner();
    } else if (SubType == VISIBLE) {
        // Taken before the item is shown or hidden, because Flights::see below needs the earlier
        // place.
        const Rect before = Flights::placeOf(item);
        if (changes) showOrHide(*this, item, shown);
        if (changes || shown) Flights::see(item, before, shown);
        item.ApplyDisfraces();
    } else if (isPlayLabel(SubType) || isStopLabel(SubType)) {
        waits = moveToLabel(*this, item, target);
    } else if (SubType == ALPHA && AlphaMode != DIRECT) {
        // A fade that has started finishes the task later. If there is nothing to fade, control
        // falls to the Finish at the end.
        if (startFade(*this, item.mc)) return;
    } else if (isOneOf(SubType, RESIZE, RESIZE_DIRECT)) {
        if (resize(*this, item.mc, targetSize(*this, item))) return;
    } else {
        change(*this, item, target);
        waits = SubType == PLAY && waitForCue(*this, target);
    }
    if (!waits) Finish();
}
