/*
 * Builds small clips out of drawings and gives things their look in the inventory. makePicture and
 * makeButton first ask the library for the name and return a clip that was made earlier.
 * fitIntoBox changes a clip that already exists: it measures the mcGraph inside with boundsOf,
 * then lays out frame 2 with a ground behind, the fitted picture, and an area for dropping in
 * front.
 */
#include "tools/movie/Things.h"

#include <algorithm>

#include "stage/ShapeHits.h"
#include "tools/movie/Areas.h"
#include "tools/movie/Motion.h"

namespace movie {

using stage::Matrix;
using stage::Track;

uint32_t makePicture(Library& library, const Part& drawing) {
    if (const uint32_t* made = library.find(drawing.address)) return *made;
    stage::ClipDef clip;
    clip.name = drawing.address;
    Sprite sprite;
    sprite.index = library.shape(drawing);
    Rows rows;
    rows.put({}, 1, std::move(sprite));
    clip.tracks = rows.tracks();
    return library.add(std::move(clip));
}

uint32_t makeButton(Library& library, const Drawings& drawings, const Part& drawing) {
    const std::string name = drawing.address + " button";
    if (const uint32_t* made = library.find(name)) return *made;
    stage::ClipDef clip;
    clip.name = name;
    clip.kind = stage::ClipDef::Kind::Button;
    clip.frames = 3;
    // Frames 1 to 3 in this order, each with the ending of its own drawing and the size that
    // stands in for a drawing that is missing.
    const std::pair<const char*, double> looks[] = {{"", 1}, {"-over", 1.06}, {"-down", 0.95}};
    Rows rows;
    for (int i = 0; i < 3; i++) {
        const auto& [word, size] = looks[i];
        const Part* drawn = drawings.find(drawing.address + word);
        Sprite sprite;
        sprite.index = library.shape(drawn ? *drawn : drawing);
        if (!drawn) {
            // Scaling works from (0,0), so the picture is moved back to keep its middle in place.
            // With the middle at x = 100 and size 1.06, x becomes -6, and 100 * 1.06 - 6 is 100
            // again.
            const stage::Point middle = library.movie.shapes[sprite.index].bounds.centre();
            sprite.pose.x = float(middle.x * (1 - size)), sprite.pose.y = float(middle.y * (1 - size));
            sprite.pose.scaleX = sprite.pose.scaleY = float(size);
        }
        rows.put({}, i + 1, std::move(sprite));
    }
    clip.tracks = rows.tracks();
    return library.add(std::move(clip));
}

namespace {

constexpr double boxSize = 50, boxMargin = 3;  // of an inventory box

// The tight box, in the inventory box, around what the clip shows on its first frame, areas left out.
stage::Rect boundsOf(const stage::Movie& movie, uint32_t clip, const Matrix& placed) {
    // Goes down into the clips inside. `placed` gathers the poses on the way, so a shape is
    // measured directly in the coordinates of the box.
    stage::Rect bounds;
    for (const Track& track : movie.clips[clip].tracks) {
        if (track.first > 1 || (track.makes == Track::Makes::Clip && movie.clips[track.index].area)) continue;
        const stage::Pose& p = track.keys.front().pose;
        const Matrix inner = placed * matrixOf(Place{p.x, p.y, p.scaleX, p.scaleY, p.rotation});
        const stage::Rect part = track.makes == Track::Makes::Shape
                                     ? stage::shapeBounds(movie.shapes[track.index], inner)
                                     : boundsOf(movie, track.index, inner);
        // A part with nothing to show must not stretch the box.
        if (!part.empty()) bounds = stage::unite(bounds, part);
    }
    return bounds;
}

}  // namespace

// The game stretches an item's clip to the size of its box. A square ground keeps the picture's proportions.
void fitIntoBox(Library& library, uint32_t index, const Place& place) {
    Child ground;
    ground.name = "mcFondo";
    ground.areas.push_back({AreaText::Kind::Rect, {-boxSize / 2, -boxSize / 2, boxSize, boxSize}});
    Place corner;
    Track track;
    track.makes = Track::Makes::Clip;
    track.index = makeArea(library, ground, corner);
    track.name = ground.name;
    // The ground exists on frame 2 alone, so frame 1 looks as before.
    track.first = track.last = 2;
    track.keys.push_back({2, poseOf(corner)});
    for (Track& graph : library.movie.clips[index].tracks) {
        if (graph.name != "mcGraph") continue;
        const Matrix own = matrixOf(place);
        const stage::Rect box = boundsOf(library.movie, graph.index, own);
        // The longer side fills the box within its margins, 50 - 2 * 3 = 44: a picture of 88 by 40
        // gets size 0.5 and becomes 44 by 20. The 1e-3 prevents a division by zero when nothing is
        // shown.
        const double size = (boxSize - 2 * boxMargin) / std::max({box.width, box.height, 1e-3});
        // Scales, then moves the middle of the measured box to (0,0), the middle of the ground.
        const Matrix fit{size, 0, 0, size, -size * box.centre().x, -size * box.centre().y};
        // A key of its own for frame 2 keeps the earlier pose for the frames before it.
        if (graph.keys.back().frame != 2) graph.keys.push_back({2, {}});
        graph.keys.back().pose = poseOf(fit * own);
    }
    std::vector<Track>& tracks = library.movie.clips[index].tracks;
    // The ground goes in as a copy, because the same track is renamed and used once more at the
    // other end of the list.
    tracks.insert(tracks.begin(), track);
    track.name = "mcDrag";  // other items can be dropped on all of the box
    tracks.push_back(std::move(track));
}

}  // namespace movie
