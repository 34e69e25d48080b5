#pragma once

#include <string>
#include <string_view>

#include "engine/state/Types.h"

class Task;
class TaskBranch;

// One test of a branch's condition, such as "IN_SCENE@CUARTO_INICIO".
struct ConditionTest {
    ConditionTest(const Task& task, const TaskBranch& branch, std::string_view term);

    bool holds();  // a name that no test bears holds
    static bool exists(std::string_view name);

    const Task& task;
    const TaskBranch& branch;
    std::string_view name;
    std::string_view written;  // the argument
    Value argument;            // the same with its variables put in
    std::string text;          // the same as text ...
    std::string upper;         // ... and in capitals, as flags, items and scenes are named
    bool zoneMissing = false;  // it should have hit a clip that isn't there
};
