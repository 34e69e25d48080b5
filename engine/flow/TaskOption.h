#pragma once

#include <string>
#include <string_view>

#include "engine/state/Registry.h"

// One line of an inventory menu (MENU_INV).
class TaskOption {
  public:
    TaskOption(std::string_view text, std::string_view target);
    void AddTranslation(std::string_view text);  // the next language's text

    std::string OptionText;  // in the current language
    std::string Target;      // the task to start, or DRAG
    Numbered<std::string> Messages;
};
