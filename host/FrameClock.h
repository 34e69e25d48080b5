#pragma once

#include <functional>
#include <utility>

#include "stage/Stage.h"

// Tells when the stage's frames are due, and lets them run. Any clock will do that counts seconds.
class FrameClock {
  public:
    static constexpr double pictureTime = 1 / 60.0;  // seconds: more pictures than this nobody sees

    explicit FrameClock(std::function<double()> time) : time_(std::move(time)) {}

    void start() { last_ = time_(); }
    double next(const stage::Stage& stage) const { return last_ + 1 / stage.frameRate(); }

    // Advances the stage as often as is due, while `goesOn`; tells whether it did. The rate may change in any
    // frame. When frames are slow, input and pictures get their turn between them.
    bool run(stage::Stage& stage, const std::function<bool()>& goesOn) {
        constexpr double lostTime = 0.25;  // a computer that is too slow, or was asleep, doesn't catch up
        const double start = time_();
        if (start > next(stage) + lostTime) last_ = start - 1 / stage.frameRate();
        double now = start;
        bool ran = false;
        while (goesOn() && now >= next(stage) && now <= start + pictureTime) {
            last_ = next(stage);
            stage.advance();
            now = time_();
            ran = true;
        }
        return ran;
    }

  private:
    std::function<double()> time_;
    double last_ = 0;  // when the last frame was due
};
