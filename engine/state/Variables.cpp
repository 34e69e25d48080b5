/*
 * Stores the variables of room scripts and expands the texts that refer to them. Names and values
 * stand in two lists under the same number, so both must grow together. ExpandText() chooses how a
 * text is read, GetDynVar() fetches the values, and a result that begins with the root path is
 * looked up as a path instead of staying text.
 */
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr std::string_view rootPath = "Main.Root.";

Value clipOrText(std::string_view text) {
    if (text.starts_with(rootPath)) return ClipPath::eval(Main::Root, text.substr(rootPath.size()));
    return text;
}

Value standsFor(std::string_view variable, const Task* task, bool warn) {
    // Unset stays unset, so the caller can tell a missing variable from an empty one.
    const Value value = Engine::GetDynVar(variable, task, warn);
    return value.isSet() ? clipOrText(value.text()) : Value();
}

// From the inside out, so that "<CAJA_<N>>" reads the variable CAJA_2 when N is 2.
std::string replaceReferences(std::string_view text, const Task* task) {
    std::string expanded;
    // Where each "<" still unclosed stands in the expanded text. In "<CAJA_<N>>" these are 0 and
    // 6; the first ">" turns the text into "<CAJA_2", and the second reads CAJA_2 from place 0.
    std::vector<size_t> open;
    for (const char letter : text) {
        // A ">" that closes nothing is kept as a plain letter.
        if (letter != '>' || open.empty()) {
            if (letter == '<') open.push_back(expanded.size());
            expanded += letter;
            continue;
        }
        const std::string name = expanded.substr(open.back() + 1);
        expanded.resize(open.back());
        open.pop_back();
        const Value value = Engine::GetDynVar(name, task, false);
        expanded += value.isSet() ? value.text() : "undefined";
    }
    return expanded;
}

const std::string& idOf(const Item* item) {
    // Static, because the function returns a reference, which must outlive the call.
    static const std::string none;
    return item ? item->ID : none;
}

}  // namespace

void Engine::SetDynVar(std::string_view name, const Value& value) {
    // The name may hold references itself: with N at 2, "CAJA_<N>" sets CAJA_2.
    const std::string expanded = ExpandText(name).text();
    if (const int number = FindDynamicVar(expanded)) {
        DynamicVarsValue[number] = value.text();
    } else {
        DynamicVars.add(expanded);
        DynamicVarsValue.add(value.text());
    }
}

int Engine::FindDynamicVar(std::string_view name) {
    for (int number = 1; number <= DynamicVars.count(); ++number)
        if (DynamicVars[number] == name) return number;
    return 0;
}

Value Engine::GetDynVar(std::string_view name, const Task* task, bool warn) {
    const Friend* flow = task ? task->Flow : nullptr;
    // The two item names are answered before the stored variables, so a variable stored under
    // either name is never read here. A dragged item of the task's friend goes before the last one
    // dragged in the inventory.
    if (name == DRAGGED_ITEM)
        return idOf(flow && flow->DragItem ? flow->DragItem : Inventario::LastItemDragged);
    if (name == CLICKED_ITEM) return idOf(flow ? flow->TargetItem : nullptr);
    if (const int number = FindDynamicVar(name)) return DynamicVarsValue[number];
    if (warn && !name.empty())
        Main::Log("WARNING!!!!!!!!!! La variable dinamica: " + std::string(name) + " no existe");
    return {};
}

Value Engine::ExpandText(std::string_view text, const Task* task) {
    const bool opens = text.find('<') != text.npos, closes = text.find('>') != text.npos;
    if (opens && closes) {
        // True only when the sole "<" comes first and the text ends in ">". Such a text is unset
        // when its variable is missing, whereas a reference inside a longer text becomes
        // "undefined".
        const bool wholeText = text.rfind('<') == 0 && text.back() == '>';
        if (wholeText) return standsFor(text.substr(1, text.size() - 2), task, false);
        return clipOrText(replaceReferences(text, task));
    }
    // A bracket without its partner is no reference, and the text goes back as it came, without a
    // path lookup.
    if (opens || closes) return text;
    // "*NAME" reads like "<NAME>", but logs a warning when there is no such variable.
    if (text.starts_with('*')) return standsFor(text.substr(1), task, true);
    return clipOrText(text);
}

// Words are no numbers, so a word is different even from itself.
bool Engine::CompareValues(const Value& left, std::string_view sign, const Value& right) {
    if (sign == "=" || sign == "==") return looselyEqual(left, right);
    const double a = left.number(), b = right.number();
    if (sign == ">") return a > b;
    if (sign == "<") return a < b;
    if (sign == ">=") return a >= b;
    if (sign == "<=") return a <= b;
    return sign == "!=" && a != b;
}

double numberOr0(const Value& value) {
    const double number = value.number();
    // Infinity becomes 0 as well, not just NaN.
    return std::isfinite(number) ? number : 0;
}
