/*
 * Measures drawings and tells whether a point lies on what they fill or stroke. walk() turns a
 * path's verbs and its flat list of numbers into lines and cubic curves, and the extents, winding
 * counts and distance tests are callbacks given to it. Hits on curves are found by halving them
 * until a box decides or the depth runs out, and then taking the piece as straight. hitsShape()
 * and the quick way through shapeBounds() rely on the boxes that measure() has stored.
 */
#include "stage/ShapeHits.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "stage/Movie.h"

namespace stage {

namespace {

using Curve = std::array<Point, 4>;

// Grows around the points put into it.
struct Extent {
    // Starts inside out, so that the first point sets all four sides. A single point leaves left
    // equal to right, which doesn't count as empty.
    double left = std::numeric_limits<double>::infinity(), top = left, right = -left, bottom = -left;

    void add(Point p) {
        left = std::min(left, p.x), right = std::max(right, p.x);
        top = std::min(top, p.y), bottom = std::max(bottom, p.y);
    }
    void add(const Rect& r) { add(Point{r.left(), r.top()}), add(Point{r.right(), r.bottom()}); }
    bool empty() const { return left > right; }
    Rect rect() const { return empty() ? Rect{} : Rect{left, top, right - left, bottom - top}; }
};

// Calls line(from, to) and curve(four points) for all segments in order. Points that are missing end the
// walk.
template <class Line, class CurveTo>
void walk(const Path& path, const Matrix& matrix, bool closeAll, Line line, CurveTo curve) {
    const float* next = path.points.data();
    // An odd number at the end has no partner and is left out: of 7 numbers 6 are used.
    const float* end = next + path.points.size() / 2 * 2;
    Point start, here;
    const auto take = [&] {
        const Point p = matrix.apply(Point{next[0], next[1]});
        next += 2;
        return p;
    };
    for (uint8_t verb : path.verbs) {
        // Counted in numbers, two to a point: a curve takes three points, Close none. take()
        // itself doesn't check.
        if (end - next < (verb == Path::Curve ? 6 : verb == Path::Close ? 0 : 2)) return;
        switch (verb) {
            case Path::Move:
                // A fill has no open ends, so each part is led back to its start before the next
                // begins. Strokes pass false, as an open line has no edge there.
                if (closeAll) line(here, start);
                start = here = take();
                break;
            case Path::Line: {
                const Point to = take();
                line(here, to);
                here = to;
                break;
            }
            case Path::Curve: {
                // The order matters: each take() moves `next` on, and the declarations run from
                // left to right.
                const Point a = take(), b = take(), to = take();
                curve(Curve{here, a, b, to});
                here = to;
                break;
            }
            case Path::Close:
                // Drawn for strokes as well. What follows without a Move goes on from the start of
                // this part.
                line(here, start);
                here = start;
                break;
        }
    }
    if (closeAll) line(here, start);
}

bool filled(const Path& path) {
    // A path with neither fill nor stroke counts as filled, so its area can still be hit.
    return path.fill.kind != Paint::Kind::None || path.stroke.kind == Paint::Kind::None;
}

double halfStroke(const Path& path) {
    return path.stroke.kind == Paint::Kind::None ? 0 : double(path.strokeWidth) / 2;
}

// Strokes count with round joins and caps, whatever they are drawn with.
Extent extentOf(const Path& path, const Matrix& m) {
    Extent extent;
    // Only segments add points; a path of nothing but moves stays empty and gets no stroke margin
    // either.
    walk(
        path, m, false, [&](Point from, Point to) { extent.add(from), extent.add(to); },
        [&](const Curve& c) { extent.add(curveBounds(c[0], c[1], c[2], c[3])); });
    const double half = halfStroke(path);
    if (half > 0 && !extent.empty()) {
        // How far a circle of radius `half` reaches sideways and up or down once transformed: half
        // 2 with a = 3 and c = 4 gives 10 to the left and right.
        const double x = half * std::sqrt(m.a * m.a + m.c * m.c), y = half * std::sqrt(m.b * m.b + m.d * m.d);
        extent.left -= x, extent.right += x, extent.top -= y, extent.bottom += y;
    }
    return extent;
}

std::array<Curve, 2> halves(const Curve& c) {
    const auto middle = [](Point a, Point b) { return Point{(a.x + b.x) / 2, (a.y + b.y) / 2}; };
    const Point ab = middle(c[0], c[1]), bc = middle(c[1], c[2]), cd = middle(c[2], c[3]);
    // `centre` lies on the curve and is the end of one half and the start of the other, so no gap
    // opens between them.
    const Point abc = middle(ab, bc), bcd = middle(bc, cd), centre = middle(abc, bcd);
    return {Curve{c[0], ab, abc, centre}, Curve{centre, bcd, cd, c[3]}};
}

// How often the outline crosses the level of `p` on its right: 1 downwards, -1 upwards.
int crossings(Point from, Point to, Point p) {
    // A point level with `p` counts as above it, so a corner shared by two lines counts once. With
    // p.y at 5, a line from 0 to 5 gives 0 and the next from 5 to 10 can give 1. Level lines give
    // 0.
    if ((from.y <= p.y) == (to.y <= p.y)) return 0;
    // Its sign tells the side: for a line from (10, 0) down to (10, 10) and p at (0, 5) it is 100,
    // so the line is on the right.
    const double side = (to.x - from.x) * (p.y - from.y) - (p.x - from.x) * (to.y - from.y);
    if (from.y <= p.y) return side > 0 ? 1 : 0;
    return side < 0 ? -1 : 0;
}

int crossings(const Curve& c, Point p, int depth = 12) {
    const auto [top, bottom] = std::minmax({c[0].y, c[1].y, c[2].y, c[3].y});
    // The same rule for level points as for lines, so that curves and lines join without counting
    // twice.
    if (top > p.y || bottom <= p.y) return 0;
    const auto [left, right] = std::minmax({c[0].x, c[1].x, c[2].x, c[3].x});
    if (right <= p.x) return 0;
    // Wholly on the right, so only the ends matter: any further crossings in between cancel out.
    if (left > p.x) return int(c[0].y <= p.y) - int(c[3].y <= p.y);
    // After 12 halvings the piece is taken as a straight line from end to end.
    if (depth == 0) return crossings(c[0], c[3], p);
    const auto [first, second] = halves(c);
    return crossings(first, p, depth - 1) + crossings(second, p, depth - 1);
}

bool near(Point from, Point to, Point p, double distance) {
    const double dx = to.x - from.x, dy = to.y - from.y, length = dx * dx + dy * dy;
    // The nearest place on the line, from 0 at `from` to 1 at `to`. The limits make the ends
    // round; a line without length is tested as a dot.
    const double along =
        length > 0 ? std::clamp(((p.x - from.x) * dx + (p.y - from.y) * dy) / length, 0.0, 1.0) : 0;
    const double x = from.x + along * dx - p.x, y = from.y + along * dy - p.y;
    return x * x + y * y <= distance * distance;
}

bool near(const Curve& c, Point p, double distance, int depth = 6) {
    const auto [left, right] = std::minmax({c[0].x, c[1].x, c[2].x, c[3].x});
    const auto [top, bottom] = std::minmax({c[0].y, c[1].y, c[2].y, c[3].y});
    // The curve stays within the box of its four points, so a point farther from that box than
    // `distance` can't be near it.
    if (p.x < left - distance || p.x > right + distance || p.y < top - distance || p.y > bottom + distance)
        return false;
    if (depth == 0) return near(c[0], c[3], p, distance);
    const auto [first, second] = halves(c);
    return near(first, p, distance, depth - 1) || near(second, p, distance, depth - 1);
}

bool hitsFill(const Path& path, Point p) {
    int winding = 0;
    walk(
        path, {}, true, [&](Point from, Point to) { winding += crossings(from, to, p); },
        [&](const Curve& c) { winding += crossings(c, p); });
    // The count can be negative, and -1 % 2 is -1, hence the test against 0. A ring inside another
    // in the same direction counts 2: a hole by even-odd, filled otherwise.
    return path.evenOdd ? winding % 2 != 0 : winding != 0;
}

bool hitsStroke(const Path& path, Point p) {
    const double half = halfStroke(path);
    bool hit = false;
    if (half > 0) {
        walk(
            path, {}, false, [&](Point from, Point to) { hit = hit || near(from, to, p, half); },
            [&](const Curve& c) { hit = hit || near(c, p, half); });
    }
    return hit;
}

}  // namespace

void measure(Shape& shape) {
    Extent all;
    for (Path& path : shape.paths) {
        const Extent extent = extentOf(path, {});
        path.box = extent.rect();
        // An empty path mustn't stretch the bounds to its empty box.
        if (!extent.empty()) all.add(path.box);
    }
    shape.bounds = all.rect();
}

bool hitsShape(const Shape& shape, Point p) {
    const auto inside = [&](const Rect& r) {
        return p.x >= r.left() && p.x <= r.right() && p.y >= r.top() && p.y <= r.bottom();
    };
    // The boxes include the strokes, so they can turn a point away before any outline is walked.
    // Their edges count as inside, which a level line without width needs.
    return inside(shape.bounds) && std::any_of(shape.paths.begin(), shape.paths.end(), [&](const Path& path) {
               return inside(path.box) && ((filled(path) && hitsFill(path, p)) || hitsStroke(path, p));
           });
}

Rect shapeBounds(const Shape& shape, const Matrix& matrix) {
    // Here an upright box stays upright, and its image is tight. At other angles it would be too
    // large: a circle 20 wide turned by 45 degrees would get a box about 28 wide, so the paths are
    // measured again.
    if ((matrix.b == 0 && matrix.c == 0) || (matrix.a == 0 && matrix.d == 0))
        return matrix.apply(shape.bounds);
    Extent all;
    for (const Path& path : shape.paths) {
        const Extent extent = extentOf(path, matrix);
        if (!extent.empty()) all.add(extent.rect());
    }
    return all.rect();
}

}  // namespace stage
