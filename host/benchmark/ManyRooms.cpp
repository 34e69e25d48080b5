/*
 * Multiplies the hall inside a movie. Each new room gets a copier of its own, which copies the
 * hall's clip with the clips and shapes below it. Copies go to the end of the movie's lists, so
 * older indices stay valid, and a hidden track on the main timeline places each room.
 */
#include "host/benchmark/ManyRooms.h"

#include <algorithm>
#include <map>
#include <string>

namespace {

using stage::ClipDef;
using stage::Track;

class Copier {
  public:
    Copier(stage::Movie& movie, std::string mark) : movie_(movie), mark_(std::move(mark)) {}

    // Children are added before their parent, whose tracks then hold the new numbers. The
    // recursion may move movie_.clips, so it works on a copy and keeps no reference into the list.
    uint32_t clip(uint32_t index) {
        if (const auto known = clips_.find(index); known != clips_.end()) return known->second;
        if (movie_.clips[index].name == "movTobal") return index;  // one hero for all rooms
        ClipDef copy = movie_.clips[index];
        copy.name += mark_;
        for (Track& track : copy.tracks)
            track.index = track.makes == Track::Makes::Clip ? clip(track.index) : shape(track.index);
        movie_.clips.push_back(std::move(copy));
        return clips_[index] = uint32_t(movie_.clips.size() - 1);
    }

  private:
    uint32_t shape(uint32_t index) {
        const auto [place, isNew] = shapes_.try_emplace(index, uint32_t(movie_.shapes.size()));
        if (isNew) {
            stage::Shape copy = movie_.shapes[index];
            movie_.shapes.push_back(std::move(copy));
        }
        return place->second;
    }

    stage::Movie& movie_;
    std::string mark_;
    std::map<uint32_t, uint32_t> clips_, shapes_;
};

}  // namespace

void addRooms(stage::Movie& movie, int rooms) {
    const ClipDef* root = movie.find("mcRoot");
    const ClipDef* hall = movie.find("mcCuartoInicio");
    if (!root || !hall) return;
    // Indices, because the pointers don't survive a copy that makes the list move.
    const size_t rootAt = size_t(root - movie.clips.data());
    const uint32_t hallAt = uint32_t(hall - movie.clips.data());
    uint16_t gameFrame = 1;
    for (const stage::Label& label : root->labels)
        if (label.name == "BeginGame") gameFrame = label.frame;
    // The hall itself is the first room: 3 rooms give mcCuarto1 and mcCuarto2.
    for (int i = 1; i < rooms; ++i) {
        Track room;
        room.makes = Track::Makes::Clip;
        room.index = Copier(movie, " " + std::to_string(i)).clip(hallAt);
        room.name = "mcCuarto" + std::to_string(i);
        stage::Pose hidden;
        hidden.visible = false;
        room.first = room.last = gameFrame;
        room.keys = {{gameFrame, hidden}};
        ClipDef& timeline = movie.clips[rootAt];
        timeline.tracks.insert(timeline.tracks.begin(), room);
    }
    movie.index();
}
