#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>

#include "host/sound/Reel.h"
#include "stage/Movie.h"

// Plays the movie's sounds into one stereo stream. `mix` runs on the sound device's thread, all else on the
// game's.
class Mixer {
  public:
    Mixer(const stage::Movie& movie, int rate) : movie_(movie), rate_(rate) {}

    // As stage::SoundOutput has them.
    int play(std::string_view name, double start, int times, double volume);
    void stop(int handle);
    void setVolume(int handle, double volume);
    bool playing(int handle) const;
    double position(int handle) const;

    void mix(float* stereo, int frames);

  private:
    struct Voice {
        Reel reel;
        double start;   // of the first round, in seconds
        double length;  // of a whole round
        float volume;
        float heard;          // the volume follows within moments, so that nothing clicks
        long played = 0;      // frames
        bool leaves = false;  // stopped: ends as soon as it can't be heard
    };
    std::unique_ptr<Tape> open(std::string_view name, const stage::SoundData& sound);
    bool add(Voice& voice, float* stereo, int frames);  // false when it has ended

    const stage::Movie& movie_;
    const int rate_;
    std::map<std::string, std::shared_ptr<const Decoded>, std::less<>> effects_;
    mutable std::mutex voicesTurn_;
    std::map<int, Voice> voices_;
    int lastHandle_ = 0;
};
