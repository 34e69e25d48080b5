#include "tools/viewer/Sheet.h"

#include <algorithm>
#include <cmath>

#include "host/paint/Fill.h"
#include "host/paint/Painter.h"
#include "stage/TextLayout.h"

namespace {

constexpr double margin = 6;       // units around each still
constexpr double nameHeight = 16;  // units, at scale 1
constexpr double nameSize = 11;

// Dark on light and light on dark.
stage::Colour readableOn(stage::Colour ground) {
    const unsigned light = (ground >> 24) * 3 + (ground >> 16 & 255) * 6 + (ground >> 8 & 255);
    return light > 1280 ? 0x000000ff : 0xffffffff;
}

}  // namespace

Sheet::Sheet(const stage::Movie& movie, double scale, stage::Colour ground)
    : movie_(movie), scale_(scale), ground_(ground) {}

void Sheet::add(const stage::Drawing& still, const std::string& name) { stills_.push_back({still, name}); }

stage::Rect Sheet::frame() const {
    stage::Rect all;
    for (const Still& still : stills_)
        for (const stage::DrawItem& item : still.drawing) all = stage::unite(all, paint::reach(item, {}));
    return {all.x - margin, all.y - margin, all.width + 2 * margin, all.height + 2 * margin};
}

void Sheet::write(stage::Drawing& drawing, const std::string& text, const stage::Rect& place) const {
    stage::TextStyle style;
    style.size = nameSize / scale_;
    style.width = place.width;
    for (const stage::PlacedGlyph& glyph : stage::layOut(movie_, text, style).glyphs) {
        stage::DrawItem item;
        item.shape = glyph.shape;
        item.tint = readableOn(ground_);
        item.matrix = {style.size, 0, 0, style.size, place.x + glyph.x, place.y + glyph.y};
        drawing.push_back(item);
    }
}

bool Sheet::writePng(const std::string& path, int columns) const {
    const bool named =
        std::any_of(stills_.begin(), stills_.end(), [](const Still& s) { return !s.name.empty(); });
    stage::Rect cell = frame();
    const double textHeight = named ? nameHeight / scale_ : 0;
    const int count = int(stills_.size());
    columns = std::clamp(columns, 1, std::max(count, 1));
    const int rows = (count + columns - 1) / columns;

    stage::Drawing all;
    for (int i = 0; i < count; ++i) {
        const Still& still = stills_[size_t(i)];
        const double x = i % columns * cell.width, y = i / columns * (cell.height + textHeight);
        const stage::Matrix toCell{1, 0, 0, 1, x - cell.x, y - cell.y};
        for (stage::DrawItem item : still.drawing) {
            item.matrix = toCell * item.matrix;
            all.push_back(item);
        }
        write(all, still.name, {x + margin, y + cell.height, cell.width, textHeight});
    }
    paint::Painter painter;
    painter.keepPictures(false);
    painter.setView(int(std::ceil(columns * cell.width * scale_)),
                    int(std::ceil(rows * (cell.height + textHeight) * scale_)), {scale_, 0, 0, scale_, 0, 0},
                    ground_);
    painter.paint(all);
    return painter.writePng(path);
}
