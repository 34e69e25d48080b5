#pragma once

#include <algorithm>
#include <string>
#include <string_view>

// Names of items, scenes and flags are plain letters, and kept in capitals.
inline std::string upperCase(std::string_view text) {
    std::string upper(text);
    std::transform(upper.begin(), upper.end(), upper.begin(),
                   [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; });
    return upper;
}
