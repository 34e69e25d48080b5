/*
 * Builds a friend's task list and answers questions about it. AddTask replaces older type names,
 * has the engine make the task and notes the start tasks; ResolveParents then links tasks to their
 * parents and runs the loaded hook of their kinds. Errors that AddTask finds are logged and set
 * BuildError, but building goes on, so one run can report several. The rest finds tasks, pauses
 * their clips and picks texts by language.
 */
#include "engine/flow/Friend.h"

#include <algorithm>

#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

namespace {

// Room scripts may write a type by an older name.
struct TaskKind {
    std::string type;
    Value subtype;
};

TaskKind withoutAliases(std::string_view type, const Value& subtype) {
    // The first match wins, and its result isn't looked up again. A SCENE without subtype becomes
    // GOTO_SCENE, and DIALOG with TALK becomes type TALK with an empty subtype.
    const std::string sub = subtype.text();
    if (type == INVENTORY_LABEL) return {std::string(INVENTORY), sub == SLOTS_VISIBLE ? VISIBLE : subtype};
    if (type == MENU_INVENTORY) return {std::string(MENU_INV), subtype};
    if (type == ITEM_GRAPH || type == ITEM_MOVIE) return {std::string(ITEM), subtype};
    if (type == CHANGE_SCENE_SOUND) return {std::string(SCENE), CHANGE_SCENE_SOUND};
    if (type == SCENE && sub.empty()) return {std::string(SCENE), GOTO_SCENE};
    if (type == DIALOG && sub == TALK) return {std::string(TALK), ""};
    if (type == RESUME_SCENE_SOUND && sub.empty()) return {std::string(SCENE), RESUME_SCENE_SOUND};
    if (type == ORIENT && sub.empty()) return {std::string(ORIENTATION), subtype};
    if (type == SET_SCENE) return {std::string(FINISH_GAME), subtype};
    return {std::string(type), subtype};
}

std::string placeOf(const Friend& flow) {
    const Item* owner = flow.Item;
    return "EL FLUJO: " + flow.Name + " perteneciente al Item: " + (owner ? owner->ID : "") +
           " de la escena: " + (owner && owner->Scene ? owner->Scene->Name : "");
}

void buildError(const std::string& message) {
    Main::Log("FATAL ERROR: " + message);
    Engine::BuildError = true;
}

const std::string& inLanguage(const Numbered<std::string>& messages) {
    const int language = Engine::LanguageIndex;
    // Languages count from 1. With two messages, index 2 gives the second, while 0 or 3 falls back
    // to the first.
    return messages[language >= 1 && language <= messages.count() ? language : 1];
}

}  // namespace

Task* Friend::AddTask(std::string_view name, std::string_view type, const Value& subtype, const Value& value,
                      std::string_view after) {
    const TaskKind kind = withoutAliases(type, subtype);
    // The engine's registry makes the task, and the friend keeps a pointer to it. That happens
    // before the checks, so a task of unknown type is in the list too.
    Task* task = Engine::Tasks.make(name, kind.type, kind.subtype, value, this, after);
    Tasks.push_back(task);

    if (!Task::IsType(kind.type))
        buildError(placeOf(*this) + " tiene una tarea: " + task->ID + " de tipo desconocido: " + kind.type);
    if (after == START || after == START_INV) {
        Task*& start = after == START ? StartTask : StartInvTask;
        // The first start task stays; a second is reported but remains in the list as a task.
        if (start)
            buildError(placeOf(*this) + " tiene mas de una tarea " + std::string(after));
        else
            start = task;
    }
    return task;
}

void Friend::AddTranslation(std::string_view text, std::string_view inventoryText) {
    Messages.add(std::string(text));
    Messages2.add(std::string(inventoryText));
}

int Friend::ResolveParents() {
    for (Task* task : Tasks) {
        // The first bad parent ends the work: the tasks after it stay unresolved and don't get
        // their loaded hook.
        if (task->ResolveParentTasks() == -2) return -2;
        task->ResolveFinishParents();
        if (task->Kind->loaded) task->Kind->loaded(*task);
    }
    return 0;
}

Task* Friend::FindTask(std::string_view name) const {
    if (name.empty()) return nullptr;
    const auto found =
        std::find_if(Tasks.begin(), Tasks.end(), [name](const Task* task) { return task->ID == name; });
    return found == Tasks.end() ? nullptr : *found;
}

void Friend::StartTaskByName(std::string_view name) {
    if (Task* task = FindTask(name)) task->Start();
}

bool Friend::HasTaskOfType(std::string_view type, std::string_view subtype) const {
    return std::any_of(Tasks.begin(), Tasks.end(), [&](const Task* task) {
        // AddTask has already replaced the aliases, so ask with the resolved name: a task written
        // as ITEM_GRAPH is found under ITEM.
        return task->Type == type && (subtype.empty() || task->SubType == subtype);
    });
}

void Friend::PauseFlows(bool pause) {
    for (const Task* task : Tasks) {
        if (task->State == Task::Ready || task->State == Task::Finished) continue;
        if (task->SubType != PLAY_LABEL && task->SubType != GOTOANDPLAYMC && task->SubType != PLAY) continue;
        Clip* clip = task->AniMovieTarget;
        if (!isPlaying(clip)) continue;  // the property stays, so that the same clips play on later
        if (pause)
            clip->stop();
        else
            clip->play();
    }
}

const std::string& Friend::Message() const { return inLanguage(Messages); }
const std::string& Friend::Message2() const { return inLanguage(Messages2); }
