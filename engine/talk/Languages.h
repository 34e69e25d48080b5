#pragma once

#include "engine/state/LanguageRecord.h"
#include "engine/state/Types.h"

namespace Engine {

void InitLanguages();
void AddLanguage(std::string_view name, std::string_view letter, int index, std::string_view isoCode);
const LanguageRecord* FindLanguage(std::string_view name);
void SetCurrentLanguage();  // takes Main::Language

}  // namespace Engine
