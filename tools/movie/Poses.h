#pragma once

#include <map>
#include <string>
#include <vector>

#include "tools/movie/Content.h"

namespace movie {

// A part in a pose, counted from its rest in the drawing.
struct PartState {
    double turn = 0, x = 0, y = 0, scaleX = 1, scaleY = 1, stretch = 1, alpha = 1;
    std::string draw;  // another picture
    bool blink = true;
    std::string over, under;
    bool operator==(const PartState&) const = default;
};

// A whole pose: what it doesn't name is at rest. The part "all" is the figure itself.
struct Pose {
    std::string view;                // "" for the first one that is drawn
    std::vector<std::string> plant;  // the parts that are pinned to the ground from here on; empty: as before
    std::map<std::string, PartState, std::less<>> parts;

    const PartState& part(std::string_view name) const;
};

// The poses and acts that a figure knows, from the clip that describes it and from those that use it. Where
// two share a name, the first clip's counts.
class PoseBook {
  public:
    PoseBook(std::vector<const Body*> clips, Mistakes& mistakes)
        : clips_(std::move(clips)), mistakes_(mistakes) {}

    Pose pose(const PoseText& text, int depth = 0) const;
    // The act itself, or the one whose name it is; null, and a mistake, when there is none.
    const ActText* act(const ActText& text) const;

  private:
    const PoseText* find(const std::string& name) const;

    std::vector<const Body*> clips_;
    Mistakes& mistakes_;
};

// The motion through an act's keys: one pose for each frame.
std::vector<Pose> play(const ActText& act, const std::vector<Pose>& keys, int frames);

// Frame 1 follows the last one: it begins and ends with the same pose.
bool isLoop(const std::vector<Pose>& keys);

}  // namespace movie
