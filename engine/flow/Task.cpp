/*
 * Builds a task from the texts of a room script, ties it to its parents and starts it. The
 * constructor looks up the TaskType once, and Start then acts through Kind, so no list of types is
 * needed here. Parents stay names until ResolveParentTasks and ResolveFinishParents turn them into
 * pointers, which works only once the named tasks are in the flow. Start does what the types
 * share, lets Kind->start act and settles the state afterwards.
 */
#include "engine/flow/Task.h"

#include "engine/flow/Friend.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

namespace {

std::string placeOf(const Task& task) {
    const Friend& flow = *task.Flow;
    return " del flujo: " + flow.Name + " sobre: " + (flow.Item ? flow.Item->ID : "");
}

// One that nobody has written is over at once, so that the flow goes on.
const TaskType* kindOf(std::string_view type) {
    // Static, because a task keeps the address in Kind for as long as it lives.
    static constexpr TaskType unknown{.code = "", .start = [](Task& task) { task.Finish(); }};
    const TaskType* found = findTaskType(type);
    return found ? found : &unknown;
}

void logStart(const Task& task) {
    const std::string what = task.ID + " de Tipo: " + task.Type + " y Subtipo:" + task.SubType;
    if (task.Flow->FreeFlow)
        Main::Log("######Empieza la tarea:  " + what);
    else
        Main::Log("---Empieza la tarea:  " + what + " State=" + std::to_string(task.State));
}

}  // namespace

bool Task::IsType(std::string_view type) { return findTaskType(type); }

Task::Task(std::string_view name, std::string_view type, const Value& subtype, const Value& value,
           ::Friend* flow, std::string_view after)
    : ID(name), Type(type), SubType(subtype.text()), val(value), Flow(flow), Kind(kindOf(type)) {
    // With "" the task is MANUAL; with START it has no parent name but keeps the default NORMAL;
    // with "T1" it waits for T1.
    if (after.empty())
        ParentMode = MANUAL;
    else if (isOneOf(after, START, START_INV))
        IsStartTask = true;
    else
        ParentNames.emplace_back(after);

    const std::string text = value.text();
    if (isOneOf(text, POSITIVE, NEGATIVE)) ScaleSign = text;
    SceneName = ActionList = InventoryOp = FlowNameValue = text;
    VisibleValue = value;
    // Comes last, so that the hook finds the fields above filled and can replace them.
    if (Kind->made) Kind->made(*this);
}

void Task::AddParent(std::string_view name) {
    ParentNames.emplace_back(name);
    ParentMode = NORMAL;
}

void Task::AddFinishParent(std::string_view name) {
    FinishParentNames.emplace_back(name);
    ParentMode = NORMAL;
}

TaskBranch* Task::AddBranch(std::string_view condition, std::string_view target) {
    return Branches.emplace_back(std::make_unique<TaskBranch>(condition, target)).get();
}

TaskOption* Task::AddOption(std::string_view text, std::string_view target) {
    const auto option = std::make_shared<TaskOption>(text, target);
    Options.add(option);
    return option.get();
}

void Task::AddTranslation(std::string_view text) {
    const int language = Messages.add(std::string(text));
    // The number from add is taken as the language. With LanguageIndex 3, text 1 is put in place,
    // text 2 is only stored and text 3 replaces text 1, which thus serves where the language has
    // no text.
    if (language != 1 && language != Engine::LanguageIndex) return;
    if (Kind->words) this->*Kind->words = text;
}

int Task::ResolveParentTasks() {
    // Parents[i] belongs to ParentNames[i]; a null stays where the name is empty or not found, and
    // after a return of -2 the later ones are null too.
    Parents.assign(ParentNames.size(), nullptr);
    for (size_t i = 0; i < ParentNames.size(); ++i) {
        const std::string& name = ParentNames[i];
        if (name.empty()) continue;
        Task* parent = Flow->FindTask(name);
        if (!parent) {
            Main::Log("No se encontró la tarea padre : " + name + " para la tarea: " + ID + placeOf(*this));
            if (ParentScene) Main::Log("de la escena: " + ParentScene->Name);
            continue;
        }
        if (parent->Kind->startsChildren) {
            const ::Scene* scene = Flow->Item ? Flow->Item->Scene : nullptr;
            Main::Log("CRITICAL ERROR!!!!! ESCENA: " + (scene ? scene->Name : "") + " La tarea: " + ID +
                      placeOf(*this) + " tiene como padre a una tarea que no puede ser padre: " + name +
                      " por ser de tipo : " + parent->Type);
            Engine::StopEngine();
            return -2;
        }
        Parents[i] = parent;
    }
    return 0;
}

void Task::ResolveFinishParents() {
    FinishParents.clear();
    for (const std::string& name : FinishParentNames) FinishParents.push_back(Flow->FindTask(name));
}

void Task::Start(bool poll) {
    if (Engine::GameOver) return;
    FixX |= KeepX || KeepX2;
    FixY |= KeepY || KeepY2;
    if (!Kind->isAsked) {
        DerefValue();
        logStart(*this);
        StartFrame = Engine::NewVersion;
        if (Task* other = Flow->FindTask(ResetTaskOnStart)) other->State = Ready;
    }
    // A second run begins as Ready; otherwise the test after Kind->start would leave it Finished.
    if (State == Finished) State = Ready;

    if (ItemName.empty()) ItemName = Item.name();
    if (CharacterName.empty() && !Kind->itemIsGoal) CharacterName = ItemName;
    if (!CharacterName.empty()) {
        ItemCharacter = Engine::FindItem(CharacterName, this);
        if (!ItemCharacter) Main::Log("1..El Item xxxx " + CharacterName + " NO EXISTE!!!");
    }

    OnlyCounts = poll;
    GroundIsDone = false;
    Kind->start(*this);

    if (HasNotRunYet()) return;  // it has ended its own friend and started it anew
    // Kind->start may have finished the task or made it PerFrame, so only one that is still Ready
    // becomes Running.
    if (State == Ready) State = Running;
    if (Flow->LockInput && ReleaseFlowLocks) lockInput(false);
    if (SkipStartMouseFlags) return;
    if (UnblockMouseOnStart) Engine::UnblockMouse();
    if (BlockMouseOnStart) Engine::BlockMouse();
}

// Start sets StartFrame from Engine::NewVersion, so a negative one afterwards tells that the task
// was reset while Kind->start ran.
bool Task::HasNotRunYet() const { return !Kind->isAsked && State == Ready && StartFrame < 0; }

void Task::StartTaskByName(std::string_view name) { Flow->StartTaskByName(name); }

// A value "*DESTINO" stands for a variable, which may have changed since the last start.
void Task::DerefValue() {
    if (val.kind() != Value::Kind::Text) return;
    const std::string text = val.text();
    // "*DESTINO" looks up DESTINO. val keeps the star, so that the next start looks it up again.
    if (text.starts_with('*')) SceneName = Engine::GetDynVar(std::string_view(text).substr(1), this).text();
}

Clip* Task::FindClip(std::string_view path) const {
    const Value named = Engine::ExpandText(path, this);  // a path from "Main.Root." gives the clip itself
    if (Clip* clip = ClipPath::eval(Main::Root, named).clip()) return clip;
    return Engine::curScene ? ClipPath::eval(Engine::curScene->Movie, named).clip() : nullptr;
}
