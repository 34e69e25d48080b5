#pragma once

#include <string_view>
#include <vector>

#include "stage/Movie.h"

namespace stage {

// One letter, in the text field's own coordinates. Its shape is drawn for size 1: scale it by the style's
// size.
struct PlacedGlyph {
    const Shape* shape;
    double x, y;  // y is the baseline
    int line;     // from 0
};

// Where the letters of a text stand. `width` and `height` are those of the words, whatever the field's size,
// so that a field can grow with its text.
struct TextLayout {
    std::vector<PlacedGlyph> glyphs;
    double width = 0, height = 0;
    double lineHeight = 0, baseline = 0;  // the baseline below the top of its line
    int lines = 0;                        // at least 1, also for an empty text
    bool splitsWord = false;              // one is wider than the field

    // How far a field of that height scrolls, in whole lines, to show the last one.
    int lastScroll(double fieldHeight) const;
    // Leaves only the lines that such a field shows after scrolling by that many, and moves them into it.
    void scroll(int byLines, double fieldHeight);
};

// `wrap` breaks lines at the field's width, between words where it can; without `multiline` a line break in
// the text is just a space. The style's own text is not looked at.
TextLayout layOut(const Movie& movie, std::string_view text, const TextStyle& style);

// As a reader counts: an accent that is written as a character of its own doesn't count.
int characterCount(std::string_view text);

}  // namespace stage
