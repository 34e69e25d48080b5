/*
 * Finds out where a tap would reach a clip, by asking the stage which clip lies at one point after
 * another. When no point will do, the reasons are gone through to put the first that fits into
 * words, with clips named by their path. Taps themselves go to the host as clicks at a point.
 */
#include "host/script/Hand.h"

#include <algorithm>
#include <vector>

#include "host/headless/HeadlessHost.h"

using stage::Clip;
using stage::Point;
using stage::Rect;

namespace {

constexpr int places = 12;  // tried in a row and in a column

// Climbs from the clip through its parents. A clip is within itself; a null clip, as where nothing
// was hit, is within nothing.
bool isWithin(const Clip* clip, const Clip& whole) {
    while (clip && clip != &whole) clip = clip->parent();
    return clip;
}

// A clip beside the stage gives a negative width or height, which the callers test for: from -50
// to -10, left is 0 and right -10. Zero is let through, since a line still has places on it.
Rect seenPart(const Clip& clip) {
    const Rect all = clip.bounds(nullptr);
    const double left = std::max(all.x, 0.0), top = std::max(all.y, 0.0);
    const double right = std::min(all.x + all.width, stage::Stage::width - 1);
    const double bottom = std::min(all.y + all.height, stage::Stage::height - 1);
    return {left, top, right - left, bottom - top};
}

// From the middle outwards
std::vector<Point> placesIn(const Rect& rect) {
    // The middle is added by itself, since an even number of columns has none there: on a width of
    // 120 they stand at 5, 15 and so on, with 55 and 65 around 60.
    const Point middle{rect.x + rect.width / 2, rect.y + rect.height / 2};
    std::vector<Point> all{middle};
    for (int row = 0; row < places; ++row)
        for (int column = 0; column < places; ++column)
            all.push_back(
                {rect.x + rect.width * (column + 0.5) / places, rect.y + rect.height * (row + 0.5) / places});
    const auto distance = [middle](Point p) {
        return (p.x - middle.x) * (p.x - middle.x) + (p.y - middle.y) * (p.y - middle.y);
    };
    // Stable, so that places equally far away keep their order and the same one is found each
    // time.
    std::stable_sort(all.begin(), all.end(), [&](Point a, Point b) { return distance(a) < distance(b); });
    return all;
}

const Clip* hiddenPart(const Clip& clip) {
    // The clip itself comes first, then its parents, since a hidden parent hides all that is in
    // it.
    for (const Clip* part = &clip; part; part = part->parent())
        if (!part->visible()) return part;
    return nullptr;
}

}  // namespace

void Hand::tap(Point point) { host_.click(point); }

std::optional<Point> Hand::placeOn(const Clip& clip) const {
    if (!clip.onStage()) return {};
    const Rect seen = seenPart(clip);
    if (seen.width < 0 || seen.height < 0) return {};
    for (const Point place : placesIn(seen))
        if (isWithin(host_.stage().clipAt(place), clip)) return place;
    return {};
}

std::string Hand::whyNot(const Clip& clip) const {
    const std::string name = pathOf(clip);
    if (!clip.onStage()) return name + " has left the stage";
    if (const Clip* hidden = hiddenPart(clip))
        return name + " is hidden" + (hidden == &clip ? "" : ", as " + pathOf(*hidden) + " is");
    const Rect seen = seenPart(clip);
    if (seen.width < 0 || seen.height < 0) return name + " lies beside the stage";
    const Clip* cover = host_.stage().clipAt({seen.x + seen.width / 2, seen.y + seen.height / 2});
    // A clip that holds this one doesn't cover it. If the tap lands there, or on nothing, this one
    // just let it through.
    return name + (cover && !isWithin(&clip, *cover) ? " is covered by " + pathOf(*cover) : " takes no taps");
}

Point Hand::emptyPlace() const {
    for (const Point place : placesIn({0, 0, stage::Stage::width, stage::Stage::height}))
        if (!host_.stage().clipAt(place)) return place;
    return {1, 1};
}

std::string pathOf(const Clip& clip) {
    const Clip* parent = clip.parent();
    // The topmost clip is left out of the path, unless it is the one asked for.
    return parent && parent->parent() ? pathOf(*parent) + "." + clip.name() : clip.name();
}
