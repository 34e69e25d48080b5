#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

// One sound to be read from anywhere to its end. Channels are interleaved, positions count from 0.
class Tape {
  public:
    virtual ~Tape() = default;
    virtual int rate() const = 0;  // samples a second
    virtual int channels() const = 0;
    virtual void seek(double seconds) = 0;
    virtual int read(float* samples, int frames) = 0;  // how many there were; 0 at the end
};

// Decodes while it plays, for music. The bytes outlive it. Null when they are no sound.
std::unique_ptr<Tape> openStream(std::span<const uint8_t> ogg);

// Decoded in one go, for effects, and then played as often as one likes.
struct Decoded {
    int rate, channels;
    std::vector<float> samples;
};
std::shared_ptr<const Decoded> decode(std::span<const uint8_t> ogg);
std::unique_ptr<Tape> openDecoded(std::shared_ptr<const Decoded> sound);
