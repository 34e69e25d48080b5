/*
 * Compares clips that are already in the library with the bodies they were read from, and takes
 * two fingerprints of each room. checkClips starts a ClipCheck for each content entry that the
 * library knows; run picks tests by names, labels and children, then goes down into named children
 * that have a body of their own. Complaints go to the shared Mistakes and the next test follows.
 * printRooms writes trees and areas out as text and keeps only the fingerprints, in the library's
 * movie. Both need the clips to be in the library beforehand.
 */
#include "tools/movie/Checks.h"

#include <algorithm>
#include <set>

namespace movie {

using stage::ClipDef;
using stage::Track;

namespace {

// Holds one clip in two forms: the body gives the places for complaints, the made clip gives the
// frames, labels, tracks and marks that are tested. It keeps references only, so all four
// arguments must outlive it.
class ClipCheck {
  public:
    ClipCheck(const stage::Movie& movie, const Body& body, const ClipDef& clip, Mistakes& mistakes)
        : movie_(movie), body_(body), clip_(clip), mistakes_(mistakes) {}

    // `instance` is the name under which a parent places the clip and is empty at the top, so an
    // arrow is known by its class or by its instance name. The Inventory label marks a thing to
    // hold, a child mcBlock a walking figure.
    void run(const std::string& instance) {
        checkNames();
        checkLabels();
        if (clip_.name.starts_with("mcCuarto") && (has("mcWalkRange") || has("mcTobal"))) oneFrame("a room");
        if (instance.starts_with("mcFlecha") || clip_.name.starts_with("mcFlecha")) checkExit();
        if (label("Inventory")) checkItem();
        if (has("mcBlock")) checkFigure();
        for (const Child& child : body_.children) {
            if (!child.body || child.kind == Child::Kind::Figure || child.name.empty()) continue;
            if (const Track* track = find(child.name)) {
                ClipCheck placed(movie_, *child.body, movie_.clips[track->index], mistakes_);
                // A child of kind Clip has a body only when areas were written beside its clip
                // word.
                if (child.kind == Child::Kind::Clip)
                    placed.oneFrame("a clip that gets areas where it is placed");
                placed.run(child.name);
            }
        }
    }

  private:
    const Track* find(const std::string& name) const {
        const auto found = std::find_if(clip_.tracks.begin(), clip_.tracks.end(),
                                        [&](const Track& t) { return t.name == name; });
        return found == clip_.tracks.end() ? nullptr : &*found;
    }
    bool has(const std::string& name) const { return find(name); }
    // Gives the label's frame; 0 means that there is none, so the result also serves as a yes or
    // no.
    int label(const std::string& name) const {
        for (const stage::Label& label : clip_.labels)
            if (label.name == name) return label.frame;
        return 0;
    }
    void wrong(std::string text) { mistakes_.add(body_.where, std::move(text)); }
    // The first match wins, and the segments come last. A name that is found in none of these
    // lists is reported at the place of the whole clip.
    Where whereIs(const std::string& name) const {
        for (const std::vector<Child>* children : {&body_.children, &body_.texts, &body_.areas})
            for (const Child& child : *children)
                if (child.name == name) return child.where;
        for (const Segment& segment : body_.segments)
            for (const Child& child : segment.children)
                if (child.name == name) return child.where;
        return body_.where;
    }

    void checkNames() {
        // Later tracks with a name in here are skipped, so a name that is wrong on several tracks
        // is reported once.
        std::set<std::string> reported;
        for (const Track& track : clip_.tracks) {
            if (track.makes == Track::Makes::Shape || reported.contains(track.name)) continue;
            const bool text = movie_.clips[track.index].kind == ClipDef::Kind::Text;
            const bool good = track.name.starts_with("mc") || track.name.starts_with("btn") ||
                              track.name == "PuertaPayaso" || (text && track.name.starts_with("txt"));
            if (!good)
                mistakes_.add(whereIs(track.name),
                              "clips are named mc…, buttons btn…, texts txt…, not \"" + track.name + "\"");
            // Two tracks may share a name while their frames do not meet: 1-5 and 6-10 pass, 1-6
            // and 6-10 are reported since both have frame 6.
            const bool twice = std::any_of(clip_.tracks.begin(), clip_.tracks.end(), [&](const Track& other) {
                return &other != &track && other.name == track.name && other.first <= track.last &&
                       track.first <= other.last;
            });
            if (twice) mistakes_.add(whereIs(track.name), "there are two children \"" + track.name + "\"");
            if (!good || twice) reported.insert(track.name);
            if (!track.maskedBy.empty() && !has(track.maskedBy))
                mistakes_.add(whereIs(track.name),
                              "there is no child \"" + track.maskedBy + "\" that could be the mask");
        }
    }

    void checkLabels() {
        std::set<std::string> seen;
        for (const stage::Label& label : clip_.labels)
            if (!seen.insert(label.name).second) wrong("label \"" + label.name + "\" stands on two frames");
    }

    void oneFrame(const std::string& what) {
        if (clip_.frames != 1) wrong(what + " has one frame, not " + std::to_string(clip_.frames));
    }

    void checkExit() {
        oneFrame("an exit's arrow");
        for (const char* name : {"mcGraph", "mcTarget"})
            if (!has(name)) wrong("an exit's arrow needs " + std::string(name));
    }

    void checkItem() {
        if (clip_.frames != 2 || clip_.labels.size() != 2 || label("Escenary") != 1 ||
            label("Inventory") != 2)
            wrong("a thing that can be held has exactly the frames Escenary and Inventory");
        if (!has("mcGraph")) wrong("a thing that can be held needs mcGraph");
    }

    // Gathers whatever is missing into one message. The frames from label() are passed as truth
    // values, 0 being missing.
    void checkFigure() {
        std::string missing;
        auto need = [&](bool there, const std::string& name) {
            if (!there) missing += (missing.empty() ? "" : ", ") + name;
        };
        for (const char* kind : {"Walk_", "Stand_"}) {
            need(label(kind + std::string("Front")), kind + std::string("Front"));
            need(label(kind + std::string("Back")), kind + std::string("Back"));
            // The side view is one label or a pair: Walk_Lateral alone will do, or Walk_Lateral_D
            // with Walk_Lateral_I, but half of the pair will not.
            const std::string side = kind + std::string("Lateral");
            need(label(side) || (label(side + "_D") && label(side + "_I")), side);
        }
        for (const char* name : {"mcBase", "mcDrag", "mcFront", "mcGraph", "mcTarget"}) need(has(name), name);
        if (!missing.empty()) wrong("a walking figure also needs " + missing);
        for (const stage::Label& label : clip_.labels) {
            if (!label.name.starts_with("Walk_")) continue;
            // Takes the first walk or cue mark at or after the label and passes over other kinds.
            // With Walk_Front on 5, a cue on 8 and a walk on 12, the cue is found first and the
            // label is reported. This counts on the marks being in the order of their frames.
            const auto end =
                std::find_if(clip_.marks.begin(), clip_.marks.end(), [&](const stage::Mark& mark) {
                    return mark.frame >= label.frame && (mark.kind == "walk" || mark.kind == "cue");
                });
            if (end == clip_.marks.end() || end->kind != "walk")
                wrong("label \"" + label.name + "\" begins no walk: no segment from there ends with walk");
        }
    }

    const stage::Movie& movie_;
    const Body& body_;
    const ClipDef& clip_;
    Mistakes& mistakes_;
};

bool isRoom(const std::string& name, const ClipDef& clip) {
    return name.starts_with("mcCuarto") && clip.frames == 1;
}

// A saved game knows the room's own children by their place, and deeper ones by their names and frames.
void printTree(const stage::Movie& movie, const ClipDef& clip, int depth, std::string& text) {
    for (const Track& track : clip.tracks) {
        const bool shape = track.makes == Track::Makes::Shape;
        // Shapes and numbered names count only at depth 0, where they hold a place in the order. A
        // room with a shape and then mcDoor, of 3 frames with label Open on 2, gives "/0/0mcDoor 3
        // Open2".
        if (depth > 0 && (shape || isNumbered(track.name))) continue;
        text += "/" + std::to_string(depth) + (shape ? "" : track.name);
        if (shape || isNumbered(track.name)) continue;
        const ClipDef& child = movie.clips[track.index];
        text += " " + std::to_string(child.frames);
        for (const stage::Label& label : child.labels) text += " " + label.name + std::to_string(label.frame);
        printTree(movie, child, depth + 1, text);
    }
}

void printAreas(const stage::Movie& movie, const ClipDef& clip, std::string& text) {
    for (const Track& track : clip.tracks) {
        if (track.makes == Track::Makes::Shape) {
            if (clip.area)
                for (const stage::Path& path : movie.shapes[track.index].paths)
                    for (float point : path.points) text += " " + std::to_string(point);
            continue;
        }
        std::string inner;
        printAreas(movie, movie.clips[track.index], inner);
        // A child without areas at any depth leaves no trace, so moving mere pictures keeps the
        // print. One with areas adds its name and the poses of its keys, since these move the
        // points.
        if (inner.empty()) continue;
        text += "/" + track.name;
        for (const Track::Key& key : track.keys)
            for (float n : {float(key.frame), key.pose.x, key.pose.y, key.pose.scaleX, key.pose.scaleY,
                            key.pose.rotation})
                text += " " + std::to_string(n);
        text += inner;
    }
}

}  // namespace

void checkClips(const Content& content, const Library& library, Mistakes& mistakes) {
    // An entry that the library has no clip for is passed over without a complaint here.
    for (const auto& [name, body] : content)
        if (const uint32_t* clip = library.find(name))
            ClipCheck(library.movie, body, library.movie.clips[*clip], mistakes).run("");
}

void printRooms(const Content& content, Library& library) {
    for (const auto& [name, body] : content) {
        const uint32_t* index = library.find(name);
        if (!index || !isRoom(name, library.movie.clips[*index])) continue;
        const ClipDef& clip = library.movie.clips[*index];
        std::string tree, areas;
        printTree(library.movie, clip, 0, tree);
        printAreas(library.movie, clip, areas);
        library.movie.treePrints[name] = fingerprint(tree);
        library.movie.areaPrints[name] = fingerprint(areas);
    }
}

}  // namespace movie
