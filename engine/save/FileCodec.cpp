/*
 * Turns a text into the bytes of a private file and back. encode adds the key and then packs;
 * decode unpacks and then subtracts it. Both go through shifted, which reads UTF-8, treats the
 * text as 16-bit units, shifts each by one character of the key and writes UTF-8 again. Both ways
 * must cut the text into the same units, or the key falls out of step.
 */
#include "engine/save/FileCodec.h"

#include <cstdint>

#include "engine/save/Zip.h"
#include "engine/state/Configuration.h"

namespace {

constexpr std::string_view key = configuration::scramblerKey;
constexpr uint32_t unknownLetter = 0xfffd;

bool isFirstHalf(uint32_t unit) { return unit >= 0xd800 && unit < 0xdc00; }
bool isSecondHalf(uint32_t unit) { return unit >= 0xdc00 && unit < 0xe000; }

// Writes 16-bit units as UTF-8. Scrambling makes units that stand for no letter; they are written like
// others, so that every text can be read back.
class Utf8Writer {
  public:
    explicit Utf8Writer(size_t units) : text_(3 * units, '\0') {}

    void add(uint32_t unit) {
        // Two halves in a row make one letter: 0xd83d and 0xde00 give 0x10000 + 0xf400 + 0x200 =
        // 0x1f600.
        if (half_ && isSecondHalf(unit)) {
            letter(0x10000 + ((half_ - 0xd800) << 10) + (unit - 0xdc00));
            half_ = 0;
            return;
        }
        // The half that waited got no partner and is written alone, in three bytes.
        if (half_) letter(half_);
        half_ = isFirstHalf(unit) ? unit : 0;
        if (!half_) letter(unit);
    }
    std::string done() {
        if (half_) letter(half_);
        text_.resize(length_);
        return std::move(text_);
    }

  private:
    void byte(uint32_t value) { text_[length_++] = char(value); }
    void letter(uint32_t code) {
        if (code < 0x80) return byte(code);
        if (code < 0x800) {
            byte(0xc0 | code >> 6);
        } else {
            if (code < 0x10000) {
                byte(0xe0 | code >> 12);
            } else {
                byte(0xf0 | code >> 18);
                byte(0x80 | (code >> 12 & 0x3f));
            }
            byte(0x80 | (code >> 6 & 0x3f));
        }
        byte(0x80 | (code & 0x3f));
    }

    std::string text_;  // no unit takes more than three bytes
    size_t length_ = 0;
    uint32_t half_ = 0;  // of a letter that takes two units
};

// The letter at the front, which is taken off
uint32_t nextLetter(std::string_view& text) {
    const uint8_t first = uint8_t(text[0]);
    const size_t length = first < 0x80 ? 1 : first < 0xc0 ? 0 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
    if (length == 0 || first >= 0xf8 || text.size() < length) {
        text.remove_prefix(1);
        return unknownLetter;
    }
    uint32_t code = length == 1 ? first : first & (0x7fu >> length);
    for (size_t i = 1; i < length; ++i) {
        if ((uint8_t(text[i]) & 0xc0) != 0x80) {
            // Only the bytes before the wrong one are dropped, as that one may begin the next
            // letter.
            text.remove_prefix(i);
            return unknownLetter;
        }
        code = code << 6 | (uint8_t(text[i]) & 0x3f);
    }
    text.remove_prefix(length);
    return code < 0x110000 ? code : unknownLetter;
}

template <class Shift>
std::string shifted(std::string_view text, Shift shift) {
    // The size in bytes is enough for the units: a letter of four bytes gives two, a shorter one
    // or a damaged byte no more than one. byte() writes without a check and relies on this.
    Utf8Writer result(text.size());
    size_t position = key.size() - 1;  // the first unit takes the last character
    const auto add = [&](uint32_t unit) {
        // The mask makes the shift wrap, so that subtracting undoes adding: 0xfff0 + 0x41 becomes
        // 0x31, and 0x31 - 0x41 becomes 0xfff0 again.
        result.add(shift(unit, uint32_t(key[position])) & 0xffff);
        position = position == key.size() - 1 ? 0 : position + 1;
    };
    while (!text.empty()) {
        const uint32_t code = nextLetter(text);
        if (code < 0x10000) {
            add(code);
        } else {
            add(0xd800 + ((code - 0x10000) >> 10));
            add(0xdc00 + ((code - 0x10000) & 0x3ff));
        }
    }
    return result.done();
}

}  // namespace

std::string FileCodec::ScrambleText(std::string_view text) {
    return shifted(text, [](uint32_t unit, uint32_t by) { return unit + by; });
}

std::string FileCodec::UnscrambleText(std::string_view text) {
    return shifted(text, [](uint32_t unit, uint32_t by) { return unit - by; });
}

std::optional<std::string> FileCodec::encode(std::string_view text) {
    return text.empty() ? "" : zip(ScrambleText(text));
}

std::optional<std::string> FileCodec::decode(std::string_view bytes) {
    if (bytes.empty()) return "";
    const std::optional<std::string> text = unzip(bytes);
    return text ? std::optional(UnscrambleText(*text)) : std::nullopt;
}
