#include "stage/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <iterator>
#include <limits>
#include <utility>

namespace stage {

namespace {

constexpr char32_t fallback = 0xfffd;

// Takes the next character off the text. A byte that belongs to none reads as the fallback.
char32_t take(std::string_view& text) {
    const auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
    const uint8_t first = byte(0);
    const size_t length = first < 0x80   ? 1
                          : first < 0xc2 ? 0
                          : first < 0xe0 ? 2
                          : first < 0xf0 ? 3
                          : first < 0xf5 ? 4
                                         : 0;
    char32_t result = length == 1 ? first : first & (0x7f >> length);
    for (size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xc0) != 0x80) {
            text.remove_prefix(1);
            return fallback;
        }
        result = result << 6 | (byte(i) & 0x3f);
    }
    text.remove_prefix(std::max<size_t>(length, 1));
    return length ? result : fallback;
}

// Accents that belong to the character before them, and signs without any look.
bool combines(char32_t c) {
    constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0xad, 0xad},     {0x300, 0x36f},   {0x483, 0x489},   {0x1ab0, 0x1aff}, {0x1dc0, 0x1dff},
        {0x200b, 0x200f}, {0x20d0, 0x20ff}, {0xfe00, 0xfe0f}, {0xfe20, 0xfe2f}, {0xfeff, 0xfeff}};
    return c >= 0xad && std::any_of(std::begin(ranges), std::end(ranges),
                                    [&](auto range) { return c >= range.first && c <= range.second; });
}

struct Letter {
    const Shape* shape = nullptr;  // null for whatever has no look
    double advance = 0;
    bool blank = false;       // a line may break after it, and it may hang over the edge
    bool lineEnd = false;     // blank, and the line ends here whatever its width
    bool breakAfter = false;  // a hyphen or dash inside a word
    bool accent = false;      // stays with the letter before it
};

const Font::Glyph* glyphFor(const Font& font, char32_t c) {
    // What may stand in for a character that the font lacks.
    char32_t other = fallback;
    if (c == 0xa0 || (c >= 0x2000 && c <= 0x200a) || c == 0x202f) other = ' ';
    if (c == 0x2010 || c == 0x2011) other = '-';
    for (char32_t candidate : {c, other, fallback, U'?'}) {
        if (const auto found = font.glyphs.find(candidate); found != font.glyphs.end()) return &found->second;
    }
    return nullptr;
}

std::vector<Letter> lettersOf(const Movie& movie, std::string_view text, const TextStyle& style) {
    std::vector<Letter> letters;
    letters.reserve(text.size());
    int syllable = 0;  // letters since the last blank or hyphen
    while (!text.empty()) {
        char32_t c = take(text);
        if (c == '\r') continue;
        Letter letter;
        letter.lineEnd = c == '\n' && style.multiline;
        letter.accent = combines(c);
        if (c == '\n' || c == '\t') c = ' ';
        letter.blank = c == ' ';
        const bool inWord = !letters.empty() && !letters.back().blank;
        const bool hyphen = c == '-' || c == 0x2010;
        // Whoever stammers, or says "T-shirt", does so on one line.
        letter.breakAfter = (hyphen && syllable > 2) || (inWord && (c == 0x2013 || c == 0x2014));
        syllable = letter.blank || hyphen ? 0 : syllable + !letter.accent;
        const Font::Glyph* glyph =
            letter.accent && !movie.font.glyphs.contains(c) ? nullptr : glyphFor(movie.font, c);
        if (glyph && !letter.lineEnd) {
            const Shape& shape = movie.shapes[glyph->shape];
            if (!shape.paths.empty()) letter.shape = &shape;
            if (!letter.accent) letter.advance = double(glyph->advance) * style.size;
        }
        letters.push_back(letter);
    }
    return letters;
}

// The letter after the last one that fits on the line that begins with letter `start`.
size_t lineEnd(const std::vector<Letter>& letters, size_t start, double width) {
    size_t afterWord = 0;
    bool words = false;  // blanks at the start of a line are no place to break it
    double x = 0;
    for (size_t i = start; i < letters.size(); ++i) {
        const Letter& letter = letters[i];
        if (letter.lineEnd) return i + 1;
        x += letter.advance;
        // A field that has grown to the width of its text must not break it.
        if (i > start && !letter.blank && !letter.accent && x > width + 1e-6)
            return afterWord ? afterWord : i;
        words = words || !letter.blank;
        if (words && (letter.blank || letter.breakAfter)) afterWord = i + 1;
    }
    return letters.size();
}

}  // namespace

int TextLayout::lastScroll(double fieldHeight) const {
    const double fitting = lineHeight > 0 ? std::floor(fieldHeight / lineHeight + 1e-6) : lines;
    return lines - int(std::min(std::max(fitting, 1.0), double(lines)));
}

void TextLayout::scroll(int byLines, double fieldHeight) {
    const int end = byLines + lines - lastScroll(fieldHeight);
    std::erase_if(glyphs,
                  [&](const PlacedGlyph& glyph) { return glyph.line < byLines || glyph.line >= end; });
    for (PlacedGlyph& glyph : glyphs) glyph.y -= byLines * lineHeight;
}

TextLayout layOut(const Movie& movie, std::string_view text, const TextStyle& style) {
    const Font& font = movie.font;
    TextLayout layout;
    layout.lineHeight = double(font.lineHeight) * style.size;
    layout.baseline = double(font.lineHeight + font.ascent - font.descent) / 2 * style.size;
    const double wrapAt = style.wrap ? style.width : std::numeric_limits<double>::infinity();

    const std::vector<Letter> letters = lettersOf(movie, text, style);
    layout.glyphs.reserve(letters.size());
    for (size_t start = 0;;) {
        const size_t next = lineEnd(letters, start, wrapAt);
        if (next < letters.size() && !letters[next - 1].blank && !letters[next - 1].breakAfter)
            layout.splitsWord = true;
        size_t end = next;
        while (end > start && letters[end - 1].blank) --end;
        double width = 0;
        for (size_t i = start; i < end; ++i) width += letters[i].advance;

        const double room = style.width - width;
        double x = style.align == TextStyle::Align::Left    ? 0
                   : style.align == TextStyle::Align::Right ? room
                                                            : room / 2;
        double last = 0;  // width of the letter that an accent stands on
        for (size_t i = start; i < end; ++i) {
            const Letter& letter = letters[i];
            if (letter.shape) {
                const double shift =
                    letter.accent ? -last / 2 - letter.shape->bounds.centre().x * style.size : 0;
                layout.glyphs.push_back({letter.shape, x + shift,
                                         layout.lines * layout.lineHeight + layout.baseline, layout.lines});
            }
            x += letter.advance;
            if (!letter.accent) last = letter.advance;
        }
        layout.width = std::max(layout.width, width);
        ++layout.lines;
        // After a line break at the very end stands one more line, an empty one.
        if (next == letters.size() && (next == start || !letters[next - 1].lineEnd)) break;
        start = next;
    }
    layout.height = layout.lines * layout.lineHeight;
    return layout;
}

int characterCount(std::string_view text) {
    int count = 0;
    while (!text.empty()) count += !combines(take(text));
    return count;
}

}  // namespace stage
