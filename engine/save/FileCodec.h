#pragma once

#include <optional>
#include <string>
#include <string_view>

// The game's private files are scrambled and packed, so that nobody reads or changes them by chance: a key is
// added to the text, unit by unit, and the whole is one zlib stream. An empty text is an empty file.
class FileCodec {
  public:
    static std::optional<std::string> encode(std::string_view text);   // nothing without memory for it
    static std::optional<std::string> decode(std::string_view bytes);  // nothing for a damaged file

    static std::string ScrambleText(std::string_view text);  // as many 16-bit units as before
    static std::string UnscrambleText(std::string_view text);
};
