#pragma once

#include <map>
#include <optional>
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
    bool lent = false;  // by a figure that may have other parts
    struct Said {       // where the file says so; two poses are the same wherever they are written
        const Where* where = nullptr;
        bool operator==(const Said&) const { return true; }
    } said;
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
// two share a name, the first clip's counts. "otherClip.name" is lent from a clip with another figure, whose
// own pictures and parts are left out.
class PoseBook {
  public:
    PoseBook(const Content& content, std::vector<const Body*> clips, Mistakes& mistakes)
        : content_(content), clips_(std::move(clips)), mistakes_(mistakes) {}

    Pose pose(const PoseText& text, int depth = 0) const;

    // An act as it is played, with a pose for each key. No keys, and a mistake, when its name is unknown.
    struct Script {
        ActText act;
        std::vector<Pose> keys;
        // The frames it needs; one that is fitted takes what there is.
        int length() const { return act.keys.empty() || act.times ? 1 : int(act.keys.back().frame); }
        void fit(int frames);  // does what `times` says
    };
    Script script(const ActText& text, int depth = 0) const;

  private:
    const PoseText* findPose(const std::string& name) const;
    const ActText* findAct(const std::string& name, const ActText& asking) const;
    // The book of "otherClip", when the name begins with one; `name` is then what follows.
    std::optional<PoseBook> lender(std::string& name) const;

    const Content& content_;
    std::vector<const Body*> clips_;
    Mistakes& mistakes_;
};

// The motion through an act's keys: one pose for each frame.
std::vector<Pose> play(const PoseBook::Script& script, int frames);

// Frame 1 follows the last one: it begins and ends with the same pose.
bool isLoop(const std::vector<Pose>& keys);

}  // namespace movie
