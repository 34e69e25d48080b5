#pragma once

#include <string>
#include <string_view>

// One way out of a CONDITIONAL task: when its condition holds, the task named by `Target` starts.
class TaskBranch {
  public:
    TaskBranch(std::string_view condition, std::string_view target) : Condition(condition), Target(target) {}

    std::string Condition;
    std::string Target;
    // Operands of single tests; clip paths are tried in this order.
    std::string ItemName;
    std::string MovieName, MovieA, MovieB;
    std::string CharacterName;  // empty: the current character
    double DeltaX = 20, DeltaY = 20;
    bool UseLiveMouse = false;  // the pointer as it is now, not where it last clicked
};
