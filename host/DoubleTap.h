#pragma once

#include <cmath>

#include "stage/Stage.h"

// The second tap of a double tap isn't for what the first one has brought under the finger, such as the exit
// of the next room or a button of the next page. On a button that stays, as on a keypad, two taps are two.
class DoubleTap {
  public:
    // Asked once a press, with the time in seconds. False: nobody is to hear of this tap.
    bool counts(const stage::Stage& stage, stage::Point point, double time) {
        constexpr double longest = 0.45, sameFinger = 40;
        const bool isSecond =
            time - time_ < longest && std::hypot(point.x - point_.x, point.y - point_.y) < sameFinger;
        if (isSecond && stage.clipAt(point_) != on_) return false;
        on_ = stage.clipAt(point);
        point_ = point;
        time_ = time;
        return true;
    }

  private:
    stage::Ref<stage::Clip> on_;  // null when the last tap hit nothing
    stage::Point point_;
    double time_ = -1;
};
