#pragma once

#include <string_view>

class Task;

// One kind of task: what it does as it starts, in each frame while it goes on, and at its end, when it puts
// away what it has held open. TaskTypes.cpp lists them all.
struct TaskType {
    std::string_view code;
    void (*start)(Task&);
    void (*step)(Task&) = nullptr;
    void (*end)(Task&, bool stopped) = nullptr;
};
const TaskType* findTaskType(std::string_view code);  // null for none
