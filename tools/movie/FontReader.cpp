/*
 * Reads letter outlines from a font file into the movie's single font, in parts of an em. For each
 * letter FreeType walks the outline and calls Pencil, which gathers one path, and the library
 * makes a shape of it. Several fonts can be read in turn: the first one that has a letter provides
 * it, while the line measures are those of the font read last.
 */
#include <ft2build.h>

#include <algorithm>

#include "tools/movie/Texts.h"
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace movie {

namespace {

using stage::Path;

// Latin with its accents, also as characters of their own, Cyrillic, and the signs that sentences need.
constexpr std::pair<char32_t, char32_t> letters[] = {
    {0x20, 0x7e},     {0xa0, 0x17f},    {0x300, 0x331},   {0x400, 0x45f},   {0x490, 0x491},
    {0x2010, 0x2015}, {0x2018, 0x201e}, {0x2020, 0x2026}, {0x2030, 0x203a}, {0x20ac, 0x20ac},
    {0x2116, 0x2116}, {0x2122, 0x2122}, {0xfffd, 0xfffd}};

constexpr float roomyLine = 1.25f;  // from line to line; fonts ask for less than small screens need

// FreeType hands the pencil back to each callback as `user`, and a callback must return 0 or the
// walk stops. `at` stays in FreeType's own unscaled numbers, because quadratic() needs the point
// where the last line or curve ended.
struct Pencil {
    Path path;
    double scale;
    FT_Vector at{};

    void put(Path::Verb verb, std::initializer_list<FT_Vector> points) {
        path.verbs.push_back(verb);
        for (const FT_Vector& p : points) {
            path.points.push_back(float(double(p.x) * scale));
            path.points.push_back(float(-double(p.y) * scale));  // fonts count upwards
            at = p;
        }
    }
    static Pencil& of(void* user) { return *static_cast<Pencil*>(user); }
    static int move(const FT_Vector* to, void* user) {
        // FreeType doesn't announce the end of a contour, so the next move closes the one before.
        // The last contour is closed in readFont().
        if (!of(user).path.verbs.empty()) of(user).put(Path::Close, {});
        return of(user).put(Path::Move, {*to}), 0;
    }
    static int line(const FT_Vector* to, void* user) { return of(user).put(Path::Line, {*to}), 0; }
    static int cubic(const FT_Vector* a, const FT_Vector* b, const FT_Vector* to, void* user) {
        return of(user).put(Path::Curve, {*a, *b, *to}), 0;
    }
    // Paths have cubic curves only here, so the one control point becomes two, each two thirds of
    // the way from an end to it. From 0 to 300 with the control at 150 they are 100 and 200; the
    // curve stays the same.
    static int quadratic(const FT_Vector* control, const FT_Vector* to, void* user) {
        const FT_Vector from = of(user).at;
        auto towards = [&](const FT_Vector& end) {
            return FT_Vector{end.x + (control->x - end.x) * 2 / 3, end.y + (control->y - end.y) * 2 / 3};
        };
        return of(user).put(Path::Curve, {towards(from), towards(*to), *to}), 0;
    }
};

}  // namespace

void readFont(const std::string& path, const std::string& shownPath, Library& library, Mistakes& mistakes) {
    FT_Library freetype = nullptr;
    FT_Face face = nullptr;
    if (FT_Init_FreeType(&freetype) || FT_New_Face(freetype, path.c_str(), 0, &face)) {
        mistakes.add({shownPath, 0}, "this font can't be read");
        FT_Done_FreeType(freetype);
        return;
    }
    // In 64ths of a font unit, so that curves keep their precision.
    const double scale = 1.0 / (64.0 * face->units_per_EM);
    // At 72 dots per inch a point is a pixel, so one font unit becomes one pixel, or 64 steps.
    // With 1000 units to the em, an advance of 500 units arrives as 32000 and is scaled to 0.5.
    FT_Set_Char_Size(face, 0, FT_F26Dot6(face->units_per_EM) * 64, 72, 72);
    stage::Font& font = library.movie.font;
    font.ascent = float(face->ascender) / float(face->units_per_EM);
    // Fonts give the descender as a negative number below the baseline; here it's a positive
    // depth.
    font.descent = -float(face->descender) / float(face->units_per_EM);
    font.lineHeight = std::max(float(face->height) / float(face->units_per_EM), roomyLine);
    const FT_Outline_Funcs pencil{Pencil::move, Pencil::line, Pencil::quadratic, Pencil::cubic, 0, 0};
    for (const auto& [first, last] : letters) {
        for (char32_t letter = first; letter <= last; letter++) {
            const FT_UInt glyph = FT_Get_Char_Index(face, letter);
            // Glyph 0 means that the font lacks the letter. Skipping it leaves the letter open for
            // a font that is read later.
            if (!glyph || font.glyphs.contains(letter) || FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING))
                continue;
            Pencil drawn{{}, scale, {}};
            FT_Outline_Decompose(&face->glyph->outline, &pencil, &drawn);
            std::vector<Path> paths;
            // A space has no outline, but still needs its entry with an empty shape, because the
            // advance is kept there.
            if (!drawn.path.verbs.empty()) {
                drawn.put(Path::Close, {});
                drawn.path.fill.kind = stage::Paint::Kind::Solid;
                drawn.path.fill.colour = 0x000000ff;
                paths.push_back(std::move(drawn.path));
            }
            font.glyphs[letter] = {library.shape(std::move(paths)), float(face->glyph->advance.x * scale)};
        }
    }
    // The face goes first: FT_Done_FreeType frees the faces that are still open, and `face` would
    // then point at nothing.
    FT_Done_Face(face);
    FT_Done_FreeType(freetype);
}

}  // namespace movie
