/*
 * Works out values between keys and turns places into matrices and poses. placeAt() sends each
 * number of a place through valueAt() by itself, which eases between the two nearest keys or, for
 * Flow, follows a cubic with the speeds from speedAt(). A key's ease describes the way that leads
 * to it from the key before.
 */
#include "tools/movie/Motion.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace movie {

using stage::Matrix;

double eased(Ease ease, double t) {
    const double left = 1 - t;
    switch (ease) {
        case Ease::In:
            return t * t;
        case Ease::Out:
            return 1 - left * left;
        case Ease::Even:
            return t;
        case Ease::Hold:
            return t < 1 ? 0 : 1;
        case Ease::Back:
            // Shoots past the goal and comes back: halfway through it's already at 1.0875.
            return 1 - left * left * (2.7 * left - 1.7);
        case Ease::Bounce: {
            // It falls, then hops three times, each time lower and shorter.
            const double hops[][3] = {
                {0.364, 0, 0}, {0.727, 0.545, 0.75}, {0.909, 0.818, 0.9375}, {1, 0.955, 0.984}};
            // Each row is a parabola up to `end` with its lowest value `top` at `middle`. The cap
            // is needed because the rounded ends overshoot: at 0.364 the first row gives about
            // 1.002.
            for (const auto& [end, middle, top] : hops)
                if (t <= end) return std::min(1.0, 7.5625 * (t - middle) * (t - middle) + top);
            return 1;
        }
        case Ease::Both:
        case Ease::Flow:
            break;
    }
    return t * t * (3 - 2 * t);
}

namespace {

// The speed at which a flowing motion passes a key, chosen so that it never overshoots.
double speedAt(const std::vector<ValueKey>& keys, size_t at, bool loops) {
    // In a loop the last key and the first are the same moment, so the first key's forerunner is
    // the last but one, and the last key is followed by the second.
    const size_t last = keys.size() - 1;
    const bool first = at == 0, end = at == last;
    if ((first || end) && !loops) return 0;
    const ValueKey& before = first ? keys[last - 1] : keys[at - 1];
    const ValueKey& arrives = first ? keys[last] : keys[at];
    const ValueKey& after = end ? keys[1] : keys[at + 1];
    const ValueKey& leaves = end ? keys[0] : keys[at];
    // Beside a stretch with another ease the motion starts or stops at rest.
    if (arrives.ease != Ease::Flow || after.ease != Ease::Flow) return 0;
    const double in = (arrives.value - before.value) / (arrives.frame - before.frame);
    const double out = (after.value - leaves.value) / (after.frame - leaves.frame);
    // The harmonic mean stays near the slower side: speeds of 2 and 6 give 3. Where the motion
    // turns back or stands still it's 0, which also avoids dividing by zero.
    return in * out <= 0 ? 0 : 2 * in * out / (in + out);
}

}  // namespace

double valueAt(const std::vector<ValueKey>& keys, double frame, bool loops) {
    // The keys must not be empty and must be in frame order. These two returns make sure that the
    // search below finds a later key and that `time` is above 0.
    if (frame <= keys.front().frame) return keys.front().value;
    if (frame >= keys.back().frame) return keys.back().value;
    size_t next = 1;
    while (keys[next].frame <= frame) next++;
    const ValueKey &a = keys[next - 1], &b = keys[next];
    const double time = b.frame - a.frame, t = (frame - a.frame) / time;
    if (b.ease != Ease::Flow) return a.value + (b.value - a.value) * eased(b.ease, t);
    // The cubic runs over t from 0 to 1, so speeds per frame are multiplied by the frames between
    // the keys.
    const double in = speedAt(keys, next - 1, loops) * time, out = speedAt(keys, next, loops) * time;
    const double t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * in + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * out;
}

Matrix matrixOf(const Place& place) {
    const double turn = place.turn * std::numbers::pi / 180, c = std::cos(turn), s = std::sin(turn);
    // Scales first, then turns, then shifts.
    return {c * place.scaleX, s * place.scaleX, -s * place.scaleY, c * place.scaleY, place.x, place.y};
}

stage::Pose poseOf(const Matrix& m, double* skew) {
    const double toDegrees = 180 / std::numbers::pi, area = m.a * m.d - m.b * m.c;
    stage::Pose pose;
    pose.x = float(m.tx), pose.y = float(m.ty);
    // A mirrored matrix has a negative area, and the mirroring always goes to scaleX. A scaleY of
    // -1 therefore comes back as a scaleX of -1 with half a turn.
    const double mirrored = area < 0 ? -1 : 1, size = std::hypot(m.a, m.b);
    pose.scaleX = float(mirrored * size);
    pose.scaleY = float(size > 0 ? std::abs(area) / size : std::hypot(m.c, m.d));
    pose.rotation = float(std::atan2(mirrored * m.b, mirrored * m.a) * toDegrees);
    if (skew) {
        // Skew is how far the axes are from a right angle: (1, 0) and (1, 1) give 45 degrees. The
        // clamp keeps rounding from pushing asin out of its range.
        const double sizes = size * std::hypot(m.c, m.d);
        *skew = sizes > 1e-9
                    ? std::abs(std::asin(std::clamp((m.a * m.c + m.b * m.d) / sizes, -1.0, 1.0))) * toDegrees
                    : 0;
    }
    return pose;
}

stage::Pose poseOf(const Place& p) {
    return {float(p.x),    float(p.y),     float(p.scaleX), float(p.scaleY),
            float(p.turn), float(p.alpha), !p.hidden};
}

Place placeFrom(const Place& place, const Place& inner) {
    // Number by number, not as matrices: the inner shift is neither turned nor scaled by the outer
    // place.
    return {place.x + inner.x,           place.y + inner.y,       place.scaleX * inner.scaleX,
            place.scaleY * inner.scaleY, place.turn + inner.turn, place.alpha * inner.alpha,
            place.hidden || inner.hidden};
}

Place placeAt(const std::vector<Key>& keys, int frame, bool loops) {
    if (keys.empty()) return {};
    auto value = [&](double Place::*member) {
        std::vector<ValueKey> values;
        for (const Key& key : keys) values.push_back({double(key.frame), key.place.*member, key.ease});
        return valueAt(values, frame, loops);
    };
    Place place{value(&Place::x),      value(&Place::y),    value(&Place::scaleX),
                value(&Place::scaleY), value(&Place::turn), value(&Place::alpha)};
    // Being hidden can't be blended, so it switches at each key; before the first key, the first
    // one counts.
    for (const Key& key : keys)
        if (key.frame <= frame || &key == &keys.front()) place.hidden = key.place.hidden;
    return place;
}

std::vector<Key> inSteps(const std::vector<Key>& keys, int every, bool loops) {
    std::vector<Key> steps;
    const int last = keys.back().frame;
    // Needs at least one key and `every` above 0. Keys from 1 to 10 in steps of 4 give 1, 5, 9 and
    // then 10, so the end is met exactly even when the steps don't fit.
    for (int frame = keys.front().frame; frame < last; frame += every)
        steps.push_back({frame, placeAt(keys, frame, loops), Ease::Hold});
    steps.push_back({last, keys.back().place, Ease::Hold});
    return steps;
}

}  // namespace movie
