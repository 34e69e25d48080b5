/*
 * Bakes the bodies of the content into the library's clips. bakeAll reserves an index for each
 * clip first, so that clips can refer to one another in any order. bake then lays out the frames,
 * places marks, poses the clip's own figure and only after that places the children, since these
 * may be fastened to the figure's parts. They share a Timeline, whose rows become the clip's
 * tracks. Once all clips are baked, placed clips take over what their classes have, clips that
 * hold themselves are reported, and inventory clips are fitted into their boxes.
 */
#include "tools/movie/Baker.h"

#include <algorithm>

#include "tools/movie/Areas.h"
#include "tools/movie/Joints.h"
#include "tools/movie/Motion.h"
#include "tools/movie/Plant.h"
#include "tools/movie/SvgPath.h"
#include "tools/movie/Texts.h"
#include "tools/movie/Things.h"

namespace movie {

using stage::Matrix;
using stage::Track;

// The working state of one clip while it is baked. It only refers to the body and the clip, so
// both must outlive it.
struct Baker::Timeline {
    const Body& body;
    stage::ClipDef& clip;
    struct Span {
        int first, last;
    };
    std::vector<Span> segments{};  // as in the body
    int frames = 1;
    Rows rows{};
    // The clip's own figure on each frame, for what is fastened to it.
    struct Posed {
        Pose pose;
        Puppet::Stand stand;
        const Puppet* puppet = nullptr;
    };
    // Indexed by the frame number, which counts from 1, so entry 0 stays unused. The puppet is
    // null on frames where no pose was noted.
    std::vector<Posed> figure{};
};

namespace {

// Children take their own index as the first number of their order, so these values lift texts
// above all children, and areas above the texts.
constexpr int textLayer = 1'000'000, areaLayer = 2'000'000;

int lastOf(const std::vector<Key>& keys) { return keys.empty() ? 1 : keys.back().frame; }

// The frames on which a child exists, when its parent counts from `first` to `last`.
template <class Do>
void eachFrame(const Child& child, int first, int last, Do&& place) {
    // Ranges count from the parent's first frame: with `first` 11, the range 3 to 5 means frames
    // 13 to 15. What reaches past `last` is cut off; no ranges at all means the whole span.
    if (child.frames.empty())
        for (int frame = first; frame <= last; frame++) place(frame);
    for (const FrameRange& range : child.frames)
        for (int frame = first - 1 + range.first; frame <= std::min(last, first - 1 + range.last); frame++)
            place(frame);
}

bool sameFrames(const Child& a, const Child& b) {
    return std::equal(a.frames.begin(), a.frames.end(), b.frames.begin(), b.frames.end(),
                      [](FrameRange x, FrameRange y) { return x.first == y.first && x.last == y.last; });
}

// The floor takes the clicks that nothing on it takes, so it lies right below the first thing with a name.
int firstNamed(const Body& body) {
    // Without a named child this gives the number of children, which puts the floor above all of
    // them but still below a figure that stands at that layer.
    const auto named = std::find_if(body.children.begin(), body.children.end(),
                                    [](const Child& child) { return !child.name.empty(); });
    return int(named - body.children.begin());
}

// A file of poses and acts for other figures is no clip itself.
bool onlyLends(const Body& body) {
    // bakeAll reserves no index for such a body, so its second pass doesn't find it, and a child
    // that asks for it as a clip gets a mistake.
    return !(body.poses.empty() && body.acts.empty()) && body.children.empty() && body.segments.empty() &&
           body.texts.empty() && body.areas.empty() && !body.puppet;
}

// Nothing can tell such a child from its neighbours.
bool isStill(const Child& child) {
    // Melted paths keep only the child's matrix, so a child with its own alpha, or a hidden one,
    // has to stay a sprite of its own.
    return child.kind == Child::Kind::Draw && child.name.empty() && child.keys.empty() &&
           child.loop.empty() && child.mask.empty() && child.on.empty() && !child.behind &&
           child.place.alpha == 1 && !child.place.hidden;
}

}  // namespace

Baker::Baker(const Content& content, const Drawings& drawings, Library& library, Mistakes& mistakes)
    : content_(content), drawings_(drawings), library_(library), mistakes_(mistakes) {}

void Baker::bakeAll() {
    for (const auto& [name, body] : content_)
        if (!onlyLends(body)) library_.reserve(name);
    for (const auto& [name, body] : content_)
        if (const uint32_t* index = library_.find(name)) bake(body, name, *index);
    takeAfterClasses();
    // The tracks taken over from classes are in place by now, so the search sees circles that run
    // through them too. After a circle nothing is fitted.
    if (holdItself()) return;
    for (const auto& [clip, place] : inventory_) fitIntoBox(library_, clip, place);
}

// A placed clip that has areas of its own is like its class in all else.
void Baker::takeAfterClasses() {
    // This has to wait until all bodies are baked, because a class may come after the clip that
    // uses it. The placed clip keeps its index, its name and its own tracks, which follow those of
    // the class; frames, labels and marks come from the class. A class is a clip of the content
    // and is not itself in this list, so the order of the entries doesn't matter.
    for (const auto& [placed, like] : placed_) {
        stage::ClipDef clip = library_.movie.clips[like];
        stage::ClipDef& own = library_.movie.clips[placed];
        clip.name = own.name;
        clip.tracks.insert(clip.tracks.end(), own.tracks.begin(), own.tracks.end());
        own = std::move(clip);
    }
}

// Walks depth first through the clips that each clip holds. Open marks the clips on the current
// path, so a track that leads to an open one closes a circle: if A holds B and B holds A, the walk
// goes A, B, and B's track finds A open. Done clips aren't walked again, which also keeps the walk
// finite.
bool Baker::holdItself() {
    enum State : uint8_t { New, Open, Done };
    std::vector<State> states(library_.movie.clips.size(), New);
    bool found = false;
    auto visit = [&](auto&& self, uint32_t index) -> void {
        states[index] = Open;
        const stage::ClipDef& clip = library_.movie.clips[index];
        for (const Track& track : clip.tracks) {
            // The index of such a track counts shapes, not clips.
            if (track.makes == Track::Makes::Shape) continue;
            if (states[track.index] == New) self(self, track.index);
            if (states[track.index] != Open) continue;
            // Clips made within a file are named after it, as in "room.door", so the part before
            // the first dot finds the file to blame. Failing that, the clip's own name is given.
            const auto file = content_.find(clip.name.substr(0, clip.name.find('.')));
            mistakes_.add(
                file == content_.end() ? Where{clip.name, 0} : file->second.where,
                "the clip holds \"" + library_.movie.clips[track.index].name + "\", which holds it");
            found = true;
        }
        states[index] = Done;
    };
    for (uint32_t i = 0; i < states.size(); i++)
        if (states[i] == New) visit(visit, i);
    return found;
}

void Baker::bake(const Body& body, const std::string& className, uint32_t index) {
    // Built apart and stored by index at the end, because nested bodies and loops add clips to the
    // library in the meantime.
    stage::ClipDef clip;
    clip.name = className;
    Timeline timeline{body, clip};
    layOut(timeline);
    placeMarks(timeline);
    placeFigure(timeline);
    // The children of an inventory clip show on frame 1 only. Frame 2 gets its picture from
    // placeChild.
    const int shown = body.inventory ? 1 : timeline.frames;
    placeChildren(timeline, body.children, 1, shown, {0, 1, 0}, 0);
    placeChildren(timeline, body.texts, 1, shown, {textLayer, 0, 0}, 2);
    placeChildren(timeline, body.areas, 1, shown, {areaLayer, 0, 0}, 2);
    placeChildren(timeline, figureAreas(body), 1, shown, {areaLayer, 1, 0}, 2);
    clip.tracks = timeline.rows.tracks();
    if (body.inventory) inventory_.emplace_back(index, body.inventoryPlace);
    library_.movie.clips[index] = std::move(clip);
}

// Gives every segment its frames, and the clip its length.
void Baker::layOut(Timeline& timeline) {
    const Body& body = timeline.body;
    int last = 0, frames = std::max(1, body.frames);
    // The frames an act needs by its script. Without a puppet it counts as one frame, so that the
    // layout can go on.
    auto lengthOf = [&](const ActText& text) {
        Puppet* puppet = puppetOf(body);
        return puppet ? PoseBook(content_, {&body, &puppet->home()}, mistakes_).script(text).length() : 1;
    };
    for (const Segment& segment : body.segments) {
        Timeline::Span span{segment.first, segment.last};
        // A looping act runs in a clip of its own and needs no more than one frame here.
        const int length = segment.act && !segment.act->loop ? lengthOf(*segment.act) : 1;
        // A segment that names no frames follows the last one: after 1 to 10, an act of 15 frames
        // gets 11 to 25. One with frames of its own keeps them, even when a mistake is noted for
        // being too short or overlapping.
        if (span.first == 0) span = {last + 1, last + length};
        if (span.last - span.first + 1 < length)
            mistakes_.add(segment.where, "the act needs " + std::to_string(length) +
                                             " frames, the segment has " +
                                             std::to_string(span.last - span.first + 1));
        if (span.first <= last)
            mistakes_.add(segment.where,
                          "frame " + std::to_string(span.first) + " belongs to the segment before");
        last = std::max(last, span.last);
        timeline.segments.push_back(span);
    }
    frames = std::max(frames, last);
    // Replaces whatever the segments asked for: one frame for the room and one for the inventory,
    // matching the two labels that placeMarks sets.
    if (body.inventory) frames = 2;
    if (body.act && body.segments.empty()) {
        // A loop ends where it begins, so its last pose is the first of the next round.
        frames = std::max(frames, lengthOf(*body.act) - (body.act->loop ? 1 : 0));
    }
    for (const std::vector<Child>* children : {&body.children, &body.texts, &body.areas})
        for (const Child& child : *children) {
            frames = std::max(frames, lastOf(child.keys));
            for (const FrameRange& range : child.frames) frames = std::max(frames, range.last);
        }
    // The body's own number is a limit that gets reported, not enforced. The clip still becomes as
    // long as its contents need, so that the frames below exist for them.
    if (body.frames > 0 && frames > body.frames) {
        mistakes_.add(body.where, "the clip has " + std::to_string(body.frames) +
                                      " frames but something needs " + std::to_string(frames));
    }
    if (!body.marks.empty() && body.marks.rbegin()->first > frames)
        mistakes_.add(body.where, "a mark lies behind the clip's last frame");
    timeline.frames = frames;
    timeline.clip.frames = uint16_t(frames);
    timeline.figure.resize(size_t(frames) + 1);
}

// Each frame has one mark besides its sounds, and later sources win: first the ends of segments,
// then "rest" on frame 1 if that is still free, then the body's own marks. A mark "none" clears
// what the others left there. Sounds are added at once and the rest at the end, so the clip's
// marks aren't sorted by frame.
void Baker::placeMarks(Timeline& timeline) {
    const Body& body = timeline.body;
    std::map<int, std::string> marks;
    for (size_t i = 0; i < body.segments.size(); i++) {
        const Segment& segment = body.segments[i];
        const auto [first, last] = timeline.segments[i];
        for (const std::string& label : segment.labels)
            timeline.clip.labels.push_back({label, uint16_t(first)});
        if (!segment.ends.empty()) marks[last] = segment.ends;
    }
    if (body.inventory) timeline.clip.labels = {{"Escenary", 1}, {"Inventory", 2}};
    if (!timeline.clip.labels.empty() && timeline.frames > 1) marks.emplace(1, "rest");
    const auto add = [&](int frame, const std::string& mark) {
        // "sound bell" becomes the mark "sound" with the argument "bell". Without a space, both
        // bounds fall on the end of the text and the argument is empty.
        const size_t space = std::min(mark.find(' '), mark.size());
        timeline.clip.marks.push_back(
            {uint16_t(frame), mark.substr(0, space), mark.substr(std::min(space + 1, mark.size()))});
    };
    const auto& sounds = library_.movie.sounds;
    for (const auto& [frame, mark] : body.marks) {
        if (!mark.starts_with("sound ")) {
            marks[frame] = mark;
            continue;
        }
        add(frame, mark);  // whatever else happens there
        const std::string& name = timeline.clip.marks.back().argument;
        // With no sounds in the library at all, names can't be checked and pass.
        if (!sounds.empty() && !sounds.contains(name))
            mistakes_.add(body.where, "there is no sound \"" + name + "\"");
    }
    for (const auto& [frame, mark] : marks)
        if (mark != "none") add(frame, mark);
}

// Follows the named figures from body to body until one has a puppet without a class name; that
// body is the home. The bound on `i` ends a chain that runs in a circle. Returns null without a
// mistake if the body has no puppet, and with one if the chain breaks, so callers needn't report
// the second case again.
Puppet* Baker::puppetOf(const Body& user) {
    const Body* home = &user;
    std::string className = "figure";
    for (int i = 0; home->puppet && !home->puppet->className.empty(); i++) {
        className = home->puppet->className;
        const auto found = content_.find(className);
        if (found == content_.end() || !found->second.puppet || i > 10) {
            mistakes_.add(home->puppet->where, "there is no figure \"" + className + "\"");
            return nullptr;
        }
        home = &found->second;
    }
    if (!home->puppet) return nullptr;
    // One puppet for each home, shared by all bodies that lead to it.
    std::unique_ptr<Puppet>& puppet = puppets_[home];
    if (!puppet) {
        // When the user is its own home, no name was met on the way, so it is looked up by
        // address. A body nested in another isn't in the content and gets an unused name made from
        // its drawing.
        for (const auto& [name, body] : content_)
            if (&body == home) className = name;
        if (className == "figure") className = library_.unusedName(home->puppet->drawing);
        puppet = std::make_unique<Puppet>(className, *home, content_, drawings_, library_, mistakes_);
    }
    return puppet.get();
}

// The clip's own figure, and what its segments add to it.
void Baker::placeFigure(Timeline& timeline) {
    const Body& body = timeline.body;
    // The figure stands above all children unless a Figure child without a body marks its place;
    // the last such child counts.
    int layer = int(body.children.size());
    for (size_t i = 0; i < body.children.size(); i++)
        if (body.children[i].kind == Child::Kind::Figure && !body.children[i].body) layer = int(i);
    Puppet* puppet = puppetOf(body);
    Acting acting;
    acting.clips = {&body};
    acting.puppet = puppet;
    acting.last = timeline.frames;
    acting.layer = {layer, 1, 0};
    acting.named = true;
    acting.stops = timeline.frames == 1;
    if (puppet && &puppet->home() != &body) acting.clips.push_back(&puppet->home());
    // `loops` isn't set for the clip's own act, so even a looping one is laid out on this timeline
    // frame by frame. Only the acts of segments move into a clip of their own.
    if (body.act) {
        acting.text = &*body.act;
        act(timeline, acting);
    }
    for (size_t i = 0; i < body.segments.size(); i++) {
        const Segment& segment = body.segments[i];
        acting.first = timeline.segments[i].first, acting.last = timeline.segments[i].last;
        acting.stops = segment.ends == "cue" || acting.first == acting.last;
        if (segment.act) {
            acting.text = &*segment.act;
            acting.loops = segment.act->loop;
            acting.looping = &segment.looping;
            act(timeline, acting);
        }
        // Comes after the segment's act, which notes the poses that these children may be fastened
        // to. They share the figure's layer, behind or in front of it, and count their frames from
        // the segment's first.
        placeChildren(timeline, segment.children, acting.first, acting.last, {layer, 0, 0}, 2);
    }
}

void Baker::act(Timeline& timeline, const Acting& acting) {
    const ActText& text = *acting.text;
    if (!acting.puppet) {
        // If the body does name a puppet, puppetOf has already said why there is none.
        if (!timeline.body.puppet) mistakes_.add(text.where, "this clip has no puppet that could act");
        return;
    }
    PoseBook::Script script = PoseBook(content_, acting.clips, mistakes_).script(text);
    if (script.keys.empty()) return;
    // The same sprite on all frames keeps the inner clip running. No pose is noted in this
    // timeline, so things fastened to a looping figure belong in `looping`, which loopingAct
    // places inside.
    if (acting.loops) {
        Sprite sprite{
            Track::Makes::Clip, loopingAct(timeline, acting, script.length() - 1), "", "loop", {}, {}};
        const std::array<int, 3>& at = acting.layer;
        for (int frame = acting.first; frame <= acting.last; frame++)
            timeline.rows.put({at[0], at[1], at[2]}, frame, sprite);
        return;
    }
    for (size_t i = 0; i < script.keys.size(); i++)
        acting.puppet->check(script.keys[i], script.act.keys[i].pose.where);
    const int frames = acting.last - acting.first + 1;
    // The script has to be fitted to the span before it is played, since the loop below takes one
    // pose for each frame: a span from 11 to 25 needs 15, and frame 11 reads poses[0].
    script.fit(frames);
    std::vector<Pose> poses = play(script, frames);
    // Changes the poses in place, using the drawing of the first key's view for the whole act.
    if (const Part* drawing = acting.puppet->view(script.keys[0].view)) plantParts(*drawing, script, poses);
    const bool held = script.keys.size() == 1;
    for (int frame = acting.first; frame <= acting.last; frame++) {
        const Pose& pose = poses[size_t(frame - acting.first)];
        Puppet::Stand stand;
        stand.frame = frame;
        stand.layer = acting.layer;
        stand.named = acting.named;
        stand.held = held || (acting.stops && frame == acting.last);
        if (acting.child) {
            // Keys count from where the parent starts, not from where the figure appears: if it
            // appears on frame 5 of a parent that starts at 1, its keys are read at 5.
            const Place place =
                placeFrom(acting.child->place, placeAt(acting.child->keys, frame - acting.counted + 1));
            stand.matrix = matrixOf(place);
            stand.alpha = place.alpha, stand.hidden = place.hidden;
        } else {
            // Only the clip's own figure is noted, so a child can't be fastened to a figure that
            // is a child itself.
            timeline.figure[size_t(frame)] = {pose, stand, acting.puppet};
        }
        acting.puppet->place(pose, stand, script.act.where, timeline.rows);
    }
}

// A clip of its own that plays the act for ever, whatever the frame around it does. The last pose is the
// first of the next round.
uint32_t Baker::loopingAct(const Timeline& timeline, Acting acting, int frames) {
    stage::ClipDef clip;
    clip.name = library_.unusedName(timeline.clip.name + " loop");
    const uint32_t index = library_.reserve(clip.name);
    Timeline inner{timeline.body, clip};
    clip.frames = uint16_t(std::max(1, frames));
    inner.frames = clip.frames;
    inner.figure.resize(size_t(inner.frames) + 1);
    // `acting` is a copy, so the caller's frames stay as they are. Clearing `loops` matters: act()
    // would otherwise come back here without end.
    acting.first = 1, acting.last = inner.frames;
    acting.loops = acting.stops = false;
    act(inner, acting);
    if (acting.looping) placeChildren(inner, *acting.looping, 1, inner.frames, {acting.layer[0], 0, 0}, 2);
    clip.tracks = inner.rows.tracks();
    library_.movie.clips[index] = std::move(clip);
    return index;
}

// Places children in their order within `layer`, with frames counted from `first`. With step 0,
// child 3 of a body gets {3, 1, 0}; with step 2, text 3 gets {textLayer, 0, 3}. A child that needs
// more frames than there are is reported but still placed.
void Baker::placeChildren(Timeline& timeline, const std::vector<Child>& children, int first, int last,
                          std::array<int, 3> layer, int step) {
    // `step` says which place of the order counts the children.
    for (size_t i = 0; i < children.size(); i++) {
        const Child& child = children[i];
        const int needed = std::max(lastOf(child.keys), child.frames.empty() ? 1 : child.frames.back().last);
        if (needed > last - first + 1)
            mistakes_.add(child.where, "frame " + std::to_string(needed) +
                                           " lies behind the last one here, " +
                                           std::to_string(last - first + 1));
        std::array<int, 3> own = layer;
        own[size_t(step)] += int(i);
        // Applies to the children of segments alone: the figure has 1 in the middle, so 0 lies
        // behind it and 2 in front.
        if (step == 2 && layer[0] < textLayer) own[1] = child.behind ? 0 : 2;
        if (child.name == "mcWalkRange" && layer[0] == areaLayer) own = {firstNamed(timeline.body), -1, 0};
        if (isStill(child))
            i = placeStill(timeline, children, i, first, last, own);
        else
            placeChild(timeline, child, first, last, own);
    }
}

// Melts a run of still drawings into one shape. Returns the last of them.
size_t Baker::placeStill(Timeline& timeline, const std::vector<Child>& children, size_t at, int first,
                         int last, std::array<int, 3> layer) {
    std::vector<stage::Path> paths;
    size_t end = at;
    // The run ends at the first child that isn't still or shows on other frames. A missing drawing
    // is reported and skipped without ending it. The first child meets the conditions itself, so
    // `end` goes past `at` and the result is never before it.
    for (; end < children.size() && isStill(children[end]) && sameFrames(children[at], children[end]);
         end++) {
        const Part* drawing = drawings_.find(children[end].what);
        if (!drawing) {
            mistakes_.add(children[end].where, "there is no drawing \"" + children[end].what + "\"");
            continue;
        }
        for (stage::Path& path : Library::paths(*drawing)) {
            transform(path, matrixOf(children[end].place));
            paths.push_back(std::move(path));
        }
    }
    Sprite sprite;
    // A single drawing keeps its place in the sprite's pose instead of having it worked into the
    // paths, so its shape doesn't depend on where it stands.
    if (end == at + 1) {
        const Part* drawing = drawings_.find(children[at].what);
        if (!drawing) return at;
        sprite.index = library_.shape(*drawing);
        sprite.pose = poseOf(children[at].place);
    } else {
        sprite.index = library_.shape(std::move(paths));
    }
    eachFrame(children[at], first, last, [&](int frame) {
        timeline.rows.put({layer[0], layer[1], layer[2]}, frame, sprite);
    });
    return end - 1;
}

void Baker::placeChild(Timeline& timeline, const Child& child, int first, int last,
                       std::array<int, 3> layer) {
    if (child.kind == Child::Kind::Figure) {
        if (!child.body) return;  // it only says where the clip's own figure stands
        Puppet* puppet = puppetOf(*child.body);
        if (!puppet) return;
        if (!child.on.empty()) mistakes_.add(child.where, "a figure can't be fastened to a part");
        Acting acting;
        acting.text = &*child.body->act;
        // Poses and acts may come from the child itself, from the figure's home or from the clip
        // around it.
        acting.clips = {child.body.get(), &puppet->home(), &timeline.body};
        acting.puppet = puppet;
        // The act covers one stretch, from the start of the first range to the end of the last.
        acting.first = child.frames.empty() ? first : first - 1 + child.frames.front().first;
        acting.last = child.frames.empty() ? last : std::min(last, first - 1 + child.frames.back().last);
        acting.layer = layer;
        acting.child = &child;
        acting.counted = first;
        act(timeline, acting);
        return;
    }
    Sprite sprite;
    // A copy, because makeArea moves it to the area's corner, and the keys below then work from
    // there.
    Place place = child.place;
    if (child.kind == Child::Kind::Area) {
        sprite.makes = Track::Makes::Clip;
        sprite.name = child.name;
        sprite.index = makeArea(library_, child, place);
    } else if (!make(timeline, child, sprite)) {
        return;
    }
    sprite.maskedBy = child.mask;
    eachFrame(child, first, last, [&](int frame) {
        const Place now = placeFrom(place, placeAt(child.keys, frame - first + 1));
        sprite.pose = poseOf(now);
        Order order{layer[0], layer[1], layer[2]};
        if (!child.on.empty()) {
            // Filled by placeFigure, which must have run for this frame. The part is looked up
            // frame by frame because the view, and with it the drawing, may change during an act.
            const Timeline::Posed& figure = timeline.figure[size_t(frame)];
            const Part* drawing = figure.puppet ? figure.puppet->view(figure.pose.view) : nullptr;
            if (!drawing || !drawing->find(child.on)) {
                mistakes_.add(child.where, "the figure has no part \"" + child.on + "\" here");
                return;
            }
            const Matrix part = figure.stand.matrix * partMatrix(*drawing, figure.pose, child.on);
            // The child's own place counts within the part, and the part within the figure's
            // stand. A matrix carries no alpha and no visibility, so those are set again from the
            // child.
            sprite.pose = poseOf(part * matrixOf(now));
            sprite.pose.alpha = float(now.alpha), sprite.pose.visible = !now.hidden;
            order = figure.puppet->orderAt(figure.pose, child.on, child.behind, figure.stand, layer[2]);
        }
        timeline.rows.put(order, frame, sprite);
    });
    if (child.name != "mcGraph" || !timeline.body.inventory) return;
    sprite.pose = {};
    timeline.rows.put({layer[0], layer[1], layer[2]}, 2, sprite);  // fitted into its box at the end
}

// Fills in what the sprite shows; its pose is left to placeChild. False means that nothing is to
// be placed, either after a noted mistake or for kinds that placeChild handles itself.
bool Baker::make(const Timeline& timeline, const Child& child, Sprite& sprite) {
    const std::string owner = timeline.clip.name;
    sprite.name = child.name;
    sprite.role = child.what;
    sprite.makes = Track::Makes::Clip;
    switch (child.kind) {
        case Child::Kind::Draw:
        case Child::Kind::Button: {
            const Part* drawing = drawings_.find(child.what);
            if (!drawing) {
                mistakes_.add(child.where, "there is no drawing \"" + child.what + "\"");
                return false;
            }
            if (child.kind == Child::Kind::Button) {
                sprite.index = makeButton(library_, drawings_, *drawing);
            } else if (child.name.empty() || !child.loop.empty()) {
                sprite.makes = Track::Makes::Shape;
                sprite.index = library_.shape(*drawing);
            } else {
                sprite.index = makePicture(library_, *drawing);
            }
            break;
        }
        case Child::Kind::Clip: {
            // The library also holds clips made along the way, so the name has to be one of the
            // content's too.
            const uint32_t* clip = content_.contains(child.what) ? library_.find(child.what) : nullptr;
            if (!clip) {
                mistakes_.add(child.where, "there is no clip \"" + child.what + "\"");
                return false;
            }
            sprite.index = *clip;
            if (!child.body) break;
            // A body on a placed clip gets a clip of its own, which holds just that body's things
            // until takeAfterClasses adds the class.
            const std::string name = library_.unusedName(owner + "." + child.name);
            sprite.index = library_.reserve(name);
            bake(*child.body, name, sprite.index);
            placed_.emplace_back(sprite.index, *clip);
            break;
        }
        case Child::Kind::Body: {
            sprite.role = child.body->puppet ? child.body->puppet->className : "clip";
            const std::string name =
                library_.unusedName(owner + "." + (child.name.empty() ? sprite.role : child.name));
            sprite.index = library_.reserve(name);
            bake(*child.body, name, sprite.index);
            break;
        }
        case Child::Kind::Caption:
            sprite.index = makeCaption(library_, drawings_, child, mistakes_);
            break;
        case Child::Kind::Field:
            sprite.index =
                makeField(library_, library_.unusedName(owner + "." + child.name), child, mistakes_);
            break;
        case Child::Kind::Area:
        case Child::Kind::Figure:
            return false;
    }
    if (!child.loop.empty())
        sprite = {Track::Makes::Clip, looping(owner, child, sprite), child.name, sprite.role, {}, {}};
    return true;
}

// A clip of its own that moves the child round and round.
uint32_t Baker::looping(const std::string& owner, const Child& child, Sprite inner) {
    stage::ClipDef clip;
    clip.name = library_.unusedName(owner + "." + (child.name.empty() ? "loop" : child.name));
    // The last key repeats the first pose, so keys from 1 to 25 make 24 frames. At least one frame
    // remains.
    clip.frames = uint16_t(std::max(1, lastOf(child.loop) - 1));
    // The name belongs to the sprite outside; inside it would be there twice.
    inner.name.clear();
    Rows rows;
    for (int frame = 1; frame <= clip.frames; frame++) {
        inner.pose = poseOf(placeAt(child.loop, frame, true));
        rows.put({}, frame, inner);
    }
    clip.tracks = rows.tracks();
    return library_.add(std::move(clip));
}

}  // namespace movie
