/*
 * Splits, joins and recases the names and lists in the game's data. IsInList(), ReplaceAll() and
 * CamelCase() all build on Split(), so its handling of empty pieces shows in their results.
 */
#include "engine/state/Words.h"

#include <algorithm>

bool Engine::IsInList(std::string_view list, std::string_view name) {
    // Whole names are compared, with case. An empty list splits into one empty text, so an empty
    // name counts as being in it.
    const Texts names = Split(list, ";");
    return std::find(names.begin(), names.end(), name) != names.end();
}

// Empty pieces are kept: "A;;B" gives "A", "" and "B". The separator must not be empty, or the
// search would never move on.
Texts Engine::Split(std::string_view text, std::string_view separator) {
    Texts pieces;
    size_t at = 0, end;
    while ((end = text.find(separator, at)) != text.npos) {
        pieces.emplace_back(text.substr(at, end - at));
        at = end + separator.size();
    }
    pieces.emplace_back(text.substr(at));
    return pieces;
}

std::string Engine::ReplaceAll(std::string_view text, std::string_view search, std::string_view replacement) {
    if (search.empty()) return std::string(text);
    std::string replaced;
    for (const std::string& piece : Engine::Split(text, search)) replaced.append(piece).append(replacement);
    // Takes off the replacement after the last piece. Split() gives at least one piece, so there
    // is always one to take off.
    replaced.resize(replaced.size() - replacement.size());
    return replaced;
}

std::string Engine::CamelCase(std::string_view text) {
    std::string joined;
    for (const std::string& piece : Split(text, "_")) joined += Capitalize(piece);
    return joined;
}

std::string Engine::Capitalize(std::string_view text) {
    std::string word = upperCase(text);
    for (size_t i = 1; i < word.size(); ++i)
        if (word[i] >= 'A' && word[i] <= 'Z') word[i] = char(word[i] - 'A' + 'a');
    return word;
}

std::string Engine::DotsToSlashes(std::string_view path) {
    std::string slashes(path);
    std::replace(slashes.begin(), slashes.end(), '.', '/');
    return slashes;
}

std::string upperCase(std::string_view text) {
    std::string upper(text);
    // Bytes outside a to z pass unchanged, so accented letters in UTF-8 stay whole but keep their
    // case.
    std::transform(upper.begin(), upper.end(), upper.begin(),
                   [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; });
    return upper;
}
