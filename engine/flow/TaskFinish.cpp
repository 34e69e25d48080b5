#include <algorithm>

#include "engine/flow/ClipTasks.h"
#include "engine/flow/Flows.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/flow/TaskTypes.h"
#include "engine/loop/AutoSave.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

bool isPlayTask(const Task& task) { return isOneOf(task.SubType, PLAY_LABEL, GOTOANDPLAYMC); }

void refreshItem(std::string_view event, Item* item) {
    item->UpdateGraphRect();
    refreshCostume(event, item);
}

// The friend has been started anew since this task ran: what its clip or sound reports belongs to the run
// before, and must not let the children start.
bool isFromLastRun(const Task& task) {
    return task.Type != EVENT && task.State == Task::Ready && task.StartFrame < 0;
}

// A task that doesn't wait has finished long before its clip comes to the end of the segment.
bool isLate(const Task& task) {
    const bool friendEnded = task.Flow->State == 0 && task.State != Task::Ready;
    return task.WaitMode == NO_WAIT && (task.State == Task::Finished || friendEnded);
}

void stopClip(Clip* clip) {
    if (clip) setRunning(clip, false);
}

// Whoever reports from outside the tick is the clip itself, a sound or a click. During the task's own start
// it may be the clip, too: when the label's first frame is also its last.
void stopReportingClip(const Task& task) {
    const bool plays = isPlayTask(task) || (task.SubType == GRAPH_LABEL && task.WaitMode == WAIT);
    if (!task.AniMovieTarget || !plays) return;
    if (task.WaitMode == WAIT ? !Engine::ProcessingExitFrame || task.State == Task::Ready
                              : !Engine::ProcessingExitFrame && Engine::NewVersion > task.StartFrame)
        stopClip(task.AniMovieTarget);
}

void refreshItemOf(Task& task) {
    Item* item = task.Item;
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    const bool isHero = hero && item && item->mc && item->mc->name() == hero->name();  // in any scene
    if (item && item->IsCharacter && !isHero) task.ApplyExpression({}, false, item);
    if (isPlayTask(task)) {
        if (Item* owner = itemOf(task.mcTarget)) refreshItem(PLAY_LABEL, owner);
    } else if (item && isOneOf(task.SubType, STOP_LABEL, GOTOANDSTOPMC)) {
        refreshItem(STOP_LABEL, item);
    } else if (item && isOneOf(task.SubType, STOP, RESTORE_VISUAL_PROPERTIES, SYNC_POSITION, FLIP, RESIZE,
                               RESIZE_DIRECT, PLAY, GRAPH_LABEL)) {
        refreshItem(task.SubType, item);
    }
}

void logEnd(const Task& task) {
    if (task.Type == EVENT) return;
    Main::Log((task.Flow->FreeFlow ? "######Finaliza la Tarea : " : "---Finaliza la Tarea : ") + task.ID);
}

void complete(Task& task) {
    logEnd(task);
    if (task.Type == XFILESTEXT) hide(Main::child("mcXFiles"));
    task.State = Task::Finished;
    if (Task* other = task.Flow->FindTask(task.ResetTaskOnFinish)) other->State = Task::Ready;
}

void takeEndPosition(Task& task) {
    if (task.Position.empty() || isOneOf(task.Type, SCENE, ORIENTATION, PANEL) || task.SubType == GOTO_SCENE)
        return;
    Item* character = task.ItemCharacter;
    Scene* scene = character ? character->Scene : Engine::curScene;
    if (scene) scene->StandCharacter(task.Position, character, true);
    task.SortDepthsSoon();
}

// The scheduler blocks the cells under the item's base again before the task counts as finished.
bool leavesGroundToScheduler(const Task& task) {
    if (!task.RefreshTerrain()) return false;
    return task.Type != ITEM || !isOneOf(task.SubType, VISIBLE, UNBLOCK_BASE, BLOCK_BASE, ALWAYS_BACKWARD,
                                         ALWAYS_FORWARD, ALWAYS_WALKABLE, BRING_TO_FRONT, ALPHA);
}

void hideHeroGraph() {
    Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    if (!hero) return;
    if (Clip* graph = hero->find("mcGraph"))
        graph->setVisible(false);
    else
        Main::Log(
            "FATAL ERROR .... El personaje:" + hero->name() +
                " ha perdido el graph. En algún frame se ha nombrado algún movie con : mcGraph, ejecute "
                "el comando: ScanGraph.jsfl",
            false, true);
}

void finish(Task& task, bool stopped) {
    if (isFromLastRun(task)) {
        if (isPlayTask(task)) stopClip(task.Type == MOVIE ? task.CurrentMovie : task.AniMovieTarget);
        return;
    }
    if (isOneOf(task.Type, FLAG, SCENE)) {
        Engine::NotifyEvent(task.Type, true);
        task.SortDepthsSoon();
    }
    if (task.Type == ITEM) {
        refreshItemOf(task);
        if (isPlayTask(task) && task.mcTarget && isLate(task)) {
            if (task.FindItemTarget(false)) stopClip(task.mcTarget);
            return;
        }
    }
    if (task.Type == FACEBOOK_SHARE) {
        Engine::ShareTask = nullptr;
        hide(Main::child("mcFacebookShare"));
        postponeAutoSave(60);
    }
    if (task.Type == MOVIE && task.SubType == PLAY_LABEL && isLate(task)) {
        if (task.FindMovie(false)) stopClip(task.CurrentMovie);
        return;
    }
    stopReportingClip(task);
    if (task.SubType == PLAY && taskOf(task.AniMovieTarget) == &task)
        setTask(task.AniMovieTarget, Engine::GlobalTask);  // it plays on, and reports no more

    if (task.WaitFramesAtEnd > 0 && task.State == Task::InPostDelay) {
        complete(task);
        task.OnFinishInput();
        return;
    }
    if (task.WaitFramesAtEnd > 0) {
        task.curWaitFramesAtEnd = 0;
        task.State = Task::InPostDelay;
    } else {
        complete(task);
    }
    if (task.Type == ITEM && !task.Item) {
        Main::Log("La tarea no se ejecutará porque el item no existe ... ");
        task.State = Task::Finished;
        return;
    }
    if (const TaskType* type = findTaskType(task.Type); type && type->end) type->end(task, stopped);
    if (!stopped || task.Type == ITEM || task.Type == MOVIE) takeEndPosition(task);
    if (leavesGroundToScheduler(task))
        task.State = task.WaitTerrainUntilFinish ? Task::WaitingForTerrain : Task::Running;
    hideHeroGraph();
    if (task.State == Task::Finished) task.OnFinishInput();
}

}  // namespace

void Task::Finish(bool stopped) {
    if (Type == GLOBAL_TASK) return;
    const bool gate = std::exchange(Engine::CanProcessExitFrame, false);  // no tick in between
    finish(*this, stopped);
    Engine::CanProcessExitFrame = gate;
}

void Task::OnFinishInput() {
    if (SkipFinishMouseFlags) return;
    if (UnblockMouseOnFinish) Engine::UnblockMouse();
    if (BlockMouseOnFinish) Engine::BlockMouse();
}

void Task::SortDepthsSoon() const {
    if (SortDepths) Engine::CheckVisibilityEnterFrame = true;
}
