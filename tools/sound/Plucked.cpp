/*
 * Plays a plucked string by the Karplus-Strong method. A buffer about one period long is filled
 * with the first shape of the wave and then read round and round, and each sample is written back
 * a little duller and weaker. Before that, the delay and loss of the filters in the loop are
 * worked out, so that pitch and ringing time come out as wanted. Body resonances and the noise of
 * the finger are added only to the output and never enter the loop.
 */
#include "tools/sound/Plucked.h"

#include <algorithm>
#include <cmath>
#include <complex>

#include "tools/sound/Filters.h"
#include "tools/sound/Noise.h"

namespace sound {
namespace {

// What runs round in the string at first: the harmonics of a string plucked at a fifth of its length.
std::vector<double> firstRound(const Stroke& stroke, size_t length, Noise& noise) {
    std::vector<double> wave(length);
    // How fast the harmonics fall off: brighter or harder strokes make it smaller and keep more
    // highs. A bright of 0.5 and a force of 1 give 1.55.
    double steep = 2.3 - 1.1 * stroke.bright - 0.2 * std::min(stroke.force, 2.0);
    double place = 0.2 + 0.02 * noise.next();
    // Stopping at 0.4 of the rate keeps the harmonics below half of it, above which they would
    // fold back as false tones.
    for (int n = 1; n <= 40 && n * stroke.hertz < 0.4 * stroke.rate; ++n) {
        double level = std::sin(std::numbers::pi * n * place) / std::pow(n, steep) * (1 + 0.1 * noise.next());
        double phase = 0.4 * noise.next() * n;
        for (size_t i = 0; i < length; ++i)
            wave[i] +=
                level * std::sin(twoPi * n * static_cast<double>(i) / static_cast<double>(length) + phase);
    }
    return wave;
}

}  // namespace

std::vector<float> playString(const Stroke& stroke) {
    Noise noise(stroke.seed);
    const double rate = stroke.rate, w = twoPi * stroke.hertz / rate;
    const double seconds = 2.6 * stroke.ring * std::pow(196 / stroke.hertz, 0.45);

    // Each round loses some of its highs and a little of everything. What the filter and the all-pass delay
    // counts as length of string, so that the note is in tune.
    const double dull = (0.42 - 0.35 * stroke.bright) * std::min(1.0, 150 / stroke.hertz);
    // The damping filter's answer at the note's own frequency: its angle is negative, which makes
    // the period below shorter, and its size is the loss in each round.
    std::complex<double> damping = (1 - dull) / (1.0 - dull * std::polar(1.0, -w));
    double period = rate / stroke.hertz + std::arg(damping) / w;
    // Leaves the all-pass a rest between 0.5 and 1.5 samples: a period of 121.9 splits into 121
    // and 0.9.
    double whole = std::max(1.0, std::floor(period - 0.5)), rest = period - whole;
    double allPass = std::sin((1 - rest) * w / 2) / std::sin((1 + rest) * w / 2);
    // The string falls by 60 dB in `seconds`, spread over seconds * hertz rounds. What the filter
    // already takes is divided out, and the cap keeps the loop below 1 so that it dies away.
    double keep = std::min(0.9998, std::pow(10, -3 / (seconds * stroke.hertz)) / std::abs(damping));

    std::vector<double> string = firstRound(stroke, static_cast<size_t>(whole), noise);
    std::vector<float> out(static_cast<size_t>(seconds * 1.15 * rate));
    Filter bodyLow = Filter::bandPass(110, rate, 2), bodyHigh = Filter::bandPass(235, rate, 2.5);
    Filter finger = Filter::bandPass(1300, rate, 0.7);
    double dulled = 0, before = 0, passed = 0, fingerLevel = 0.12 * stroke.force;
    size_t at = 0;
    const double start = 0.0015 * rate;
    for (size_t i = 0; i < out.size(); ++i) {
        double now = string[at];
        dulled += (1 - dull) * (now - dulled);
        // On the right, passed and before still hold the values of the last sample, so before may
        // be replaced only afterwards.
        passed = allPass * (dulled - passed) + before;
        before = dulled;
        string[at] = keep * passed;
        at = at + 1 == string.size() ? 0 : at + 1;
        double tone = (now + 0.5 * bodyLow.next(now) + 0.6 * bodyHigh.next(now)) *
                      std::min(1.0, static_cast<double>(i) / start);
        if (fingerLevel > 1e-5) {
            tone += fingerLevel * finger.next(noise.next());
            // Falls to about a thousandth in 20 ms, since e to the power of -6.91 is 0.001.
            fingerLevel *= 1 - 6.91 / (0.02 * rate);
        }
        out[i] = static_cast<float>(0.5 * stroke.force * tone);
    }
    return out;
}

}  // namespace sound
