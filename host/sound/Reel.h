#pragma once

#include <memory>
#include <vector>

#include "host/sound/Tape.h"

// A sound on its way to the loudspeaker, at the rate that this one wants: its rounds follow one another
// without a gap, in whatever pieces they are read.
class Reel {
  public:
    Reel(std::unique_ptr<Tape> tape, double startSeconds, int rounds, int rate);

    int channels() const { return tape_->channels(); }
    int read(float* samples, int frames);  // how many there were; fewer at the end only

  private:
    int framesAhead() const { return int(samples_.size()) / channels() - next_; }
    bool fetch();

    std::unique_ptr<Tape> tape_;
    int rounds_;                  // still to be read, the present one included
    int from_, to_;               // the two rates, without what divides both
    int reach_;                   // frames of the tape on each side that a new one is made of
    std::vector<float> weights_;  // of these, for each place between two of the tape's frames
    std::vector<float> samples_;  // of the tape, as far as they are needed
    int next_ = 0;                // the first of those that the next frame is made of
    int place_ = 0;               // where it lies between two, in steps of 1 / to_
};
