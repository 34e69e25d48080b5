#include <algorithm>
#include <initializer_list>
#include <utility>

#include "stage/Drawing.h"
#include "stage/Movie.h"

namespace stage {

// All that the pen knows stands in the shape, so that one Pen can go on where another has stopped: the last
// path holds the present fill and line, and the pen stands at the end of what was drawn last.
namespace {

Path& lastPath(Shape& shape) { return shape.paths.empty() ? shape.paths.emplace_back() : shape.paths.back(); }

// A path without an outline yet, with the fill and line of the last.
Path& freshPath(Shape& shape) {
    const Path& last = lastPath(shape);
    if (!last.verbs.empty()) {
        Path next;
        next.fill = last.fill, next.stroke = last.stroke, next.strokeWidth = last.strokeWidth;
        shape.paths.push_back(std::move(next));
    }
    return shape.paths.back();
}

Paint solid(Colour colour) {
    Paint paint;
    paint.kind = colour ? Paint::Kind::Solid : Paint::Kind::None;
    paint.colour = colour;
    return paint;
}

Point fromEnd(const Path& path, size_t points) {
    const float* p = &path.points[path.points.size() - 2 * points];
    return {p[0], p[1]};
}

Point penPlace(const Shape& shape) {
    const auto path = std::find_if(shape.paths.rbegin(), shape.paths.rend(),
                                   [](const Path& p) { return !p.verbs.empty(); });
    if (path == shape.paths.rend()) return {};
    size_t back = 1;
    if (path->verbs.back() == Path::Close) {  // it stands where the contour began
        for (auto verb = path->verbs.rbegin(); *verb != Path::Move; ++verb) {
            back += *verb == Path::Curve ? 3 : *verb == Path::Line ? 1 : 0;
        }
    }
    return fromEnd(*path, back);
}

void put(Path& path, Path::Verb verb, std::initializer_list<Point> points) {
    path.verbs.push_back(verb);
    for (Point p : points) path.points.insert(path.points.end(), {float(p.x), float(p.y)});
}

void draw(Shape& shape, Path::Verb verb, std::initializer_list<Point> points) {
    const Point here = penPlace(shape);
    Path& path = lastPath(shape);
    if (path.verbs.empty() || path.verbs.back() == Path::Close) put(path, Path::Move, {here});
    put(path, verb, points);

    const Point from = fromEnd(path, points.size() + 1), to = fromEnd(path, 1);
    const Rect box = verb == Path::Curve ? curveBounds(from, fromEnd(path, 3), fromEnd(path, 2), to)
                                         : curveBounds(from, from, to, to);
    const double half = path.stroke.kind == Paint::Kind::None ? 0 : double(path.strokeWidth) / 2;
    path.box = unite(path.box, {box.x - half, box.y - half, box.width + 2 * half, box.height + 2 * half});
    shape.bounds = unite(shape.bounds, path.box);
}

// How far the control points of a quarter circle stand from its ends towards the corner.
constexpr double arcControl = 0.5522847498;

Point between(Point from, Point to, double part) {
    return {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part};
}

}  // namespace

void Pen::clear() {
    shape_ = {};
    ++version_;
}

void Pen::fill(Colour colour) { freshPath(shape_).fill = solid(colour); }

void Pen::line(double width, Colour colour) {
    Path& path = freshPath(shape_);
    path.stroke = solid(width > 0 ? colour : 0);
    path.strokeWidth = float(width);
}

void Pen::moveTo(double x, double y) {
    put(lastPath(shape_), Path::Move, {{x, y}});
    ++version_;
}

void Pen::lineTo(double x, double y) {
    draw(shape_, Path::Line, {{x, y}});
    ++version_;
}

void Pen::curveTo(double controlX, double controlY, double x, double y) {
    const Point from = penPlace(shape_), control{controlX, controlY}, to{x, y};
    draw(shape_, Path::Curve, {between(from, control, 2.0 / 3), between(to, control, 2.0 / 3), to});
    ++version_;
}

void Pen::close() {
    Path& path = lastPath(shape_);
    if (path.verbs.empty() || path.verbs.back() == Path::Close) return;
    path.verbs.push_back(Path::Close);
    ++version_;
}

void Pen::rect(double x, double y, double width, double height) { roundRect(x, y, width, height, 0); }

void Pen::roundRect(double x, double y, double width, double height, double radius) {
    const double r = std::max(0.0, std::min({radius, width / 2, height / 2}));
    const double right = x + width, bottom = y + height;
    moveTo(x + r, y);
    // Each side, then the corner at its end.
    const Point corners[] = {{right, y}, {right, bottom}, {x, bottom}, {x, y}};
    const Point starts[] = {{right - r, y}, {right, bottom - r}, {x + r, bottom}, {x, y + r}};
    const Point ends[] = {{right, y + r}, {right - r, bottom}, {x, bottom - r}, {x + r, y}};
    for (int i = 0; i < 4; ++i) {
        lineTo(starts[i].x, starts[i].y);
        if (r > 0) {
            draw(shape_, Path::Curve,
                 {between(starts[i], corners[i], arcControl), between(ends[i], corners[i], arcControl),
                  ends[i]});
        }
    }
    close();
}

}  // namespace stage
