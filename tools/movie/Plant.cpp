#include "tools/movie/Plant.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>

#include "stage/ShapeHits.h"
#include "tools/movie/Joints.h"
#include "tools/movie/Library.h"
#include "tools/movie/Motion.h"

namespace movie {

using stage::Matrix;
using stage::Point;

namespace {

constexpr double toRadians = std::numbers::pi / 180;
constexpr int fadeFrames = 5;  // after the last step, and before the first

double angleOf(Point p) { return std::atan2(p.y, p.x) / toRadians; }
double restTurn(const Part& part) { return angleOf({part.rest.a, part.rest.b}); }

bool sameLimb(const std::string& a, const std::string& b) {
    for (const char* side : {"Near", "Far", "Left", "Right"})
        if (a.ends_with(side)) return b.ends_with(side);
    return b != "body";
}

// A planted part and the one or two bones above it that turn to let it reach the ground.
class Limb {
  public:
    Limb(const Part& drawing, std::string name) : drawing_(drawing), chain_(chainTo(drawing, name)) {
        if (chain_.empty() && name.starts_with("foot")) {  // the leg is one piece
            name.replace(0, 4, "leg");
            chain_ = chainTo(drawing, name);
        }
        if (chain_.empty()) return;
        sole_.paths = Library::paths(*chain_.back());
        stage::measure(sole_);
        size_t first = chain_.size() - 1;
        while (first > 1 && chain_.size() - first < 3 && sameLimb(name, chain_[first - 1]->name)) first--;
        bones_.assign(chain_.begin() + ptrdiff_t(first), chain_.end());
        if (bones_.size() > 1) bones_.pop_back();
    }
    explicit operator bool() const { return !chain_.empty() && !sole_.paths.empty(); }
    const Part& end() const { return *chain_.back(); }
    bool hasFoot() const { return bones_.back() != chain_.back(); }

    // Where it touches the ground: below its joint, at its lowest point.
    Point touch(const Pose& pose) const {
        const Matrix matrix =
            partMatrix(drawing_, pose, end().name) * Matrix{1, 0, 0, pose.part(end().name).stretch, 0, 0};
        return {matrix.apply(Point{0, sole_.bounds.bottom()}).x, stage::shapeBounds(sole_, matrix).bottom()};
    }

    // The turn that all joints above the foot give it.
    double turnAbove(const Pose& pose) const {
        const PartState& all = pose.part("all");
        double turn = all.scaleX < 0 ? -all.turn : all.turn;
        for (size_t i = 1; i + 1 < chain_.size(); i++)
            turn += restTurn(*chain_[i]) + pose.part(chain_[i]->name).turn;
        return turn;
    }

    // Turns the bones until the touch lies at `target`; the foot keeps `footTurn` towards the ground.
    void reach(Pose& pose, Point target, double footTurn) const {
        for (int round = 0; round < 4; round++) {  // a turned sole touches elsewhere
            if (hasFoot()) pose.parts[end().name].turn = footTurn - turnAbove(pose);
            const Point now = touch(pose);
            const Point off{target.x - now.x, target.y - now.y};
            if (std::hypot(off.x, off.y) < 0.01) break;
            const Point joint = tip(pose);
            bend(pose, {joint.x + off.x, joint.y + off.y});
        }
        if (hasFoot()) pose.parts[end().name].turn = footTurn - turnAbove(pose);
    }

  private:
    // The end of the last bone: the foot's joint, or the sole of a leg that is one piece.
    Point tip(const Pose& pose) const {
        const Matrix matrix = partMatrix(drawing_, pose, end().name);
        return hasFoot() ? Point{matrix.tx, matrix.ty}
                         : matrix.apply(Point{0, sole_.bounds.bottom() * pose.part(end().name).stretch});
    }
    // From a bone's joint to the next one, in the bone's own coordinates.
    Point along(const Pose& pose, size_t bone) const {
        if (!hasFoot()) return {0, sole_.bounds.bottom()};
        const Part& next = bone + 1 < bones_.size() ? *bones_[bone + 1] : end();
        const PartState& state = pose.part(next.name);
        return {next.rest.tx + state.x, next.rest.ty + state.y};
    }

    void bend(Pose& pose, Point target) const {
        const Part& upper = *bones_[0];
        Pose still = pose;
        PartState& rest = still.parts[upper.name];
        rest.turn = 0, rest.scaleX = rest.scaleY = 1;
        const Point goal = partMatrix(drawing_, still, upper.name).inverse().apply(target);
        const double distance = std::hypot(goal.x, goal.y);
        PartState& first = pose.parts[upper.name];
        const Point a = along(pose, 0);
        if (bones_.size() == 1) {
            const double reach = std::sqrt(std::max(0.0, distance * distance - a.x * a.x));
            first.stretch = std::clamp(reach / std::max(1e-6, std::abs(a.y)), 0.3, 1.8);
            first.turn = angleOf(goal) - angleOf({a.x, a.y * first.stretch});
            return;
        }
        PartState& second = pose.parts[bones_[1]->name];
        const double lower = restTurn(*bones_[1]);
        const Point b = along(pose, 1);
        const double lengthA = std::hypot(a.x, a.y), lengthB = std::hypot(b.x, b.y);
        const double longer = std::clamp(distance / (lengthA + lengthB), 1.0, 1.25);
        first.stretch = second.stretch = longer;
        const double p = lengthA * longer, q = lengthB * longer;
        const double bent =
            std::acos(std::clamp((distance * distance - p * p - q * q) / (2 * p * q), -1.0, 1.0)) / toRadians;
        // The knee bends the way it is posed; a straight one bends as knees do.
        const double straight = angleOf(a) - angleOf(b) - lower;
        const double side = second.turn - straight > 0.5 ? 1 : -1;
        second.turn = straight + side * bent;
        const double turn = (lower + second.turn) * toRadians;
        const Point end{a.x * longer + (b.x * std::cos(turn) - b.y * std::sin(turn)) * longer,
                        a.y * longer + (b.x * std::sin(turn) + b.y * std::cos(turn)) * longer};
        first.turn = std::remainder(angleOf(goal) - angleOf(end), 360);
    }

    const Part& drawing_;
    std::vector<const Part*> chain_, bones_;
    stage::Shape sole_;
};

struct Step {
    int first, last;  // frames from 0
};

// From the key that plants the part to the next one that plants something else.
std::vector<Step> stepsOf(const std::string& part, const ActText& act, const std::vector<Pose>& keys,
                          int frames) {
    std::vector<Step> steps;
    bool down = false;
    for (size_t i = 0; i < keys.size(); i++) {
        if (keys[i].plant.empty()) continue;
        const bool planted =
            std::find(keys[i].plant.begin(), keys[i].plant.end(), part) != keys[i].plant.end();
        const int frame = std::min(frames, int(std::lround(act.keys[i].frame))) - 1;
        if (planted && !down) steps.push_back({frame, frames - 1});
        if (!planted && down) steps.back().last = frame;
        down = planted;
    }
    // A loop's last frame is its first one, where the other foot comes down.
    std::erase_if(steps, [&](const Step& s) { return s.first >= s.last && frames > 1; });
    return steps;
}

// How far a frame is from where it was posed: the touch and the foot's turn.
struct Off {
    double x = 0, y = 0, turn = 0;
};
Off between(const Off& a, const Off& b, double t) {
    t = eased(Ease::Both, std::clamp(t, 0.0, 1.0));
    return {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.turn + (b.turn - a.turn) * t};
}

void plant(const Limb& limb, const std::vector<Step>& steps, const ActText& act, bool loops,
           std::vector<Pose>& poses) {
    const double groundX = act.groundX.value_or(0), groundY = act.groundY.value_or(0);
    const int frames = int(poses.size());
    const std::string& name = limb.end().name;
    std::vector<Off> offs(poses.size());
    const double floor = limb.touch(Pose{}).y;
    for (const Step& step : steps) {
        const Point start = limb.touch(poses[size_t(step.first)]), end = limb.touch(poses[size_t(step.last)]);
        const double time = step.last - step.first;
        // Where the posed step is longer or shorter than the way walked, both its ends give way alike.
        auto from = [&](double posed, double posedEnd, double ground) {
            return ground == 0 ? posed : posed - (posed - ground * time - posedEnd) / 2;
        };
        const double x = from(start.x, end.x, groundX);
        const double y = groundX != 0 && groundY == 0 ? floor : from(start.y, end.y, groundY);
        for (int frame = step.first; frame <= step.last; frame++) {
            const Pose& pose = poses[size_t(frame)];
            const Point now = limb.touch(pose);
            const double walked = frame - step.first;
            offs[size_t(frame)] = {x - groundX * walked - now.x, y - groundY * walked - now.y,
                                   limb.hasFoot() ? -limb.turnAbove(pose) : 0};
        }
    }
    // Between steps the difference passes over into that of the next one.
    for (size_t i = 0; i <= steps.size(); i++) {
        const bool before = i == 0, after = i == steps.size();
        const Step& last = before ? steps.back() : steps[i - 1];
        const Step& next = after ? steps.front() : steps[i];
        const int from = before ? (loops ? last.last - (frames - 1) : next.first - fadeFrames) : last.last;
        const int to = after ? (loops ? next.first + frames - 1 : last.last + fadeFrames) : next.first;
        if (to <= from) continue;  // it never leaves the ground
        const Off start = before && !loops ? Off{} : offs[size_t(last.last)];
        const Off end = after && !loops ? Off{} : offs[size_t(next.first)];
        for (int frame = std::max(0, from); frame <= std::min(to, frames - 1); frame++)
            offs[size_t(frame)] = between(start, end, double(frame - from) / (to - from));
    }
    for (int frame = 0; frame < frames; frame++) {
        Pose& pose = poses[size_t(frame)];
        const Off& off = offs[size_t(frame)];
        if (std::abs(off.x) + std::abs(off.y) + std::abs(off.turn) < 0.01) continue;
        const Point now = limb.touch(pose);
        limb.reach(pose, {now.x + off.x, now.y + off.y},
                   limb.turnAbove(pose) + pose.part(name).turn + off.turn);
    }
}

}  // namespace

void plantParts(const Part& drawing, const PoseBook::Script& script, std::vector<Pose>& poses) {
    const std::vector<Pose>& keys = script.keys;
    std::set<std::string> planted;
    for (const Pose& key : keys) planted.insert(key.plant.begin(), key.plant.end());
    for (const std::string& part : planted) {
        const Limb limb(drawing, part);
        const std::vector<Step> steps = stepsOf(part, script.act, keys, int(poses.size()));
        if (limb && !steps.empty()) plant(limb, steps, script.act, isLoop(keys), poses);
    }
}

}  // namespace movie
