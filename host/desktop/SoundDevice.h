#pragma once

#include <SDL_audio.h>

#include <memory>

#include "host/sound/Mixer.h"

// The machine's loudspeakers. Without any, `mixer` is null and the game runs silently.
class SoundDevice {
  public:
    explicit SoundDevice(const stage::Movie& movie);
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    SoundDevice& operator=(const SoundDevice&) = delete;

    Mixer* mixer() const { return mixer_.get(); }

  private:
    SDL_AudioDeviceID device_ = 0;
    std::unique_ptr<Mixer> mixer_;
};
