#pragma once

#include <algorithm>
#include <utility>

#include "host/DoubleTap.h"
#include "stage/Stage.h"

// The mouse or finger of a host, as the stage sees it. Beside the stage there is nothing to point at, though
// clips may be parked there. A drag stops at the edge, and may leave the window and come back.
class StagePointer {
  public:
    void move(stage::Stage& stage, stage::Point point) {
        constexpr double right = stage::Stage::width - 0.01, bottom = stage::Stage::height - 0.01;
        const stage::Point within{std::clamp(point.x, 0.0, right), std::clamp(point.y, 0.0, bottom)};
        if (pressed_ || within == point) {
            inside_ = true;
            stage.pointerMoved(within);
        } else {
            leave(stage);
        }
    }
    // Both tell whether the stage has heard of it.
    bool press(stage::Stage& stage, double steadySeconds) {
        if (!inside_ || !doubleTap_.counts(stage, stage.pointer(), steadySeconds)) return false;
        pressed_ = true;
        stage.pointerPressed();
        return true;
    }
    bool release(stage::Stage& stage) {
        if (!std::exchange(pressed_, false)) return false;
        stage.pointerReleased();
        return true;
    }
    void leave(stage::Stage& stage) {
        if (!pressed_ && std::exchange(inside_, false)) stage.pointerLeft();
    }
    bool inside() const { return inside_; }

  private:
    DoubleTap doubleTap_;
    bool inside_ = false, pressed_ = false;
};
