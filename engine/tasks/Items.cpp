/*
 * Changes how items look, how large they are, where they lie in depth and whether they take
 * clicks. PerformItem finds the item and its clip through Task::FindItemTarget, releases the base
 * from the walk grid if its place or shape may change, and then hands over by subtype. Changes
 * that are over at once finish the task there; fades, resizes and awaited segments leave it open,
 * and stepItem and watchItem carry it along. At the end endItem brings costume, shadow, front line
 * and depths into line with the new look.
 */
#include "engine/depth/SortRule.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/ClipTasks.h"
#include "engine/tasks/TaskType.h"

// Things and people: how they look, and how large, where they stand and whether they can be clicked.

namespace {

// A missing clip counts as a missing label.
bool showGraph(Clip* clip, const std::string& label, bool stopThere) {
    return clip && (stopThere ? clip->gotoAndStop(label) : clip->gotoAndPlay(label));
}

// The two copies in the item's inventory box
bool showGraphInBox(const Item& item, const std::string& label, bool stopThere) {
    const int number = Inventario::boxOfItem(&item);
    // An item without a box has no copies to change. That counts as success, so that setGraph logs
    // no missing label.
    if (number < 0) return true;
    const InventoryBox& box = Inventario::Boxes[size_t(number)];
    const bool shown = showGraph(childOf(box.ShowClip, "mcGraph"), label, stopThere);
    // The call stands before `shown`, so the dragged copy changes even when the other one lacks
    // the label.
    return showGraph(childOf(box.DragClip, "mcGraph"), label, stopThere) && shown;
}

void setGraph(Item& item, const std::string& label, bool stopThere) {
    Clip* graph = item.mc ? item.mc->find("mcGraph") : nullptr;
    const bool held = item.InInventory;
    bool found = true;
    // When a held item gets a playing look, its clip in the scene is left alone and only the
    // copies in its box play.
    if (stopThere || !held) {
        found = showGraph(graph, label, stopThere);
        setPlaying(graph, !stopThere);
        if (!found)
            Main::Log("WARNING!!!!! El item: " + item.ID + " no tiene definido el label: " + label +
                      " tal vez hay dos graphs distintos para escena y para inventario .. revisar");
    }
    // For a held item the result from the box replaces the one from the scene, so the last message
    // speaks of the box.
    if (held) found = showGraphInBox(item, label, stopThere);
    if (!found) Main::Log("El item: " + item.ID + " no tiene definido el label: " + label);
}

// Gives an item other texts, or another look in the scene and in the inventory.
void PerformItemGraph(Task& task) {
    // FindItemTarget must have set task.Item. DESCRIPTION finishes the task here, while for a
    // graph label PerformItem does so, once it knows whether to wait.
    Item* item = task.Item;
    if (task.SubType == DESCRIPTION) {
        item->Messages = task.Messages;
        return task.Finish();
    }
    const bool redraw = task.RefreshInventory.value_or(false);
    if (redraw) Inventario::moveToFront(item);
    const std::string look = item->curGraphFrame.text();
    item->curGraphFrame = Engine::ExpandText(task.GraphLabel, &task);
    // The looks are compared as texts, so giving an item the look it already has triggers no
    // effect.
    if (look != item->curGraphFrame.text()) Effects::becomes(item->curGraphFrame.text());
    task.CurrentMovie = item->mc;
    // Stays null when nobody waits; PerformItem reads it to decide whether the task goes on.
    task.AniMovieTarget = task.WaitMode == WAIT && item->mc ? item->mc->find("mcGraph") : nullptr;
    // The clip is taken over before its frame changes and bound to this task only afterwards, the
    // same order as in goToLabel and moveToLabel.
    if (task.AniMovieTarget) takeClip(task, task.AniMovieTarget, Engine::GlobalTask);
    setGraph(*item, item->curGraphFrame.text(), task.GraphMode == STOP);
    setTask(task.AniMovieTarget, &task);
    if (redraw) Inventario::refresh();
}

void PerformChangeOwner(Task& task) {
    task.Item->Owner = task.val.text();
    if (task.RefreshInventoryOnOwner) Inventario::refresh();
}

bool isPlayLabel(std::string_view subtype) { return isOneOf(subtype, PLAY_LABEL, GOTOANDPLAYMC); }

bool isStopLabel(std::string_view subtype) { return isOneOf(subtype, STOP_LABEL, GOTOANDSTOPMC); }

// Turns the two label subtypes into those for a whole clip; others pass through unchanged.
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
    // Neither an item on the move nor the current character of its scene has its base released.
    if (isMoving(item.mc) || (item.Scene && item.Scene->CurCharacter == item.ID)) return false;
    if (isPlayLabel(subtype) && task.WaitMode == NO_WAIT) return false;
    if (isPlayLabel(subtype) || isStopLabel(subtype)) {
        const Clip* base = item.mc->child("mcBase");
        // For a label, the base can only change if the item is a character or the base has more
        // than one frame.
        return item.IsCharacter || (base && base->frameCount() > 1);
    }
    // What is not listed counts as changing the ground, so a new subtype that leaves the base
    // alone has to be added here.
    return !isOneOf(subtype, BRING_TO_FRONT, SEND_BACKWARD, ALWAYS_BACKWARD, ALWAYS_FORWARD, ALPHA,
                    MOUSE_ENABLED, MOUSE_DISABLED, DESCRIPTION, GRAPH_LABEL, CHANGE_OWNER);
}

void releaseBase(const Task& task) {
    Item* item = task.Item;
    item->ReScanBase = true;  // it may come back in another shape
    // These two change whether the base blocks and not its shape, so no new scan is needed.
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
    // A character brought over from elsewhere is handled entirely by MoveCharacterToScene, and the
    // rest is skipped.
    if (shown && task.BringCharacter && item.Scene && Engine::FindMovieCharacter(item.mc->name()))
        return Engine::MoveCharacterToScene(item.mc->name(), item.Scene->Name, true, true);
    item.mc->setVisible(shown);
    // Without a base, or when the ground is not to be refreshed, only the visibility changes.
    if (!item.mc->child("mcBase") || !task.RefreshTerrain()) return;
    // The sort rule is applied before the base is blocked again.
    if (shown && item.HaveRule && item.SortRule) item.SortRule->Process();
    Engine::BlockItemBase(item.Scene, &item, shown, true);
}

// A graph may bring a shadow of its own.
void chooseShadow(const Item& item) {
    Clip* shadow = item.mc->child("mcSombra");
    // The item's own shadow shows only while the graph has none, so that there are never two.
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
    const std::string label = Engine::ExpandText(task.Label, &task).text();
    const bool plays = isPlayLabel(task.SubType);
    const bool found = clip->hasLabel(label);
    if (found) {
        takeClip(task, clip, Engine::GlobalTask);  // a cue on the first frame ends the segment before it
        // A recorded end frame above 0 means that the segment is not played: the clip goes
        // straight to that frame and stops. The record is looked up by the label as written,
        // before expansion.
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
    // The face is handled even when the label was missing.
    if (isOneOf(task.SubType, GOTOANDPLAYMC, GOTOANDSTOPMC)) applyExpression(task);
    return found;
}

// True: the task goes on until the clip reports the end of the segment.
bool moveToLabel(Task& task, Item& item, Clip* clip) {
    const bool found = goToLabel(task, item, clip);
    if (isOneOf(task.SubType, PLAY_LABEL, STOP_LABEL)) chooseShadow(item);
    refreshCostume(task.SubType, &item);
    // A stop label is complete once the frame is shown, and a missing one has nothing to wait for.
    if (!found || isStopLabel(task.SubType)) return false;
    // A played clip is tied to the task even if the task does not wait for it.
    setTask(clip, &task);
    task.AniMovieTarget = clip;
    if (!canWaitFor(task, clip)) return false;
    // Set only when the task really waits, so that the ground is dealt with at the end of the
    // segment.
    task.WaitTerrainUntilFinish = true;
    return true;
}

// Size and place

struct Size {
    double width = 0, height = 0;
};

Size targetSize(const Task& task, const Item& item) {
    // The original size comes first, then the size of a model clip, then the scales. A model that
    // is not found falls through to the scales.
    if (task.TargetMovieName == ORIGINAL) return {item.InitWidth, item.InitHeight};
    if (!task.TargetMovieName.empty())
        if (const Clip* model = task.FindClip(task.TargetMovieName)) return {model->width(), model->height()};
    // A scale of zero or less counts as 1: a width of 40 becomes 60 with 1.5 and stays 40 with 0.
    const auto factor = [](double given) { return given > 0 ? given : 1; };
    return {item.InitWidth * factor(task.ResizeScaleX), item.InitHeight * factor(task.ResizeScaleY)};
}

// True: it goes on frame by frame.
bool resize(Task& task, Clip* clip, const Size& target) {
    task.MovingClip = clip;
    task.ResizeWidth = task.TargetX = target.width;
    task.ResizeHeight = task.TargetY = target.height;
    task.CurrentX = clip->width();
    task.CurrentY = clip->height();
    // From 100 to 160 in 30 frames makes 2 per frame. With no frames given, the task's own deltas
    // are used.
    if (task.Frames > 0) {
        task.DeltaWidth = (target.width - task.CurrentX) / task.Frames;
        task.DeltaHeight = (target.height - task.CurrentY) / task.Frames;
    }
    const bool atOnce = task.SubType == RESIZE_DIRECT || Main::FastTesting;
    // A step of 0 means that this side takes its final size now. Width and height are judged
    // apart, so one may be done while the other still moves.
    task.DeltaX = atOnce ? 0 : stepTowards(target.width, task.CurrentX, task.DeltaWidth);
    task.DeltaY = atOnce ? 0 : stepTowards(target.height, task.CurrentY, task.DeltaHeight);
    if (task.DeltaX == 0) clip->setWidth(task.CurrentX = target.width);
    if (task.DeltaY == 0) clip->setHeight(task.CurrentY = target.height);
    if (task.DeltaX == 0 && task.DeltaY == 0) return false;
    // StepResize takes over from here. RESIZE_DIRECT never gets this far, as both its steps are 0.
    task.State = Task::PerFrame;
    return true;
}

void syncPosition(Clip* clip) {
    const Clip* place = clip->child("mcSincro");
    if (!place || !clip->parent()) return;
    // The marker's origin is carried to the stage and back into the parent's coordinates. In an
    // unscaled clip at (10, 0), a marker at (30, 5) moves the clip to (40, 5).
    const Point point = clip->parent()->toOwn(place->toStage({}));
    clip->setPosition(point.x, point.y);
}

// What is over at once
void changeAtOnce(const Task& task, Item& item, Clip* target) {
    const std::string& subtype = task.SubType;
    const bool on = task.val.flag();
    Clip* clip = item.mc;
    // STOP and PLAY act on the target, which may be just the mcGraph inside; the changes below act
    // on the whole clip or the item.
    if (subtype == STOP) setRunning(target, false);
    if (subtype == PLAY) setRunning(target, true);
    if (subtype == ALPHA) setPercentAlpha(clip, task.val);
    if (subtype == FLIP) flip(clip, task.ScaleSign);
    if (subtype == SYNC_POSITION) syncPosition(clip);
    if (subtype == RESTORE_VISUAL_PROPERTIES) item.RestoreVisual();
    if (subtype == BRING_TO_FRONT) clip->bringToTop();
    // Index 0 is the rearmost place in the parent.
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

void PerformItem(Task& task) {
    // On failure the task has already been finished, because of the `true`.
    if (!task.FindItemTarget(true)) return;
    Item& item = *task.Item;
    const ClipRef target = task.mcTarget;
    const bool shown = task.val.flag();
    // Showing what is already shown, or hiding what is hidden, touches neither the clip nor the
    // ground, but the disguises are still applied below.
    const bool changes = task.SubType != VISIBLE || item.mc->visible() != shown;
    // In this state the guess that takeChange made from the subtype alone gives way to one that
    // looks at the item itself.
    if (task.RefreshTerrainState == 1) task.pRefreshTerrain = changesTheGround(task);
    task.GroundIsDone = isOneOf(task.SubType, VISIBLE, BLOCK_BASE, UNBLOCK_BASE, ALWAYS_FORWARD,
                                ALWAYS_BACKWARD, ALWAYS_WALKABLE, BRING_TO_FRONT, ALPHA);
    // Must come before any change, while the base still covers the cells that it blocked.
    if (task.pRefreshTerrain && changes) releaseBase(task);

    if (task.SubType == DESCRIPTION) return PerformItemGraph(task);  // which finishes the task
    bool waits = false;
    if (task.SubType == GRAPH_LABEL) {
        PerformItemGraph(task);
        waits = task.AniMovieTarget && canWaitFor(task, task.AniMovieTarget);
    } else if (task.SubType == CHANGE_OWNER) {
        PerformChangeOwner(task);
    } else if (task.SubType == VISIBLE) {
        if (changes) showOrHide(task, item, shown);
        item.ApplyDisfraces();
    } else if (isPlayLabel(task.SubType) || isStopLabel(task.SubType)) {
        waits = moveToLabel(task, item, target);
    } else if (task.SubType == ALPHA && task.AlphaMode != DIRECT) {
        // When startFade or resize answers true, the task stays open and its step function
        // finishes it.
        if (startFade(task, item.mc)) return;
    } else if (isOneOf(task.SubType, RESIZE, RESIZE_DIRECT)) {
        if (resize(task, item.mc, targetSize(task, item))) return;
    } else {
        changeAtOnce(task, item, target);
        waits = task.SubType == PLAY && waitForCue(task, target);
    }
    if (!waits) task.Finish();
}

void StepResize(Task& task) {
    if (!task.MovingClip) return task.Finish();
    // Both sides are stepped before the test. Joined in one condition, the height would stand
    // still until the width was done.
    const bool thereX = step(task.CurrentX, task.DeltaX, task.TargetX);
    const bool thereY = step(task.CurrentY, task.DeltaY, task.TargetY);
    task.MovingClip->setWidth(task.CurrentX);
    task.MovingClip->setHeight(task.CurrentY);
    if (thereX && thereY) task.Finish();
    task.SortDepthsSoon();
}

// The clip plays by itself; what hangs on it follows.
void StepPlay(Task& task) {
    if (!task.CurrentMovie) return;
    if (task.SyncShadow)
        Engine::SyncSubMovieFrame(task.CurrentMovie->child("mcSombra"), task.CurrentMovie->find("mcGraph"));
    task.SortDepthsSoon();
    if (Item* item = itemOf(task.CurrentMovie)) item->UpdateGraphRect();
    // Passes PLAY_LABEL whatever the task, since only that subtype is watched.
    if (Item* item = itemOf(task.mcTarget)) refreshCostume(PLAY_LABEL, item);
}

void stepItem(Task& task) {
    if (task.SubType == RESIZE) return StepResize(task);
    // Besides resizing, fading is what PerformItem leaves to go on frame by frame.
    stepFade(task);
}

void watchItem(Task& task) {
    if (task.SubType == PLAY_LABEL) StepPlay(task);
}

void refreshLook(Task& task) {
    Item* item = task.Item;
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    // The hero is known by the name of his clip, as a character has one in each room. His face is
    // not renewed here, unlike that of other characters.
    const bool isHero = hero && item->mc && item->mc->name() == hero->name();  // in any scene
    if (item->IsCharacter && !isHero) task.ApplyExpression({}, false, item);
    // After a played label the owner is found from the clip that played.
    Item* changed = isPlayLabel(task.SubType) ? itemOf(task.mcTarget) : item;
    if (!changed ||
        !isOneOf(task.SubType, PLAY_LABEL, GOTOANDPLAYMC, STOP_LABEL, GOTOANDSTOPMC, STOP, PLAY, GRAPH_LABEL,
                 FLIP, RESIZE, RESIZE_DIRECT, SYNC_POSITION, RESTORE_VISUAL_PROPERTIES))
        return;
    changed->UpdateGraphRect();
    refreshCostume(task.SubType, changed);
}

// A segment that nobody waited for has come to its end. Its last frame may have brought other parts.
void stopItemLate(Task& task) {
    // The item is looked up again. `false` because the task is already over and must not be
    // finished a second time.
    if (!isPlayLabel(task.SubType) || !task.FindItemTarget(false)) return;
    setRunning(task.mcTarget, false);
    refreshLook(task);
}

void endItem(Task& task) {
    Item* item = task.Item;
    Clip* clip = task.CurrentMovie;
    // The graph's bounds and the costume are renewed first, before the front line is fitted.
    refreshLook(task);
    if (isOneOf(task.SubType, RESTORE_VISUAL_PROPERTIES, SYNC_POSITION, FLIP, RESIZE, RESIZE_DIRECT, SCALE))
        item->FitFrontLine();
    if (clip && isOneOf(task.SubType, STOP_LABEL, PLAY_LABEL, GOTOANDSTOPMC, GOTOANDPLAYMC, GRAPH_LABEL)) {
        Engine::SyncItemSubMovies(clip);
        const Clip* front = clip->child("mcFront");
        // A front with a single frame keeps its shape whatever the label, so it needs no new fit.
        if (front && front->frameCount() > 1) item->FitFrontLine();
    }
    if (clip && isOneOf(task.SubType, PLAY_LABEL, STOP_LABEL)) {
        Clip* shadow = clip->child("mcSombra");
        // Follows the same rule as chooseShadow, but only ever shows the shadow.
        if (shadow && !childOf(clip->find("mcGraph"), "mcSombra")) shadow->setVisible(true);
    }
    task.SortDepthsSoon();
    if (!clip) return;
    // The owner is read from the property that FindItemTarget stored on the clip.
    if (Item* owner = clip->get(property::ItemRef).as<Item>()) owner->HideHelpers();
}

void PerformEnableItem(Task& task) {
    if (Item* item = Engine::FindItem(task.ItemName, &task)) item->AddMouseListeners();
    task.Finish();
}

void PerformDisableItem(Task& task) {
    if (Item* item = Engine::FindItem(task.ItemName, &task))
        item->RemoveMouseListeners();
    else
        Main::Log("No existe el item:" + task.ItemName);
    task.Finish();
}

void takeChange(Task& task) {
    // Keeps the subtype as it was written, because FindItemTarget chooses SubType from it anew at
    // each run.
    task.ItemSubType = task.SubType;
    task.GraphLabel = task.val.text();
    if (task.SubType == DESCRIPTION) task.Messages = {task.val.text()};
    // These may give the item's base another place or shape.
    task.pRefreshTerrain =
        isPlayLabel(task.SubType) || isStopLabel(task.SubType) ||
        isOneOf(task.SubType, VISIBLE, RESIZE, RESIZE_DIRECT, SYNC_POSITION, RESTORE_VISUAL_PROPERTIES);
}

void takeItemName(Task& task) { task.ItemName = task.val.text(); }

}  // namespace

bool movesAsAWhole(const Item& item) {
    // A clip with an mcGraph and at most two frames changes through that graph alone; with three
    // frames it moves as a whole. The item must have a clip.
    return item.IsCharacter || !item.mc->find("mcGraph") || item.mc->frameCount() > 2;
}

bool Task::FindItemTarget(bool finishOnFailure) {
    // An empty wait mode means not waiting, which later comparisons rely on.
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
    // Lets code that has only the clip find its item, as endItem does.
    item->mc->set(property::ItemRef, item);
    // Chosen anew at each run, as the item may be another one each time.
    const bool whole = movesAsAWhole(*item);
    // For a character, STOP_LABEL becomes GOTOANDSTOPMC; for an item that changes through its
    // graph it stays as it is.
    SubType = whole ? subtypeForWholeClip(ItemSubType) : ItemSubType;
    const bool onClip = whole || isOneOf(SubType, VISIBLE, GOTOANDPLAYMC, GOTOANDSTOPMC);
    // An item that does not move as a whole is sure to have an mcGraph, since movesAsAWhole looked
    // for it.
    mcTarget = onClip ? item->mc.get() : item->mc->find("mcGraph");
    return true;
}

// DISABLE runs the same function as DISABLE_ITEM, but gets its item's name from the task's value,
// through takeItemName.
const TaskTypes itemTasks = {
    {.code = ITEM,
     .start = PerformItem,
     .step = stepItem,
     .watch = watchItem,
     .end = endItem,
     .late = stopItemLate,
     .made = takeChange,
     .needsItem = true},
    {.code = ENABLE_ITEM, .start = PerformEnableItem},
    {.code = DISABLE_ITEM, .start = PerformDisableItem},
    // No room uses this yet.
    {.code = DISABLE, .start = PerformDisableItem, .made = takeItemName},
};
