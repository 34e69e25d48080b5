#include "host/paint/KeptPicture.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace paint {

namespace {

using stage::Matrix;

bool near(const Matrix& a, const Matrix& b) {
    constexpr double turn = 1e-6, shift = 1e-3;
    return std::abs(a.a - b.a) < turn && std::abs(a.b - b.b) < turn && std::abs(a.c - b.c) < turn &&
           std::abs(a.d - b.d) < turn && std::abs(a.tx - b.tx) < shift && std::abs(a.ty - b.ty) < shift;
}

cairo_surface_t* makeSurface(const PixelBox& area) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, area.width(), area.height());
    cairo_surface_set_device_offset(surface, -area.left, -area.top);
    return surface;
}

}  // namespace

KeptPicture::KeptPicture(std::span<const Seen> run, const Matrix& toRaster, const PixelBox& area)
    : surface_(makeSurface(area)), area_(area), toRaster_(toRaster) {
    const Seen& largest = *std::max_element(run.begin(), run.end(), [](const Seen& a, const Seen& b) {
        return (a.paths ? a.box.area() : -1) < (b.paths ? b.box.area() : -1);
    });
    largest_ = largest.kind;
    largestPlace_ = largest.matrix;
}

KeptPicture::~KeptPicture() { cairo_surface_destroy(surface_); }

bool KeptPicture::moveWith(std::span<const Seen> run) {
    const auto largest =
        std::find_if(run.begin(), run.end(), [&](const Seen& s) { return s.kind == largest_; });
    if (largest == run.end()) return false;
    moved_ = largest->matrix * largestPlace_.inverse();
    if (near(moved_, {})) moved_ = {};
    return true;
}

bool KeptPicture::sharp(const Matrix& toPixels) const {
    return near(moved_, {}) && near(toRaster_, toPixels);
}

double KeptPicture::scale() const {
    const Matrix m = toRaster_ * moved_.inverse();
    return std::sqrt(std::abs(m.a * m.d - m.b * m.c));
}

// Whether it holds all that is to be seen now.
bool KeptPicture::reaches(const PixelBox& visible, const Matrix& toPixels) const {
    constexpr double slack = 2;
    const stage::Rect needed = (toRaster_ * moved_.inverse() * toPixels.inverse()).apply(visible.rect());
    return needed.left() > area_.left - slack && needed.top() > area_.top - slack &&
           needed.right() < area_.right + slack && needed.bottom() < area_.bottom + slack;
}

void KeptPicture::grow(const PixelBox& visible) {
    if (area_.contains(visible)) return;
    const PixelBox area = area_.with(visible);
    cairo_surface_t* larger = makeSurface(area);
    cairo_t* cairo = cairo_create(larger);
    cairo_set_source_surface(cairo, surface_, 0, 0);
    cairo_paint(cairo);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface_);
    surface_ = larger;
    for (const PixelBox& side : {PixelBox{area.left, area.top, area.right, area_.top},
                                 PixelBox{area.left, area_.bottom, area.right, area.bottom},
                                 PixelBox{area.left, area_.top, area_.left, area_.bottom},
                                 PixelBox{area_.right, area_.top, area.right, area_.bottom}})
        unpainted_.add(side);
    area_ = area;
}

void KeptPicture::update(std::span<const stage::DrawItem> items) {
    const Matrix back = moved_.inverse();
    std::vector<Seen> now = see(items, back, toRaster_, area_);
    PixelBoxes changes = std::exchange(unpainted_, {});
    addChanges(seen_, now, findAgain(seen_, now), changes);
    const Composer composer(items, now, toRaster_ * back);
    for (const PixelBox& box : changes.boxes()) composer.paint(surface_, box, 0);
    seen_ = std::move(now);
}

void KeptPicture::paint(cairo_t* cairo, const Matrix& toPixels, const PixelBox& box) const {
    const Matrix shown = toPixels * moved_ * toRaster_.inverse();
    const bool still = near(shown, {});
    if (!still) {
        const cairo_matrix_t matrix{shown.a, shown.b, shown.c, shown.d, shown.tx, shown.ty};
        cairo_set_matrix(cairo, &matrix);
    }
    cairo_set_source_surface(cairo, surface_, 0, 0);
    cairo_identity_matrix(cairo);
    cairo_pattern_set_filter(cairo_get_source(cairo), still ? CAIRO_FILTER_NEAREST : CAIRO_FILTER_BILINEAR);
    // What the visible frame has cut off goes on beyond the edge.
    if (!still) cairo_pattern_set_extend(cairo_get_source(cairo), CAIRO_EXTEND_PAD);
    const PixelBox part = PixelBox::around(shown.apply(area_.rect()), box);
    cairo_rectangle(cairo, part.left, part.top, part.width(), part.height());
    cairo_fill(cairo);
}

}  // namespace paint
