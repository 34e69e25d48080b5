/*
 * Makes the marker clips for a child's areas. makeOne turns one area into a clip with a single
 * polygon, moves the area's offset into the place, and reuses a clip the library already knows by
 * its content. makeArea returns that clip itself for a single area and otherwise wraps the clips
 * in one that holds them as numbered sprites. figureAreas derives further areas from a figure's
 * width and height.
 */
#include "tools/movie/Areas.h"

#include <algorithm>

#include "tools/movie/SvgPath.h"

namespace movie {

namespace {

// Markers that hide themselves, each in its own way.
const char* scriptOf(const std::string& name) {
    if (name == "mcGraphTouch") return "touch";
    if (name == "mcTarget") return "target";
    if (name.starts_with("mcGuia")) return "guide";
    return "";
}

stage::Path surface(const std::vector<double>& points) {
    stage::Path path;
    path.fill.kind = stage::Paint::Kind::Solid;
    path.fill.colour = 0x35d0ff80;
    addPolygon(path, points);
    return path;
}

std::vector<double> rect(double x, double y, double width, double height) {
    return {x, y, x + width, y, x + width, y + height, x, y + height};
}

// The polygon starts at its own origin, so areas of one size share a clip wherever they stand: a
// Rect of -20, -50, 40, 50 adds (-20, -50) to the place and draws (0, 0) to (40, 50). Other kinds
// keep their points and leave the place alone.
uint32_t makeOne(Library& library, const std::string& name, const AreaText& area, Place& place) {
    const std::vector<double>& n = area.numbers;
    std::vector<double> points = n;
    if (area.kind == AreaText::Kind::Rect) {
        place.x += n[0], place.y += n[1];
        points = rect(0, 0, n[2], n[3]);
    } else if (area.kind == AreaText::Kind::Point) {
        place.x += n[0], place.y += n[1];
        points = rect(-2, -2, 4, 4);
    }
    const std::string script = scriptOf(name);
    // The key must hold everything the clip depends on, or areas that differ would share one.
    std::string content = "area " + script;
    for (double number : points) content += " " + std::to_string(number);
    if (const uint32_t* known = library.known(content)) return *known;
    stage::ClipDef clip;
    clip.name = "area " + std::to_string(library.movie.clips.size());
    clip.area = true;
    if (!script.empty()) clip.marks.push_back({1, script, ""});
    Rows rows;
    Sprite sprite;
    sprite.index = library.shape({surface(points)});
    rows.put({}, 1, std::move(sprite));
    clip.tracks = rows.tracks();
    const uint32_t index = library.add(std::move(clip));
    library.know(content, index);
    return index;
}

}  // namespace

uint32_t makeArea(Library& library, const Child& child, Place& place) {
    if (child.areas.size() == 1) return makeOne(library, child.name, child.areas[0], place);
    stage::ClipDef clip;
    clip.name = "areas " + std::to_string(library.movie.clips.size());
    clip.area = true;
    Rows rows;
    for (int i = 0; i < int(child.areas.size()); i++) {
        Place own;
        Sprite sprite;
        sprite.makes = stage::Track::Makes::Clip;
        // scriptOf sees this numbered name, so mcGuia1 is still a guide.
        sprite.name = child.name + std::to_string(i + 1);
        sprite.index = makeOne(library, sprite.name, child.areas[size_t(i)], own);
        sprite.pose = {float(own.x), float(own.y)};
        rows.put({i}, 1, std::move(sprite));
    }
    clip.tracks = rows.tracks();
    return library.add(std::move(clip));
}

std::vector<Child> figureAreas(const Body& body) {
    std::vector<Child> areas;
    if (body.figureWidth <= 0) return areas;
    const double w = body.figureWidth, h = body.figureHeight;
    // Centred on x = 0 and reaching up to -h: for 40 by 100, the block spans (-20, -100) to (20,
    // 0) and the panel ends at -106, 6 above it.
    const std::pair<const char*, AreaText> usual[] = {
        {"mcBlock", {AreaText::Kind::Rect, {-w / 2, -h, w, h}}},
        {"mcGraph", {AreaText::Kind::Rect, {-w / 2, -h, w, h}}},
        {"mcBase", {AreaText::Kind::Rect, {-w / 2, -8, w, 16}}},
        {"mcFront", {AreaText::Kind::Rect, {-w / 2, -4, w, 8}}},
        {"mcTarget", {AreaText::Kind::Point, {-w, 0}}},
        {"mcDrag", {AreaText::Kind::Rect, {-w / 2, -h, w, h}}},
        {"mcPanel", {AreaText::Kind::Rect, {-w / 2, -h - 40, w, 34}}},
    };
    for (const auto& [name, area] : usual) {
        const bool own = std::any_of(body.areas.begin(), body.areas.end(),
                                     [&, n = name](const Child& c) { return c.name == n; });
        if (own) continue;
        Child child;
        child.where = body.where;
        child.kind = Child::Kind::Area;
        child.name = name;
        child.areas.push_back(area);
        areas.push_back(std::move(child));
    }
    return areas;
}

}  // namespace movie
