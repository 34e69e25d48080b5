#pragma once

#include <functional>
#include <string>

#include "host/headless/HeadlessHost.h"
#include "host/paint/Painter.h"

// The game, painted as a window would show it, in one room after the other. The hero walks to and fro, and
// whoever lives there does what he does.
class PlayedRoom {
  public:
    explicit PlayedRoom(const stage::Movie& movie) : movie_(movie) {}

    void setSize(int width, int height);   // in pixels
    void showTitle();                      // up to its first picture
    bool enter(const std::string& scene);  // a new game begins there; false: it doesn't

    // The median times of a frame in milliseconds: of the game alone, and with the picture. Frames in which
    // nothing changes don't count, unless there are no others.
    struct Times {
        double game = 0, all = 0;
    };
    Times walk(int frames);
    Times zoom(int frames);
    Times stand(int frames);  // and nothing moves any more

  private:
    Times time(int frames, const std::function<void(int frame)>& move);

    const stage::Movie& movie_;
    HeadlessHost host_;
    paint::Painter painter_;
};
