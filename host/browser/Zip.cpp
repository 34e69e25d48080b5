#include "engine/save/Zip.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_NO_STDIO
#define STBI_NO_THREAD_LOCALS
#include <stb/stb_image.h>

#include <algorithm>
#include <cstdint>

// The reader of packed pictures is a tenth of zlib's size, and reads the same files. What is written here has
// their format, too, but isn't made smaller: the game waits for a save.

namespace {

// The sum that ends each stream
uint32_t sumOf(std::string_view text) {
    constexpr uint32_t prime = 65521;
    constexpr size_t fits = 5552;  // so many letters never overflow the sums
    uint32_t low = 1, high = 0;
    for (; !text.empty(); text.remove_prefix(std::min(fits, text.size()))) {
        for (const char letter : text.substr(0, fits)) high += low += uint8_t(letter);
        low %= prime;
        high %= prime;
    }
    return high << 16 | low;
}

uint32_t lastWord(std::string_view bytes) {
    uint32_t word = 0;
    for (const char byte : bytes.substr(bytes.size() - 4)) word = word << 8 | uint8_t(byte);
    return word;
}

}  // namespace

std::optional<std::string> zip(std::string_view text) {
    constexpr size_t longestPart = 0xffff;
    const uint32_t sum = sumOf(text);
    std::string bytes = "\x78\x01";
    bytes.reserve(text.size() + text.size() / longestPart * 5 + 16);
    do {
        const std::string_view part = text.substr(0, longestPart);
        text.remove_prefix(part.size());
        const size_t size = part.size(), check = ~size;
        bytes += {char(text.empty()), char(size), char(size >> 8), char(check), char(check >> 8)};
        bytes += part;
    } while (!text.empty());
    for (int shift = 24; shift >= 0; shift -= 8) bytes += char(sum >> shift);
    return bytes;
}

std::optional<std::string> unzip(std::string_view bytes) {
    if (bytes.size() < 6) return {};
    int length = 0;
    char* letters = stbi_zlib_decode_malloc(bytes.data(), int(bytes.size()), &length);
    if (!letters) return {};
    std::string text(letters, size_t(length));
    free(letters);
    return sumOf(text) == lastWord(bytes) ? std::optional(std::move(text)) : std::nullopt;
}
