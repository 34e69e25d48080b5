/*
 * Moves and scales a scene's clip until a child clip spans the stage, or back to the home view,
 * and also turns characters towards what they watch. PerformZoom works out the target view and
 * either shows it at once or leaves it to StepZoom, which moves the room a little in each frame.
 * Either way the view reached is stored in the scene's Current fields before the task finishes.
 */
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// A zoom enlarges the clip of a scene until one of its children, the zoom frame, fills the stage.

namespace {

struct View {
    double x = 0, y = 0, scaleX = 1, scaleY = 1;
};

View viewOf(const Clip& clip) { return {clip.x(), clip.y(), clip.scaleX(), clip.scaleY()}; }

void show(Clip& clip, const View& view) {
    clip.setPosition(view.x, view.y);
    clip.setScaleX(view.scaleX);
    clip.setScaleY(view.scaleY);
}

View homeOf(const Scene& scene) { return {scene.HomeX, scene.HomeY, scene.HomeXScale, scene.HomeYScale}; }

// Leaves the room as it is.
View zoomedTo(Clip& room, const Clip& frame) {
    // The room is scaled for a trial, the place of the frame's origin is measured, and the room is
    // shifted back by that much. On a stage 800 wide, a frame 400 wide gives the factor 2; if its
    // origin then lies at 300,100 with the room at 0,0, the target is -300,-100. Width alone sets
    // the factor, so the proportions stay.
    const View before = viewOf(room);
    const double factor = stage::Stage::width / frame.bounds(Main::Root).width;
    show(room, {before.x, before.y, before.scaleX * factor, before.scaleY * factor});
    const Point corner = frame.toStage({});
    const View zoomed{before.x - corner.x, before.y - corner.y, room.scaleX(), room.scaleY()};
    show(room, before);
    return zoomed;
}

// Screens and pauses come back to this view.
void keepView(Scene& scene) {
    const View view = viewOf(*scene.Movie);
    scene.CurrentX = view.x;
    scene.CurrentY = view.y;
    scene.CurrentXScale = view.scaleX;
    scene.CurrentYScale = view.scaleY;
}

void noteZoom(Scene& scene, bool in) {
    // Only the step from unzoomed to zoomed records these values. A second zoom in would otherwise
    // take the enlarged room for the home scale, and a reset would come back to the wrong size.
    if (in && !scene.InZoom) {
        scene.Width = scene.Movie->width();
        scene.Height = scene.Movie->height();
        scene.HomeXScale = scene.Movie->scaleX();
        scene.HomeYScale = scene.Movie->scaleY();
    }
    scene.InZoom = in;
}

void startTween(Task& task, const View& target) {
    const Clip& room = *task.MovingClip;
    task.TargetX = target.x;
    task.TargetY = target.y;
    task.TargetXScale = target.scaleX;
    task.TargetYScale = target.scaleY;
    // The deltas are present minus target, so StepZoom subtracts them: from x 0 to -300 in 30
    // frames DeltaX is 10 and the first step leads to -10. ZoomFrames is above zero here, because
    // PerformZoom handles the other case at once.
    task.DeltaX = (room.x() - target.x) / task.ZoomFrames;
    task.DeltaY = (room.y() - target.y) / task.ZoomFrames;
    task.DeltaXScale = (room.scaleX() - target.scaleX) / task.ZoomFrames;
    task.DeltaYScale = (room.scaleY() - target.scaleY) / task.ZoomFrames;
    task.CurZoomFrame = 0;
    task.State = Task::PerFrame;
}

// Who watches

Item* findWatcher(const Task& task) {
    // The clip's name goes before the character's name, and the scene's current character is taken
    // only when both are empty. A name that finds nobody isn't replaced by him.
    const Scene* current = Engine::curScene;
    if (!task.CharacterMovieName.empty())
        return itemOf(childOf(current ? current->Movie : nullptr, task.CharacterMovieName));
    if (!task.CharacterName.empty()) return Engine::FindItem(task.CharacterName, &task);
    return current ? current->CurCharacterItem : nullptr;
}

// The side to which he looks, empty when there is nothing to look at
std::string findSide(const Task& task, const Item& watcher) {
    if (task.SubType == ITEM) {
        const Item* target = Engine::FindItem(task.ItemName, &task);
        return target && target->mc ? Engine::GetFacingToTarget(watcher.mc, target) : "";
    }
    Clip* target = nullptr;
    if (task.SubType == MOVIE) target = task.FindClip(task.MovieName);
    if (task.SubType == CHARACTER) {
        target = childOf(watcher.Scene->Movie, task.TargetCharacterMovieName);
        // Where the character has an mcBase, the side is judged by that and not by the whole clip.
        if (Clip* base = childOf(target, "mcBase")) target = base;
    }
    return target ? Engine::GetFacingToTarget(watcher.mc, target) : "";
}

}  // namespace

void Task::PerformZoom() {
    const bool reset = SubType == RESET || SubType == TWEEN_RESET;
    const bool atOnce = SubType == RESET || SubType == DIRECT || Main::FastTesting || ZoomFrames <= 0;
    Scene = SceneName.empty() ? Engine::curScene : Engine::FindScene(SceneName);
    if (!Scene || !Scene->Movie) return Finish();
    Clip& room = *Scene->Movie;
    const Clip* frame = room.child(Engine::ExpandText(MovieName, this).text());
    // zoomedTo divides by this width, so an empty frame must stop here. A reset goes to the home
    // view and needs no frame.
    if (!reset && (!frame || frame->bounds(Main::Root).width <= 0)) {
        Main::Log("FATAL ERROR: No se encontró el movie zoom: " + MovieName);
        return Finish();
    }

    MovingClip = Scene->Movie;
    // This has to come before the room is moved or scaled, since it reads the home scale from the
    // clip itself.
    noteZoom(*Scene, !reset);
    if (atOnce) {  // measured from the unzoomed view
        View home = homeOf(*Scene);
        if (Scene != Engine::curScene) home.y = room.y();  // it may be out of sight
        show(room, home);
    }
    const View target = reset ? homeOf(*Scene) : zoomedTo(room, *frame);
    if (!atOnce) return startTween(*this, target);
    if (!reset) show(room, target);
    keepView(*Scene);
    // For a scene other than the current one, the room kept its present y above, and keepView has
    // just copied that. The stored view needs the home y instead.
    if (reset) Scene->CurrentY = Scene->HomeY;
    Finish();
}

void Task::StepZoom() {
    if (!MovingClip || !Scene) return Finish();  // a damaged game
    Clip& room = *MovingClip;
    // With ZoomFrames 3, two calls move by the deltas and the third sets the target exactly, so
    // rounding errors don't add up in the final view.
    if (++CurZoomFrame < ZoomFrames)
        return show(room, {room.x() - DeltaX, room.y() - DeltaY, room.scaleX() - DeltaXScale,
                           room.scaleY() - DeltaYScale});
    show(room, {TargetX, TargetY, TargetXScale, TargetYScale});
    keepView(*Scene);
    Finish();
}

void Task::PerformWatch() {
    ::Item* watcher = findWatcher(*this);
    // An empty side means no watcher or nothing to look at; stance and expression then stay as
    // they are, but the task still finishes.
    const std::string side = watcher && watcher->mc && watcher->Scene ? findSide(*this, *watcher) : "";
    if (!side.empty()) {
        watcher->Scene->StandCharacter(side, watcher, true);
        ApplyExpression({}, false, watcher);
    }
    Finish();
    SortDepthsSoon();
}

void Task::PerformChangeOwner() {
    Item->Owner = val.text();
    if (RefreshInventoryOnOwner) Inventario::refresh();
}
