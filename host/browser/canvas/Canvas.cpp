/*
 * Turns Cairo calls into commands for the page instead of pixels. Surfaces and contexts hold only
 * numbers here: setters note rectangle, source, matrix and filter in the `cairo_t`, and
 * `cairo_clip`, `cairo_fill` and `cairo_paint` read them and append to the one row in
 * `canvas::commands`. That row keeps the order of the calls, across surfaces too, until
 * `canvas::flush` hands it to the page.
 */
#include <cairo.h>

#include <cstring>

#include "host/browser/Page.h"
#include "host/browser/canvas/Commands.h"

using canvas::add;

// A picture counts even when it had no commands: Fill.cpp measures by `pictures` how long a shape
// has gone unused.
void canvas::flush() {
    if (!commands.empty()) pagePaint(commands.data(), int(commands.size()));
    commands.clear();
    ++pictures;
}

// Save and Restore reach the page only, so what is noted here stays as last set. There is one
// rectangle, not a path: a second replaces the first.
struct cairo_t {
    cairo_surface_t* target;
    double x = 0, y = 0, width = 0, height = 0;  // of the rectangle
    double colour[4] = {};
    cairo_matrix_t matrix{1, 0, 0, 1, 0, 0}, placed{};
    cairo_surface_t* source = nullptr;
    bool smooth = false;
};

// Ids start at 1 and are never given twice, so a queued command can't mean a later surface.
cairo_surface_t* cairo_image_surface_create(cairo_format_t, int width, int height) {
    static int last = 0;
    add(canvas::NewSurface, ++last, width, height);
    return new cairo_surface_t{last, width, height};
}

// Must come before `cairo_create`, which sends the offset along with Begin. Fractions are cut off.
void cairo_surface_set_device_offset(cairo_surface_t* surface, double x, double y) {
    surface->left = int(x);
    surface->top = int(y);
}

void cairo_surface_destroy(cairo_surface_t* surface) {
    add(canvas::FreeSurface, surface->id);
    delete surface;
}

void cairo_surface_flush(cairo_surface_t*) {}
// The surface's drawing may still wait in the row, so the page has to get that first.
cairo_status_t cairo_surface_write_to_png(cairo_surface_t* surface, const char* path) {
    canvas::flush();
    return pagePicture(surface->id, path, int(std::strlen(path))) ? CAIRO_STATUS_SUCCESS
                                                                  : CAIRO_STATUS_WRITE_ERROR;
}

cairo_t* cairo_create(cairo_surface_t* surface) {
    add(canvas::Begin, surface->id, surface->left, surface->top);
    return new cairo_t{surface};
}

void cairo_destroy(cairo_t* cairo) {
    add(canvas::End);
    delete cairo;
}

void cairo_save(cairo_t*) { add(canvas::Save); }
void cairo_restore(cairo_t*) { add(canvas::Restore); }

void cairo_rectangle(cairo_t* cairo, double x, double y, double width, double height) {
    cairo->x = x, cairo->y = y, cairo->width = width, cairo->height = height;
}

void cairo_clip(cairo_t* cairo) { add(canvas::Clip, cairo->x, cairo->y, cairo->width, cairo->height); }

// Needs a surface as its source. The picture lies by the matrix that held when the source was set,
// the rectangle by its bare numbers; an offset of 10 puts the picture's corner at -10.
void cairo_fill(cairo_t* cairo) {
    const cairo_matrix_t& m = cairo->placed;
    add(canvas::Image, cairo->source->id, m.xx, m.yx, m.xy, m.yy, m.x0, m.y0, -cairo->source->left,
        -cairo->source->top, cairo->smooth, cairo->x, cairo->y, cairo->width, cairo->height);
}

void cairo_paint(cairo_t* cairo) {
    if (const cairo_surface_t* from = cairo->source) {  // a kept picture that grows
        const cairo_surface_t* to = cairo->target;
        add(canvas::Image, from->id, 1, 0, 0, 1, 0, 0, -from->left, -from->top, 0, -to->left, -to->top,
            to->width, to->height);
    } else {
        // The page gets colours up to 255 but alpha up to 1: an opaque half red is sent as 127.5,
        // 0, 0, 1.
        add(canvas::Clear, cairo->colour[0] * 255, cairo->colour[1] * 255, cairo->colour[2] * 255,
            cairo->colour[3]);
    }
}

// Ends the group that `cairo_push_group` began; `cairo_pop_group_to_source` before it sends
// nothing, as Pop does both steps.
void cairo_paint_with_alpha(cairo_t*, double alpha) { add(canvas::Pop, alpha); }
void cairo_push_group(cairo_t*) { add(canvas::Push); }
void cairo_push_group_with_content(cairo_t*, cairo_content_t) { add(canvas::Push); }
void cairo_pop_group_to_source(cairo_t*) {}
// The page keeps the mask, so there is no pattern to give, and `cairo_mask` ignores the null it
// gets back.
cairo_pattern_t* cairo_pop_group(cairo_t*) {
    add(canvas::PopMask);
    return nullptr;
}
void cairo_mask(cairo_t*, cairo_pattern_t*) { add(canvas::Mask); }
void cairo_pattern_destroy(cairo_pattern_t*) {}

void cairo_set_operator(cairo_t*, cairo_operator_t) {}  // Clear replaces whatever was there
void cairo_set_source_rgba(cairo_t* cairo, double red, double green, double blue, double alpha) {
    cairo->source = nullptr;
    cairo->colour[0] = red, cairo->colour[1] = green, cairo->colour[2] = blue, cairo->colour[3] = alpha;
}
void cairo_set_source_surface(cairo_t* cairo, cairo_surface_t* surface, double, double) {
    cairo->source = surface;
    cairo->placed = cairo->matrix;
}
// The context poses as its own pattern, which lets the filter call find `smooth`. No other pattern
// pointer may go there.
cairo_pattern_t* cairo_get_source(cairo_t* cairo) { return reinterpret_cast<cairo_pattern_t*>(cairo); }
void cairo_pattern_set_filter(cairo_pattern_t* source, cairo_filter_t filter) {
    reinterpret_cast<cairo_t*>(source)->smooth = filter == CAIRO_FILTER_BILINEAR;
}
void cairo_pattern_set_extend(cairo_pattern_t*, cairo_extend_t) {}

void cairo_set_matrix(cairo_t* cairo, const cairo_matrix_t* matrix) { cairo->matrix = *matrix; }
void cairo_identity_matrix(cairo_t* cairo) { cairo->matrix = {1, 0, 0, 1, 0, 0}; }
void cairo_set_tolerance(cairo_t*, double) {}
