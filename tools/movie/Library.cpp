/*
 * Fills the movie's lists of shapes and clips and gives out positions in them as numbers. The code
 * here only appends, so a number stays good, but a reference into movie.clips may not outlive the
 * next reserve() or add(). Rows gathers sprites by order and frame, and tracks() then lines them
 * up back to front and names the unnamed clips.
 */
#include "tools/movie/Library.h"

#include <algorithm>

#include "stage/ShapeHits.h"
#include "tools/movie/SvgPath.h"

namespace movie {

using stage::Track;

namespace {

void gather(const Part& part, const stage::Matrix& matrix, std::vector<stage::Path>& paths) {
    for (const Part::Piece& piece : part.pieces) {
        // A nested part is drawn beneath the paths of its own piece, moved by its rest matrix
        // within that of its parent.
        if (piece.part) gather(*piece.part, matrix * piece.part->rest, paths);
        for (const stage::Path& path : piece.paths) {
            paths.push_back(path);
            transform(paths.back(), matrix);
        }
    }
}

}  // namespace

std::vector<stage::Path> Library::paths(const Part& drawing) {
    std::vector<stage::Path> paths;
    gather(drawing, {}, paths);
    return paths;
}

uint32_t Library::shape(const Part& drawing) {
    // The 0 is a placeholder until the shape is made. The whole drawing goes by its address and a
    // single piece by address and number, as in "address/2", so the two don't mix.
    const auto [found, isNew] = shapes_.emplace(drawing.address, 0);
    if (isNew) found->second = shape(paths(drawing));
    return found->second;
}

uint32_t Library::shape(const Part& drawing, size_t piece) {
    const auto [found, isNew] = shapes_.emplace(drawing.address + "/" + std::to_string(piece), 0);
    if (isNew) found->second = shape(drawing.pieces[piece].paths);
    return found->second;
}

uint32_t Library::shape(std::vector<stage::Path> paths) {
    stage::Shape shape;
    shape.paths = std::move(paths);
    measure(shape);
    movie.shapes.push_back(std::move(shape));
    return uint32_t(movie.shapes.size() - 1);
}

uint32_t Library::reserve(const std::string& className) {
    const uint32_t index = uint32_t(movie.clips.size());
    clips_.emplace(className, index);
    movie.clips.emplace_back().name = className;
    return index;
}

const uint32_t* Library::find(std::string_view className) const {
    const auto found = clips_.find(className);
    return found == clips_.end() ? nullptr : &found->second;
}

uint32_t Library::add(stage::ClipDef clip) {
    // Must come before the move, which empties clip.name.
    const uint32_t index = reserve(clip.name);
    movie.clips[index] = std::move(clip);
    return index;
}

std::string Library::unusedName(const std::string& className) const {
    std::string unused = className;
    // Tries "mcLamp", "mcLamp 2", "mcLamp 3" and so on. The name isn't taken until a clip is
    // reserved under it.
    for (int i = 2; find(unused); i++) unused = className + " " + std::to_string(i);
    return unused;
}

void Rows::put(const Order& order, int frame, Sprite sprite) {
    std::vector<Row>& row = rows_[order];
    const Track::Key key{uint16_t(frame), sprite.pose};
    if (!row.empty()) {
        const Sprite& last = row.back().sprite;
        Track& track = row.back().track;
        // A track goes on only without a gap. The same sprite on frames 1 to 5 makes one track,
        // with a key just where its pose changes; if it's back on frame 7, a new track starts.
        if (track.last + 1 == frame && last.makes == sprite.makes && last.index == sprite.index &&
            last.name == sprite.name && last.maskedBy == sprite.maskedBy) {
            track.last = uint16_t(frame);
            if (track.keys.back().pose != sprite.pose) track.keys.push_back(key);
            return;
        }
    }
    Track track;
    track.makes = sprite.makes, track.index = sprite.index, track.name = sprite.name;
    track.maskedBy = sprite.maskedBy;
    track.first = track.last = uint16_t(frame);
    track.keys.push_back(key);
    row.push_back({std::move(sprite), std::move(track)});
}

std::vector<Track> Rows::tracks() const {
    std::vector<Track> tracks;
    for (const auto& [order, row] : rows_) {
        for (const Row& one : row) {
            tracks.push_back(one.track);
            Track& track = tracks.back();
            if (track.makes == Track::Makes::Shape || !track.name.empty()) continue;
            // The number comes from what it is, not from where it stands in the file, so that it lasts.
            uint64_t number = fingerprint(one.sprite.role);
            auto taken = [&](const std::string& name) {
                // Two tracks clash when they share a name and at least one frame: 1–10 and 10–20
                // do, 1–9 and 10–20 don't. The track itself is last in the list and left out.
                return std::any_of(tracks.begin(), tracks.end() - 1, [&](const Track& other) {
                    return other.name == name && other.first <= track.last && track.first <= other.last;
                });
            };
            std::string name;
            // Stays within five digits and tries the next number when one is taken; after mc99999
            // comes mc10000.
            do name = "mc" + std::to_string(10000 + number++ % 90000);
            while (taken(name));
            track.name = name;
        }
    }
    return tracks;
}

bool isNumbered(std::string_view name) {
    // "mc10023" is numbered; "mc" alone and "mc10023b" aren't.
    return name.starts_with("mc") && name.size() > 2 && name.find_first_not_of("0123456789", 2) == name.npos;
}

uint64_t fingerprint(std::string_view text) {
    uint64_t number = 0xcbf29ce484222325u;
    // This is FNV-1a, which gives the same number on every platform, unlike std::hash. Without the
    // cast, letters beyond ASCII would count differently where char is signed.
    for (char c : text) number = (number ^ static_cast<unsigned char>(c)) * 0x100000001b3u;
    return number;
}

}  // namespace movie
