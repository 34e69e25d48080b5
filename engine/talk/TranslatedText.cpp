/*
 * A language without a translation keeps the Spanish text, which counts as 1.
 */
#include "engine/talk/TranslatedText.h"

#include "engine/state/Engine.h"

void TranslatedText::AddTranslation(std::string_view text) {
    if (++nMessages == Engine::LanguageIndex) Text = text;
}
