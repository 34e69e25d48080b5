#include <algorithm>
#include <vector>

#include "engine/flow/Flows.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Flights.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr double almost = 1e-6;  // ten steps of 0.1 make 1

bool isPlayTask(const Task& task) {
    return task.Type == ITEM && (task.SubType == PLAY_LABEL || task.SubType == GOTOANDPLAYMC);
}

void countPostDelay(Task& task) {
    if (task.curWaitFramesAtEnd < task.WaitFramesAtEnd) {
        ++task.curWaitFramesAtEnd;
    } else {
        task.curWaitFramesAtEnd = 0;
        task.Finish();
    }
}

double fadeStep(std::string_view speed) {
    if (speed == SLOW) return 0.05;
    if (speed == SUPER_SLOW) return 0.02;
    if (speed == ULTRA_SLOW) return 0.01;
    if (speed == FAST) return 0.15;
    if (speed == SUPER_FAST) return 0.25;
    return 0.1;
}

void fadeScenes(Task& task) {
    Clip* old = Engine::PrevScene ? Engine::PrevScene->Movie : nullptr;
    Clip* shown = Engine::curScene->Movie;
    if (!old || old == shown || old->alpha() <= almost) {
        putPreviousSceneAway();
        return task.Finish();
    }
    const double step = fadeStep(task.FadeSpeed);
    old->setAlpha(old->alpha() - step);
    shown->setAlpha(shown->alpha() + step);
    if (shown->alpha() < 1 - almost) return;
    shown->setAlpha(1);
    shown->setVisible(true);
    old->setAlpha(0);
}

void changeScene(Task& task) {
    if (task.Fade && Engine::SceneTransitions)
        fadeScenes(task);
    else
        task.Finish();
}

// The ground under the task's item takes one frame, and then its post-delay begins.
void refreshTerrain(Task& task) {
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
    if (task.Type == SOUND && task.SubType == SYNC && task.State == Task::Running) task.WatchSound();
    if (task.State == Task::PerFrame) task.Process();
    if (task.State == Task::Running && isPlayTask(task)) task.Process();
    if (task.State == Task::InPostDelay) countPostDelay(task);
    if (task.State == Task::Running && task.Type == SCENE) changeScene(task);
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
    return !task.Parents.empty() && std::all_of(task.Parents.begin(), task.Parents.end(), isFinished);
}

void startIfReady(Task& task) {
    if (task.State != Task::Ready || task.IsStartTask) return;
    if (task.ParentMode != NORMAL && task.FinishParentNames.empty()) return;
    if (!parentsAllow(task)) return;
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

// What was dropped met a condition, and that was all.
bool wasDroppedInVain(const Friend& flow) {
    const auto changesNothing = [](const Task* task) {
        return task->State == Task::Ready || task->Type == CONDITIONAL || task->Type == NOP;
    };
    return flow.DragItem && flow.DragItem->Tipo == "W" &&
           std::all_of(flow.Tasks.begin(), flow.Tasks.end(), changesNothing);
}

void endIfIdle(Friend& flow) {
    if (std::any_of(flow.Tasks.begin(), flow.Tasks.end(), isBusy)) {
        flow.conFinalizado = 0;
    } else if (++flow.conFinalizado == 2) {
        if (wasDroppedInVain(flow)) Flights::refuse(*flow.DragItem);
        Engine::FinishFriend(&flow);
        Inventario::refreshBoxCaptions();
    }
}

// It has started, but nobody walks.
bool isStuckWalk(const Task& task) {
    return task.Type == WALK && task.SubType == MOUSE && task.State == Task::Ready && task.StartFrame > 0 &&
           Engine::WalkingMovieCharacters.empty();
}

// A developer's run ends what hangs. False: the engine has been stopped.
bool watch(Task& task) {
    if (task.StartFrame <= 0 || task.State == Task::Finished || task.Type == EVENT) return true;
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
    if ((task.Type == ITEM || task.Type == MOVIE) && Engine::NewVersion - task.StartFrame > 1000)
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
    for (Task* task : flow.Tasks) startIfReady(*task);
    endIfIdle(flow);
    return true;
}

bool goesDirectly(const Task* task) { return task->Type == WALK && task->Teleport.value_or(false); }

// Whoever leaves by an exit is put there at once, and must not be seen there: all that happens until he is in
// the next room happens in one frame, also when that room's own friend takes him there.
bool runMainFriend() {
    constexpr int roundsAtMost = 12;
    const Scene* room = Engine::curScene;
    bool leaves = false;
    for (int round = 0; round < roundsAtMost && Engine::curFlowFriend; ++round) {
        Friend& flow = *Engine::curFlowFriend;
        if (!runFriend(flow)) return false;
        leaves = leaves || std::any_of(flow.Tasks.begin(), flow.Tasks.end(), goesDirectly);
        const bool waits = std::any_of(flow.Tasks.begin(), flow.Tasks.end(),
                                       [](const Task* task) { return isBusy(task) && !goesDirectly(task); });
        if (!leaves || waits || Engine::curScene != room) break;
    }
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
    if (!FriendToLunch && runEventPass()) return;
    if (!curFlowFriend) LaunchPendingFriend();

    // Friends that start from here on wait for the next frame.
    std::vector<Friend*> running(FreeFlows.begin(), FreeFlows.end());
    if (curFlowFriend) running.insert(running.begin(), curFlowFriend);
    for (Friend* flow : running)
        if (!(flow == curFlowFriend ? runMainFriend() : runFriend(*flow))) return;
}

void Engine::CheckStuckWalk(std::string_view label) {
    if (curFlowFriend && curFlowFriend->Tasks.size() == 1 && isStuckWalk(*curFlowFriend->Tasks.front()))
        Main::Log(std::string(label) + " SE ENCONTRO EL PROBLEMA EN LA ESCENA: " + curScene->Name);
}

void blockBaseAgain(Item* item) {
    if (!item || !item->mc || !item->mc->visible() || item->AlwaysWalkable) return;
    if (Engine::curScene && item == Engine::curScene->CurCharacterItem) return;
    if (item->MovieCharacter && item->MovieCharacter->swWalking) return;
    Engine::BlockItemBase(item->Scene, item, true, true);
}

void refreshCostume(std::string_view event, Item* item) {
    if (item->IsCharacter)
        Engine::NotifyEvent(event, false, item->MovieCharacter);
    else
        Engine::NotifyEvent(event, false, nullptr, item);
}

void putPreviousSceneAway() {
    Scene* old = Engine::PrevScene;
    if (old && old->Movie && old != Engine::curScene) {
        old->saveView();
        old->Movie->setVisible(false);
        old->Movie->setAlpha(0);
    }
    if (!Engine::curScene || !Engine::curScene->Movie) return;
    Engine::curScene->Movie->setVisible(true);
    Engine::curScene->Movie->setAlpha(1);
}
