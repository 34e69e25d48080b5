/*
 * Resolves written poses and acts into complete ones and then into a pose for every frame.
 * PoseBook looks a name up in its clips, or in the book of another clip when the name has a known
 * clip before its dot, builds the base first and lays the pose's own words over it. A script keeps
 * its act's keys and their poses side by side under the same index, and both `fit` and `play` rely
 * on that. `fit` has to come before `play` where an act is to be repeated or squeezed into a given
 * number of frames.
 */
#include "tools/movie/Poses.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "tools/movie/Motion.h"

namespace movie {

namespace {

// "armNear" ↔ "armFar", "armLeft" ↔ "armRight"; others stay.
std::string otherSide(const std::string& part) {
    const std::pair<std::string_view, std::string_view> pairs[] = {
        {"Near", "Far"}, {"Far", "Near"}, {"Left", "Right"}, {"Right", "Left"}};
    // The first ending that matches returns at once, so a name is swapped once and not straight
    // back again.
    for (const auto& [from, to] : pairs)
        if (part.ends_with(from)) return part.substr(0, part.size() - from.size()) + std::string(to);
    return part;
}

// Left and Right don't count here: they leave the question of side or front open.
bool isSide(const std::string& part) { return part.ends_with("Near") || part.ends_with("Far"); }

// From the side the far arm does what the near one did; from the front everything turns the other way too.
Pose mirrored(const Pose& pose) {
    // A pose may leave its view empty, so a part named Near or Far is also taken as a sign of the
    // side view.
    const bool side = pose.view == "side" || std::any_of(pose.parts.begin(), pose.parts.end(),
                                                         [](const auto& part) { return isSide(part.first); });
    Pose other{pose.view, pose.plant, {}};
    for (std::string& part : other.plant) part = otherSide(part);
    for (const auto& [name, state] : pose.parts) {
        // The whole state moves to the other limb and only then is changed. From the front,
        // armLeft with turn 30 and x 5 becomes armRight with turn -30 and x -5.
        PartState& part = other.parts[otherSide(name)] = state;
        if (!side) part.turn = -part.turn, part.x = -part.x;
        part.over = otherSide(part.over), part.under = otherSide(part.under);
    }
    return other;
}

void put(PartState& state, const PartPose& text) {
    // The figure now names this part itself, so it is no longer lent and gets checked. `said`
    // points into the text, which therefore has to outlive the pose.
    state.lent = false, state.said = {&text.where};
    // What the text leaves out keeps the value of the pose it builds on.
    auto take = [](auto& value, const auto& given) {
        if (given) value = *given;
    };
    take(state.turn, text.turn), take(state.x, text.x), take(state.y, text.y);
    take(state.scaleX, text.scaleX), take(state.scaleY, text.scaleY), take(state.stretch, text.stretch);
    take(state.alpha, text.alpha), take(state.draw, text.draw), take(state.blink, text.blink);
    // A part is either over or under another one, so giving one clears the other that came from
    // the base.
    if (!text.over.empty()) state.over = text.over, state.under.clear();
    if (!text.under.empty()) state.under = text.under, state.over.clear();
}

// What another figure lends may name parts and pictures that this one doesn't have.
void lend(Pose& pose) {
    // Turns, shifts, scales and alpha stay; only what refers to the other figure's pictures and
    // parts is dropped.
    for (auto& [name, state] : pose.parts)
        state.lent = true, state.draw.clear(), state.over.clear(), state.under.clear();
}

}  // namespace

const PartState& Pose::part(std::string_view name) const {
    // One shared state at rest stands in for parts that aren't named, so callers can read any part
    // without a test and without adding it to the map.
    static const PartState rest;
    const auto found = parts.find(name);
    return found == parts.end() ? rest : found->second;
}

const PoseText* PoseBook::findPose(const std::string& name) const {
    for (const Body* body : clips_)
        if (const auto found = body->poses.find(name); found != body->poses.end()) return &found->second;
    return nullptr;
}

std::optional<PoseBook> PoseBook::lender(std::string& name) const {
    // "cat.walk" gives the clip "cat" and leaves "walk" in `name`. When no clip has the name
    // before the dot, `name` stays whole and is searched for in the caller's own book.
    const size_t dot = name.find('.');
    const auto clip = dot == name.npos ? content_.end() : content_.find(name.substr(0, dot));
    if (clip == content_.end()) return {};
    name.erase(0, dot + 1);
    std::vector<const Body*> clips{&clip->second};
    // Follows the clips by the class name of their puppet, nearest first, so that a nearer clip's
    // pose wins. The limit of 10 ends a chain that runs in a circle.
    while (clips.back()->puppet && clips.size() < 10) {
        const auto home = content_.find(clips.back()->puppet->className);
        if (home == content_.end()) break;
        clips.push_back(&home->second);
    }
    return PoseBook(content_, std::move(clips), mistakes_);
}

Pose PoseBook::pose(const PoseText& text, int depth) const {
    Pose pose;
    if (!text.from.empty()) {
        // A copy, because `lender` cuts the clip's name off it while the message below still needs
        // the full one.
        std::string name = text.from;
        const std::optional<PoseBook> other = lender(name);
        const PoseBook& book = other ? *other : *this;
        const PoseText* from = book.findPose(name);
        // Poses that build on each other in a circle would recurse for ever; past a depth of 20
        // they are reported instead.
        if (!from || depth > 20) {
            mistakes_.add(text.where, from ? "pose \"" + text.from + "\" builds on itself"
                                           : "there is no pose \"" + text.from + "\"");
            return pose;
        }
        // The base is resolved in the book it comes from, so names inside it mean that book's
        // poses. It is mirrored and lent before the pose's own words are added, so those are taken
        // as written.
        pose = book.pose(*from, depth + 1);
        if (text.mirror) pose = mirrored(pose);
        if (other) lend(pose);
    }
    if (!text.view.empty()) pose.view = text.view;
    if (!text.plant.empty()) pose.plant = text.plant;
    for (const auto& [name, part] : text.parts) put(pose.parts[name], part);
    return pose;
}

const ActText* PoseBook::findAct(const std::string& name, const ActText& asking) const {
    for (const Body* body : clips_) {
        // The act that asks is skipped by its address. A segment labelled "walk" that plays "walk"
        // thus finds another act of that name and not itself.
        if (const auto found = body->acts.find(name); found != body->acts.end() && &found->second != &asking)
            return &found->second;
        for (const Segment& segment : body->segments)
            if (segment.act && &*segment.act != &asking &&
                std::find(segment.labels.begin(), segment.labels.end(), name) != segment.labels.end())
                return &*segment.act;
    }
    return nullptr;
}

PoseBook::Script PoseBook::script(const ActText& text, int depth) const {
    if (text.name.empty()) {
        Script script{text, {}};
        for (const ActText::Key& key : text.keys) script.keys.push_back(pose(key.pose));
        return script;
    }
    std::string name = text.name;
    const std::optional<PoseBook> other = lender(name);
    const PoseBook& book = other ? *other : *this;
    const ActText* named = book.findAct(name, text);
    if (!named || depth > 20) {
        mistakes_.add(text.where, "there is no act \"" + text.name + "\"");
        return {};
    }
    Script script = book.script(*named, depth + 1);
    if (other)
        for (Pose& pose : script.keys) lend(pose);
    // Ground and times of the act that asks go before those of the act it plays; left out, the
    // played act's own remain. `loop` is taken from the asking act in either case.
    if (text.groundX) script.act.groundX = text.groundX, script.act.groundY = text.groundY;
    if (text.times) script.act.times = text.times;
    script.act.loop = text.loop;
    return script;
}

bool isLoop(const std::vector<Pose>& keys) {
    // Two equal keys are just a held pose, so a loop needs a third. What is planted isn't
    // compared.
    return keys.size() > 2 && keys.front().view == keys.back().view &&
           keys.front().parts == keys.back().parts;
}

void PoseBook::Script::fit(int frames) {
    if (act.times <= 0 || act.keys.size() < 2) return;
    const Script once = *this;
    // Keys at 1, 9 and 17 have length 16. Played twice in 17 frames, speed is 16 / 32 = 0.5, and
    // the middle key of the second round comes at 1 + (16 + 8) * 0.5 = 13.
    const double length = once.act.keys.back().frame - 1, speed = (frames - 1) / (length * act.times);
    act.keys.clear(), keys.clear();
    for (int round = 0; round < act.times; round++) {
        // Later rounds leave out their first key, since it falls on the same frame as the last key
        // of the round before.
        for (size_t i = round ? 1 : 0; i < once.keys.size(); i++) {
            act.keys.push_back(once.act.keys[i]);
            act.keys.back().frame = 1 + (round * length + once.act.keys[i].frame - 1) * speed;
            keys.push_back(once.keys[i]);
        }
    }
}

std::vector<Pose> play(const PoseBook::Script& script, int frames) {
    const ActText& act = script.act;
    const std::vector<Pose>& keys = script.keys;
    // Names are gathered from all keys, so a part that only some of them name moves from and to
    // its rest in the others.
    std::set<std::string> names;
    for (const Pose& key : keys)
        for (const auto& entry : key.parts) names.insert(entry.first);
    const bool loops = isLoop(keys);

    // A change of view cuts the motion: each stretch moves by itself and holds until the cut.
    std::vector<Pose> played(static_cast<size_t>(frames));
    for (size_t from = 0; from < keys.size();) {
        size_t to = from + 1;
        while (to < keys.size() && keys[to].view == keys[from].view) to++;
        // Keys can stand between frames after `fit`. A cut at 12.5 starts on frame 13, and the
        // stretch before it ends on 12. Frames ahead of the first key belong to the first stretch.
        const int first = from == 0 ? 1 : int(std::ceil(act.keys[from].frame));
        const int end = to == keys.size() ? frames : std::min(frames, int(std::ceil(act.keys[to].frame)) - 1);
        for (int frame = first; frame <= end; frame++) {
            size_t now = from;  // the last key that has come decides what can't be eased
            while (now + 1 < to && act.keys[now + 1].frame <= frame) now++;
            // Copies the whole key, and with it the view, pictures, order and planted parts; the
            // numbers are then replaced by eased ones below.
            played[size_t(frame - 1)] = keys[now];
        }
        for (const std::string& name : names) {
            for (double PartState::*member :
                 {&PartState::turn, &PartState::x, &PartState::y, &PartState::scaleX, &PartState::scaleY,
                  &PartState::stretch, &PartState::alpha}) {
                std::vector<ValueKey> values;
                for (size_t i = from; i < to; i++)
                    values.push_back({act.keys[i].frame, keys[i].part(name).*member, act.keys[i].ease});
                const bool moves = std::any_of(values.begin(), values.end(),
                                               [&](const ValueKey& v) { return v.value != values[0].value; });
                // A value that rests in the whole stretch is left alone, so that no needless parts
                // are added to the pose.
                if (!moves && values[0].value == PartState{}.*member) continue;
                for (int frame = first; frame <= end; frame++)
                    played[size_t(frame - 1)].parts[name].*member = valueAt(values, frame, loops);
            }
        }
        from = to;
    }
    return played;
}

}  // namespace movie
