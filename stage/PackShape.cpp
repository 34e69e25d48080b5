/*
 * Turns drawings into bytes and back. `paint` and `stroke` serve both directions, while the two
 * `drawing` functions mirror each other by hand, so a change to one needs the same change in the
 * other. Each path gives its verb count with flags, then its fill and stroke unless they repeat
 * those of the path before, then its verbs, then its coordinates as differences.
 */
#include <algorithm>

#include "stage/Packing.h"
#include "stage/ShapeHits.h"

namespace stage {

namespace {

// What a path has in common with the one before it. Most outlines of a drawing are drawn with the same
// stroke.
enum : uint64_t { SameFill = 1, SameStroke = 2, EvenOdd = 4, Flags = 8 };
// Two bits hold a verb, so the four of Path::Verb just fit; a fifth would need another layout.
constexpr size_t verbsPerByte = 4;

void paint(auto& file, auto& value) {
    file.choice(value.kind, Paint::Kind::Radial);
    if (value.kind == Paint::Kind::None) return;
    if (value.kind == Paint::Kind::Solid) return file.plain(value.colour);
    auto& m = value.gradient;
    for (auto* number : {&m.a, &m.b, &m.c, &m.d, &m.tx, &m.ty}) file.real(*number);
    file.list(value.stops, [&](auto& stop) {
        file.decimal(stop.offset, 1000);
        file.plain(stop.colour);
    });
}

// Without a stroke only its kind is written; width, cap and join then keep their defaults on
// reading.
void stroke(auto& file, auto& path) {
    paint(file, path.stroke);
    if (path.stroke.kind == Paint::Kind::None) return;
    file.real(path.strokeWidth);
    file.choice(path.cap, Path::Cap::Square);
    file.choice(path.join, Path::Join::Bevel);
}

size_t pointsOf(uint8_t verb) { return verb == Path::Curve ? 3 : verb == Path::Close ? 0 : 1; }

// Each coordinate is stored as its distance from the one before it, in steps of 1 / 2^exponent.
int gridExponent(const Rect& bounds) {
    // A larger side of 10 gives 640 steps at 6, 1280 at 7 and 2560 at 8, so 8 it is. From 32 on it
    // stays at 6; an empty drawing ends at 20.
    int exponent = 6;
    while (exponent < 20 && std::max(bounds.width, bounds.height) * (1 << exponent) < 2048) ++exponent;
    return exponent;
}

}  // namespace

void drawing(Packer& file, const Shape& shape) {
    const int exponent = gridExponent(shape.bounds);
    file.put(uint64_t(exponent));
    std::vector<uint8_t> lastFill, lastStroke;
    file.list(shape.paths, [&](const Path& path) {
        // Packed apart first, to be compared as bytes. Even an absent paint takes a byte, so the
        // first path never matches the empty `lastFill` and `lastStroke`.
        Packer fills, strokes;
        paint(fills, path.fill);
        stroke(strokes, path);
        uint64_t flags = 0;
        if (path.evenOdd) flags |= EvenOdd;
        if (fills.bytes == lastFill) flags |= SameFill;
        if (strokes.bytes == lastStroke) flags |= SameStroke;
        // Five verbs with the same stroke give 5 * 8 + 2 = 42.
        file.put(path.verbs.size() * Flags + flags);
        if (!(flags & SameFill)) file.bytes.insert(file.bytes.end(), fills.bytes.begin(), fills.bytes.end());
        if (!(flags & SameStroke))
            file.bytes.insert(file.bytes.end(), strokes.bytes.begin(), strokes.bytes.end());
        lastFill = std::move(fills.bytes), lastStroke = std::move(strokes.bytes);

        size_t coordinates = 0;
        for (size_t i = 0; i < path.verbs.size(); ++i) {
            if (i % verbsPerByte == 0) file.bytes.push_back(0);
            file.bytes.back() |= uint8_t(path.verbs[i] << (i % verbsPerByte * 2));
            coordinates += 2 * pointsOf(path.verbs[i]);
        }
        int64_t last[2] = {0, 0};
        for (size_t i = 0; i < coordinates; ++i) {
            // Differences are taken between rounded values, so rounding errors don't add up along
            // the path.
            const int64_t here = Packer::toGrid(i < path.points.size() ? path.points[i] : 0, 1 << exponent);
            file.putSigned(here - std::exchange(last[i % 2], here));
        }
    });
}

void drawing(Unpacker& file, Shape& shape) {
    const uint64_t exponent = file.take();
    // The highest that gridExponent gives; it also keeps the shift below within an int.
    if (exponent > 20) return file.fail("a drawing has no size");
    const float step = 1 / float(1 << exponent);
    const Path* last = nullptr;
    file.list(shape.paths, [&](Path& path) {
        const uint64_t head = file.take();
        // Found anew for each path, since the list may move its paths as it grows.
        if (&path != shape.paths.data()) last = &path - 1;
        if ((head & (SameFill | SameStroke)) && !last) return file.fail("a drawing has no colours");
        path.evenOdd = head & EvenOdd;
        if (head & SameFill) {
            path.fill = last->fill;
        } else {
            paint(file, path.fill);
        }
        if (head & SameStroke) {
            path.stroke = last->stroke, path.strokeWidth = last->strokeWidth, path.cap = last->cap,
            path.join = last->join;
        } else {
            stroke(file, path);
        }

        const size_t verbs = size_t(head / Flags);
        if (verbs / verbsPerByte > file.left()) return file.fail("a count is too large");
        path.verbs.resize(verbs);
        size_t points = 0;
        uint8_t packed = 0;
        for (size_t i = 0; i < verbs; ++i, packed >>= 2) {
            if (i % verbsPerByte == 0) file.plain(packed);
            points += pointsOf(path.verbs[i] = packed & 3);
        }
        // Each point takes two bytes at least, one for x and one for y.
        if (points > file.left() / 2) return file.fail("a count is too large");
        path.points.resize(2 * points);
        // Unsigned, so that sums from a damaged file wrap round instead of overflowing.
        uint64_t x = 0, y = 0;
        for (float *next = path.points.data(), *end = next + 2 * points; next != end; next += 2) {
            next[0] = float(int64_t(x += uint64_t(file.takeSigned()))) * step;
            next[1] = float(int64_t(y += uint64_t(file.takeSigned()))) * step;
        }
    });
    measure(shape);
}

}  // namespace stage
