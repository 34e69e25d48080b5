#pragma once

#include <functional>
#include <string_view>

#include "stage/Ref.h"

namespace stage {

// One sound that plays, as the host's mixer sees it. Handles count up from 1; 0 is none.
class SoundOutput {
  public:
    virtual ~SoundOutput() = default;
    virtual bool present() const = 0;  // false: no device; the stage then keeps the time itself
    // Plays `name` from `start` seconds, `times` in all. Every later round begins at 0.
    virtual int play(std::string_view name, double start, int times, double volume) = 0;
    virtual void stop(int handle) = 0;
    virtual void setVolume(int handle, double volume) = 0;
    virtual bool playing(int handle) const = 0;
    virtual double position(int handle) const = 0;  // seconds into the present round
};

// A sound that was started. It ends by itself after its last round, and then tells `onEnd`; not on stop().
class Channel : public Counted {
  public:
    virtual double position() const = 0;  // seconds
    virtual void stop() = 0;
    virtual bool playing() const = 0;
    std::function<void()> onEnd;
};

}  // namespace stage
