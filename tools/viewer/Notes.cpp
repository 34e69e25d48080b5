/*
 * Lays coloured areas and names over a finished still by appending items to its drawing, so that
 * they lie above what is there. areas() goes down the tree of clips until it meets an area and
 * hands it to area(), while things() looks at direct children only; both end in write(), which
 * sets the text. All places go from the clip to the stage and from there through toStill_.
 */
#include "tools/viewer/Notes.h"

#include <string_view>

#include "stage/TextLayout.h"

namespace {

// In pixels of the picture: at scale 2 it makes 5 units.
constexpr double textSize = 10;

struct Kind {
    std::string_view name;  // or how it begins
    stage::Colour colour;
};

// docs/drawing.md tells what each is for.
constexpr Kind kinds[] = {
    {"mcWalkRange", 0x40c060ff}, {"mcBlockWalk", 0xc02020ff},  {"mcBase", 0xff5030ff},
    {"mcFront", 0xffa020ff},     {"mcGraphTouch", 0xf0e040ff}, {"mcDrag", 0xb060ffff},
    {"mcTarget", 0x30a0ffff},    {"mcGuia", 0x60e0ffff},       {"mcPanel", 0xff70c0ff},
    {"mcProximity", 0x00ffd0ff}, {"mcMask", 0x8080ffff},       {"mcZoom", 0xffffffff},
};

// The first match wins, so a longer beginning must stand before a shorter one that it contains.
stage::Colour colourOf(std::string_view name) {
    for (const Kind& kind : kinds)
        if (name.starts_with(kind.name)) return kind.colour;
    return 0xb0b0b0ff;
}

// Reads the matrix off where three points land. A clip at 30, 40 and twice as big sends them to
// 30, 40, to 32, 40 and to 30, 42, which gives 2, 0, 0, 2, 30, 40.
stage::Matrix toStage(const stage::Clip& clip) {
    const stage::Point origin = clip.toStage({0, 0}), right = clip.toStage({1, 0}),
                       down = clip.toStage({0, 1});
    return {right.x - origin.x, right.y - origin.y, down.x - origin.x, down.y - origin.y, origin.x, origin.y};
}

}  // namespace

void Notes::areas(const stage::Clip& clip) {
    const stage::ClipDef* def = movie_.find(clip.className());
    // What lies inside an area is not searched further.
    if (def && def->area) return area(clip, *def);
    for (int i = 0; i < clip.childCount(); ++i)
        if (clip.childAt(i)->visible()) areas(*clip.childAt(i));
}

void Notes::area(const stage::Clip& clip, const stage::ClipDef& def) {
    const stage::Colour colour = colourOf(clip.name());
    const stage::Matrix matrix = toStill_ * toStage(clip);
    stage::Rect all;
    for (const stage::Track& track : def.tracks) {
        if (track.makes != stage::Track::Makes::Shape) continue;
        const stage::Shape& shape = movie_.shapes[track.index];
        stage::DrawItem item;
        item.shape = &shape;
        item.matrix = matrix;
        // Keeps the colour but makes it about a third opaque, so that the still shows through.
        item.tint = (colour & 0xffffff00) | 0x50;
        still_.push_back(item);
        all = stage::unite(all, matrix.apply(shape.bounds));
    }
    write(clip.name(), all.centre(), colour);
}

void Notes::things(const stage::Clip& clip) {
    for (int i = 0; i < clip.childCount(); ++i) {
        const stage::Clip& thing = *clip.childAt(i);
        const stage::ClipDef* def = movie_.find(thing.className());
        if (thing.name().empty() || (def && def->area) || !thing.visible()) continue;
        const stage::Rect seen = toStill_.apply(thing.bounds(nullptr));
        write(thing.name(), {seen.centre().x, seen.y}, 0xffffffff);
    }
}

void Notes::write(const std::string& text, stage::Point middle, stage::Colour colour) {
    stage::TextStyle style;
    style.size = textSize / scale_;
    style.width = 1000;
    const stage::TextLayout line = stage::layOut(movie_, text, style);
    const double left = middle.x - line.width / 2, top = middle.y - style.size / 2;
    // First the dark rims of all letters, then the letters: the other way round, a rim would cover
    // its neighbour.
    for (const double rim : {2 / scale_, 0.0})
        for (const stage::PlacedGlyph& glyph : line.glyphs) {
            stage::DrawItem item;
            item.shape = glyph.shape;
            item.matrix = {style.size, 0, 0, style.size, left + glyph.x, top + glyph.y};
            item.tint = rim > 0 ? 0x190f2bff : colour;
            item.glowWidth = float(rim);
            still_.push_back(item);
        }
}
