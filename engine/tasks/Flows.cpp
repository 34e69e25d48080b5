/*
 * Decides what runs next: joints, branches and launchers act within a flow, while the other tasks
 * start, end or delay whole flows. Those that start another flow find it by item and name, hand
 * over the TargetItem and DragItem of the flow they belong to, and have Engine::InitTasks run it.
 * A delay that does not launch beside the current flow leaves the next one in
 * Engine::FriendToLunch instead. The delay's frame counters also live in Engine, shared by all
 * flows.
 */
#include <algorithm>

#include "engine/flow/ConditionCodes.h"
#include "engine/flow/ConditionTests.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/Launch.h"
#include "engine/tasks/TaskType.h"

// Joints and branches of a flow, and the starts and ends of others.

namespace {

void PerformNop(Task& task) { task.Finish(); }

// Lost means that a term names a zone that is missing. It stops all tasks, where No just moves on
// to the next branch.
enum class Answer { No, Yes, Lost };

// Terms are joined by ";" and must all hold.
Answer evaluate(const Task& task, const TaskBranch& branch) {
    // The first term that fails settles the answer, so the terms after it are not tested.
    for (const std::string& term : Engine::Split(branch.Condition, ";")) {
        ConditionTest test(task, branch, term);
        if (!test.holds()) return test.zoneMissing ? Answer::Lost : Answer::No;
    }
    return Answer::Yes;
}

// Starts the target of the first branch whose condition holds.
void PerformCondition(Task& task) {
    for (size_t i = 0; i < task.Branches.size(); ++i) {
        const TaskBranch& branch = *task.Branches[i];
        // ELSE holds whenever it is reached, so branches placed after it are never tried.
        if (branch.Condition == ELSE) {
            Main::Log("Entra al ELSE");
        } else {
            const Answer answer = evaluate(task, branch);
            if (answer == Answer::Lost) {
                task.Finish();
                return Engine::StopAllTasks();
            }
            if (answer == Answer::No) continue;
            Main::Log("Se cumplió la condición(" + std::to_string(i) + ")= <" + branch.Condition + ">");
        }
        task.StartTaskByName(branch.Target);
        return task.Finish();
    }
    Main::Log(
        "FATAL ERROR !!!! No se lanzo ninguna tarea!!! Tal vez no hay una condicion ELSE en el "
        "condicional!!!!");
    // With no branch taken nothing is started, but the task still ends.
    task.Finish();
}

bool hasParent(const Task& task, const std::string& name) {
    const auto holds = [&name](const Texts& parents) {
        return std::find(parents.begin(), parents.end(), name) != parents.end();
    };
    return holds(task.ParentNames) || holds(task.FinishParentNames);
}

// All that follows it starts at once, whatever else it waits for.
void PerformLauncher(Task& task) {
    task.Finish();
    // A task does not know its followers. They are found by searching the flow for tasks that list
    // this ID among either kind of parent.
    for (const Task* next : task.Flow->Tasks)
        if (hasParent(*next, task.ID)) task.StartTaskByName(next->ID);
}

void takeTargets(Friend& flow, const Friend& from) {
    flow.TargetItem = from.TargetItem;
    flow.DragItem = from.DragItem;
}

void startBeside(Friend* flow, const Friend& starter) {
    // A free flow already under way keeps its own targets, so this is asked before InitTasks
    // starts it. The last argument there makes it run free. `flow` must not be null.
    if (!Engine::IsFreeFlowRunning(flow)) takeTargets(*flow, starter);
    Engine::InitTasks(flow, {}, nullptr, true);
}

// Gives null, after a log entry, when the item or its flow is not found; PerformDelay then still
// sets the delay.
Friend* friendToLaunch(const Task& task) {
    const std::string itemName = Engine::ExpandText(task.ItemName, &task).text();
    const std::string name = Engine::ExpandText(task.FriendToLunch, &task).text();
    const Item* item = Engine::FindItem(itemName, &task);
    Friend* flow = item ? item->FindFriend(name) : nullptr;
    if (!item)
        Main::Log("FATAL ERROR .....No se encontró el item: " + itemName + "!!!!!!!!!!!!!!!!!!!!!!");
    else if (!flow)
        Main::Log("FATAL ERROR .....No se encontró el Flujo: " + name + " para el item: " + itemName +
                  "!!!!!!!!!!!!!!!!!!!!!!");
    return flow;
}

void PerformFreeFlow(Task& task) {
    const Item* item = Engine::FindItem(task.ItemName, &task);
    Friend* flow = item ? item->FindFriend(task.FriendToLunch) : nullptr;
    const std::string complaint = "¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡FATAL ERROR!!!!!!! .... el ";
    if (!item) Main::Log(complaint + "item : " + task.ItemName + " no está definido");
    if (item && !flow) {
        Main::Log(complaint + "nombre del flujo : " + task.FriendToLunch + " no está definido");
        Main::Log("¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡REVISAR!!!!!!! .... el nombre del flujo : " + task.FriendToLunch +
                  " no está definido");
    }
    if (flow && task.SubType == START) startBeside(flow, *task.Flow);
    // Ending a flow that is not running does nothing.
    if (flow && task.SubType == END && Engine::IsFreeFlowRunning(flow)) Engine::FinishFriend(flow, true);
    task.Finish();
}

void takeDelay(Task& task) {
    constexpr int framesPerDelay = 15;  // a DELAY of 2 waits 30 frames
    task.DelayFrames = numberOr0(task.val) * framesPerDelay;
}

// ---- What no room uses yet ----

void PerformFinishMainFlow(Task& task) {
    task.Finish();
    // Without a main flow there is only a drag to cancel.
    if (Engine::curFlowFriend)
        Engine::StopAllTasks(Engine::curFlowFriend);
    else
        Inventario::cancelDrag();
}

void PerformJumpFlow(Task& task) {
    task.TargetItemName = upperCase(task.TargetItemName);
    task.TargetFlowName = upperCase(task.TargetFlowName);
    const Item* item = Engine::FindItem(task.TargetItemName, &task);
    Friend* next = item ? item->FindFriend(task.TargetFlowName) : nullptr;
    if (!next)
        Main::Log("FATAL ERROR .....No se encontró el Flujo: " + task.TargetFlowName +
                  " del item: " + task.TargetItemName);
    // The next flow runs free if this one does, which is read before this one is ended.
    const bool free = task.Flow->FreeFlow;
    task.Finish();
    // This flow ends even when the one to jump to was not found.
    Engine::FinishFriend(task.Flow);
    if (!next) return;
    // The targets are handed over before InitTasks, so the new flow has them from its first task,
    // which is StartTaskName.
    next->DragItem = task.Flow->DragItem;
    next->TargetItem = task.Flow->TargetItem;
    Engine::InitTasks(next, task.StartTaskName, nullptr, free);
}

}  // namespace

// A flow launched free starts right away, beside this one and without waiting for the delay.
// Otherwise it is only noted down in Engine.
void PerformDelay(Task& task) {
    if (Friend* flow = friendToLaunch(task)) {
        if (task.LaunchAsFreeFlow) {
            startBeside(flow, *task.Flow);
        } else {
            Engine::FriendToLunch = flow;
            // If the main flow has no target item, the noted flow keeps the targets it had.
            if (Engine::curFlowFriend && Engine::curFlowFriend->TargetItem) takeTargets(*flow, *task.Flow);
        }
    }
    // The count starts over, so a second delay replaces one still running and does not add to it.
    Engine::curFramesDelay = 0;
    Engine::TotalFramesDelay = task.DelayFrames;
    task.Finish();
}

const TaskTypes flowTasks = {
    {.code = NOP, .start = PerformNop, .onlyDecides = true},
    {.code = CONDITIONAL, .start = PerformCondition, .startsChildren = true, .onlyDecides = true},
    {.code = DELAY, .start = PerformDelay, .made = takeDelay},
    {.code = FREE_FLOW, .start = PerformFreeFlow},
    {.code = LUNCHER, .start = PerformLauncher},
    // No room uses these yet.
    {.code = FINISH_MAIN_FLOW, .start = PerformFinishMainFlow},
    {.code = JUMP_FLOW, .start = PerformJumpFlow},
};
