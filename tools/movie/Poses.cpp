#include "tools/movie/Poses.h"

#include <algorithm>
#include <set>

#include "tools/movie/Motion.h"

namespace movie {

namespace {

// "armNear" ↔ "armFar", "armLeft" ↔ "armRight"; others stay.
std::string otherSide(const std::string& part) {
    const std::pair<std::string_view, std::string_view> pairs[] = {
        {"Near", "Far"}, {"Far", "Near"}, {"Left", "Right"}, {"Right", "Left"}};
    for (const auto& [from, to] : pairs)
        if (part.ends_with(from)) return part.substr(0, part.size() - from.size()) + std::string(to);
    return part;
}

// From the side the far arm does what the near one did; from the front everything turns the other way too.
Pose mirrored(const Pose& pose) {
    Pose other{pose.view, pose.plant, {}};
    for (std::string& part : other.plant) part = otherSide(part);
    for (const auto& [name, state] : pose.parts) {
        PartState& part = other.parts[otherSide(name)] = state;
        if (pose.view != "side") part.turn = -part.turn, part.x = -part.x;
        part.over = otherSide(part.over), part.under = otherSide(part.under);
    }
    return other;
}

void put(PartState& state, const PartPose& text) {
    auto take = [](auto& value, const auto& given) {
        if (given) value = *given;
    };
    take(state.turn, text.turn), take(state.x, text.x), take(state.y, text.y);
    take(state.scaleX, text.scaleX), take(state.scaleY, text.scaleY), take(state.stretch, text.stretch);
    take(state.alpha, text.alpha), take(state.draw, text.draw), take(state.blink, text.blink);
    if (!text.over.empty()) state.over = text.over, state.under.clear();
    if (!text.under.empty()) state.under = text.under, state.over.clear();
}

}  // namespace

const PartState& Pose::part(std::string_view name) const {
    static const PartState rest;
    const auto found = parts.find(name);
    return found == parts.end() ? rest : found->second;
}

const PoseText* PoseBook::find(const std::string& name) const {
    for (const Body* body : clips_) {
        if (const auto found = body->poses.find(name); found != body->poses.end()) return &found->second;
    }
    return nullptr;
}

Pose PoseBook::pose(const PoseText& text, int depth) const {
    Pose pose;
    if (!text.from.empty()) {
        const PoseText* from = find(text.from);
        if (!from || depth > 20) {
            mistakes_.add(text.where, from ? "pose \"" + text.from + "\" builds on itself"
                                           : "there is no pose \"" + text.from + "\"");
            return pose;
        }
        pose = this->pose(*from, depth + 1);
        if (text.mirror) pose = mirrored(pose);
    }
    if (!text.view.empty()) pose.view = text.view;
    if (!text.plant.empty()) pose.plant = text.plant;
    for (const auto& [name, part] : text.parts) put(pose.parts[name], part);
    return pose;
}

const ActText* PoseBook::act(const ActText& text) const {
    if (text.name.empty()) return &text;
    for (const Body* body : clips_) {
        if (const auto found = body->acts.find(text.name);
            found != body->acts.end() && found->second.name.empty())
            return &found->second;
        for (const Segment& segment : body->segments)
            if (segment.label == text.name && segment.act && &*segment.act != &text) return act(*segment.act);
    }
    mistakes_.add(text.where, "there is no act \"" + text.name + "\"");
    return nullptr;
}

bool isLoop(const std::vector<Pose>& keys) {
    return keys.size() > 2 && keys.front().view == keys.back().view &&
           keys.front().parts == keys.back().parts;
}

std::vector<Pose> play(const ActText& act, const std::vector<Pose>& keys, int frames) {
    std::set<std::string> names;
    for (const Pose& key : keys)
        for (const auto& entry : key.parts) names.insert(entry.first);
    const bool loops = isLoop(keys);

    // A change of view cuts the motion: each stretch moves by itself and holds until the cut.
    std::vector<Pose> played(static_cast<size_t>(frames));
    for (size_t from = 0; from < keys.size();) {
        size_t to = from + 1;
        while (to < keys.size() && keys[to].view == keys[from].view) to++;
        const int first = from == 0 ? 1 : act.keys[from].frame;
        const int end = to == keys.size() ? frames : std::min(frames, act.keys[to].frame - 1);
        for (int frame = first; frame <= end; frame++) {
            size_t now = from;  // the last key that has come decides what can't be eased
            while (now + 1 < to && act.keys[now + 1].frame <= frame) now++;
            played[size_t(frame - 1)] = keys[now];
        }
        for (const std::string& name : names) {
            for (double PartState::*member :
                 {&PartState::turn, &PartState::x, &PartState::y, &PartState::scaleX, &PartState::scaleY,
                  &PartState::stretch, &PartState::alpha}) {
                std::vector<ValueKey> values;
                for (size_t i = from; i < to; i++)
                    values.push_back(
                        {double(act.keys[i].frame), keys[i].part(name).*member, act.keys[i].ease});
                const bool moves = std::any_of(values.begin(), values.end(),
                                               [&](const ValueKey& v) { return v.value != values[0].value; });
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
