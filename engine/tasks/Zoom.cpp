/*
 * Carries out zoom tasks by moving and scaling a scene's clip, either in one go or spread over
 * frames. The start function finds the scene and frame, records the unzoomed size and scale, and
 * works out a target view. An immediate zoom is applied and finished there; otherwise the task
 * keeps the target and a step for each frame, which the step function applies until the target is
 * reached. Both ways end by storing the view in the scene.
 */
#include "engine/flow/Task.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// A zoom enlarges the clip of a scene until one of its children, the zoom frame, fills the stage.

namespace {

struct View {
    double x = 0, y = 0, scaleX = 1, scaleY = 1;
};

View viewOf(const Clip& clip) { return {clip.x(), clip.y(), clip.scaleX(), clip.scaleY()}; }

void setView(Clip& clip, const View& view) {
    clip.setPosition(view.x, view.y);
    clip.setScaleX(view.scaleX);
    clip.setScaleY(view.scaleY);
}

View homeOf(const Scene& scene) { return {scene.HomeX, scene.HomeY, scene.HomeXScale, scene.HomeYScale}; }

// Leaves the room as it is.
View zoomedTo(Clip& room, const Clip& frame) {
    // The enlarged scale is set for a moment so that the frame's corner can be read where it would
    // then lie, and the old view is put back before returning. A frame a quarter as wide as the
    // stage gives a factor of 4.
    const View before = viewOf(room);
    const double factor = stage::Stage::width / frame.bounds(Main::Root).width;
    setView(room, {before.x, before.y, before.scaleX * factor, before.scaleY * factor});
    const Point corner = frame.toStage({});
    // Shifts the room by the corner's distance from the stage origin: with x at 10 and the corner
    // at -300, the new x is 310.
    const View zoomed{before.x - corner.x, before.y - corner.y, room.scaleX(), room.scaleY()};
    setView(room, before);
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
    // A zoom from within a zoom must not overwrite the home scale with an enlarged one.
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
    // Steps are current minus target, to be subtracted: from x 100 to 40 in 30 frames is 2 a
    // frame. ZoomFrames is above zero here, since other values are handled at once.
    task.DeltaX = (room.x() - target.x) / task.ZoomFrames;
    task.DeltaY = (room.y() - target.y) / task.ZoomFrames;
    task.DeltaXScale = (room.scaleX() - target.scaleX) / task.ZoomFrames;
    task.DeltaYScale = (room.scaleY() - target.scaleY) / task.ZoomFrames;
    task.CurZoomFrame = 0;
    task.State = Task::PerFrame;
}

void PerformZoom(Task& task) {
    const bool reset = task.SubType == RESET || task.SubType == TWEEN_RESET;
    const bool atOnce =
        task.SubType == RESET || task.SubType == DIRECT || Main::FastTesting || task.ZoomFrames <= 0;
    task.Scene = task.SceneName.empty() ? Engine::curScene : Engine::FindScene(task.SceneName);
    if (!task.Scene || !task.Scene->Movie) return task.Finish();
    Clip& room = *task.Scene->Movie;
    const Clip* frame = room.child(Engine::ExpandText(task.MovieName, &task).text());
    // A reset needs no frame. For a zoom, this check protects the dereference and the division by
    // the width in zoomedTo.
    if (!reset && (!frame || frame->bounds(Main::Root).width <= 0)) {
        Main::Log("FATAL ERROR: No se encontró el movie zoom: " + task.MovieName);
        return task.Finish();
    }

    task.MovingClip = task.Scene->Movie;
    // Must precede homeOf, which reads the scale stored here.
    noteZoom(*task.Scene, !reset);
    if (atOnce) {  // measured from the unzoomed view
        View home = homeOf(*task.Scene);
        if (task.Scene != Engine::curScene) home.y = room.y();  // it may be out of sight
        setView(room, home);
    }
    const View target = reset ? homeOf(*task.Scene) : zoomedTo(room, *frame);
    if (!atOnce) return startTween(task, target);
    if (!reset) setView(room, target);
    keepView(*task.Scene);
    // The clip of another scene kept its own y above, so the home y is stored for it separately.
    if (reset) task.Scene->CurrentY = task.Scene->HomeY;
    task.Finish();
}

void StepZoom(Task& task) {
    if (!task.MovingClip || !task.Scene) return task.Finish();  // a damaged game
    Clip& room = *task.MovingClip;
    if (++task.CurZoomFrame < task.ZoomFrames)
        return setView(room, {room.x() - task.DeltaX, room.y() - task.DeltaY,
                              room.scaleX() - task.DeltaXScale, room.scaleY() - task.DeltaYScale});
    // The last frame sets the target itself, so rounding in the steps leaves no trace.
    setView(room, {task.TargetX, task.TargetY, task.TargetXScale, task.TargetYScale});
    keepView(*task.Scene);
    task.Finish();
}

}  // namespace

const TaskTypes zoomTasks = {
    {.code = ZOOM, .start = PerformZoom, .step = StepZoom},
};
