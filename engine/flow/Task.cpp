#include "engine/flow/Task.h"

#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr int framesPerDelay = 15;  // a DELAY of 2 waits 30 frames

double numberOr0(const Value& value) {
    const double number = value.number();
    return std::isfinite(number) ? number : 0;
}

// These may give the item's base another place or shape, so its cells on the walk grid are blocked anew.
bool changesTheGround(std::string_view type, std::string_view subtype) {
    if (type == ITEM)
        return isOneOf(subtype, RESIZE_DIRECT, RESIZE, STOP_LABEL, PLAY_LABEL, GOTOANDPLAYMC, GOTOANDSTOPMC,
                       VISIBLE, RESTORE_VISUAL_PROPERTIES, SYNC_POSITION);
    return isOneOf(type, MOVE, ORIENTATION, CHARACTER, WALK);
}

std::string placeOf(const Task& task) {
    const Friend& flow = *task.Flow;
    return " del flujo: " + flow.Name + " sobre: " + (flow.Item ? flow.Item->ID : "");
}

}  // namespace

Task::Task(std::string_view name, std::string_view type, const Value& subtype, const Value& value,
           ::Friend* flow, std::string_view after)
    : ID(name), Type(type), SubType(subtype.text()), val(value), Flow(flow) {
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

    if (Type == DELAY) DelayFrames = numberOr0(value) * framesPerDelay;
    if (Type == DISABLE) ItemName = text;
    if (Type == ORIENTATION) Position = text;
    if (Type == TALK) BlockName = text;
    if (Type == EXPRESSION) Expresion = text;
    if (Type == INPUT_LOCK) LockState = text;
    if (Type == FINISH_GAME) EndLabel = text;
    if (Type == CHARACTER && SubType == ACTIVATE) CharacterMovieName = text;
    if (Type == ITEM) {
        ItemSubType = SubType;
        GraphLabel = text;
        if (SubType == DESCRIPTION) Messages = {text};
    }
    if (Type == PANEL) {
        Duration = numberOr0(subtype);
        Text = text;
        Messages = {text};
        UnblockMouseOnStart = true;
    }
    if (Type == XFILESTEXT) {
        TypewriterText = text;
        Messages = {text};
        TypewriterHold = 40;
        DeltaAlpha = 10;
    }
    pRefreshTerrain = changesTheGround(Type, SubType);
    WaitTerrainUntilFinish = Type == WALK;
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
    if (language != 1 && language != Engine::LanguageIndex) return;
    if (Type == PANEL) Text = text;
    if (Type == XFILESTEXT) TypewriterText = text;
}

int Task::ResolveParentTasks() {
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
        // They start their children themselves, and only the chosen one.
        if (isOneOf(parent->Type, CONDITIONAL, MENU_SCENE, MENU_INV)) {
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

// A value "*DESTINO" stands for a variable, which may have changed since the last start.
void Task::DerefValue() {
    if (val.kind() != Value::Kind::Text) return;
    const std::string text = val.text();
    if (text.starts_with('*')) SceneName = Engine::GetDynVar(std::string_view(text).substr(1), this).text();
}
