/*
 * Carries out tasks that act at once on flags, on the game as a whole, on a character's freedom to
 * move or on the item restriction. The handlers compare SubType in separate ifs, so a subtype that
 * matches none changes nothing. Each handler ends with Finish, whatever it has found to do.
 */
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

void showVersion(bool shown) {
    if (Clip* version = Main::child("txtVersion")) version->setVisible(shown);
}

// What a task may call is in the shell's table, or a function that a clip offers.
void call(const std::string& path) {
    // The prefix is dropped only for the table: "Main.Root.foo" is looked up there as "foo", while
    // ClipPath gets the whole path. The table is asked first, so its entry wins over a clip's
    // function of that name.
    constexpr std::string_view root = "Main.Root.";
    const std::string_view name =
        path.starts_with(root) ? std::string_view(path).substr(root.size()) : std::string_view(path);
    const auto operation = Main::RootOperations.find(name);
    if (operation != Main::RootOperations.end()) {
        operation->second({});
        return;
    }
    const Value found = ClipPath::eval(Main::Root, path);
    if (found.kind() == Value::Kind::Function)
        found.call();
    else
        Main::Log("FATAL ERROR: No se pudo encontrar la funcion:" + path);
}

// `onlyForward`: when the first one is behind the second.
void swapDepths(const Task& task, bool onlyForward) {
    Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    Clip* first = childOf(room, task.DepthMovie1);
    Clip* second = childOf(room, task.DepthMovie2);
    // With onlyForward, a first clip at index 2 and a second at 5 change places, but at 5 and 2
    // they stay. So repeating ORDER_DEPTHS keeps the order, while each SWAP_DEPTHS turns it round
    // again.
    if (!first || !second || (onlyForward && room->indexOf(first) > room->indexOf(second))) return;
    room->swapChildren(first, second);
}

}  // namespace

void Task::PerformNop() { Finish(); }

void Task::PerformAction() {
    const std::string flags = Engine::ExpandText(ActionList, this).text();
    if (SubType == ADD) Engine::AddFlags(flags);
    if (SubType == REMOVE) Engine::RemoveFlags(flags);
    Finish();
}

void Task::PerformSystem() {
    if (SubType == SHOWMAP) Engine::ShowWalkGrid(true);
    if (SubType == SHOWSKIP) Engine::BeginIntro();
    if (SubType == HIDESKIP) Engine::EndIntro();
    if (SubType == SHOWSKIP || SubType == HIDESKIP) showVersion(SubType == HIDESKIP);
    if (SubType == STOPALLSOUNDS) Engine::StopAllSounds();
    if (SubType == CALL) call(FunctionName);
    if (SubType == SWAPDEPTHS)
        Main::Log(
            "FATAL ERROR!!!! : ESTA TAREA SE DESCONTINUO A FAVOR DE : SUBTYPE:ORDER_DEPTHS ... POR FAVOR "
            "CAMBIAR");
    if (SubType == SWAP_DEPTHS || SubType == ORDER_DEPTHS) swapDepths(*this, SubType == ORDER_DEPTHS);
    Finish();
}

// A frozen character keeps his stance.
void Task::PerformFreeze() {
    ::Item* item = ItemCharacter;
    // The name is tested, not ItemCharacter: a name that Start couldn't resolve affects nobody,
    // instead of falling back on the current character.
    if (CharacterName.empty() && Engine::curScene) item = Engine::curScene->CurCharacterItem;
    if (item && SubType == START) item->Frozen = true;
    if (item && SubType == END) item->Frozen = false;
    Finish();
}

void Task::PerformItemRestriction() {
    // The pointer stays after this task has finished, until an END clears it or another START
    // replaces it, so the task object has to live that long.
    if (SubType == START) Engine::RestrictionTask = this;
    if (SubType == END) Engine::RestrictionTask = nullptr;
    if (SubType == ADD) Engine::AddRestrictionException(val.text());
    if (SubType == REMOVE) Engine::RemoveRestrictionException(val.text());
    Finish();
}
