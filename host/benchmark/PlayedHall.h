#pragma once

#include <functional>

#include "host/headless/HeadlessHost.h"
#include "host/paint/Painter.h"

double workedMilliseconds();  // by this thread, so that other programs on the machine don't count

// The game in the first hall, painted large: the villain waves, the hero goes where he is sent.
class PlayedHall {
  public:
    explicit PlayedHall(const stage::Movie& movie);      // up to the first picture, the title
    bool enter();                                        // false: the game doesn't get there
    double loadingTime() const { return loadingTime_; }  // of the rooms, without pictures

    void walk(int frame);  // to and fro
    void grow(int frame);
    void zoom(int frame);
    void freeze();

    // The median times of a frame in milliseconds: of the game alone, and with the picture.
    struct Times {
        double game = 0, all = 0;
    };
    Times time(int frames, const std::function<void(int frame)>& move);

  private:
    void paint() { painter_.paint(host_.stage().draw()); }

    HeadlessHost host_;
    paint::Painter painter_;
    stage::Ref<stage::Clip> hall_, hero_;
    double loadingTime_ = 0;
};
