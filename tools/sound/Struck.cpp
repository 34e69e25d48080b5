/*
 * Makes the sound of struck things as a sum of dying sine tones and a short burst of filtered
 * noise. Each play function holds a table of tones and a few numbers and hands them with the
 * stroke to strike(), which does the common work; playDrum() alone treats the samples afterwards.
 * strike() adds up the tones, fades their beginning in and adds the noise last, so that the knock
 * keeps its sharp start. Nothing is kept from one call to the next.
 */
#include "tools/sound/Struck.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "tools/sound/Filters.h"
#include "tools/sound/Noise.h"

namespace sound {
namespace {

struct Mode {
    double ratio;  // to the note's pitch
    double level;
    double seconds;  // until it is 60 dB softer, for middle c
};

struct Knock {
    double level, hertz, seconds;
};

struct Body {
    std::span<const Mode> modes;
    Knock knock;
    double contact;        // seconds in which the hammer lets go; long is soft
    double bend = 0;       // half tones that it starts too high
    double shorter = 0.5;  // how much faster high notes die: 0 not, 1 twice as fast an octave up
};

std::vector<float> strike(const Stroke& stroke, const Body& body) {
    Noise noise(stroke.seed);
    const double rate = stroke.rate;
    // With shorter = 0.5, a note an octave above middle c rings 0.71 times as long, one an octave
    // below 1.41 times.
    const double ring = stroke.ring * std::pow(261.6 / stroke.hertz, body.shorter);
    double longest = body.knock.seconds;
    for (const Mode& mode : body.modes) longest = std::max(longest, mode.seconds * ring);
    // A tenth more than the time to -60 dB, so that a tone is cut off at -66 dB. Tones that are
    // left out below count here too.
    std::vector<float> out(static_cast<size_t>((longest * 1.1 + 0.01) * rate));

    for (const Mode& mode : body.modes) {
        // Each tone draws from the noise here and, unless it is left out, again for its phase; the
        // knock goes on with the same noise. Another order of draws changes how a seed sounds.
        double hertz = stroke.hertz * mode.ratio * (1 + 0.0004 * noise.next());
        // Tones above half the rate would fold back as false low ones. At a rate of 24000, all
        // above 10080 Hz are left out.
        if (hertz > 0.42 * rate) continue;
        // A soft or dull stroke wakes the high tones less.
        double height = std::log2(std::max(1.0, mode.ratio));
        // Two octaves up, height is 2: half the force leaves 0.35 of the level, but 0.5 of the
        // lowest tone's. A bright of 0.5 changes nothing; 1 makes a tone one octave up 2.8 times
        // as strong.
        double level = mode.level * std::pow(stroke.force, 1 + 0.25 * height) *
                       std::exp2((stroke.bright - 0.5) * 3 * height);
        double seconds = mode.seconds * ring;
        size_t count = std::min(out.size(), static_cast<size_t>(seconds * 1.1 * rate));
        // e to the power of -6.91 is 0.001, or -60 dB; multiplied in at each sample, it gets there
        // after just these seconds.
        double fall = std::exp(-6.91 / (seconds * rate));
        double phase = 0.05 * noise.next(), step = twoPi * hertz / rate;
        if (body.bend == 0) {
            // A turning pointer gives the sine without asking for one.
            double re = std::cos(phase), im = std::sin(phase), turnRe = fall * std::cos(step),
                   turnIm = fall * std::sin(step);
            for (size_t i = 0; i < count; ++i) {
                out[i] += static_cast<float>(level * im);
                // The new im still needs the old re, so the new re waits here. The turn contains
                // the fall, so the pointer shrinks as it goes.
                double next = re * turnRe - im * turnIm;
                im = re * turnIm + im * turnRe;
                re = next;
            }
        } else {
            for (size_t i = 0; i < count; ++i, level *= fall) {
                out[i] += static_cast<float>(level * std::sin(phase));
                // The step changes with each sample, so no fixed turn would do. A bend of 7 starts
                // at 1.5 times the pitch and is down to 1.16 times after 25 ms.
                phase +=
                    step * std::exp2(body.bend / 12 * std::exp(-static_cast<double>(i) / (0.025 * rate)));
            }
        }
    }

    // The fade rises along half a cosine from 0 to 1. With a contact of 0 samples the loop doesn't
    // run, so nothing is divided by zero.
    size_t contact = static_cast<size_t>(body.contact * stroke.attack * rate);
    for (size_t i = 0; i < std::min(contact, out.size()); ++i)
        out[i] *= static_cast<float>(
            0.5 - 0.5 * std::cos(std::numbers::pi * static_cast<double>(i) / static_cast<double>(contact)));

    Filter colour = Filter::bandPass(body.knock.hertz * std::exp2(stroke.bright - 0.5), rate, 0.8);
    double level = body.knock.level * stroke.force, fall = std::exp(-6.91 / (body.knock.seconds * rate));
    for (size_t i = 0; i < std::min(out.size(), static_cast<size_t>(body.knock.seconds * 1.1 * rate));
         ++i, level *= fall)
        out[i] += static_cast<float>(level * colour.next(noise.next()));
    return out;
}

}  // namespace

std::vector<float> playMusicBox(const Stroke& stroke) {
    // A steel tine on a wooden box; a second, nearly equal tone makes it shimmer.
    static constexpr Mode modes[] = {{1, 0.5, 1.9},      {1.0017, 0.24, 2.3}, {2.003, 0.09, 0.9},
                                     {3.01, 0.035, 0.5}, {5.42, 0.05, 0.22},  {6.27, 0.06, 0.14},
                                     {9.8, 0.015, 0.06}};
    return strike(stroke, {modes, {0.25, 2600, 0.018}, 0.0008, 0, 0.45});
}

std::vector<float> playCelesta(const Stroke& stroke) {
    static constexpr Mode modes[] = {
        {1, 0.6, 2.2}, {1.0009, 0.2, 2.6}, {2.76, 0.06, 0.5}, {4.01, 0.05, 0.45}, {5.4, 0.02, 0.2}};
    return strike(stroke, {modes, {0.12, 900, 0.03}, 0.003, 0, 0.4});
}

std::vector<float> playMarimba(const Stroke& stroke) {
    static constexpr Mode modes[] = {{1, 0.8, 0.95}, {3.98, 0.16, 0.3}, {9.9, 0.03, 0.08}};
    return strike(stroke, {modes, {0.5, 420, 0.035}, 0.0025, 0, 0.6});
}

std::vector<float> playBass(const Stroke& stroke) {
    static constexpr Mode modes[] = {{1, 0.7, 1.5},     {2.001, 0.42, 1.0}, {3.004, 0.2, 0.7},
                                     {4.01, 0.1, 0.45}, {5.02, 0.05, 0.3},  {6.03, 0.025, 0.2}};
    return strike(stroke, {modes, {0.35, 240, 0.05}, 0.006, 0, 0.25});
}

std::vector<float> playBowl(const Stroke& stroke) {
    // Glass and metal that somebody strokes in another room.
    static constexpr Mode modes[] = {{1, 0.4, 5.5},    {1.0024, 0.35, 5}, {2.71, 0.13, 3.2},
                                     {2.718, 0.11, 3}, {5.12, 0.03, 1.4}, {5.135, 0.025, 1.2}};
    // The knock has level 0 and adds nothing; the long contact lets the tones swell instead of
    // start.
    return strike(stroke, {modes, {0, 500, 0.01}, 0.12, 0, 0.3});
}

std::vector<float> playBlock(const Stroke& stroke) {
    static constexpr Mode modes[] = {
        {1, 0.8, 0.13}, {1.51, 0.35, 0.09}, {2.44, 0.2, 0.05}, {3.6, 0.08, 0.03}};
    return strike(stroke, {modes, {0.7, 1500, 0.012}, 0.0004, 0, 0.2});
}

std::vector<float> playDrum(const Stroke& stroke) {
    static constexpr Mode modes[] = {{1, 1, 0.5}, {1.59, 0.3, 0.28}, {2.14, 0.15, 0.2}, {2.65, 0.08, 0.14}};
    std::vector<float> out = strike(stroke, {modes, {0.9, 300, 0.07}, 0.002, 7, 0.2});
    // Soft samples become 1.25 times as loud, and none gets beyond 0.625.
    for (float& sample : out)
        sample = std::tanh(2 * sample) / 1.6f;  // overtones, for speakers without a bass
    return out;
}

std::vector<float> playMetal(const Stroke& stroke) {
    // A pan, a bucket, a lid.
    static constexpr Mode modes[] = {{1, 0.4, 0.7},     {1.73, 0.35, 0.8}, {2.31, 0.3, 0.6},
                                     {3.14, 0.25, 0.5}, {4.22, 0.2, 0.4},  {5.6, 0.15, 0.3},
                                     {7.13, 0.1, 0.22}, {8.7, 0.06, 0.15}};
    // The small bend starts the tones 1.7 % too high.
    return strike(stroke, {modes, {0.8, 2200, 0.02}, 0.0003, 0.3, 0.3});
}

}  // namespace sound
