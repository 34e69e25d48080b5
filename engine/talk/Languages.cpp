#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// A text is given in Spanish and then in the other languages, in the order of this registry.

void Engine::InitLanguages() {
    AddLanguage("Spanish", "S", 1, "es");
    AddLanguage("English", "E", 2, "en");
    AddLanguage("Portugues", "P", 3, "pt");
    AddLanguage("Frances", "F", 4, "fr");
    AddLanguage("Aleman", "A", 5, "de");
    AddLanguage("Italiano", "I", 6, "it");
    AddLanguage("Ruso", "R", 7, "ru");
    AddLanguage("Chino", "C", 8, "zh");
    AddLanguage("Japones", "J", 9, "ja");
}

void Engine::AddLanguage(std::string_view name, std::string_view letter, int index,
                         std::string_view isoCode) {
    Engine::Languages.add({std::string(name), std::string(letter), index, std::string(isoCode)});
}

const LanguageRecord* Engine::FindLanguage(std::string_view name) {
    for (const LanguageRecord& language : Engine::Languages)
        if (language.Name == name) return &language;
    return nullptr;
}

void Engine::SetCurrentLanguage() {
    const LanguageRecord* language = FindLanguage(Main::Language);
    if (!language) return Main::Log("No existe el idioma: " + Main::Language);
    Engine::LanguageIndex = language->index;
    Engine::LanguageLetter = language->Letter;
}
