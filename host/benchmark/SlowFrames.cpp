/*
 * Times and paints the frames of a running game and lists the worst. look() reckons from the end
 * of its last call, so what the caller did in between counts along with the painting. Times are
 * divided by the yardstick, which makes them comparable between machines. print() comes at the
 * end, because it reorders the frames.
 */
#include "host/benchmark/SlowFrames.h"

#include <algorithm>
#include <cstdio>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "host/benchmark/Yardstick.h"

namespace {

constexpr int width = 1600, height = 1200;

}  // namespace

SlowFrames::SlowFrames() {
    const double scale = width / stage::Stage::width;
    painter_.setView(width, height, {scale, 0, 0, scale, 0, 0}, 0x000000ff);
}

void SlowFrames::look(stage::Stage& stage) {
    constexpr size_t untilMeasured = 200;  // the machine's speed, which changes
    if (frames_.size() % untilMeasured == 0) {
        unit_ = yardstick();
        // Starts anew, so that the yardstick's own work isn't charged to the frame.
        last_ = workedMilliseconds();
    }
    double changed = 0;
    for (const paint::PixelBox& box : painter_.paint(stage.draw())) changed += box.area();
    const double now = workedMilliseconds();
    const std::string scene = Engine::curScene ? Engine::curScene->Name : "before the first room";
    const bool isFirst = frames_.empty() || frames_.back().scene != scene;
    // With a unit of 1.5 ms, 12 ms of work count as 8. The areas of the boxes are simply added up,
    // so their share is capped at 1.
    frames_.push_back({(now - last_) / unit_, int(frames_.size()) + 1, scene, isFirst,
                       std::min(1.0, changed / (width * height))});
    last_ = workedMilliseconds();
}

void SlowFrames::print() {
    const auto over = [&](double time, bool first) {
        return int(std::count_if(frames_.begin(), frames_.end(), [=](const Frame& frame) {
            return frame.time > time && frame.isFirst == first;
        }));
    };
    std::printf(
        "%zu frames at %d x %d. Over 16 ms of an ordinary core: %d, and %d that are a room's first. "
        "Over 33 ms: %d and %d.\n",
        frames_.size(), width, height, over(16, false), over(16, true), over(33, false), over(33, true));
    constexpr size_t longest = 30;  // list
    const auto end = frames_.begin() + std::ptrdiff_t(std::min(longest, frames_.size()));
    std::partial_sort(frames_.begin(), end, frames_.end(), [](const Frame& a, const Frame& b) {
        // Frames that begin a room go behind all others, whatever they took; within each group the
        // longest comes first.
        return a.isFirst != b.isFirst ? b.isFirst : a.time > b.time;
    });
    for (auto frame = frames_.begin(); frame != end; ++frame)
        std::printf("%6.1f ms  frame %5d  %-24s %3.0f%% of the picture changed\n", frame->time, frame->number,
                    frame->scene.c_str(), 100 * frame->changed);
}
