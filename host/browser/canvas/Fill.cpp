#include "host/paint/Fill.h"

#include <cmath>
#include <unordered_map>
#include <vector>

#include "host/browser/Page.h"
#include "host/browser/canvas/Commands.h"
#include "stage/Movie.h"

// The page keeps each shape as outlines of its own and is told their numbers only.

namespace paint {

namespace {

using stage::Colour;
using stage::Matrix;
using stage::Paint;
using stage::Path;

// A path is its pen, its paints, its verbs and its points. defineShape in site/canvas.js reads it.
std::vector<float> describe(const stage::Shape& shape) {
    std::vector<float> out;
    const auto put = [&](auto... values) { (out.push_back(float(values)), ...); };
    const auto colour = [&](Colour c) { put(c >> 24, c >> 16 & 255, c >> 8 & 255, c & 255); };
    const auto paint = [&](const Paint& p) {
        put(int(p.kind));
        if (p.kind == Paint::Kind::Solid) return colour(p.colour);
        if (p.kind == Paint::Kind::None) return;
        const Matrix& m = p.gradient;
        put(m.a, m.b, m.c, m.d, m.tx, m.ty, p.stops.size());
        for (const Paint::Stop& stop : p.stops) {
            put(stop.offset);
            colour(stop.colour);
        }
    };
    put(shape.paths.size());
    for (const Path& path : shape.paths) {
        put(path.evenOdd, path.strokeWidth, int(path.cap), int(path.join));
        paint(path.fill);
        paint(path.stroke);
        put(path.verbs.size());
        for (const uint8_t verb : path.verbs) put(verb);
        put(path.points.size());
        out.insert(out.end(), path.points.begin(), path.points.end());
    }
    return out;
}

struct Known {
    int id = 0;
    int usedIn = 0;            // the last picture with it
    std::vector<float> drawn;  // of one that was made at run time: another may take its place in memory
};

using AllKnown = std::unordered_map<const stage::Shape*, Known>;

// By the end of a game the page would else hold every drawing of the house, in tens of megabytes.
void forgetOld(AllKnown& all) {
    constexpr int forgetAfter = 1500;  // pictures: a minute in which something moves
    static int next = forgetAfter;
    if (canvas::pictures < next) return;
    next = canvas::pictures + forgetAfter;
    std::erase_if(all, [](const auto& one) {
        const bool old = one.second.usedIn < canvas::pictures - forgetAfter;
        if (old) pageShape(one.second.id, nullptr, 0);
        return old;
    });
}

int idOf(const stage::DrawItem& item) {
    static AllKnown all;
    static int last = 0;
    forgetOld(all);
    Known& known = all[item.shape];
    known.usedIn = canvas::pictures;
    if (known.id && !item.version && known.drawn.empty()) return known.id;
    std::vector<float> now = describe(*item.shape);
    if (known.id && now == known.drawn) return known.id;
    if (!known.id) known.id = ++last;
    pageShape(known.id, now.data(), int(now.size()));
    known.drawn = item.version ? std::move(now) : std::vector<float>();
    return known.id;
}

}  // namespace

void fillShape(cairo_t*, const stage::DrawItem& item, const Matrix& toPixels) {
    const Matrix m = toPixels * item.matrix, &own = item.matrix;
    if (!item.shape || item.alpha <= 0 || !usable(m)) return;
    const double glow =
        item.glowWidth > 0 ? double(item.glowWidth) / std::sqrt(std::abs(own.a * own.d - own.b * own.c)) : 0;
    const bool asOne = fadesAsOne(item);
    if (asOne) {
        const stage::Rect box = reach(item, toPixels);
        const double x = std::floor(box.x), y = std::floor(box.y);
        canvas::add(canvas::Save);
        canvas::add(canvas::Clip, x, y, std::ceil(box.right()) - x, std::ceil(box.bottom()) - y);
        canvas::add(canvas::Push);
    }
    canvas::add(canvas::Shape, idOf(item), m.a, m.b, m.c, m.d, m.tx, m.ty, asOne ? 1 : item.alpha,
                item.tint >> 8, (item.tint & 255) / 255.0, glow);
    if (asOne) {
        canvas::add(canvas::Pop, item.alpha);
        canvas::add(canvas::Restore);
    }
}

}  // namespace paint
