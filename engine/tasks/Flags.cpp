/*
 * Adds and removes flags, works out and stores variables, and holds a task open until a flag
 * appears. A variable task settles which name is meant, reads the present value, computes the next
 * one in newValueOf and writes it only if that is set. The waiting task is the one that lasts: its
 * start clears a counter and asks for a call per frame, and its step then checks the flag and
 * counts.
 */
#include <cmath>

#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "engine/tasks/TaskType.h"

// Flags and variables.

namespace {

void PerformAction(Task& task) {
    const std::string flags = Engine::ExpandText(task.ActionList, &task).text();
    if (task.SubType == ADD) Engine::AddFlags(flags);
    if (task.SubType == REMOVE) Engine::RemoveFlags(flags);
    // Sent for any subtype, also when no flag was added or removed.
    Engine::NotifyEvent(FLAG, true);
    task.SortDepthsSoon();
    task.Finish();
}

// ---- What no room uses yet ----

// The number with which a text begins: 7 for "7" and for "7 llaves".
std::optional<double> leadingNumber(const std::string& text) {
    // The longest prefix is tried first, so "12a" gives 12 and not 1. A prefix with no digit in
    // it, such as leading blanks, is refused even if it would read as a number.
    for (size_t length = text.size(); length > 0; --length) {
        const double number = stage::textNumber(std::string_view(text).substr(0, length));
        if (std::isfinite(number) && text.find_first_of("0123456789") < length) return number;
    }
    return {};
}

Value stockOf(const Task& task) {
    const std::string name = Engine::ExpandText(task.ItemName, &task).text();
    const Item* item = Engine::FindItem(name, &task);
    if (!item) Main::Log("2...El item: " + name + " NO EXISTE!!!!");
    // The unset value makes PerformVariable leave the variable as it was.
    return item ? Value(item->InvMultipleCount) : Value();
}

// What the variable becomes; unset when it stays as it is.
Value newValueOf(const Task& task, const Value& current) {
    const std::string_view operation = task.SubType;
    const std::string& operand = task.VarOperand;
    if (operation == SET) return Engine::ExpandText(operand, &task).text();
    // With an operand of 6 and a draw of 0.25, 6 * 0.75 = 4.5 is rounded up to 5. Subtracting from
    // 1 makes a draw of 0 give 6 instead of 0.
    if (operation == SET_RANDOM) return std::ceil(stage::textNumber(operand) * (1 - Random::next()));
    if (operation == SAVE_STOCK) return stockOf(task);
    if (operation == SAVE_DRAGGED_ITEM)
        return Inventario::LastItemDragged ? Inventario::LastItemDragged->ID : "";
    if (operation == SAVE_CURRENT_SCENE) return Engine::curScene->Name;

    const bool adds = operation == ADD;
    // Here the subtype is a variable's name, and the task's value is what it becomes.
    if (!adds && operation != INC && operation != DEC) return task.val;
    const std::optional<double> number = leadingNumber(current.text());
    // Arithmetic on a text that starts with no number changes nothing, while INC turns "7 llaves"
    // into 8.
    if (!number) return {};
    if (adds) return *number + Engine::ExpandText(operand, &task).number();
    return *number + (operation == INC ? 1 : -1);
}

// This list has to match the operations in newValueOf: one left out here would be taken for the
// name of a variable.
bool isVariableOperation(std::string_view subtype) {
    for (std::string_view operation :
         {SET, SET_RANDOM, SAVE_STOCK, SAVE_DRAGGED_ITEM, SAVE_CURRENT_SCENE, INC, ADD, DEC})
        if (subtype == operation) return true;
    return false;
}

// A subtype that is no operation is the variable's own name: ("CARGA", VARIABLE, "BALAS", 5) sets BALAS to 5.
void PerformVariable(Task& task) {
    const bool operation = isVariableOperation(task.SubType);
    // For an operation the value, if there is one, names the variable, so this must come before
    // the name is chosen. For a plain name it is the new content, and VarName goes unused.
    if (!task.val.text().empty()) task.VarName = task.val.text();
    const std::string& name = operation ? task.VarName : task.SubType;
    const bool warn = task.SubType != SET && task.SubType != SAVE_STOCK;
    const Value next = newValueOf(task, Engine::GetDynVar(name, &task, warn));
    if (next.isSet()) Engine::SetDynVar(name, next);
    task.Finish();
}

void PerformWaitForAction(Task& task) {
    // Cleared at each start, so that a task run again waits its full time.
    task.CurWaitForActionFrames = 0;
    task.State = Task::PerFrame;
}

// Waits for a flag, but not for ever.
void StepWaitForAction(Task& task) {
    // With WaitForActionFrames at 3, three steps count up to 3 and the fourth finishes. The flag's
    // name is expanded afresh at each step.
    if (Engine::HasFlag(Engine::ExpandText(task.val.text(), &task).text()) ||
        task.CurWaitForActionFrames >= task.WaitForActionFrames)
        task.Finish();
    else
        ++task.CurWaitForActionFrames;
}

}  // namespace

const TaskTypes flagTasks = {
    {.code = FLAG, .start = PerformAction},
    // No room uses these yet.
    {.code = VARIABLE, .start = PerformVariable},
    {.code = WAIT_FOR_ACTION, .start = PerformWaitForAction, .step = StepWaitForAction},
};
