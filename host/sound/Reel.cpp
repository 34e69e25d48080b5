#include "host/sound/Reel.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

namespace {

constexpr int lobes = 16;  // of the wave that joins the tape's samples, on each side

// That wave, and how it fades out
double wave(double x) {
    if (std::abs(x) >= lobes) return 0;
    const double turn = std::numbers::pi * x, fade = std::cos(turn / lobes / 2);
    return x == 0 ? 1 : std::sin(turn) / turn * fade * fade;
}

}  // namespace

Reel::Reel(std::unique_ptr<Tape> tape, double startSeconds, int rounds, int rate)
    : tape_(std::move(tape)),
      rounds_(std::max(rounds, 1)),
      from_(tape_->rate() / std::gcd(tape_->rate(), rate)),
      to_(rate / std::gcd(tape_->rate(), rate)) {
    if (startSeconds > 0) tape_->seek(startSeconds);
    const double width = std::max(1.0, double(from_) / to_);  // a lower rate can't have the highest notes
    reach_ = from_ == to_ ? 0 : int(std::ceil(lobes * width));
    for (int place = 0; place < to_; ++place)
        for (int i = -reach_; i <= reach_; ++i)
            weights_.push_back(float(wave((i - double(place) / to_) / width) / width));
    samples_.resize(size_t(reach_ * channels()));  // silence before the first
}

// False at the end
bool Reel::fetch() {
    constexpr int most = 4096;  // frames
    const size_t width = size_t(channels());
    samples_.erase(samples_.begin(), samples_.begin() + std::ptrdiff_t(size_t(next_) * width));
    next_ = 0;
    const size_t had = samples_.size();
    samples_.resize(had + most * width);
    int count = 0;
    for (bool again = false; rounds_ > 0; again = true) {
        count = tape_->read(&samples_[had], most);
        if (count > 0) break;
        if (--rounds_ == 0)
            count = reach_;  // silence after the last
        else if (again)
            rounds_ = 0;  // a tape on which there is nothing
        else
            tape_->seek(0);
    }
    samples_.resize(had + size_t(count) * width);
    return count > 0;
}

int Reel::read(float* samples, int frames) {
    const int width = channels(), taps = 2 * reach_ + 1;
    for (int made = 0; made < frames; ++made) {
        while (framesAhead() < taps)
            if (!fetch()) return made;
        const float *weight = &weights_[size_t(place_ * taps)], *from = &samples_[size_t(next_ * width)];
        for (int channel = 0; channel < width; ++channel) {
            float sum = 0;
            for (int i = 0; i < taps; ++i) sum += weight[i] * from[i * width + channel];
            *samples++ = sum;
        }
        place_ += from_;
        next_ += place_ / to_;
        place_ %= to_;
    }
    return frames;
}
