#pragma once

#include <array>
#include <utility>
#include <vector>

#include "tools/sound/Filters.h"

namespace sound {

// What a room with plastered walls gives back: eight delays that feed each other and lose their highs first.
class Room {
  public:
    Room(double seconds, double rate);
    std::pair<double, double> next(double left, double right);

  private:
    static constexpr size_t lines = 8;
    struct Line {
        std::vector<float> samples;
        size_t at = 0;
        double keep = 0, dulled = 0;
    };
    struct Spread {  // makes one knock many, without a colour of its own
        std::vector<float> samples;
        size_t at = 0;
        double next(double in);
    };
    std::array<Line, lines> delays_;
    std::array<Spread, 4> spreads_;
    Filter noRumbleLeft_, noRumbleRight_;
};

}  // namespace sound
