#include <array>
#include <cstddef>

#include "stage/Packing.h"

namespace stage {

namespace {

// A pose as whole steps: x, y, the scales, rotation, alpha, and whether it is visible.
constexpr size_t partCount = 7;
using Steps = std::array<int64_t, partCount>;
constexpr float Pose::*parts[] = {&Pose::x,      &Pose::y,        &Pose::scaleX,
                                  &Pose::scaleY, &Pose::rotation, &Pose::alpha};
constexpr Steps perUnit = {100, 100, 10000, 10000, 100, 1000, 1};
constexpr Steps atRest = {0, 0, 10000, 10000, 0, 1000, 1};

Steps stepsOf(const Pose& pose) {
    Steps steps;
    for (size_t i = 0; i < std::size(parts); ++i)
        steps[i] = Packer::toGrid(pose.*parts[i], double(perUnit[i]));
    steps.back() = pose.visible;
    return steps;
}

}  // namespace

// Part by part, since most of a pose rests while the rest moves. What moves does so evenly: each value is
// stored as its distance from where the last two lead.
void motion(Packer& file, const std::vector<Track::Key>& keys, uint16_t first) {
    std::vector<uint16_t> frames;
    std::vector<Steps> steps;
    for (const Track::Key& key : keys) {
        const Steps here = stepsOf(key.pose);
        if (!steps.empty() && steps.back() == here) continue;
        frames.push_back(key.frame);
        steps.push_back(here);
    }
    const bool everyFrame =
        !frames.empty() && frames.front() == first && frames.back() - first + 1u == frames.size();
    file.put(frames.size() * 2 + everyFrame);
    if (frames.empty()) return;
    if (!everyFrame) {
        uint16_t last = first;
        for (uint16_t frame : frames) file.put(uint16_t(frame - std::exchange(last, frame)));
    }

    uint64_t given = 0, moving = 0;
    for (const Steps& here : steps) {
        for (size_t i = 0; i < partCount; ++i) {
            given |= uint64_t(here[i] != atRest[i]) << i;
            moving |= uint64_t(here[i] != steps[0][i]) << i;
        }
    }
    file.put(given);
    if (steps.size() > 1) file.put(moving);
    for (size_t i = 0; i < partCount; ++i) {
        if (!(given >> i & 1)) continue;
        file.putSigned(steps[0][i]);
        if (!(moving >> i & 1)) continue;
        int64_t speed = 0;
        for (size_t k = 1; k < steps.size(); ++k) {
            const int64_t way = steps[k][i] - steps[k - 1][i];
            file.putSigned(way - std::exchange(speed, way));
        }
    }
}

void motion(Unpacker& file, std::vector<Track::Key>& keys, uint16_t first) {
    const uint64_t head = file.take();
    const bool everyFrame = head & 1;
    // Where something moves each key takes a byte at least, and keys that repeat were left out.
    if (head / 2 > file.left()) return file.fail("a count is too large");
    keys.assign(size_t(head / 2), {});
    if (keys.empty()) return;
    uint64_t frame = first;
    for (Track::Key& key : keys) {
        if (!everyFrame) frame += file.take();
        key.frame = uint16_t(frame);
        if (frame > 0xffff) return file.fail("a frame lies beyond the last");
        if (everyFrame) ++frame;
    }

    const uint64_t given = file.take(), moving = keys.size() > 1 ? file.take() : 0;
    for (size_t i = 0; i < partCount; ++i) {
        if (!(given >> i & 1)) continue;
        uint64_t value = uint64_t(file.takeSigned()), speed = 0;
        for (Track::Key& key : keys) {
            if (&key != keys.data() && (moving >> i & 1)) value += speed += uint64_t(file.takeSigned());
            if (i < std::size(parts)) {
                key.pose.*parts[i] = float(double(int64_t(value)) / double(perUnit[i]));
            } else {
                key.pose.visible = value != 0;
            }
        }
    }
}

}  // namespace stage
