/*
 * Turns the paths of one shape into Cairo fills and strokes. fillShape sets the item's matrix and
 * then paints either the glow or the paths one by one: an outline is traced, a colour or gradient
 * becomes the source, and the fill and the stroke share that outline. The helpers that set a
 * source return false when nothing would show, and the painting is skipped. On the way out the
 * context has an empty path and the identity matrix, not the matrix it came with.
 */
#include "host/paint/Fill.h"

#include <cmath>

#include "host/paint/Radial.h"
#include "stage/Movie.h"

namespace paint {

namespace {

using stage::Colour;
using stage::DrawItem;
using stage::Matrix;
using stage::Paint;
using stage::Path;

// Cairo's fields are in the order xx, yx, xy, yy, x0, y0, which is that of a, b, c, d, tx, ty.
cairo_matrix_t cairoMatrix(const Matrix& m) { return {m.a, m.b, m.c, m.d, m.tx, m.ty}; }

// Red is the highest byte and alpha the lowest: 0xff800040 gives red 1, green 0.5, blue 0 and
// alpha 0.25.
struct Rgba {
    double red, green, blue, alpha;
    explicit Rgba(Colour c)
        : red((c >> 24) / 255.0),
          green((c >> 16 & 255) / 255.0),
          blue((c >> 8 & 255) / 255.0),
          alpha((c & 255) / 255.0) {}
};

// The coordinates lie in one flat list, from which Move and Line take two, Curve six and Close
// none. Cairo transforms them as they are added, so the matrix must be set before.
void trace(cairo_t* cairo, const Path& path) {
    cairo_new_path(cairo);
    const float* p = path.points.data();
    for (const uint8_t verb : path.verbs) {
        switch (verb) {
            case Path::Move:
                cairo_move_to(cairo, double(p[0]), double(p[1]));
                p += 2;
                break;
            case Path::Line:
                cairo_line_to(cairo, double(p[0]), double(p[1]));
                p += 2;
                break;
            case Path::Curve:
                cairo_curve_to(cairo, double(p[0]), double(p[1]), double(p[2]), double(p[3]), double(p[4]),
                               double(p[5]));
                p += 6;
                break;
            case Path::Close:
                cairo_close_path(cairo);
                break;
        }
    }
}

// False when there is nothing to see.
bool setColour(cairo_t* cairo, Colour colour, double alpha) {
    const Rgba c(colour);
    if (c.alpha * alpha <= 0) return false;
    cairo_set_source_rgba(cairo, c.red, c.green, c.blue, c.alpha * alpha);
    return true;
}

// `toPixels` leads from the path, and `box` is all that can be painted of it.
bool setPaint(cairo_t* cairo, const Paint& paint, double alpha, const Matrix& toPixels, const PixelBox& box) {
    if (paint.kind == Paint::Kind::None) return false;
    if (paint.kind == Paint::Kind::Solid) return setColour(cairo, paint.colour, alpha);
    if (paint.stops.empty()) return false;
    // A gradient squeezed flat has no inverse; the colour of its last stop stands in for it.
    if (!usable(paint.gradient)) return setColour(cairo, paint.stops.back().colour, alpha);
    constexpr double largeRadial = 10e3;  // pixels
    const Matrix toGradient = (toPixels * paint.gradient).inverse();
    const bool isRadial = paint.kind == Paint::Kind::Radial;
    // Above 10000 pixels a radial gradient goes through setRadialSource: a box of 100 by 100
    // doesn't yet, one of 101 by 100 does.
    const bool isPicture = isRadial && box.area() > largeRadial && usable(toGradient);
    // Gradients are made in a space of their own, as a unit circle or a line from 0 to 1. The
    // paint's matrix puts them in place.
    cairo_pattern_t* pattern = isRadial && !isPicture ? cairo_pattern_create_radial(0, 0, 0, 0, 0, 1)
                                                      : cairo_pattern_create_linear(0, 0, 1, 0);
    for (const Paint::Stop& stop : paint.stops) {
        const Rgba c(stop.colour);
        cairo_pattern_add_color_stop_rgba(pattern, double(stop.offset), c.red, c.green, c.blue,
                                          c.alpha * alpha);
    }
    if (isPicture) {
        setRadialSource(cairo, pattern, toGradient, box);
    } else {
        cairo_matrix_t matrix = cairoMatrix(paint.gradient);
        // Cairo wants the way from the path to the gradient, hence the inverse. It exists, as
        // `usable` was asked above.
        cairo_matrix_invert(&matrix);
        cairo_pattern_set_matrix(pattern, &matrix);
        cairo_set_source(cairo, pattern);
    }
    cairo_pattern_destroy(pattern);
    return true;
}

void setPen(cairo_t* cairo, const Path& path) {
    // The width is in the path's units; Cairo scales it by the matrix that is set when the stroke
    // is painted.
    cairo_set_line_width(cairo, double(path.strokeWidth));
    cairo_set_line_cap(cairo, path.cap == Path::Cap::Round  ? CAIRO_LINE_CAP_ROUND
                              : path.cap == Path::Cap::Butt ? CAIRO_LINE_CAP_BUTT
                                                            : CAIRO_LINE_CAP_SQUARE);
    cairo_set_line_join(cairo, path.join == Path::Join::Round   ? CAIRO_LINE_JOIN_ROUND
                               : path.join == Path::Join::Miter ? CAIRO_LINE_JOIN_MITER
                                                                : CAIRO_LINE_JOIN_BEVEL);
}

// A tint other than 0 replaces the paint of both fill and stroke, gradients too, but doesn't paint
// a part whose own kind is None. The stroke comes second and covers the inner half of its width
// over the fill.
void paintPath(cairo_t* cairo, const Path& path, Colour tint, double alpha, const Matrix& toPixels,
               const PixelBox& box) {
    const bool strokes = path.strokeWidth > 0 && path.stroke.kind != Paint::Kind::None;
    cairo_set_fill_rule(cairo, path.evenOdd ? CAIRO_FILL_RULE_EVEN_ODD : CAIRO_FILL_RULE_WINDING);
    trace(cairo, path);
    if (path.fill.kind != Paint::Kind::None &&
        (tint ? setColour(cairo, tint, alpha) : setPaint(cairo, path.fill, alpha, toPixels, box)))
        cairo_fill_preserve(cairo);
    if (strokes &&
        (tint ? setColour(cairo, tint, alpha) : setPaint(cairo, path.stroke, alpha, toPixels, box))) {
        setPen(cairo, path);
        cairo_stroke_preserve(cairo);
    }
}

// Nearly solid, and soft only at its edge: light words must be read on a light room.
void paintGlow(cairo_t* cairo, const DrawItem& item) {
    struct Ring {
        double width, alpha;
    };
    // From the widest to the narrowest, each over the last. With an opaque tint the alpha rises
    // inwards from 0.3 to 0.65 and then to 1.
    constexpr Ring rings[] = {{1, 0.3}, {0.85, 0.5}, {0.65, 1}};
    const Matrix& m = item.matrix;
    const double scale = std::sqrt(std::abs(m.a * m.d - m.b * m.c)), tolerance = cairo_get_tolerance(cairo);
    cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo, CAIRO_LINE_CAP_ROUND);
    cairo_set_tolerance(cairo, 3 * tolerance);  // its curves lie behind the letters' own
    for (const Ring& ring : rings) {
        // Half of a line lies on each side of the outline, hence the 2. Dividing by the item's
        // scale keeps the glow's width in stage units: with a glow of 4 and a scale of 2 the line
        // is 4 wide, which the matrix makes 8, or 4 on each side.
        cairo_set_line_width(cairo, 2 * double(item.glowWidth) * ring.width / scale);
        if (!setColour(cairo, item.tint, double(item.alpha) * ring.alpha)) break;
        for (const Path& path : item.shape->paths) {
            trace(cairo, path);
            cairo_stroke(cairo);
        }
    }
    cairo_set_tolerance(cairo, tolerance);
}

PixelBox clipBox(cairo_t* cairo) {
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_clip_extents(cairo, &left, &top, &right, &bottom);
    return {int(std::floor(left)), int(std::floor(top)), int(std::ceil(right)), int(std::ceil(bottom))};
}

// With the pixels that a smoothed edge may reach beyond its outline.
stage::Rect softened(const stage::Rect& r) {
    constexpr double softEdge = 1;
    return {r.x - softEdge, r.y - softEdge, r.width + 2 * softEdge, r.height + 2 * softEdge};
}

}  // namespace

void fillShape(cairo_t* cairo, const DrawItem& item, const Matrix& toPixels) {
    const Matrix full = toPixels * item.matrix;
    if (!item.shape || item.alpha <= 0 || !usable(full)) return;
    // Must be asked before the matrix is set, because Cairo gives the clip in the coordinates of
    // the current matrix.
    const PixelBox painted = clipBox(cairo);
    const cairo_matrix_t matrix = cairoMatrix(full);
    cairo_set_matrix(cairo, &matrix);
    // An item with a glow paints the glow alone, without its own fills and strokes.
    if (item.glowWidth > 0) {
        paintGlow(cairo, item);
    } else {
        const bool asOne = fadesAsOne(item);
        // Two layers at alpha 0.5 would add up to 0.75 where they overlap. So the paths are
        // painted at 1 into a group, which is then laid down at the item's alpha.
        if (asOne) cairo_push_group(cairo);
        for (const Path& path : item.shape->paths) {
            const PixelBox box = PixelBox::around(softened(full.apply(path.box)), painted);
            if (!box.empty()) paintPath(cairo, path, item.tint, asOne ? 1 : double(item.alpha), full, box);
        }
        if (asOne) {
            cairo_pop_group_to_source(cairo);
            cairo_paint_with_alpha(cairo, double(item.alpha));
        }
    }
    // The paths were preserved after painting, and the last one would otherwise still be there for
    // the next caller.
    cairo_new_path(cairo);
    cairo_identity_matrix(cairo);
}

}  // namespace paint
