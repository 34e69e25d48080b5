#pragma once

#include <string>

struct LanguageRecord {
    std::string Name;     // "Spanish"; also the ending of clips that exist once a language
    std::string Letter;   // "S"
    int index = 0;        // 1 to 9; texts are looked up by it
    std::string IsoCode;  // "es"
};
