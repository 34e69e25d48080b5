#include <algorithm>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

template <void (Task::*operation)()>
void run(Task& task) {
    (task.*operation)();
}

struct TaskType {
    std::string_view code;
    void (*perform)(Task&);
};

// All types of tasks, and what each does when it starts.
constexpr TaskType taskTypes[] = {
    // Clips and items
    {ITEM, run<&Task::PerformItem>},
    {MOVIE, run<&Task::PerformMovie>},
    {MOVE, run<&Task::PerformMove>},
    {ALIGN, run<&Task::PerformAlign>},
    {MASK, run<&Task::PerformMask>},
    {ENABLE_ITEM, run<&Task::PerformEnableItem>},
    {DISABLE_ITEM, run<&Task::PerformDisableItem>},
    {DISABLE, run<&Task::PerformDisableItem>},
    {SORT_RULE, run<&Task::PerformSortRule>},
    {VISIBILITY, run<&Task::PerformVisibility>},
    {DISFRAZ, run<&Task::PerformDisguise>},
    // Characters
    {WALK, run<&Task::PerformWalk>},
    {ORIENTATION, run<&Task::PerformOrientation>},
    {EXPRESSION, run<&Task::PerformExpression>},
    {CHARACTER, run<&Task::PerformCharacter>},
    {CHARACTER_POSITION, run<&Task::PerformCharacterPosition>},
    {WATCH, run<&Task::PerformWatch>},
    {FREEZE, run<&Task::PerformFreeze>},
    {PROXIMITY, run<&Task::PerformProximity>},
    // Scenes and sounds
    {SCENE, run<&Task::PerformScene>},
    {ZOOM, run<&Task::PerformZoom>},
    {MAP, run<&Task::PerformMap>},
    {SOUND, run<&Task::PerformSound>},
    // Speech, screens and menus
    {PANEL, run<&Task::PerformSay>},
    {TALK, run<&Task::PerformTalk>},
    {XFILESTEXT, run<&Task::PerformTypewriter>},
    {SCREEN, run<&Task::PerformScreen>},
    {MENU_SCENE, run<&Task::PerformMenuScene>},
    {MENU_INV, run<&Task::PerformMenuInv>},
    {FLOW_MESSAGE, run<&Task::PerformFlowMessage>},
    // Inventory and input
    {INVENTORY, run<&Task::PerformInventory>},
    {START_DRAG, run<&Task::PerformStartDrag>},
    {INPUT_LOCK, run<&Task::PerformMouseState>},
    {ITEM_RESTRICTION, run<&Task::PerformItemRestriction>},
    // Flows, flags and variables
    {NOP, run<&Task::PerformNop>},
    {CONDITIONAL, run<&Task::PerformCondition>},
    {LUNCHER, run<&Task::PerformLauncher>},
    {DELAY, run<&Task::PerformDelay>},
    {FREE_FLOW, run<&Task::PerformFreeFlow>},
    {JUMP_FLOW, run<&Task::PerformJumpFlow>},
    {FINISH_MAIN_FLOW, run<&Task::PerformFinishMainFlow>},
    {EVENT, nullptr},  // PerformEvent: it alone takes an argument
    {CHECKTASK_ENABLE, run<&Task::EnableEventTask>},
    {FLAG, run<&Task::PerformAction>},
    {VARIABLE, run<&Task::PerformVariable>},
    {WAIT_FOR_ACTION, run<&Task::PerformWaitForAction>},
    // The game itself
    {SYSTEM, run<&Task::PerformSystem>},
    {FINISH_GAME, run<&Task::PerformFinishGame>},
    {POOL, run<&Task::PerformPool>},
    {DATA, run<&Task::PerformData>},
    {SCORE_TIMER, run<&Task::PerformScoreTimer>},
    {FRAME_RATE, run<&Task::PerformFrameRate>},
    {TEST_MODE, run<&Task::PerformTestMode>},
    {LINK_YOUTUBE, run<&Task::PerformLink>},
    {FACEBOOK_SHARE, run<&Task::PerformShare>},
    {SHOW_AD, run<&Task::PerformShowAd>},
    {REQUEST_AD, run<&Task::PerformRequestAd>},
};

const TaskType* findType(std::string_view code) {
    const auto found = std::find_if(std::begin(taskTypes), std::end(taskTypes),
                                    [code](const TaskType& type) { return type.code == code; });
    return found == std::end(taskTypes) ? nullptr : found;
}

void logStart(const Task& task) {
    const std::string what = task.ID + " de Tipo: " + task.Type + " y Subtipo:" + task.SubType;
    if (task.Flow->FreeFlow)
        Main::Log("######Empieza la tarea:  " + what);
    else
        Main::Log("---Empieza la tarea:  " + what + " State=" + std::to_string(task.State));
}

// Without sound the task is over at once, after the time that others count on.
void passOverSound(Task& task) {
    if (task.SoundDelay > 0) task.WaitFramesAtEnd = task.PostDelay + task.SoundDelay;
    task.Finish();
}

void perform(Task& task, bool poll) {
    if (task.Type == EVENT) return task.PerformEvent(poll);
    if (task.Type == SOUND && !Engine::AudioDetected) return passOverSound(task);
    if (task.Type == TALK) {  // a dialogue takes the place of the text that still shows
        Task* panel = task.Flow->FreeFlow ? Engine::PanelTaskFreeFlow : Engine::PanelTask;
        if (panel) panel->Finish();
    }
    if (const TaskType* type = findType(task.Type)) return type->perform(task);
    task.Finish();  // reported when it was made; the flow goes on
}

}  // namespace

bool Task::IsType(std::string_view type) { return findType(type); }

void Task::Start(bool poll) {
    if (Engine::GameOver) return;
    FixX |= KeepX || KeepX2;
    FixY |= KeepY || KeepY2;
    if (Type != EVENT) {
        DerefValue();
        logStart(*this);
        StartFrame = Engine::NewVersion;
        if (Task* other = Flow->FindTask(ResetTaskOnStart)) other->State = Ready;
    }
    if (State == Finished) State = Ready;

    if (ItemName.empty()) ItemName = Item.name();
    if (CharacterName.empty() && Type != WALK && Type != WATCH && Type != EVENT) CharacterName = ItemName;
    if (!CharacterName.empty()) {
        ItemCharacter = Engine::FindItem(CharacterName, this);
        if (!ItemCharacter) Main::Log("1..El Item xxxx " + CharacterName + " NO EXISTE!!!");
    }

    perform(*this, poll);

    if (State == Ready) State = Running;
    if (Flow->LockInput && ReleaseFlowLocks) lockInput(false);
    if (SkipStartMouseFlags) return;
    if (UnblockMouseOnStart) Engine::UnblockMouse();
    if (BlockMouseOnStart) Engine::BlockMouse();
}

void Task::StartTaskByName(std::string_view name) { Flow->StartTaskByName(name); }
