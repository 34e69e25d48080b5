/*
 * Finds out how fast the machine is now. It paints the same blots fifteen times on one surface and
 * takes the middle time, so a few slow passes hardly matter. Only the painting is timed, not the
 * making of the surface.
 */
#include "host/benchmark/Yardstick.h"

#include <cairo.h>
#include <time.h>

#include <algorithm>
#include <array>

namespace {

constexpr int size = 256, blots = 215;  // never change them: all limits are measured by them

void paintBlots(cairo_t* cairo) {
    for (int i = 0; i < blots; ++i) {
        // Centres lie from 20 to 235, so each blot is whole within the 256 pixels. Blot 6 has x =
        // 20 + 222 % 216 = 26.
        const double x = 20 + i * 37 % 216, y = 20 + i * 53 % 216;
        cairo_set_source_rgba(cairo, i % 3 / 2.0, i % 5 / 4.0, i % 7 / 6.0, 1);
        cairo_move_to(cairo, x - 18, y);
        cairo_curve_to(cairo, x - 12, y - 24, x + 9, y - 17, x + 18, y);
        cairo_curve_to(cairo, x + 14, y + 21, x - 8, y + 15, x - 18, y);
        cairo_fill(cairo);
    }
}

}  // namespace

double workedMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

double yardstick() {
    std::array<double, 15> times{};
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size, size);
    cairo_t* cairo = cairo_create(surface);
    for (double& time : times) {
        const double start = workedMilliseconds();
        paintBlots(cairo);
        time = workedMilliseconds() - start;
    }
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    std::nth_element(times.begin(), times.begin() + times.size() / 2, times.end());
    return times[times.size() / 2];
}
