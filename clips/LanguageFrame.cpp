/*
 * Picks frames and texts by the player's language. A clip without a frame for it is logged with
 * its parents' names, to help find it in the movie, and falls back to "English".
 */
#include "clips/LanguageFrame.h"

#include "engine/state/Engine.h"
#include "engine/state/Main.h"

void showLanguageFrame(Clip& clip, std::string_view source) {
    if (clip.gotoAndStop(Main::Language)) return;
    Main::Log("FATAL ERROR: No se pudo encontrar la etiqueta: " + Main::Language +
              " en el movie: " + clip.name() + " SOURCE: " + std::string(source) + " !!!!!!!!!!!!!!!!!!!!");
    if (const Clip* parent = clip.parent()) {
        Main::Log("Mov.parent.name=" + parent->name());
        if (parent->parent()) Main::Log("Mov.parent.parent.name=" + parent->parent()->name());
    }
    (void)clip.gotoAndStop("English");
}

void showLanguageGroupFrame(Clip& clip) {
    clip.gotoAndStop(Main::Language == "Spanish" || Main::Language == "English" ? 1 : 2);
}

void writeText(Clip* field, std::string_view key, std::string_view languageName) {
    if (!field) return;
    const auto& texts = Main::_stage->movie().texts;
    const auto found = texts.find(key);
    const LanguageRecord* language = Engine::FindLanguage(languageName);
    // Languages count from 1 and the array from 0, so index 2 reads element 1. An unknown key or
    // language gives empty text instead of a failed lookup.
    const bool known = found != texts.end() && language && language->index <= stage::languageCount;
    field->setText(known ? found->second[size_t(language->index - 1)] : "");
}
