/*
 * Tells from an item's matrix and paths, without painting, which pixels it may touch and which
 * rectangle it surely covers. The first answer is rather too large and the second rather too
 * small, so that a caller who repaints or skips by them loses nothing. Both give an empty box for
 * a matrix that isn't usable.
 */
#include <algorithm>
#include <cmath>

#include "host/paint/Fill.h"
#include "stage/Movie.h"

// Where an item is, whatever fills it.

namespace paint {

using stage::Colour;
using stage::DrawItem;
using stage::Matrix;
using stage::Paint;
using stage::Path;

namespace {

constexpr double softEdge = 1;  // pixels that a smoothed edge may reach beyond the outline

// The lowest byte of a colour is its alpha. A gradient counts when all its stops are opaque; one
// without stops paints nothing and doesn't.
bool isSolid(const Paint& paint) {
    const auto solid = [](Colour colour) { return (colour & 0xff) == 0xff; };
    if (paint.kind == Paint::Kind::None) return false;
    if (paint.kind == Paint::Kind::Solid) return solid(paint.colour);
    return !paint.stops.empty() && std::all_of(paint.stops.begin(), paint.stops.end(),
                                               [&](const Paint::Stop& stop) { return solid(stop.colour); });
}

// Four corners, with room for a closing verb and a repeated point. The sides may start upright or
// level: (0,0), (0,5), (8,5), (8,0) passes the first test.
bool isUprightRectangle(const Path& path) {
    constexpr uint8_t corners[] = {Path::Move, Path::Line, Path::Line, Path::Line};
    if (path.verbs.size() < 4 || path.verbs.size() > 6 || path.points.size() > 10 ||
        !std::equal(std::begin(corners), std::end(corners), path.verbs.begin()))
        return false;
    const float* p = path.points.data();
    return (p[0] == p[2] && p[3] == p[5] && p[4] == p[6] && p[7] == p[1]) ||
           (p[1] == p[3] && p[2] == p[4] && p[5] == p[7] && p[6] == p[0]);
}

}  // namespace

// Infinite or undefined entries make the area not finite, so they fail as well.
bool usable(const Matrix& m) {
    const double area = m.a * m.d - m.b * m.c;
    return std::isfinite(area) && std::isfinite(m.tx) && std::isfinite(m.ty) && std::abs(area) > 1e-12;
}

bool fadesAsOne(const DrawItem& item) {
    if (!item.shape || item.alpha >= 1 || item.glowWidth > 0 || item.shape->paths.empty()) return false;
    const Path& first = item.shape->paths[0];
    return item.shape->paths.size() > 1 ||
           (first.fill.kind != Paint::Kind::None && first.stroke.kind != Paint::Kind::None);
}

stage::Rect reach(const DrawItem& item, const Matrix& toPixels) {
    const Matrix full = toPixels * item.matrix;
    if (!item.shape || item.alpha <= 0 || !usable(full)) return {};
    stage::Rect box = full.apply(item.shape->bounds);
    // The farthest that one stage unit can reach across or down. At a scale of 2, a glow of 3
    // gives a rim of 1 + 3 * 2 = 7 pixels on each side.
    const double scale =
        std::max(std::abs(toPixels.a) + std::abs(toPixels.c), std::abs(toPixels.b) + std::abs(toPixels.d));
    const double rim = softEdge + double(item.glowWidth) * scale;
    return {box.x - rim, box.y - rim, box.width + 2 * rim, box.height + 2 * rim};
}

// Turned or skewed items give nothing, since their rectangles would no longer be upright in
// pixels.
stage::Rect solidPart(const DrawItem& item, const Matrix& toPixels) {
    const Matrix full = toPixels * item.matrix;
    if (!item.shape || item.alpha < 1 || item.tint || full.b != 0 || full.c != 0 || !usable(full)) return {};
    // Grounds are painted first.
    constexpr size_t few = 4;
    stage::Rect largest;
    for (size_t i = 0; i < std::min(few, item.shape->paths.size()); ++i) {
        const Path& path = item.shape->paths[i];
        if (!isUprightRectangle(path) || !isSolid(path.fill)) continue;
        // The first and third points are opposite corners, in whichever direction the path runs.
        const double x = double(path.points[0]), y = double(path.points[1]);
        const stage::Rect box{std::min(x, double(path.points[4])), std::min(y, double(path.points[5])),
                              std::abs(double(path.points[4]) - x), std::abs(double(path.points[5]) - y)};
        if (box.width * box.height > largest.width * largest.height) largest = box;
    }
    return full.apply(largest);
}

}  // namespace paint
