#pragma once

#include "engine/state/Types.h"

class Task;

// Variables of room scripts, and texts that hold them between "<" and ">".
namespace Engine {

void SetDynVar(std::string_view name, const Value& value);
int FindDynamicVar(std::string_view name);                                             // 0: no such variable
Value GetDynVar(std::string_view name, const Task* task = nullptr, bool warn = true);  // text or unset
Value ExpandText(std::string_view text, const Task* task = nullptr);                   // text, clip or unset
bool CompareValues(const Value& left, std::string_view sign, const Value& right);

}  // namespace Engine

double numberOr0(const Value& value);  // 0 for what is no number
