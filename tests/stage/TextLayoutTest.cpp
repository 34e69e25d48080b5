/*
 * Checks how a text is broken into lines, placed and counted, with a made-up font whose widths are
 * easy to add up. Each letter has a shape of its own, so letterOf() can find the character again
 * by the address of the shape, and lines() writes a whole layout as letters with a bar between
 * lines. Blanks take up width but leave no glyph. Most cases use a field of 50 at size 10, which
 * holds five letters.
 */
#include <gtest/gtest.h>

#include "stage/ShapeHits.h"
#include "stage/TextLayout.h"

namespace stage {
namespace {

// A font in which every letter is 10 wide at size 10, and a blank is 5.
class TextLayoutTest : public testing::Test {
  protected:
    TextLayoutTest() {
        Path box;
        box.verbs = {Path::Move, Path::Line, Path::Line, Path::Line, Path::Close};
        // Sizes are for a font of size 1, with y going down from the baseline, so the letter
        // stands above it.
        box.points = {0, -0.7f, 1, -0.7f, 1, 0, 0, 0};
        const std::u32string letters = U"abcdefgh-—?!éй\u0301\ufffd";
        for (char32_t c : letters) {
            // The number of shapes so far is the index the next one will get, so it must be read
            // before the shape is added.
            movie.font.glyphs[c] = {uint32_t(movie.shapes.size()), 1};
            movie.shapes.push_back({{box}, {}});
            measure(movie.shapes.back());
        }
        movie.font.glyphs[U' '] = {uint32_t(movie.shapes.size()), 0.5f};
        // An empty shape, so that the blank too has an index of its own.
        movie.shapes.emplace_back();
        style.size = 10;
        style.width = 50;
        style.wrap = style.multiline = true;
    }

    char32_t letterOf(const PlacedGlyph& glyph) const {
        for (const auto& [c, known] : movie.font.glyphs) {
            if (&movie.shapes[known.shape] == glyph.shape) return c;
        }
        return 0;
    }

    // The letters as they stand, line by line: "abc|de".
    std::string lines(std::string_view text) const {
        const TextLayout layout = layOut(movie, text, style);
        std::string result;
        int line = 0;
        for (const PlacedGlyph& glyph : layout.glyphs) {
            // An empty line has no glyph to show it, so a bar is written for each line passed
            // over.
            for (; line < glyph.line; ++line) result += '|';
            const char32_t c = letterOf(glyph);
            result += c < 0x80 ? char(c) : '*';
        }
        // Lines after the last glyph, such as the one that a closing line break opens.
        for (; line < layout.lines - 1; ++line) result += '|';
        return result;
    }

    Movie movie;
    TextStyle style;
};

TEST_F(TextLayoutTest, BreaksLinesBetweenWords) {
    // With letters of 10 and blanks of 5, "ab cd" is 45 wide and fits, while "ab cde" is 55 and
    // breaks. In the last case the three blanks take 15 and leave room for three letters; there is
    // no word before them to break after, so the word itself is cut.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"abc", "abc"},
        {"abcde", "abcde"},  // just as wide as the field
        {"ab cd", "abcd"},
        {"ab cde", "ab|cde"},
        {"abcd efgh", "abcd|efgh"},
        {"abcde   fgh", "abcde|fgh"},  // blanks hang over the edge
        {"abcdefgh", "abcde|fgh"},     // a word wider than the field
        {"ab cdefgh", "ab|cdefg|h"},
        {"a\nb", "a|b"},
        {"a\r\nb", "a|b"},
        {"a\n\nb\n", "a||b|"},
        {"\n", "|"},
        {"ab\u00a0cde", "abcd|e"},  // a no-break space is no place to break
        {"abc-def", "abc-|def"},
        {"a b-b-bc", "a|b-b-b|c"},  // a stammer stays together as long as it can
        {"a —bcd", "a|*bcd"},       // a dash that opens a speech stays with it
        {"   abcde", "abc|de"},
    };
    for (const auto& [text, expected] : cases) {
        EXPECT_EQ(lines(text), expected) << text;
    }
}

TEST_F(TextLayoutTest, WithoutWrappingOnlyLineBreaksCount) {
    style.wrap = false;
    EXPECT_EQ(lines("abc def\ngh"), "abcdef|gh");
    style.multiline = false;
    EXPECT_EQ(lines("abc def\ngh"), "abcdefgh");
    // Eight letters and one blank make 85; the line break counts as another blank of 5.
    EXPECT_DOUBLE_EQ(layOut(movie, "abc def\ngh", style).width, 90);
}

TEST_F(TextLayoutTest, AFieldAsWideAsItsTextKeepsTheLines) {
    style.wrap = false;
    // A size whose widths aren't exact in binary, so that small rounding errors would show.
    style.size = 13.7;
    const char* text = "abc de fgh abc de fgh\nab";
    const TextLayout grown = layOut(movie, text, style);
    style.wrap = true;
    // The measured width becomes the limit for the same text. If rounding made the longest line a
    // trace wider than that, its last word would drop to a line of its own.
    style.width = grown.width;
    EXPECT_EQ(layOut(movie, text, style).lines, 2);
    EXPECT_DOUBLE_EQ(grown.height, 2 * grown.lineHeight);
}

TEST_F(TextLayoutTest, AlignsEachLineInTheField) {
    const std::pair<TextStyle::Align, std::pair<double, double>> cases[] = {
        {TextStyle::Align::Left, {0, 0}},
        {TextStyle::Align::Centre, {5, 20}},
        {TextStyle::Align::Right, {10, 40}}};
    // The text breaks into "abcd", 40 wide, and "e", 10 wide. Centred in 50 they start at 5 and
    // 20, on the right at 10 and 40.
    for (const auto& [align, x] : cases) {
        style.align = align;
        const TextLayout layout = layOut(movie, "abcd e", style);
        ASSERT_EQ(layout.glyphs.size(), 5u);
        EXPECT_DOUBLE_EQ(layout.glyphs[0].x, x.first);
        EXPECT_DOUBLE_EQ(layout.glyphs[4].x, x.second);
        // The lines lie 1.2 times the size apart.
        EXPECT_FLOAT_EQ(float(layout.glyphs[4].y - layout.glyphs[0].y), 12);
    }
}

TEST_F(TextLayoutTest, ReadsEveryCharacterAndShowsUnknownOnesByTheFallback) {
    const auto letters = [&](std::string_view text) {
        std::u32string result;
        for (const PlacedGlyph& glyph : layOut(movie, text, style).glyphs) result += letterOf(glyph);
        return result;
    };
    EXPECT_EQ(letters("éй"), U"éй");
    // A character of several bytes that the font lacks gives one fallback, not one for each byte.
    EXPECT_EQ(letters("a漢😀b"), U"a\ufffd\ufffdb");
    // A byte that can't begin a character and a first byte with nothing after it each give one
    // fallback.
    EXPECT_EQ(letters("a\xff\xc3"), U"a\ufffd\ufffd");
    // The two bytes begin a character that is never finished. They give one fallback together, and
    // the b is kept. The literal is split because b would otherwise be read as part of the number
    // before it.
    EXPECT_EQ(letters("a\xe2\x82"
                      "b"),
              U"a\ufffd\ufffdb");
    // The hyphen that forbids a break borrows the shape of the plain one, and the mark at the end
    // shows nothing.
    EXPECT_EQ(letters("a\u2011b\ufeff"), U"a-b");
    movie.font.glyphs.clear();
    // Without any glyphs there is no fallback either, so nothing is placed.
    EXPECT_EQ(letters("abc"), U"");
}

TEST_F(TextLayoutTest, AnAccentStandsOnItsLetter) {
    // The five letters fill the field. The accent adds no width, though the font gives it that of
    // a letter, so it stays in the line.
    const TextLayout layout = layOut(movie, "abcde\u0301", style);
    ASSERT_EQ(layout.glyphs.size(), 6u);
    EXPECT_EQ(layout.lines, 1);
    EXPECT_DOUBLE_EQ(layout.glyphs[5].x, layout.glyphs[4].x);
}

TEST_F(TextLayoutTest, ScrollsByWholeLines) {
    TextLayout layout = layOut(movie, "a\nb\nc\nd", style);
    const double top = layout.glyphs[0].y;
    // Four lines of 12 each: two of them fit into 25, so two can be scrolled away; all of them fit
    // into 48.
    EXPECT_EQ(layout.lastScroll(25), 2);
    EXPECT_EQ(layout.lastScroll(48), 0);
    EXPECT_EQ(layout.lastScroll(5), 3) << "one line shows in the smallest field";
    layout.scroll(1, 25);
    ASSERT_EQ(layout.glyphs.size(), 2u);
    EXPECT_EQ(letterOf(layout.glyphs[0]), U'b');
    // The lines that are left move up, and the first of them stands where the first line stood
    // before.
    EXPECT_DOUBLE_EQ(layout.glyphs[0].y, top);
}

TEST_F(TextLayoutTest, CountsCharactersAsAReaderDoes) {
    // An accent of its own belongs to the letter before it and isn't counted. A line break is, and
    // so is a byte that can't be read.
    const std::pair<const char*, int> cases[] = {
        {"", 0},       {"Hola", 4}, {"¿Qué?", 5}, {"Que\u0301", 3},
        {"Привет", 6}, {"a\nb", 3}, {"\xff", 1},  {"😀", 1},
    };
    for (const auto& [text, count] : cases) EXPECT_EQ(characterCount(text), count) << text;
}

}  // namespace
}  // namespace stage
