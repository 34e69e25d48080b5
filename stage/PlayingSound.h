#pragma once

#include <string_view>

#include "stage/Sound.h"

namespace stage {

// A sound that was started. With a device, that knows how far the sound is; without one, frames count as
// time.
class PlayingSound final : public Channel {
  public:
    PlayingSound(SoundOutput* output, std::string_view name, double length, double start, int times,
                 double volume, double commonVolume, bool effect);

    double position() const override { return output_ ? output_->position(handle_) : at_; }
    bool playing() const override { return playing_; }
    void stop() override;
    void setCommonVolume(double volume);  // of everything that the stage plays, or of its effects
    bool isEffect() const { return effect_; }

    void advance(double seconds);  // tells the end when it has come

  private:
    double length_, at_;
    int rounds_;  // still to play, the present one included
    double volume_;
    bool effect_;
    SoundOutput* output_ = nullptr;
    int handle_ = 0;
    bool playing_ = true;
};

}  // namespace stage
