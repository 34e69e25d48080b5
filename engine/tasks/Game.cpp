/*
 * Changes what holds for the whole game: its end, intro, score timer, frame rate, visibility
 * checks and depths, and calls functions by name. The handlers compare SubType with the values
 * they know and set fields of Engine or call it, so an unknown subtype mostly just ends the task.
 * They do their work in `start` and finish there, with no step per frame. What they set in Engine
 * stays after the task is over.
 */
#include <cmath>

#include "engine/debug/DebugView.h"
#include "engine/depth/SortRule.h"
#include "engine/flow/Task.h"
#include "engine/inventory/AttemptTracker.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// The game itself: its end, its score and its speed, its order of depths, and what the engine offers by name.

namespace {

// What a task may call is in the shell's table, or a function that a clip offers.
void callByName(const std::string& path) {
    // For "Main.Root.x" the table is searched for "x", and a bare "x" finds the same entry. The
    // table goes first; only when it has no match is the full path, prefix included, evaluated
    // from Main::Root.
    constexpr std::string_view root = "Main.Root.";
    const std::string_view name =
        path.starts_with(root) ? std::string_view(path).substr(root.size()) : std::string_view(path);
    const auto operation = Main::RootOperations.find(name);
    if (operation != Main::RootOperations.end()) {
        operation->second({});
        return;
    }
    const Value found = ClipPath::eval(Main::Root, path);
    // A path that leads to something other than a function is logged like one that leads nowhere.
    if (found.kind() == Value::Kind::Function)
        found.call();
    else
        Main::Log("FATAL ERROR: No se pudo encontrar la funcion:" + path);
}

// `onlyForward`: when the first one is behind the second.
void swapDepths(const Task& task, bool onlyForward) {
    // Both clips are looked up in the current room, and nothing happens if either is missing.
    Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    Clip* first = childOf(room, task.DepthMovie1);
    Clip* second = childOf(room, task.DepthMovie2);
    // A higher index lies further in front. With the first at 2 and the second at 5, ORDER_DEPTHS
    // swaps them once and then leaves them alone when run again; SWAP_DEPTHS swaps them back.
    if (!first || !second || (onlyForward && room->indexOf(first) > room->indexOf(second))) return;
    room->swapChildren(first, second);
}

void PerformSystem(Task& task) {
    if (task.SubType == SHOWMAP) Engine::ShowWalkGrid(true);
    if (task.SubType == SHOWSKIP) Engine::BeginIntro();
    if (task.SubType == HIDESKIP) Engine::EndIntro();
    if (task.SubType == STOPALLSOUNDS) Engine::StopAllSounds();
    if (task.SubType == CALL) callByName(task.FunctionName);
    // This older spelling only logs an error and swaps nothing. SWAP_DEPTHS, with the underscore,
    // does the work.
    if (task.SubType == SWAPDEPTHS)
        Main::Log(
            "FATAL ERROR!!!! : ESTA TAREA SE DESCONTINUO A FAVOR DE : SUBTYPE:ORDER_DEPTHS ... POR FAVOR "
            "CAMBIAR");
    if (task.SubType == SWAP_DEPTHS || task.SubType == ORDER_DEPTHS)
        swapDepths(task, task.SubType == ORDER_DEPTHS);
    task.Finish();
}

void takeEndLabel(Task& task) { task.EndLabel = task.val.text(); }

void PerformFinishGame(Task& task) {
    task.Finish();
    // The label and scene of the ending go into Engine before FinishGame, which is passed only the
    // choice about sounds. Sounds stop unless the task says otherwise.
    Engine::EndLabel = task.EndLabel.empty() ? "Ganaste" : task.EndLabel;
    Engine::EndSceneName = task.EndSceneName.empty() ? "Scene2" : task.EndSceneName;
    Engine::StopAllTasks();
    Engine::FinishGame(task.StopAllSounds.value_or(true));
}

void PerformVisibility(Task& task) {
    if (task.SubType == ENABLED) Engine::VisibilityDisabled = false;
    if (task.SubType == DISABLED) Engine::VisibilityDisabled = true;
    // PROCESS only raises a flag here; it does not make the check itself.
    if (task.SubType == PROCESS) Engine::CheckVisibilityEnterFrame = true;
    task.Finish();
}

// ---- What no room uses yet ----

void PerformTestMode(Task& task) {
    DebugView::setShowDebugMap(task.val.flag());
    task.Finish();
}

void PerformScoreTimer(Task& task) {
    if (task.SubType == START) Engine::ProcessScoreTimer = true;
    if (task.SubType == STOP) Engine::ProcessScoreTimer = false;
    task.Finish();
}

void PerformPool(Task& task) {
    // Any POOL task resets the combos, whatever its subtype.
    if (Engine::RepeatCombos) Engine::RepeatCombos->Reset();
    if (task.SubType == STATE) Engine::TrackNoFriendCombos = task.val.flag();
    if (task.SubType == COUNTER_STATE) Engine::TrackRepeatCounter = task.val.flag();
    task.Finish();
}

// Does nothing but let the flow go on.
void PerformData(Task& task) { task.Finish(); }

void PerformSortRule(Task& task) {
    const Scene* scene = Engine::FindScene(Engine::ExpandText(task.SceneName, &task).text());
    // PROCESS takes the rule's name as written, while other subtypes expand it first.
    const std::string name =
        task.SubType == PROCESS ? task.SortRuleName : Engine::ExpandText(task.SortRuleName, &task).text();
    // A missing scene or rule skips the change without a log entry, and the depths are sorted all
    // the same.
    if (SortRule* rule = scene ? scene->sortRuleByName(name) : nullptr) {
        const bool enable = task.SubType == STATE && task.val.text() == ENABLED;
        if (enable) {
            rule->Enabled = true;
            rule->markItems();
        }
        if (task.SubType == STATE && task.val.text() == DISABLED) rule->Enabled = false;
        // A rule that has just been enabled is applied at once. PROCESS applies it without
        // touching Enabled.
        if (enable || task.SubType == PROCESS) rule->Process();
    }
    task.SortDepthsSoon();
    task.Finish();
}

void PerformFrameRate(Task& task) {
    const double rate = task.val.number();
    // Zero, negative, infinite and non-numeric rates are dropped, and the old rate stays.
    if (rate > 0 && std::isfinite(rate)) {  // else nothing would ever move again
        if (Main::_stage) Main::_stage->setFrameRate(rate);
        Main::Log("Main._stage.frameRate=" + stage::numberText(rate));
        Engine::GameFrameRate = rate;
        Main::Log("Engine.GameFrameRate=" + stage::numberText(rate));
    }
    task.Finish();
}

void PerformDisguise(Task& task) {
    Main::Log("Entra a procesar disfraz!!!!!");
    // The task changes nothing itself; the effect is left to whoever handles this event.
    Engine::NotifyEvent("TASK_PERFORM_DISFRAZ", true);
    task.Finish();
}

}  // namespace

const TaskTypes gameTasks = {
    {.code = SYSTEM, .start = PerformSystem},
    {.code = FINISH_GAME, .start = PerformFinishGame, .made = takeEndLabel},
    {.code = VISIBILITY, .start = PerformVisibility},
    // No room uses these yet.
    {.code = SCORE_TIMER, .start = PerformScoreTimer},
    {.code = FRAME_RATE, .start = PerformFrameRate},
    {.code = TEST_MODE, .start = PerformTestMode},
    {.code = POOL, .start = PerformPool},
    {.code = DATA, .start = PerformData},
    {.code = SORT_RULE, .start = PerformSortRule},
    {.code = DISFRAZ, .start = PerformDisguise},
};
