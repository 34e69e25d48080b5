/*
 * Packs a text into a zlib stream in one call, and unpacks one piece by piece, as its length isn't
 * known beforehand. Builds for WebAssembly leave all of this out.
 */
#include "engine/save/Zip.h"

#ifndef __wasm__
#define ZLIB_CONST
#include <zlib.h>

#include <algorithm>

namespace {

constexpr size_t longestText = 32 << 20;  // ten times a large game; a damaged file may claim more
constexpr int fast = 1;                   // of zlib's levels: the game waits for a save

const Bytef* bytesOf(std::string_view text) { return reinterpret_cast<const Bytef*>(text.data()); }
Bytef* bytesOf(std::string& text) { return reinterpret_cast<Bytef*>(text.data()); }

}  // namespace

std::optional<std::string> zip(std::string_view text) {
    std::string bytes(compressBound(uLong(text.size())), '\0');
    // The length goes in as the room there is, which compressBound makes large enough for the
    // worst case, and comes out as the bytes used.
    uLongf length = uLongf(bytes.size());
    if (compress2(bytesOf(bytes), &length, bytesOf(text), uLong(text.size()), fast) != Z_OK) return {};
    bytes.resize(length);
    return bytes;
}

std::optional<std::string> unzip(std::string_view bytes) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) return {};
    stream.next_in = bytesOf(bytes);
    stream.avail_in = uInt(bytes.size());
    std::string text;
    int answer = Z_OK;
    while (answer == Z_OK && text.size() < longestText) {
        const size_t done = text.size();
        // Room grows by 64 KB and then doubles, to 65536, 131072 and 262144 bytes, so a long text
        // needs few rounds.
        text.resize(done + std::max<size_t>(1 << 16, done));
        stream.next_out = bytesOf(text) + done;
        stream.avail_out = uInt(text.size() - done);
        answer = inflate(&stream, Z_NO_FLUSH);
        text.resize(text.size() - stream.avail_out);
    }
    // Bytes behind the end of the stream count as damage, as does a text that reaches the limit
    // before its end.
    const bool complete = answer == Z_STREAM_END && stream.avail_in == 0;
    inflateEnd(&stream);
    return complete ? std::optional(std::move(text)) : std::nullopt;
}
#endif
