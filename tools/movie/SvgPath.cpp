/*
 * Turns SVG path data and basic shapes into the verbs and flat point list of a stage::Path, and
 * moves or measures such a path. readOutline drives a Scanner over the text and carries the
 * current point, the subpath's start and the last handle from command to command. Arcs and
 * quadratic curves become cubic ones, so Move, Line, Curve and Close are enough. These own one,
 * one, three and no points; outlineBox steps through the list by these counts, so a verb stored
 * without its points would shift all that follow.
 */
#include "tools/movie/SvgPath.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdlib>
#include <numbers>

namespace movie {

using stage::Matrix;
using stage::Path;
using stage::Point;

namespace {

// Reads numbers and single letters out of path data, where separators are optional.
class Scanner {
  public:
    explicit Scanner(std::string_view text) : text_(text) {}

    bool done() { return skip(), at_ >= text_.size(); }
    char letter() {  // 0 when no letter comes next
        if (done() || !std::isalpha(static_cast<unsigned char>(text_[at_]))) return 0;
        return text_[at_++];
    }
    // A sign or a second dot ends a number, so "1.5.5-2" gives 1.5, .5 and -2. On failure `out` is
    // untouched and only separators have been skipped.
    bool number(double& out) {
        skip();
        size_t end = at_;
        auto digits = [&] {
            size_t from = end;
            while (end < text_.size() && std::isdigit(static_cast<unsigned char>(text_[end]))) end++;
            return end > from;
        };
        if (end < text_.size() && (text_[end] == '-' || text_[end] == '+')) end++;
        bool some = digits();
        if (end < text_.size() && text_[end] == '.') end++, some = digits() || some;
        if (!some) return false;
        if (end < text_.size() && (text_[end] == 'e' || text_[end] == 'E')) {
            size_t mantissa = end++;
            if (end < text_.size() && (text_[end] == '-' || text_[end] == '+')) end++;
            // Without digits behind it the e is no exponent: "2em" reads as 2 and leaves "em" for
            // the next call.
            if (!digits()) end = mantissa;
        }
        out = std::strtod(std::string(text_.substr(at_, end - at_)).c_str(), nullptr);
        at_ = end;
        return true;
    }
    // Takes a single character, because number() would read "0110" as 110, where an arc means the
    // flags 0 and 1 and then 10.
    bool flag(double& out) {  // of an arc: one digit, perhaps without a separator after it
        skip();
        if (at_ >= text_.size() || (text_[at_] != '0' && text_[at_] != '1')) return false;
        out = text_[at_++] - '0';
        return true;
    }

  private:
    void skip() {
        while (at_ < text_.size() &&
               (std::isspace(static_cast<unsigned char>(text_[at_])) || text_[at_] == ','))
            at_++;
    }
    std::string_view text_;
    size_t at_ = 0;
};

void put(Path& path, Path::Verb verb, std::initializer_list<Point> points) {
    path.verbs.push_back(verb);
    for (Point p : points) path.points.push_back(float(p.x)), path.points.push_back(float(p.y));
}

Point between(Point a, Point b, double t) { return {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t}; }

// Each handle stands two thirds of the way from its end to the control, which keeps the shape. On
// one axis, 0, 3, 6 gives the handles 2 and 4.
void putQuadratic(Path& path, Point from, Point control, Point to) {
    put(path, Path::Curve, {between(from, control, 2.0 / 3), between(to, control, 2.0 / 3), to});
}

// An elliptic arc as curves of at most a quarter turn.
void putArc(Path& path, Point from, double rx, double ry, double turn, bool large, bool sweep, Point to) {
    rx = std::abs(rx), ry = std::abs(ry);
    if (rx == 0 || ry == 0) return put(path, Path::Line, {to});
    if (from == to) return;
    const double phi = turn * std::numbers::pi / 180, cosPhi = std::cos(phi), sinPhi = std::sin(phi);
    // From here on the origin is midway between the ends and the axes are the ellipse's own, so
    // `from` is (x, y) and `to` is (-x, -y).
    const double dx = (from.x - to.x) / 2, dy = (from.y - to.y) / 2;
    const double x = cosPhi * dx + sinPhi * dy, y = -sinPhi * dx + cosPhi * dy;
    // Radii too short to reach both ends grow just enough: with ends 10 apart and radii of 1,
    // tooSmall is 25 and both radii become 5.
    const double tooSmall = x * x / (rx * rx) + y * y / (ry * ry);
    if (tooSmall > 1) rx *= std::sqrt(tooSmall), ry *= std::sqrt(tooSmall);
    const double below = rx * rx * y * y + ry * ry * x * x;
    // For radii that have just grown the difference is zero but for rounding; max keeps a tiny
    // negative one out of the square root.
    double factor = std::sqrt(std::max(0.0, (rx * rx * ry * ry - below) / below));
    if (large == sweep) factor = -factor;
    const double cx = factor * rx * y / ry, cy = -factor * ry * x / rx;
    const double start = std::atan2((y - cy) / ry, (x - cx) / rx);
    // The difference can have either sign, and a full turn is added or taken off until it agrees
    // with `sweep`. From π to 0 it is -π, which a set `sweep` makes +π.
    double sweepAngle = std::atan2((-y - cy) / ry, (-x - cx) / rx) - start;
    if (sweep && sweepAngle < 0) sweepAngle += 2 * std::numbers::pi;
    if (!sweep && sweepAngle > 0) sweepAngle -= 2 * std::numbers::pi;

    // Maps the unit circle onto the ellipse: scaled by the radii, turned by phi, then moved to the
    // centre in the path's own coordinates.
    const Matrix place{cosPhi * rx,
                       sinPhi * rx,
                       -sinPhi * ry,
                       cosPhi * ry,
                       cosPhi * cx - sinPhi * cy + (from.x + to.x) / 2,
                       sinPhi * cx + cosPhi * cy + (from.y + to.y) / 2};
    // The 1e-6 keeps a half turn that rounds to slightly more than two quarters from getting a
    // third piece.
    const int pieces = std::max(1, int(std::ceil(std::abs(sweepAngle) / (std::numbers::pi / 2) - 1e-6)));
    // `handle` is about 0.5523 for a quarter turn and takes the sign of `step`, so arcs running
    // backwards need no case of their own.
    const double step = sweepAngle / pieces, handle = 4.0 / 3 * std::tan(step / 4);
    for (int i = 0; i < pieces; i++) {
        const double a = start + i * step, b = a + step;
        const Point first{std::cos(a) - handle * std::sin(a), std::sin(a) + handle * std::cos(a)};
        const Point second{std::cos(b) + handle * std::sin(b), std::sin(b) - handle * std::cos(b)};
        // The last piece ends on `to` itself, so rounding leaves no gap before the next command,
        // which starts there.
        const Point end = i + 1 == pieces ? to : place.apply(Point{std::cos(b), std::sin(b)});
        put(path, Path::Curve, {place.apply(first), place.apply(second), end});
    }
}

// How many numbers a command takes; -1 for an unknown one.
int argumentCount(char command) {
    switch (std::toupper(command)) {
        case 'M':
        case 'L':
        case 'T':
            return 2;
        case 'H':
        case 'V':
            return 1;
        case 'C':
            return 6;
        case 'S':
        case 'Q':
            return 4;
        case 'A':
            return 7;
        case 'Z':
            return 0;
        default:
            return -1;
    }
}

}  // namespace

// Each round takes one command and one set of numbers. Without a new letter the last command
// repeats, so "L1 1 2 2" draws two lines. After a mistake the path keeps what was added before it.
std::string readOutline(std::string_view d, Path& path) {
    Scanner scan(d);
    Point at, start, control;  // control: the last curve's second handle, for the smooth commands
    char command = 0, before = 0;
    while (!scan.done()) {
        const char next = scan.letter();
        if (next) {
            command = next;
        } else if (!command || std::toupper(command) == 'Z') {
            // Z takes no numbers, so repeating it would consume nothing and the loop would not
            // end.
            return "path data: a command is missing";
        }
        const int count = argumentCount(command);
        if (count < 0) return std::string("path data: unknown command '") + command + "'";
        if (path.verbs.empty() && std::toupper(command) != 'M') return "path data must begin with M";
        double n[7] = {};
        for (int i = 0; i < count; i++) {
            const bool isFlag = std::toupper(command) == 'A' && (i == 3 || i == 4);
            if (!(isFlag ? scan.flag(n[i]) : scan.number(n[i])))
                return std::string("path data: '") + command + "' needs " + std::to_string(count) +
                       " numbers";
        }
        const bool relative = std::islower(static_cast<unsigned char>(command));
        // A copy, so that all points of a relative command count from where it began, even once
        // `at` has been assigned.
        const Point origin = relative ? at : Point{};
        auto point = [&](int i) { return Point{origin.x + n[i], origin.y + n[i + 1]}; };
        const char kind = char(std::toupper(command));
        const bool afterCubic = before == 'C' || before == 'S',
                   afterQuadratic = before == 'Q' || before == 'T';
        // The last handle reflected in the current point: at (10,10) with control (8,6) it is
        // (12,14). S and T use it only after a curve of their own family, and otherwise take the
        // current point.
        const Point mirrored{2 * at.x - control.x, 2 * at.y - control.y};
        // Kept apart because the calls below assign `at` among their arguments, whose order of
        // evaluation is not fixed.
        const Point from = at;
        // Drawing on after Z begins a new subpath at the old start: in "M0 0H9V9ZL5 5" a Move to
        // (0,0) goes before the last line.
        if (before == 'Z' && kind != 'M' && kind != 'Z') put(path, Path::Move, {start});
        switch (kind) {
            case 'M':
                put(path, Path::Move, {start = at = point(0)});
                command = relative ? 'l' : 'L';  // further pairs are lines
                break;
            case 'L':
                put(path, Path::Line, {at = point(0)});
                break;
            case 'H':
                put(path, Path::Line, {at = {origin.x + n[0], at.y}});
                break;
            case 'V':
                put(path, Path::Line, {at = {at.x, origin.y + n[0]}});
                break;
            case 'C':
                put(path, Path::Curve, {point(0), control = point(2), at = point(4)});
                break;
            case 'S': {
                const Point first = afterCubic ? mirrored : at;
                put(path, Path::Curve, {first, control = point(0), at = point(2)});
                break;
            }
            case 'Q':
                putQuadratic(path, from, control = point(0), at = point(2));
                break;
            case 'T':
                // Stored even when mirrored, so that a further T can mirror it in turn.
                control = afterQuadratic ? mirrored : at;
                putQuadratic(path, from, control, at = point(0));
                break;
            case 'A':
                putArc(path, from, n[0], n[1], n[2], n[3] != 0, n[4] != 0, at = point(5));
                break;
            case 'Z':
                put(path, Path::Close, {});
                at = start;
                break;
        }
        before = kind;
    }
    return {};
}

// Appends to `numbers`; on false, those read before the mistake stay in it.
bool readNumbers(std::string_view text, std::vector<double>& numbers) {
    Scanner scan(text);
    while (!scan.done()) {
        double n;
        if (!scan.number(n)) return false;
        numbers.push_back(n);
    }
    return true;
}

void addEllipse(Path& path, double x, double y, double radiusX, double radiusY) {
    // Radii of half the size leave addRect no straight sides, so just the four quarter curves
    // remain.
    addRect(path, x - radiusX, y - radiusY, 2 * radiusX, 2 * radiusY, radiusX, radiusY);
}

void addRect(Path& path, double x, double y, double width, double height, double radiusX, double radiusY) {
    const double right = x + width, bottom = y + height;
    // A radius of 30 on a side of 40 is held to 20, so that opposite corners can't overlap.
    const double rx = std::min(radiusX, width / 2), ry = std::min(radiusY, height / 2);
    if (rx <= 0 || ry <= 0) return addPolygon(path, {x, y, right, y, right, bottom, x, bottom});
    const double round = 0.5522847498;  // the handle that makes a curve a quarter circle
    // The handles' distance from the corner. With radius 10 and the top right corner at (100,0),
    // the curve runs from (90,0) by (95.52,0) and (100,4.48) to (100,10).
    const double hx = rx * (1 - round), hy = ry * (1 - round);
    const bool wide = width > 2 * rx, high = height > 2 * ry;
    put(path, Path::Move, {{x + rx, y}});
    if (wide) put(path, Path::Line, {{right - rx, y}});
    put(path, Path::Curve, {{right - hx, y}, {right, y + hy}, {right, y + ry}});
    if (high) put(path, Path::Line, {{right, bottom - ry}});
    put(path, Path::Curve, {{right, bottom - hy}, {right - hx, bottom}, {right - rx, bottom}});
    if (wide) put(path, Path::Line, {{x + rx, bottom}});
    put(path, Path::Curve, {{x + hx, bottom}, {x, bottom - hy}, {x, bottom - ry}});
    if (high) put(path, Path::Line, {{x, y + ry}});
    put(path, Path::Curve, {{x, y + hy}, {x + hx, y}, {x + rx, y}});
    put(path, Path::Close, {});
}

void addPolygon(Path& path, const std::vector<double>& points) {
    for (size_t i = 0; i + 1 < points.size(); i += 2)
        put(path, i ? Path::Line : Path::Move, {{points[i], points[i + 1]}});
    put(path, Path::Close, {});
}

void transform(Path& path, const Matrix& matrix) {
    if (matrix == Matrix{}) return;
    for (size_t i = 0; i < path.points.size(); i += 2) {
        const Point p = matrix.apply(Point{path.points[i], path.points[i + 1]});
        path.points[i] = float(p.x), path.points[i + 1] = float(p.y);
    }
    // A stroke has one width, so an uneven scale is averaged: 2 by 8 makes the area 16 times as
    // large and the stroke 4 times as wide. Width and gradients must be set before this call to be
    // carried along.
    path.strokeWidth *= float(std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c)));
    for (stage::Paint* paint : {&path.fill, &path.stroke})
        if (!paint->stops.empty()) paint->gradient = matrix * paint->gradient;
}

stage::Rect outlineBox(const Path& path) {
    // The box starts inside out, so the first point sets all four sides; if no point is met it
    // stays so, and an empty Rect is returned.
    double left = 1e30, top = 1e30, right = -1e30, bottom = -1e30;
    auto meet = [&](Point p) {
        left = std::min(left, p.x), right = std::max(right, p.x);
        top = std::min(top, p.y), bottom = std::max(bottom, p.y);
    };
    size_t i = 0;
    Point at;
    for (uint8_t verb : path.verbs) {
        auto point = [&](size_t n) { return Point{path.points[i + 2 * n], path.points[i + 2 * n + 1]}; };
        if (verb == Path::Curve) {
            // Samples the curve instead of meeting its handles, which can lie far outside: handles
            // at height 40 over ends at 0 lift the curve only to 30.
            for (int step = 1; step < 16; step++) {
                const double t = step / 16.0, u = 1 - t;
                const double a = u * u * u, b = 3 * u * u * t, c = 3 * u * t * t, e = t * t * t;
                meet({a * at.x + b * point(0).x + c * point(1).x + e * point(2).x,
                      a * at.y + b * point(0).y + c * point(1).y + e * point(2).y});
            }
            at = point(2), i += 6;
        } else if (verb != Path::Close) {
            at = point(0), i += 2;
        }
        // Close has no points and leaves `at` alone; the Move that readOutline puts before further
        // drawing sets it anew.
        if (verb != Path::Close) meet(at);
    }
    return left > right ? stage::Rect{} : stage::Rect{left, top, right - left, bottom - top};
}

}  // namespace movie
