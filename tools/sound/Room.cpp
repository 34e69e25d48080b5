/*
 * Makes reverberation from a network of delay lines. Each call takes one stereo sample, removes
 * its low end, smears it through two all-pass stages a side, and feeds it into lines that also
 * receive each other's output. The lines keep their state between calls, so a room serves one run
 * of sound and has to be called once per sample, in order.
 */
#include "tools/sound/Room.h"

#include <algorithm>
#include <cmath>

namespace sound {

Room::Room(double seconds, double rate)
    : noRumbleLeft_(Filter::highPass(140, rate)), noRumbleRight_(Filter::highPass(140, rate)) {
    constexpr double delayMs[lines] = {29.7, 34.1, 38.9, 43.7, 49.3, 55.9, 61.3, 68.9};
    constexpr double spreadMs[4] = {4.7, 7.9, 5.3, 8.9};
    seconds = std::max(seconds, 0.05);
    // Longer reverberation means a larger room: 1.6 seconds give the listed delays, 0.4 seconds
    // half of them.
    const double size = std::clamp(std::sqrt(seconds / 1.6), 0.25, 1.5);
    for (size_t i = 0; i < lines; ++i) {
        double length = delayMs[i] / 1000 * size;
        delays_[i].samples.resize(static_cast<size_t>(length * rate));
        // A longer line loses more on each pass, so all fall by 60 dB in the same time. The 29.7
        // ms line keeps about 0.88 per pass at 1.6 seconds.
        delays_[i].keep = std::pow(10, -3 * length / seconds);
    }
    for (size_t i = 0; i < 4; ++i)
        spreads_[i].samples.resize(static_cast<size_t>(spreadMs[i] / 1000 * size * rate) + 1);
}

double Room::Spread::next(double in) {
    double old = samples[at], kept = in - 0.6 * old;
    samples[at] = static_cast<float>(kept);
    at = at + 1 == samples.size() ? 0 : at + 1;
    return old + 0.6 * kept;
}

std::pair<double, double> Room::next(double left, double right) {
    left = spreads_[1].next(spreads_[0].next(noRumbleLeft_.next(left)));
    right = spreads_[3].next(spreads_[2].next(noRumbleRight_.next(right)));

    std::array<double, lines> back;
    // All lines are read before any is written, because each one's new input needs the sum.
    double sum = 0;
    for (size_t i = 0; i < lines; ++i) {
        Line& line = delays_[i];
        line.dulled += 0.62 * (line.samples[line.at] - line.dulled);
        back[i] = line.keep * line.dulled;
        sum += back[i];
    }
    // Taking a quarter of the sum from each line mixes them without changing their total energy,
    // so only keep and the dulling make the sound die.
    const double shared = 2 * sum / lines;
    double outLeft = 0, outRight = 0;
    for (size_t i = 0; i < lines; ++i) {
        Line& line = delays_[i];
        (i % 2 ? outRight : outLeft) += (i % 4 < 2 ? 1 : -1) * back[i];
        line.samples[line.at] = static_cast<float>(back[i] - shared + 0.5 * (i % 2 ? right : left));
        line.at = line.at + 1 == line.samples.size() ? 0 : line.at + 1;
    }
    return {outLeft, outRight};
}

}  // namespace sound
