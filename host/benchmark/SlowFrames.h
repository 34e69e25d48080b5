#pragma once

#include <string>
#include <vector>

#include "host/paint/Painter.h"
#include "stage/Stage.h"

// Paints each frame of a game that plays by itself, as a window would show it, and finds those at which a
// player sees it stutter.
class SlowFrames {
  public:
    SlowFrames();
    void look(stage::Stage& stage);  // after each frame
    void print();

  private:
    struct Frame {
        double time;  // milliseconds of an ordinary core
        int number;
        std::string scene;
        bool isFirst;    // in its scene
        double changed;  // part of the picture
    };
    paint::Painter painter_;
    std::vector<Frame> frames_;
    double unit_ = 1, last_ = 0;  // milliseconds
};
