#pragma once

#include <cstdint>

namespace sound {

// Random numbers from -1 to 1, the same in every run and on every machine.
class Noise {
  public:
    explicit Noise(uint32_t seed) : state_(seed * 2654435761u ^ 0x9e3779b9u) {
        if (state_ == 0) state_ = 1;
        for (int i = 0; i < 4; ++i) next();
    }
    double next() {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return static_cast<double>(state_) / 2147483648.0 - 1;
    }

  private:
    uint32_t state_;
};

// A value that wanders smoothly between -1 and 1, reaching a new aim `hertz` times a second.
class Drift {
  public:
    Drift(double hertz, double rate, uint32_t seed)
        : step_(hertz / rate), noise_(seed), from_(noise_.next()), to_(noise_.next()) {}
    double next() {
        at_ += step_;
        if (at_ >= 1) {
            at_ -= 1;
            from_ = to_;
            to_ = noise_.next();
        }
        return from_ + (to_ - from_) * at_ * at_ * (3 - 2 * at_);
    }

  private:
    double step_, at_ = 0;
    Noise noise_;
    double from_, to_;
};

}  // namespace sound
