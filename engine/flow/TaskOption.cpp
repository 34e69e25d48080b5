/*
 * Keeps a menu line's texts in language order and shows the one whose number equals LanguageIndex
 * when added.
 */
#include "engine/flow/TaskOption.h"

#include "engine/state/Engine.h"

TaskOption::TaskOption(std::string_view text, std::string_view target)
    : OptionText(text), Target(target), Messages{std::string(text)} {}

void TaskOption::AddTranslation(std::string_view text) {
    if (Messages.add(std::string(text)) == Engine::LanguageIndex) OptionText = text;
}
