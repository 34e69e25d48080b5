/*
 * Prepares a task and sets it going. Start fills in names the task has left empty, looks up its
 * character and calls perform, which picks the handler by Type. Events, sounds without audio and
 * dialogues get special treatment there before the table behind findTaskType is asked. A handler
 * may finish the task within this call, so Start looks at State again afterwards.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/flow/TaskTypes.h"
#include "engine/scene/Item.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

void logStart(const Task& task) {
    const std::string what = task.ID + " de Tipo: " + task.Type + " y Subtipo:" + task.SubType;
    if (task.Flow->FreeFlow)
        Main::Log("######Empieza la tarea:  " + what);
    else
        Main::Log("---Empieza la tarea:  " + what + " State=" + std::to_string(task.State));
}

// Without sound the task is over at once, after the time that others count on.
void passOverSound(Task& task) {
    // With PostDelay 10 and SoundDelay 50 the task waits 60 frames; without a SoundDelay
    // WaitFramesAtEnd stays as it was.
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
    if (const TaskType* type = findTaskType(task.Type)) return type->start(task);
    task.Finish();  // reported when it was made; the flow goes on
}

}  // namespace

bool Task::IsType(std::string_view type) { return findTaskType(type); }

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
    // WATCH must keep an empty name, for findWatcher then takes the scene's current character;
    // ItemName may be what he looks at.
    if (CharacterName.empty() && Type != WALK && Type != WATCH && Type != EVENT) CharacterName = ItemName;
    if (!CharacterName.empty()) {
        ItemCharacter = Engine::FindItem(CharacterName, this);
        if (!ItemCharacter) Main::Log("1..El Item xxxx " + CharacterName + " NO EXISTE!!!");
    }

    perform(*this, poll);

    // A handler that has finished the task, or has set it to PerFrame as startTween does, has
    // moved State on, and that must not be overwritten.
    if (State == Ready) State = Running;
    if (Flow->LockInput && ReleaseFlowLocks) lockInput(false);
    if (SkipStartMouseFlags) return;
    if (UnblockMouseOnStart) Engine::UnblockMouse();
    if (BlockMouseOnStart) Engine::BlockMouse();
}

void Task::StartTaskByName(std::string_view name) { Flow->StartTaskByName(name); }
