/*
 * Ends flows, either by just winding one up or by first stopping what its tasks have going on.
 * StopAllTasks finishes the scene change, screen, panel, dialog and menu tasks that belong to the
 * flow and then calls FinishFriend, which resets the flow's state and frees the main or free place
 * it held. FinishFriend with stop set goes round through StopAllTasks and is called back with stop
 * unset, so the detour is made once.
 */
#include "engine/debug/DebugView.h"
#include "engine/flow/Flows.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/Walking.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/tasks/TaskType.h"

namespace {

bool isRunning(Friend* flow) { return flow == Engine::curFlowFriend || Engine::IsFreeFlowRunning(flow); }

void warnOfClipsThatPlayUnseen() {
    for (const Item* item : Engine::Items)
        if (item->Scene != Engine::curScene && isPlaying(item->mc))
            Main::Log("WARNING!!: El movie: " + item->mc->name() +
                      " sigue animado en la escena oculta: " + (item->Scene ? item->Scene->Name : ""));
}

void breakOffSteps(const Friend& flow) {
    for (Task* task : flow.Tasks)
        if (task->State == Task::PerFrame && task->Kind->breakOff) task->Kind->breakOff(*task);
}

void hidePanel(const Friend& flow) {
    // A reference, so that clearing it below clears the engine's own pointer. After closePanel has
    // run it is already null, and the popup isn't hidden twice.
    Task*& panel = flow.FreeFlow ? Engine::PanelTaskFreeFlow : Engine::PanelTask;
    if (!panel || panel->Flow != &flow) return;
    Main::Log(flow.FreeFlow ? "2.El panel actual pertenece al flujo que se termina"
                            : "1.El panel actual pertenece al flujo que se termina");
    Engine::HidePopUp(PANEL, flow.FreeFlow);
    panel = nullptr;
}

// The queued friend starts only when all that is to stop has stopped, else it would be stopped as well.
class QueueHeldBack {
  public:
    ~QueueHeldBack() {
        // A friend queued while things were being stopped keeps the place, and the held one is
        // dropped. The launch is tried only if a main friend was running at the start and has
        // ended since.
        if (!Engine::FriendToLunch) Engine::FriendToLunch = queued_;
        if (main_ && !Engine::curFlowFriend) Engine::LaunchPendingFriend();
    }

  private:
    Friend* main_ = Engine::curFlowFriend;
    Friend* queued_ = std::exchange(Engine::FriendToLunch, nullptr);
};

void closePanel(Task*& panel, bool second) {
    panel->Finish();
    panel = nullptr;
    Main::Log("HidePopUp desde STOPALLTASKS");
    Engine::HidePopUp(PANEL, second);
}

}  // namespace

void Engine::FinishFriend(Friend* flow, bool stop) {
    if (!flow) flow = curFlowFriend;
    // A flow that has already ended is left alone, so ending it twice does nothing.
    if (!flow || !isRunning(flow)) return;
    if (stop) return StopAllTasks(flow);  // which comes back here

    const bool free = flow->FreeFlow;
    Main::Log((free ? "==========================Termino el Flujo Libre: "
                    : "%%%%%%%%%%%%%%%%%%%%%%%%%%Termino el flujo: ") +
              flow->Name + (flow->TargetItem ? " sobre " + flow->TargetItem->ID : ""));
    if (!free && Main::isLocal()) warnOfClipsThatPlayUnseen();
    if (!free && DebugView::ShowDebugMap() && DebugView::ShowMapAtFlowEnd) ShowWalkGrid();

    breakOffSteps(*flow);
    hidePanel(*flow);
    Inventario::ItemRolled = nullptr;
    flow->LastWalkTask = false;
    if (flow->LockInput) lockInput(false);
    flow->State = 0;
    flow->conFinalizado = 2;
    if (free) {
        RemoveFreeFlow(flow);
    } else {
        // InitTasks turns a main friend away while curFlowFriend is set, and blocks the mouse for
        // the one it starts, so both are released before the launch.
        curFlowFriend = nullptr;
        UnblockMouse();
        LaunchPendingFriend();
    }
    RefreshCaption();
}

void Engine::StopAllTasks(Friend* flow, bool keepWalking) {
    const QueueHeldBack queue;
    const auto belongs = [flow](const Task* task) { return task && (!flow || task->Flow == flow); };
    Main::Log(std::string(keepWalking ? "RecurringWalk=true" : "") +
              (flow ? "....Detenemos el flujo: " + flow->Name + " con (StopAllTasks)!!!"
                    : "....Detenemos todos los flujos con (StopAllTasks)!!!"));

    if (belongs(SceneChangeTask)) {
        SceneChangeTask->Finish();
        Main::Log("Se agrego este parche para que las escenas no quedaran con alpha menor a 100");
        putPreviousSceneAway();
    }
    if (belongs(ScreenTask)) ScreenTask->Finish();
    if (belongs(PanelTask)) closePanel(PanelTask, false);
    if (belongs(PanelTaskFreeFlow)) closePanel(PanelTaskFreeFlow, true);
    if (belongs(DialogTask) && DialogAdmin) DialogAdmin->QuitDialog();
    // Walking isn't tied to a flow here: stopping even a free flow halts it unless keepWalking is
    // set.
    if (!keepWalking && IsAnyoneWalking()) StopWalking(false);
    if (belongs(MenuSceneTask)) MenuSceneTask->Finish();
    if (belongs(MenuInvTask)) MenuInvTask->Finish();
    if (!flow || flow == curFlowFriend) Inventario::cancelDrag();

    if (flow)
        FinishFriend(flow);
    else
        FinishAllFlows();
}

void Engine::FinishAllFlows() {
    // A copy, because FinishFriend takes flows out of FreeFlows while the loop runs.
    const Numbered<Friend*> free = FreeFlows;
    FinishFriend();
    for (Friend* flow : free) FinishFriend(flow);
}
