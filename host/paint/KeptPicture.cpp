/*
 * Holds a run of items as an image with pixels of its own, keeps a list of the parts that are out
 * of date, and lays the image on the screen, shifted or scaled if need be. Three spaces meet here:
 * the stage, the picture's own pixels, reached by `toRaster_`, and the screen, reached by
 * `toPixels`. In a frame, moveWith finds `moved_`, on which the rest depends; update marks what
 * has changed as due; prepare or prepareSome paints due parts; and paint shows the result.
 */
#include "host/paint/KeptPicture.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace paint {

namespace {

using stage::Matrix;

// Over 1000 units, a difference of 1e-6 in scale shifts a point by 0.001, as much as is allowed
// for the shift itself.
bool near(const Matrix& a, const Matrix& b) {
    constexpr double turn = 1e-6, shift = 1e-3;
    return std::abs(a.a - b.a) < turn && std::abs(a.b - b.b) < turn && std::abs(a.c - b.c) < turn &&
           std::abs(a.d - b.d) < turn && std::abs(a.tx - b.tx) < shift && std::abs(a.ty - b.ty) < shift;
}

// There may be several, such as the boxes for what is held.
const Seen* firstOfKind(uint64_t kind, std::span<const Seen> run) {
    const auto first = std::find_if(run.begin(), run.end(), [&](const Seen& s) { return s.kind == kind; });
    return first == run.end() ? nullptr : &*first;
}

cairo_surface_t* makeSurface(const PixelBox& area) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, area.width(), area.height());
    // Lets all painting use the picture's own coordinates: with `area.left` at 100, x = 130 lands
    // in column 30.
    cairo_surface_set_device_offset(surface, -area.left, -area.top);
    return surface;
}

}  // namespace

KeptPicture::KeptPicture(std::span<const Seen> run, const Matrix& toRaster, const PixelBox& area)
    : surface_(makeSurface(area)), area_(area), toRaster_(toRaster) {
    // A guess at the cost of painting: paths times pixels. The run must not be empty, as its
    // maximum is used unchecked.
    const auto work = [](const Seen& s) { return s.paths * s.box.area(); };
    const Seen& dearest = *std::max_element(run.begin(), run.end(),
                                            [&](const Seen& a, const Seen& b) { return work(a) < work(b); });
    dearest_ = dearest.kind;
    // The place of the first item of that kind, which needn't be the dearest itself. moveWith
    // looks up the first too, so that like is compared with like.
    dearestPlace_ = firstOfKind(dearest_, run)->matrix;
}

KeptPicture::~KeptPicture() { cairo_surface_destroy(surface_); }

bool KeptPicture::moveWith(std::span<const Seen> run) {
    const Seen* dearest = firstOfKind(dearest_, run);
    if (!dearest) return false;
    // What takes the item from its old place to its new one: from x = 10 to x = 25 it is a shift
    // of 15.
    moved_ = dearest->matrix * dearestPlace_.inverse();
    if (near(moved_, {})) moved_ = {};
    return true;
}

bool KeptPicture::sharp(const Matrix& toPixels) const {
    return near(moved_, {}) && near(toRaster_, toPixels);
}

double KeptPicture::scale() const {
    // When a picture made at 2 pixels to a unit has its run zoomed to double size, this gives 1.
    const Matrix m = toRaster_ * moved_.inverse();
    return std::sqrt(std::abs(m.a * m.d - m.b * m.c));
}

Matrix KeptPicture::toOwn(const Matrix& toPixels) const {
    // Read from the right: from the screen to the stage, back to where the run stood at first, and
    // into own pixels.
    return toRaster_ * moved_.inverse() * toPixels.inverse();
}

// Whether it holds all that is to be seen now.
bool KeptPicture::reaches(const PixelBox& visible, const Matrix& toPixels) const {
    constexpr double slack = 2;
    const stage::Rect needed = toOwn(toPixels).apply(visible.rect());
    return needed.left() > area_.left - slack && needed.top() > area_.top - slack &&
           needed.right() < area_.right + slack && needed.bottom() < area_.bottom + slack;
}

void KeptPicture::grow(const PixelBox& visible) {
    if (area_.contains(visible)) return;
    const PixelBox area = area_.with(visible);
    cairo_surface_t* larger = makeSurface(area);
    cairo_t* cairo = cairo_create(larger);
    // Both surfaces carry their device offset, so the old pixels land at the same coordinates in
    // the larger one.
    cairo_set_source_surface(cairo, surface_, 0, 0);
    cairo_paint(cairo);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface_);
    surface_ = larger;
    // Above and below in full width, left and right only between them, so the four don't overlap.
    // Growing from 0..100 to -10..120 in width alone leaves two: -10..0 and 100..120.
    for (const PixelBox& side : {PixelBox{area.left, area.top, area.right, area_.top},
                                 PixelBox{area.left, area_.bottom, area.right, area.bottom},
                                 PixelBox{area.left, area_.top, area_.left, area_.bottom},
                                 PixelBox{area_.right, area_.top, area.right, area_.bottom}})
        due_.add(side);
    area_ = area;
}

void KeptPicture::update(std::span<const stage::DrawItem> items) {
    items_ = items;
    // Undoing the common movement puts the items back where they stood when the picture was made.
    // So a move of the whole run makes nothing due, but one item moving against the others does.
    std::vector<Seen> now = see(items, moved_.inverse(), toRaster_, area_);
    PixelBoxes changes;
    addChanges(seen_, now, findAgain(seen_, now), changes);
    for (const PixelBox& box : changes.boxes()) due_.add(box);
    seen_ = std::move(now);
}

PixelBox KeptPicture::ownPixels(const PixelBox& visible, const Matrix& toPixels) const {
    stage::Rect part = toOwn(toPixels).apply(visible.rect());
    constexpr double around = 1;  // taken in when a scaled picture is smoothed
    if (!sharp(toPixels))
        part = {part.x - around, part.y - around, part.width + 2 * around, part.height + 2 * around};
    return PixelBox::around(part, area_);
}

bool KeptPicture::ready(const PixelBox& visible, const Matrix& toPixels) const {
    return !due_.meets(ownPixels(visible, toPixels));
}

// In whole tiles: what moves in front would else uncover a sliver in each frame.
void KeptPicture::prepare(const PixelBox& visible, const Matrix& toPixels) {
    constexpr int tile = 64;
    const PixelBox part = ownPixels(visible, toPixels);
    if (!due_.meets(part)) return;
    // Rounds down to a multiple of 64, negative numbers too, which needs a power of two. A part
    // from 70 to 130 becomes 64 to 192.
    const auto down = [](int x) { return x & -tile; };
    paintDue(
        PixelBox{down(part.left), down(part.top), down(part.right + tile - 1), down(part.bottom + tile - 1)}
            .within(area_));
}

double KeptPicture::prepareSome(const PixelBox& visible, const Matrix& toPixels, double pixels) {
    const PixelBox part = ownPixels(visible, toPixels);
    while (pixels > 0) {
        PixelBox strip;
        for (const PixelBox& box : due_.boxes()) strip = strip.with(box.within(part));
        if (strip.empty()) break;
        // At least one row, so that the loop gets on. The last strip may overdraw: 1000 pixels at
        // a width of 300 give 4 rows, and -200 is returned.
        strip.bottom = std::min(strip.bottom, strip.top + int(pixels / strip.width()) + 1);
        paintDue(strip);
        pixels -= strip.area();
    }
    return pixels;
}

void KeptPicture::paintDue(const PixelBox& part) {
    PixelBoxes boxes;
    for (const PixelBox& box : due_.boxes()) boxes.add(box.within(part));
    // The items are where they stand now, so the movement is taken out here as well. The ground of
    // 0 is transparent, and what lies behind the run shows through.
    const Composer composer(items_, seen_, toRaster_ * moved_.inverse());
    for (const PixelBox& box : boxes.boxes()) composer.paint(surface_, box, 0);
    due_.remove(part);
}

void KeptPicture::paint(cairo_t* cairo, const Matrix& toPixels, const PixelBox& box) const {
    // The inverse of toOwn: from own pixels to the screen.
    const Matrix shown = toPixels * moved_ * toRaster_.inverse();
    const bool still = near(shown, {});
    if (!still) {
        const cairo_matrix_t matrix{shown.a, shown.b, shown.c, shown.d, shown.tx, shown.ty};
        cairo_set_matrix(cairo, &matrix);
    }
    cairo_set_source_surface(cairo, surface_, 0, 0);
    // The source keeps the matrix that was set when it was chosen. Resetting it now leaves the
    // rectangle below in whole screen pixels.
    cairo_identity_matrix(cairo);
    cairo_pattern_set_filter(cairo_get_source(cairo), still ? CAIRO_FILTER_NEAREST : CAIRO_FILTER_BILINEAR);
    // What the visible frame has cut off goes on beyond the edge.
    if (!still) cairo_pattern_set_extend(cairo_get_source(cairo), CAIRO_EXTEND_PAD);
    const PixelBox part = PixelBox::around(shown.apply(area_.rect()), box);
    cairo_rectangle(cairo, part.left, part.top, part.width(), part.height());
    cairo_fill(cairo);
}

}  // namespace paint
