/*
 * Polls the event tasks of the scenes in EventScenes and carries out the commands that switch such
 * tasks on or off. An enabling command only marks the task, and a later poll acts on the mark;
 * disabling also happens at once. The pass ends at the first task that fires, so those after it
 * wait for a later frame.
 */
#include "engine/flow/Task.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

namespace {

// True when the event has fired.
bool poll(Task& task) {
    if (task.OnlyInOwnScene && task.ParentScene != Engine::curScene) return false;
    if (task.HasEnableAction)
        task.EnableEventTask();
    else if (task.HasDisableAction)
        task.DisableEventTask();
    if (!task.Waiting) return false;

    const bool isTimer = task.SubType == TIMER;
    if (task.OnlyWithoutMainFlow && Engine::curFlowFriend && !task.InRunFlows()) {
        if (isTimer) task.Start(true);  // it counts, but can't fire
        return false;
    }
    task.State = Task::Ready;
    if (isTimer) Engine::TimerRunning = true;
    task.Start();
    // Taking the code out as it is read keeps one firing from being counted again at the next
    // poll.
    return std::exchange(task.CheckCode, 0) == 5;
}

}  // namespace

bool runEventPass() {
    for (Scene* scene : Engine::EventScenes)
        for (Task* task : scene->EventTasks)
            if (poll(*task)) return true;
    return false;
}

bool Engine::CheckEventTaskAction(std::string_view action) {
    if (action.empty()) return false;  // as most switches are
    for (Scene* scene : EventScenes) {
        for (Task* task : scene->EventTasks) {
            if (task->EnableAction == action) {
                task->HasEnableAction = true;
                return true;
            }
            if (task->DisableAction == action) {
                task->HasEnableAction = false;  // off means off, also when it was only just switched on
                task->HasDisableAction = true;
                task->DisableEventTask();
                return true;
            }
        }
    }
    return false;
}
