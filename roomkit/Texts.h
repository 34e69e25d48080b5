#pragma once

#include <array>
#include <string>
#include <string_view>

#include "stage/Movie.h"

// A text of texts/*.yaml in all languages, Spanish first. An unknown key is a slip, and stands for itself.
using Translations = std::array<std::string, stage::languageCount>;
Translations textOf(std::string_view key);

// Gives a record that has its Spanish text already the other ones.
template <class Record>
Record* translate(Record* record, std::string_view key) {
    const Translations texts = textOf(key);
    for (size_t i = 1; i < texts.size(); ++i) record->AddTranslation(texts[i]);
    return record;
}
