#pragma once

#include <algorithm>
#include <utility>

#include "host/DoubleTap.h"
#include "stage/Reach.h"
#include "stage/Stage.h"

// The mouse or finger of a host, as the stage sees it. Beside the stage there is nothing to point at, though
// clips may be parked there. A drag stops at the edge, and may leave the window and come back.
class StagePointer {
  public:
    void move(stage::Stage& stage, stage::Point point) {
        constexpr double right = stage::Stage::width - 0.01, bottom = stage::Stage::height - 0.01;
        const stage::Point within{std::clamp(point.x + beside_.x, 0.0, right),
                                  std::clamp(point.y + beside_.y, 0.0, bottom)};
        if (pressed_ || within == point) {
            inside_ = true;
            stage.pointerMoved(within);
        } else {
            leave(stage);
        }
    }
    // Both tell whether the stage has heard of it. A finger reaches what it has missed by a little.
    bool press(stage::Stage& stage, double steadySeconds, double reach = 0) {
        if (!inside_) return false;
        const stage::Point finger = stage.pointer(), meant = stage::meantBy(stage, finger, reach);
        if (!doubleTap_.counts(stage, meant, steadySeconds)) return false;
        beside_ = {meant.x - finger.x, meant.y - finger.y};
        stage.pointerMoved(meant);
        pressed_ = true;
        stage.pointerPressed();
        return true;
    }
    bool release(stage::Stage& stage) {
        if (!std::exchange(pressed_, false)) return false;
        beside_ = {};
        stage.pointerReleased();
        return true;
    }
    void leave(stage::Stage& stage) {
        if (!pressed_ && std::exchange(inside_, false)) stage.pointerLeft();
    }
    bool inside() const { return inside_; }

  private:
    DoubleTap doubleTap_;
    stage::Point beside_;  // from the finger to what it means, while it is pressed
    bool inside_ = false, pressed_ = false;
};
