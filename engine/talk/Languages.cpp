/*
 * Registers the languages, finds them by name and makes the one in Main::Language current.
 */
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

void Engine::InitLanguages() {
    for (const LanguageRecord& language : allLanguages) AddLanguage(language);
}

void Engine::AddLanguage(const LanguageRecord& language) { Engine::Languages.add(language); }

const LanguageRecord* Engine::FindLanguage(std::string_view name) {
    for (const LanguageRecord& language : Engine::Languages)
        if (language.Name == name) return &language;
    return nullptr;
}

void Engine::SetCurrentLanguage() {
    const LanguageRecord* language = FindLanguage(Main::Language);
    // An unknown name leaves the former index and letter in force.
    if (!language) return Main::Log("No existe el idioma: " + Main::Language);
    Engine::LanguageIndex = language->index;
    Engine::LanguageLetter = language->Letter;
}

std::string extraLanguageNames() {
    std::string names;
    // Skips Spanish and English by position, so these must stay the first two entries and at least
    // two languages must be spoken.
    for (const LanguageRecord& language : spokenLanguages.subspan(2))
        names += (names.empty() ? "" : ";") + std::string(language.Name);
    return names;
}
