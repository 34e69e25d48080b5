#pragma once

#include <span>
#include <string_view>

#include "stage/Movie.h"

struct LanguageRecord {
    std::string_view Name;  // also the ending of clips that exist once a language; settings keep it
    std::string_view Letter;
    int index = 0;  // texts are looked up by it
    std::string_view IsoCode;
};

inline constexpr LanguageRecord allLanguages[] = {
    {"Spanish", "S", 1, "es"}, {"English", "E", 2, "en"}, {"Portugues", "P", 3, "pt"},
    {"Frances", "F", 4, "fr"}, {"Aleman", "A", 5, "de"},  {"Italiano", "I", 6, "it"},
    {"Ruso", "R", 7, "ru"},    {"Chino", "C", 8, "zh"},   {"Japones", "J", 9, "ja"},
};
// Those that the game speaks, in the order in which each of its texts is given
inline constexpr auto spokenLanguages = std::span(allLanguages).first<stage::languageCount>();

namespace Engine {

void InitLanguages();
void AddLanguage(const LanguageRecord& language);
const LanguageRecord* FindLanguage(std::string_view name);
void SetCurrentLanguage();  // takes Main::Language

}  // namespace Engine

std::string extraLanguageNames();  // besides Spanish and English, joined by ";"
