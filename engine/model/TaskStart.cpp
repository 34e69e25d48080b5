/*
 * Carries out the start of a task in a flow. A table ties each type's code to the Task method that
 * does its work, and a lookup in it also answers whether a code is known. Start first settles the
 * task's fixed axes, state, names and character item, then hands over to perform, which treats a
 * few types apart and looks up the rest. Afterwards Start marks the task as running, unless the
 * work has already given it another state, and sets the locks and the mouse. The task must have a
 * Flow, as this is read without a test.
 */
#include <algorithm>

#include "app/Main.h"
#include "engine/core/Engine.h"
#include "engine/model/Friend.h"
#include "engine/model/Item.h"
#include "engine/model/Task.h"

namespace {

// A null perform marks a type that the function perform has to handle before its lookup, because
// it calls the pointer it finds without testing it.
struct TaskType {
    std::string_view code;
    void (Task::*perform)();
};

// All types of tasks, and what each does when it starts.
constexpr TaskType taskTypes[] = {
    // Clips and items
    {ITEM, &Task::PerformItem},
    {MOVIE, &Task::PerformMovie},
    {MOVE, &Task::PerformMove},
    {ALIGN, &Task::PerformAlign},
    {MASK, &Task::PerformMask},
    {ENABLE_ITEM, &Task::PerformEnableItem},
    {DISABLE_ITEM, &Task::PerformDisableItem},
    {DISABLE, &Task::PerformDisableItem},
    {SORT_RULE, &Task::PerformSortRule},
    {VISIBILITY, &Task::PerformVisibility},
    {DISFRAZ, &Task::PerformDisguise},
    // Characters
    {WALK, &Task::PerformWalk},
    {ORIENTATION, &Task::PerformOrientation},
    {EXPRESSION, &Task::PerformExpression},
    {CHARACTER, &Task::PerformCharacter},
    {CHARACTER_POSITION, &Task::PerformCharacterPosition},
    {WATCH, &Task::PerformWatch},
    {FREEZE, &Task::PerformFreeze},
    {PROXIMITY, &Task::PerformProximity},
    // Scenes and sounds
    {SCENE, &Task::PerformScene},
    {ZOOM, &Task::PerformZoom},
    {MAP, &Task::PerformMap},
    {SOUND, &Task::PerformSound},
    // Speech, screens and menus
    {PANEL, &Task::PerformSay},
    {TALK, &Task::PerformTalk},
    {XFILESTEXT, &Task::PerformTypewriter},
    {SCREEN, &Task::PerformScreen},
    {MENU_SCENE, &Task::PerformMenuScene},
    {MENU_INV, &Task::PerformMenuInv},
    {FLOW_MESSAGE, &Task::PerformFlowMessage},
    // Inventory and input
    {INVENTORY, &Task::PerformInventory},
    {START_DRAG, &Task::PerformStartDrag},
    {INPUT_LOCK, &Task::PerformMouseState},
    {ITEM_RESTRICTION, &Task::PerformItemRestriction},
    // Flows, flags and variables
    {NOP, &Task::PerformNop},
    {CONDITIONAL, &Task::PerformCondition},
    {LUNCHER, &Task::PerformLauncher},
    {DELAY, &Task::PerformDelay},
    {FREE_FLOW, &Task::PerformFreeFlow},
    {JUMP_FLOW, &Task::PerformJumpFlow},
    {FINISH_MAIN_FLOW, &Task::PerformFinishMainFlow},
    {EVENT, nullptr},  // PerformEvent: it alone takes an argument
    {CHECKTASK_ENABLE, &Task::EnableEventTask},
    {FLAG, &Task::PerformAction},
    {VARIABLE, &Task::PerformVariable},
    {WAIT_FOR_ACTION, &Task::PerformWaitForAction},
    // The game itself
    {SYSTEM, &Task::PerformSystem},
    {FINISH_GAME, &Task::PerformFinishGame},
    {POOL, &Task::PerformPool},
    {DATA, &Task::PerformData},
    {SCORE_TIMER, &Task::PerformScoreTimer},
    {FRAME_RATE, &Task::PerformFrameRate},
    {TEST_MODE, &Task::PerformTestMode},
    {LINK_YOUTUBE, &Task::PerformLink},
    {FACEBOOK_SHARE, &Task::PerformShare},
    {SHOW_AD, &Task::PerformShowAd},
    {REQUEST_AD, &Task::PerformRequestAd},
};

// The result points into the constant table, so it stays valid for good. An unknown code gives
// null.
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
    // With a PostDelay of 5 and a SoundDelay of 20 the task waits 25 frames at its end. The wait
    // is stored before Finish is called; a SoundDelay of 0 leaves it as it was.
    if (task.SoundDelay > 0) task.WaitFramesAtEnd = task.PostDelay + task.SoundDelay;
    task.Finish();
}

// The order of the tests matters: EVENT has a null method in the table and must return before the
// lookup, and a sound without audio must not reach PerformSound.
void perform(Task& task, bool poll) {
    if (task.Type == EVENT) return task.PerformEvent(poll);
    if (task.Type == SOUND && !Engine::AudioDetected) return passOverSound(task);
    if (task.Type == TALK) {  // a dialogue takes the place of the text that still shows
        // Free flows keep their panel apart from that of the other flows, so a dialogue ends only
        // the text of its own kind of flow. TALK then goes on to the lookup like other types.
        Task* panel = task.Flow->FreeFlow ? Engine::PanelTaskFreeFlow : Engine::PanelTask;
        if (panel) panel->Finish();
    }
    if (const TaskType* type = findType(task.Type)) return (task.*type->perform)();
    task.Finish();  // reported when it was made; the flow goes on
}

}  // namespace

// True for EVENT as well, since it has an entry even without a method.
bool Task::IsType(std::string_view type) { return findType(type); }

void Task::Start(bool poll) {
    // Once the game is over a task keeps its state, and nothing of it is performed.
    if (Engine::GameOver) return;
    FixX |= KeepX || KeepX2;
    FixY |= KeepY || KeepY2;
    if (Type != EVENT) {
        DerefValue();
        logStart(*this);
        StartFrame = Engine::NewVersion;
        if (Task* other = Flow->FindTask(ResetTaskOnStart)) other->State = Ready;
    }
    // A task may be started again. Left at Finished, it would not become Running below, where only
    // Ready is raised.
    if (State == Finished) State = Ready;

    if (ItemName.empty()) ItemName = Item.name();
    // WALK, WATCH and EVENT do without this default, so for them an empty CharacterName stays
    // empty.
    if (CharacterName.empty() && Type != WALK && Type != WATCH && Type != EVENT) CharacterName = ItemName;
    if (!CharacterName.empty()) {
        // A missing item is only logged and the task is performed all the same, with a null
        // ItemCharacter.
        ItemCharacter = Engine::FindItem(CharacterName, this);
        if (!ItemCharacter) Main::Log("1..El Item xxxx " + CharacterName + " NO EXISTE!!!");
    }

    perform(*this, poll);

    // Work that was over at once, or that chose another state itself, must not be put back to
    // Running.
    if (State == Ready) State = Running;
    // This comes after the work, so it also lifts locks that the work has just set.
    // SkipStartMouseFlags does not prevent it.
    if (Flow->LockInput && ReleaseFlowLocks)
        Engine::MouseDisabled = Engine::MenuSceneBlocked = Engine::InventoryBlocked = Engine::WalkBlocked =
            false;
    if (SkipStartMouseFlags) return;
    // With both flags set the mouse ends up blocked, because blocking comes last.
    if (UnblockMouseOnStart) Engine::UnblockMouse();
    if (BlockMouseOnStart) Engine::BlockMouse();
}

void Task::StartTaskByName(std::string_view name) { Flow->StartTaskByName(name); }
