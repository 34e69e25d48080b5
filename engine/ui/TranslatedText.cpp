/*
 * Counts the texts added and keeps the current language's one.
 */
#include "engine/ui/TranslatedText.h"

#include "engine/core/Engine.h"

void TranslatedText::AddTranslation(std::string_view text) {
    if (++nMessages == Engine::LanguageIndex) Text = text;
}
