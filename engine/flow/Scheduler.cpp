/*
 * Runs the flows frame by frame. ProcessFlows polls events, starts the queued friend if no main
 * one runs, then gives the running flows one pass each: tasks work, those whose parents are done
 * start, and the flow ends once it has stayed idle. Task states carry the work from frame to
 * frame. On a local run, a watch also ends flows or stops the engine when a task hangs.
 */
#include <algorithm>
#include <vector>

#include "engine/flow/Flows.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

namespace {

void countPostDelay(Task& task) {
    // The old count is compared: with WaitFramesAtEnd at 2 the calls see 0, 1 and 2, and the third
    // one finishes the task.
    if (task.curWaitFramesAtEnd++ >= task.WaitFramesAtEnd) task.Finish();
}

// The ground under the task's item takes one frame, and then its post-delay begins.
void refreshTerrain(Task& task) {
    // Asked first, so that a task which enters RefreshingTerrain below stays in it until the next
    // frame before the grid is redone.
    if (task.State == Task::RefreshingTerrain) {
        if (!task.ItemName.empty()) blockBaseAgain(Engine::FindItem(task.ItemName, &task));
        Engine::RefreshWalkGrid();
        task.curWaitFramesAtEnd = 0;
        task.State = task.WaitFramesAtEnd > 0 ? Task::InPostDelay : Task::Finished;
    } else if (task.State == (task.WaitTerrainUntilFinish ? Task::WaitingForTerrain : Task::Running)) {
        task.State = Task::RefreshingTerrain;
    }
}

// Each step sees the state in which the one before it has left the task.
void work(Task& task) {
    const TaskType& kind = *task.Kind;
    if (task.State == Task::PerFrame && kind.step) kind.step(task);
    if (task.State == Task::InPostDelay) countPostDelay(task);
    if (task.State == Task::Running && kind.watch) kind.watch(task);
    if (task.RefreshTerrain()) refreshTerrain(task);
}

bool isFinished(const Task* task) { return task && task->State == Task::Finished; }

bool anyFinishParentFinished(const Task& task) {
    for (size_t i = 0; i < task.FinishParents.size(); ++i) {
        if (isFinished(task.FinishParents[i])) return true;
        if (!task.FinishParents[i])
            Main::Log("La tarea:" + task.ID + " tiene declarado un Finish Parent que no ha sido definido: " +
                          task.FinishParentNames[i],
                      false, true);
    }
    return false;
}

bool parentsAllow(const Task& task) {
    if (anyFinishParentFinished(task)) return true;
    // all_of is true for an empty list, so without the first test a task with no parents would
    // start by itself. An undefined parent counts as unfinished and holds the task back.
    return !task.Parents.empty() && std::all_of(task.Parents.begin(), task.Parents.end(), isFinished);
}

void startIfReady(Task& task) {
    if (task.State != Task::Ready || task.IsStartTask) return;
    if (task.ParentMode != NORMAL && task.FinishParentNames.empty()) return;
    if (!parentsAllow(task)) return;
    // An earlier task may have ended the flow in this same pass, which sets State to 0 while the
    // loops in runFriend go on.
    if (task.Flow->State == 1)
        task.Start();
    else
        Main::Log("Se iba a lanzar la Tarea " + task.ID + " pero el flujo:" + task.Flow->Name +
                  " no está activo");
}

bool isBusy(const Task* task) {
    return task->State == Task::Running || task->State == Task::RefreshingTerrain ||
           task->State == Task::InPostDelay || task->State == Task::PerFrame;
}

void endIfIdle(Friend& flow) {
    if (std::any_of(flow.Tasks.begin(), flow.Tasks.end(), isBusy)) {
        flow.conFinalizado = 0;
    } else if (++flow.conFinalizado == 2) {
        // One idle frame is let pass, because a task that finishes as it starts can have a child
        // earlier in the list, whose turn comes only in the next pass. FinishFriend leaves the
        // count at 2, so a flow that was ended during the pass goes to 3 here and isn't ended
        // again.
        Engine::FinishFriend(&flow);
        Inventario::refreshBoxCaptions();
    }
}

// It has started, but nobody walks.
bool isStuckWalk(const Task& task) {
    return task.SubType == MOUSE && task.State == Task::Ready && task.StartFrame > 0 &&
           Engine::WalkingMovieCharacters.empty();
}

// A developer's run ends what hangs. False: the engine has been stopped.
bool watch(Task& task) {
    if (task.StartFrame <= 0 || task.State == Task::Finished || task.Kind->isAsked) return true;
    const auto abort = [&task](std::string_view reason) {
        Main::Log("********************");
        Main::Log(reason);
        Engine::FinishFriend(task.Flow);
        task.StartFrame = -1;
    };
    if (isStuckWalk(task)) {
        Engine::StopEngine();
        Inventario::setVisible(false);
        Engine::StopAllSounds();
        Engine::GameOver = true;
        Main::Log("Falló el juego en la escena: " + Engine::curScene->Name + std::string(48, '!'));
        Engine::SaveLog();
        return false;
    }
    if (task.AniMovieTarget && Engine::NewVersion - task.StartFrame > 1000)
        abort("*******La Tarea: " + task.ID + " no terminó se aborta el flujo");
    if (Engine::AbortFlowRequested) {
        abort("Se aborto el flujo por el boton auxiliar");
        Main::Log("*******La Tarea: " + task.ID + " sigue ejecutandose");
        Engine::AbortFlowRequested = false;
        Engine::RemoveMouseListenersEngine();
        Engine::StopEngine();
        return false;
    }
    return true;
}

bool runFriend(Friend& flow) {
    ++flow.PassedFrames;
    for (Task* task : flow.Tasks) {
        if (Main::isLocal() && !watch(*task)) return false;
        work(*task);
    }
    // A second loop, so that parents which finished in the first, wherever they stand in the list,
    // let their children start in the same frame.
    for (Task* task : flow.Tasks) startIfReady(*task);
    endIfIdle(flow);
    return true;
}

}  // namespace

void Engine::ProcessFlows() {
    if (!curScene) {
        Main::Log(
            "Al parecer la escena de arranque no tiene definidos characters o ninguno está como character "
            "inicial, por favor revisar");
        return StopEngine();
    }
    curScene->processVoices();
    TimerRunning = false;
    // While a friend is queued, even one still waiting out its delay, no event is polled, so none
    // can take its place.
    if (!FriendToLunch && runEventPass()) return;
    if (!curFlowFriend) LaunchPendingFriend();

    // Friends that start from here on wait for the next frame.
    std::vector<Friend*> running(FreeFlows.begin(), FreeFlows.end());
    // The main friend goes first. As the list is a copy, flows may leave FreeFlows while it is
    // walked.
    if (curFlowFriend) running.insert(running.begin(), curFlowFriend);
    for (Friend* flow : running)
        if (!runFriend(*flow)) return;
}

void Engine::CheckStuckWalk(std::string_view label) {
    // The size test also keeps front() from being called on an empty list.
    if (curFlowFriend && curFlowFriend->Tasks.size() == 1 && isStuckWalk(*curFlowFriend->Tasks.front()))
        Main::Log(std::string(label) + " SE ENCONTRO EL PROBLEMA EN LA ESCENA: " + curScene->Name);
}
