/*
 * Collects stills and paints them as a grid into one PNG. add() only stores them; writePng() asks
 * frame() for one cell that suits them all, moves each still into its place, sets its name below
 * and paints everything in one go. So all stills must be added, and cutToStage() called if wanted,
 * before writePng().
 */
#include "tools/viewer/Sheet.h"

#include <algorithm>
#include <cmath>

#include "host/paint/Fill.h"
#include "host/paint/Painter.h"
#include "stage/Stage.h"
#include "stage/TextLayout.h"

namespace {

constexpr double margin = 6;       // units around each still
constexpr double nameHeight = 16;  // units, at scale 1
constexpr double nameSize = 11;

// Dark on light and light on dark.
stage::Colour readableOn(stage::Colour ground) {
    // Red, green and blue weigh 3, 6 and 1, so white gives 2550 and the limit is about half.
    // 8a8fa0 gives 1432 and gets black letters.
    const unsigned light = (ground >> 24) * 3 + (ground >> 16 & 255) * 6 + (ground >> 8 & 255);
    return light > 1280 ? 0x000000ff : 0xffffffff;
}

}  // namespace

Sheet::Sheet(const stage::Movie& movie, double scale, stage::Colour ground)
    : movie_(movie), scale_(scale), ground_(ground) {}

// The drawing is copied, but its items still point to their shapes, which must live until the
// picture is written.
void Sheet::add(const stage::Drawing& still, const std::string& name) { stills_.push_back({still, name}); }

// That stageArea_ has a path is also the sign for frame() and writePng() to cut. Its colour
// doesn't show, as it serves only as a mask.
void Sheet::cutToStage() {
    uint32_t version = 0;
    stage::Pen pen(stageArea_, version);
    pen.fill(0x000000ff);
    pen.rect(0, 0, stage::Stage::width, stage::Stage::height);
}

stage::Rect Sheet::frame() const {
    if (!stageArea_.paths.empty()) {
        // A single still needs no gap, so its cell is just the stage.
        const double gap = stills_.size() > 1 ? margin : 0;
        return {0, 0, stage::Stage::width + gap, stage::Stage::height + gap};
    }
    stage::Rect all;
    for (const Still& still : stills_)
        for (const stage::DrawItem& item : still.drawing) all = stage::unite(all, paint::reach(item, {}));
    return {all.x - margin, all.y - margin, all.width + 2 * margin, all.height + 2 * margin};
}

void Sheet::write(stage::Drawing& drawing, const std::string& text, const stage::Rect& place) const {
    stage::TextStyle style;
    // Divided by the scale, so that letters keep their size in pixels.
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
    // Without stills the upper limit would be 0, below the lower one, which clamp doesn't allow.
    columns = std::clamp(columns, 1, std::max(count, 1));
    // Rounded up: 10 stills in 8 columns take 2 rows.
    const int rows = (count + columns - 1) / columns;

    stage::Drawing all;
    for (int i = 0; i < count; ++i) {
        const Still& still = stills_[size_t(i)];
        // The division drops the rest before it is multiplied: with 8 columns, still 9 stands in
        // the second column of the second row.
        const double x = i % columns * cell.width, y = i / columns * (cell.height + textHeight);
        const stage::Matrix toCell{1, 0, 0, 1, x - cell.x, y - cell.y};
        const bool cut = !stageArea_.paths.empty();
        if (cut) {
            // The mask must be complete before the masked part opens; the End after the still
            // closes that part, so that the name below isn't cut away.
            all.push_back({.op = stage::DrawItem::Op::Mask});
            all.push_back({.shape = &stageArea_, .matrix = toCell});
            all.push_back({.op = stage::DrawItem::Op::End});
            all.push_back({.op = stage::DrawItem::Op::Masked});
        }
        for (stage::DrawItem item : still.drawing) {
            item.matrix = toCell * item.matrix;
            all.push_back(item);
        }
        if (cut) all.push_back({.op = stage::DrawItem::Op::End});
        write(all, still.name, {x + margin, y + cell.height, cell.width, textHeight});
    }
    paint::Painter painter;
    painter.keepPictures(false);
    // Rounded up, so that a broken pixel at the edge isn't lost.
    painter.setView(int(std::ceil(columns * cell.width * scale_)),
                    int(std::ceil(rows * (cell.height + textHeight) * scale_)), {scale_, 0, 0, scale_, 0, 0},
                    ground_);
    painter.paint(all);
    return painter.writePng(path);
}
