/*
 * Hides separators inside a text, so that records can be split at the real ones, and brings them
 * back. escaped also replaces the escape character itself, which is why unescaped takes off
 * exactly one layer.
 */
#include "engine/save/Escape.h"

#include <algorithm>

namespace {

constexpr char escape = '\x1b';
constexpr std::string_view digits = "0123456789abcdef";

}  // namespace

// "\x1b23" stands for "#".
std::string escaped(std::string_view text, std::initializer_list<std::string_view> separators) {
    const auto isPlain = [&](std::string_view separator) { return text.find(separator) == text.npos; };
    if (isPlain({&escape, 1}) && std::all_of(separators.begin(), separators.end(), isPlain))
        return std::string(text);
    std::string result;
    for (; !text.empty(); text.remove_prefix(1)) {
        const bool begins =
            std::any_of(separators.begin(), separators.end(),
                        [text](std::string_view separator) { return text.starts_with(separator); });
        // Replacing a separator's first byte is enough to break it: with "||" as separator, "a||b"
        // becomes a, escape, 7c, |, b.
        if (!begins && text[0] != escape) {
            result += text[0];
            continue;
        }
        const auto code = static_cast<unsigned char>(text[0]);
        result += {escape, digits[code / 16], digits[code % 16]};
    }
    return result;
}

std::string unescaped(std::string_view text) {
    if (text.find(escape) == text.npos) return std::string(text);
    std::string result;
    for (size_t at = 0; at < text.size(); ++at) {
        // An escape without two lowercase hex digits after it is kept as an ordinary character;
        // with 2 and 3 it gives 2 * 16 + 3 = 35.
        const size_t high =
            text[at] == escape && at + 2 < text.size() ? digits.find(text[at + 1]) : text.npos;
        const size_t low = high == text.npos ? text.npos : digits.find(text[at + 2]);
        result += low == text.npos ? text[at] : char(high * 16 + low);
        if (low != text.npos) at += 2;
    }
    return result;
}
