#pragma once

#include "engine/state/Types.h"

struct LanguageRecord {
    std::string Name;     // "Spanish"; also the ending of clips that exist once a language
    std::string Letter;   // "S"
    int index = 0;        // 1 to 9; texts are looked up by it
    std::string IsoCode;  // "es"
};

namespace Engine {

void InitLanguages();
void AddLanguage(std::string_view name, std::string_view letter, int index, std::string_view isoCode);
const LanguageRecord* FindLanguage(std::string_view name);
void SetCurrentLanguage();  // takes Main::Language

}  // namespace Engine
