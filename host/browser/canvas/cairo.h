/*
 * Declares a small part of Cairo's interface under Cairo's own names, so that code written for the
 * library can draw on the page instead. Canvas.cpp defines the functions, and what they record
 * goes out as numbers in the command row. Several calls are accepted but do nothing there.
 */
#pragma once

// What host/paint uses of Cairo beside filling shapes, written down for the page's canvases.

struct cairo_surface_t {
    // No pixels: the page has them under `id`. Left and top are the device offset, and their
    // defaults let a surface be made from three numbers.
    int id, width, height, left = 0, top = 0;
};
struct cairo_t;
// Never defined: such a pointer is either null or a `cairo_t` in disguise.
struct cairo_pattern_t;
struct cairo_matrix_t {
    // In Cairo's order, column by column: x becomes xx * x + xy * y + x0.
    double xx, yx, xy, yy, x0, y0;
};
// The values of these enums are not all the library's, so use them by name only.
enum cairo_format_t { CAIRO_FORMAT_ARGB32 };
enum cairo_operator_t { CAIRO_OPERATOR_SOURCE, CAIRO_OPERATOR_OVER };
enum cairo_content_t { CAIRO_CONTENT_ALPHA };
enum cairo_filter_t { CAIRO_FILTER_NEAREST, CAIRO_FILTER_BILINEAR };
enum cairo_extend_t { CAIRO_EXTEND_PAD };
enum cairo_status_t { CAIRO_STATUS_SUCCESS, CAIRO_STATUS_WRITE_ERROR };

cairo_surface_t* cairo_image_surface_create(cairo_format_t, int width, int height);
void cairo_surface_set_device_offset(cairo_surface_t*, double x, double y);
void cairo_surface_destroy(cairo_surface_t*);
void cairo_surface_flush(cairo_surface_t*);
cairo_status_t cairo_surface_write_to_png(cairo_surface_t*, const char*);

cairo_t* cairo_create(cairo_surface_t*);
void cairo_destroy(cairo_t*);
void cairo_save(cairo_t*);
void cairo_restore(cairo_t*);
void cairo_rectangle(cairo_t*, double x, double y, double width, double height);
void cairo_clip(cairo_t*);
void cairo_fill(cairo_t*);  // of kept pictures only
void cairo_paint(cairo_t*);
void cairo_paint_with_alpha(cairo_t*, double);
void cairo_push_group(cairo_t*);
void cairo_push_group_with_content(cairo_t*, cairo_content_t);
void cairo_pop_group_to_source(cairo_t*);
cairo_pattern_t* cairo_pop_group(cairo_t*);
void cairo_mask(cairo_t*, cairo_pattern_t*);
void cairo_pattern_destroy(cairo_pattern_t*);
void cairo_set_operator(cairo_t*, cairo_operator_t);
void cairo_set_source_rgba(cairo_t*, double, double, double, double);
void cairo_set_source_surface(cairo_t*, cairo_surface_t*, double, double);
cairo_pattern_t* cairo_get_source(cairo_t*);
void cairo_pattern_set_filter(cairo_pattern_t*, cairo_filter_t);
void cairo_pattern_set_extend(cairo_pattern_t*, cairo_extend_t);
void cairo_set_matrix(cairo_t*, const cairo_matrix_t*);
void cairo_identity_matrix(cairo_t*);
void cairo_set_tolerance(cairo_t*, double);
