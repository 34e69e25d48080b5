#include "engine/save/Zip.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_NO_STDIO
#define STBI_NO_THREAD_LOCALS
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_WRITE_NO_STDIO
#include <stb/stb_image_write.h>

#include <cstdint>

// The packer that pictures are read and written with is a tenth of zlib's size, and its files are the same.

namespace {

// The sum that ends each stream
uint32_t sumOf(std::string_view text) {
    constexpr uint32_t prime = 65521;
    uint32_t low = 1, high = 0;
    for (const char letter : text) {
        low = (low + uint8_t(letter)) % prime;
        high = (high + low) % prime;
    }
    return high << 16 | low;
}

uint32_t lastWord(std::string_view bytes) {
    uint32_t word = 0;
    for (const char byte : bytes.substr(bytes.size() - 4)) word = word << 8 | uint8_t(byte);
    return word;
}

}  // namespace

std::string zip(std::string_view text) {
    constexpr int fast = 5;
    int length = 0;
    const auto* letters = reinterpret_cast<const unsigned char*>(text.data());
    unsigned char* bytes = stbi_zlib_compress(const_cast<unsigned char*>(letters), int(text.size()), &length, fast);
    std::string packed(reinterpret_cast<char*>(bytes), size_t(length));
    free(bytes);
    return packed;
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
