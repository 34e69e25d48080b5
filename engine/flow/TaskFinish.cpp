#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/ClipTasks.h"
#include "engine/tasks/TaskType.h"

namespace {

// A task that doesn't wait has finished long before its clip comes to the end of the segment. Its pause goes
// on until the scheduler has counted it.
bool isLate(const Task& task) {
    if (task.WaitMode != NO_WAIT) return false;
    const bool friendEnded = task.Flow->State == 0 && task.State != Task::Ready;
    const bool pauses = task.State == Task::InPostDelay && task.curWaitFramesAtEnd <= task.WaitFramesAtEnd;
    return task.State == Task::Finished || friendEnded || pauses;
}

void complete(Task& task) {
    if (!task.Kind->isAsked)
        Main::Log((task.Flow->FreeFlow ? "######Finaliza la Tarea : " : "---Finaliza la Tarea : ") + task.ID);
    task.State = Task::Finished;
    if (Task* other = task.Flow->FindTask(task.ResetTaskOnFinish)) other->State = Task::Ready;
}

void takeEndPosition(Task& task) {
    if (task.Position.empty() || task.Kind->turnsByItself) return;
    Item* character = task.ItemCharacter;
    Scene* scene = character ? character->Scene : Engine::curScene;
    if (scene) scene->StandCharacter(task.Position, character, true);
    task.SortDepthsSoon();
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
    const TaskType& kind = *task.Kind;
    // What a clip or sound reports of the run before must not let the children of this one start.
    if (task.HasNotRunYet() || (kind.late && isLate(task))) {
        if (kind.late) kind.late(task);
        return;
    }
    letClipGo(task);

    const bool waited = task.State == Task::InPostDelay;
    if (task.WaitFramesAtEnd > 0 && !waited) {
        task.curWaitFramesAtEnd = 0;
        task.State = Task::InPostDelay;
    } else {
        complete(task);
    }
    if (waited) return task.OnFinishInput();
    if (kind.needsItem && !task.Item) {
        Main::Log("La tarea no se ejecutará porque el item no existe ... ");
        task.State = Task::Finished;
        return;
    }
    if (kind.end) kind.end(task);
    if (!stopped) takeEndPosition(task);
    // The scheduler blocks the cells under the item's base again before the task counts as finished.
    if (task.RefreshTerrain() && !task.GroundIsDone)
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
