/*
 * Starts a friend as the main flow or as a free one. InitTasks first turns away what can't start
 * and swaps in the allowed item's friend where a restriction holds; then it picks the start task,
 * resets the flow, registers it and starts that task. LaunchPendingFriend feeds it the queued
 * friend, and the list of free flows tells which friends run beside the main one.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/state/Engine.h"

namespace {

// While an item restriction holds, the friends of all other items are replaced by one of the item's own.
bool isRestricted(const Friend& flow, const Item* allowed) {
    // A friend without an item has the empty id. If the allowed item wasn't found, only the
    // exceptions escape the restriction.
    const std::string_view owner = flow.Item ? std::string_view(flow.Item->ID) : std::string_view();
    return !Engine::MatchRestrictionException(owner) && !(allowed && allowed->ID == owner);
}

bool startsFromInventory(const Friend& flow) {
    return flow.TargetItem && flow.TargetItem->InInventory && !(flow.Item && flow.Item->Tipo == "D");
}

void reset(Friend& flow) {
    flow.FinishedTasks = 0;
    flow.LastWalkTask = false;
    flow.conFinalizado = 0;
    for (Task* task : flow.Tasks) {
        task->State = Task::Ready;
        task->StartFrame = -1;
    }
}

}  // namespace

void Engine::InitTasks(Friend* flow, std::string_view startTaskName, Item* target, bool free) {
    if (!flow) return Main::Log("Se intentó invocar a InitTasks con Friend=undefined");
    if (!free && curFlowFriend)
        return Main::Log(
            "Hay un main flow en curso, salimos y dejamos que se cumplan las tareas del flow actual: " +
            curFlowFriend->Name);

    if (RestrictionTask) {
        const Item* allowed = FindItem(RestrictionTask->ItemName, RestrictionTask);
        if (isRestricted(*flow, allowed)) {
            Main::Log("Se lanza el flujo alternativo de Restricción porque el item: " +
                      (flow->Item ? flow->Item->ID : "") + " está restringido");
            // The start name, target and free flag aren't passed on, so the substitute for a free
            // flow is a main flow and is turned away while another main one runs.
            return InitTasks(allowed ? allowed->FindFriend(RestrictionTask->FriendToLunch) : nullptr);
        }
    }
    if (FriendToLunch && FriendToLunch->Name == flow->Name) FriendToLunch = nullptr;
    if (flow == curFlowFriend || IsFreeFlowRunning(flow))
        return Main::Log("El flujo: " + flow->Name + " ya está en curso, no se inicia otra vez");

    const bool byName = !startTaskName.empty();
    const bool fromInventory = !byName && startsFromInventory(*flow);
    Task* start = byName          ? flow->FindTask(startTaskName)
                  : fromInventory ? flow->StartInvTask
                                  : flow->StartTask;
    // Only a missing StartTask is refused. With an unknown name or no StartInvTask the flow still
    // begins, and if no task gets busy it ends after two idle frames.
    if (!start && !byName && !fromInventory)
        return Main::Log("CRITICAL ERROR!!!!!! NO SE HA DEFINIDO NINGUNA TAREA <START> PARA EL FLUJO: " +
                         flow->Name);

    Main::Log((free ? "==========================Se inicia el Flujo Libre: "
                    : "%%%%%%%%%%%%%%%%%%%%%%%%%%Se inicia el flujo: ") +
              flow->Name + (target ? " sobre :" + target->ID : ""));

    reset(*flow);
    if (!byName) flow->PassedFrames = 0;
    flow->FreeFlow = free;
    flow->State = 1;
    if (free) {
        AddFreeFlow(flow);
    } else {
        BlockMouse();
        if (flow->LockInput) lockInput(true);
        // Set before the start task runs, since that may already end the flow; finding it null
        // afterwards is how the cancelled start below is noticed.
        curFlowFriend = flow;
    }
    if (start) start->Start();

    if (free || curFlowFriend) return;
    if (!GameOver) Main::Log("El flujo se cancelo ni bien se inicio, pudo ser por un punto no caminable");
    Inventario::hideCaptionsOnRelease();
}

// It leaves the queue as it starts. One that can't start yet waits for its time once more.
void Engine::LaunchPendingFriend() {
    if (!FriendToLunch || curFramesDelay < TotalFramesDelay) return;
    curFramesDelay = 0;
    InitTasks(FriendToLunch);
}

void Engine::AddFreeFlow(Friend* flow) { FreeFlows.add(flow); }
void Engine::RemoveFreeFlow(Friend* flow) { FreeFlows.remove(flow); }
bool Engine::IsFreeFlowRunning(Friend* flow) { return FreeFlows.contains(flow); }
