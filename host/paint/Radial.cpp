/*
 * Paints a radial gradient by looking colours up instead of computing them. The gradient is first
 * drawn as a row of colours by distance; then each pixel of the box takes the entry for its
 * distance from the middle. The finished picture becomes the source of the caller's context,
 * placed in pixels whatever matrix is set there.
 */
#include "host/paint/Radial.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>

namespace paint {

namespace {

// The row has one entry more, so that a distance of exactly this many steps still has a colour.
constexpr int steps = 2048;  // from the middle to the rim

using Colours = std::array<uint32_t, steps + 1>;

Colours coloursOf(cairo_pattern_t* pattern) {
    // Cairo paints straight into this array, over what is there, so it must start clear and
    // outlive the surface.
    Colours colours{};
    cairo_surface_t* row = cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(colours.data()), CAIRO_FORMAT_ARGB32, steps + 1, 1, 4 * (steps + 1));
    cairo_t* cairo = cairo_create(row);
    cairo_scale(cairo, steps, 1);
    cairo_set_source(cairo, pattern);
    cairo_paint(cairo);
    cairo_destroy(cairo);
    cairo_surface_destroy(row);
    return colours;
}

}  // namespace

void setRadialSource(cairo_t* cairo, cairo_pattern_t* colours, const stage::Matrix& toCircle,
                     const PixelBox& box) {
    const Colours byDistance = coloursOf(colours);
    cairo_surface_t* picture = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, box.width(), box.height());
    unsigned char* pixels = cairo_image_surface_get_data(picture);
    const int stride = cairo_image_surface_get_stride(picture), width = box.width();
    // One pixel to the right is always the same step in the circle, so the matrix is needed only
    // once a row.
    const auto stepX = float(toCircle.a * steps), stepY = float(toCircle.b * steps);
    for (int row = 0; pixels && row < box.height(); ++row) {
        // The halves lead to the middle of the pixel.
        const stage::Point start = toCircle.apply(stage::Point{box.left + 0.5, box.top + row + 0.5});
        const auto x = float(start.x * steps), y = float(start.y * steps);
        auto* pixel = reinterpret_cast<uint32_t*>(pixels + std::ptrdiff_t(row) * stride);
        for (int i = 0; i < width; ++i) {  // two loops, so that the compiler takes several roots at once
            const float u = x + stepX * float(i), v = y + stepY * float(i);
            // The pixel holds its index until the next loop puts the colour there. With u 300 and
            // v 400 that is entry 500; all beyond the rim takes the last entry.
            pixel[i] = uint32_t(int32_t(std::min(float(steps), std::sqrt(u * u + v * v))));
        }
        for (int i = 0; i < width; ++i) pixel[i] = byDistance[pixel[i]];
    }
    // Cairo has to be told of pixels that were written without it.
    cairo_surface_mark_dirty(picture);
    cairo_matrix_t matrix;
    cairo_get_matrix(cairo, &matrix);
    // A source is fixed under the matrix of the moment, so the caller's can be put back afterwards
    // without moving it.
    cairo_identity_matrix(cairo);
    cairo_set_source_surface(cairo, picture, box.left, box.top);
    cairo_pattern_set_filter(cairo_get_source(cairo), CAIRO_FILTER_NEAREST);
    cairo_set_matrix(cairo, &matrix);
    // The context's source holds its own reference to the picture.
    cairo_surface_destroy(picture);
}

}  // namespace paint
