/*
 * Makes six sounds out of noise, knocks or a buzzing tone, each as one channel of samples. The
 * functions share one plan: size the buffer from the stroke, then run through it once, sending a
 * raw source through band-pass filters and shaping it with a loudness curve worked out from the
 * time t. Filters, drifts and phases carry their state from one sample to the next, so samples
 * have to be made in order. What is random comes from the stroke's seed, so the same stroke sounds
 * the same again.
 */
#include "tools/sound/Noisy.h"

#include <algorithm>
#include <cmath>

#include "tools/sound/Filters.h"
#include "tools/sound/Noise.h"

namespace sound {
namespace {

constexpr size_t block = 16;  // samples between two looks at a moving filter

// Glides by equal ratios, not equal steps, as the ear hears pitch: from 200 to 800 Hz the halfway
// point is 400. After the stroke's end the clamp holds the last pitch, which the tails of some
// sounds need.
double along(const Stroke& stroke, double t) {
    double way = std::clamp(t / stroke.seconds, 0.0, 1.0);
    return stroke.hertz * std::pow(stroke.hertzTo / stroke.hertz, way);
}

// A band of noise is the wider, and so the louder, the higher it lies.
double evened(double hertz) { return std::sqrt(1000 / hertz); }

size_t samples(double seconds, double rate) { return static_cast<size_t>(seconds * rate); }

}  // namespace

std::vector<float> playBrush(const Stroke& stroke) {
    // A tap of wires on a skin that slides a little while it is held.
    Noise noise(stroke.seed);
    Filter wires = Filter::bandPass(stroke.hertz, stroke.rate, 0.6),
           skin = Filter::bandPass(210, stroke.rate, 1.5);
    // The held time is kept between 0.06 and 0.6 seconds before ring stretches it. A stroke of 2
    // seconds with a ring of 1 gives 0.6, and so 0.95 seconds of samples, by whose end the slide
    // has died away without a fade.
    double length = std::max(0.06, std::min(stroke.seconds, 0.6)) * stroke.ring;
    std::vector<float> out(samples(length * 1.5 + 0.05, stroke.rate));
    for (size_t i = 0; i < out.size(); ++i) {
        double t = static_cast<double>(i) / stroke.rate, rough = noise.next();
        // The tap falls to about a third in 18 ms while the slide needs 30 ms to rise, so the one
        // hands over to the other.
        double tap = std::exp(-t / 0.018), slide = 0.35 * std::min(1.0, t / 0.03) * std::exp(-5 * t / length);
        // The ramp over the first 2 ms keeps the sound from starting with a click.
        out[i] = static_cast<float>(stroke.force * std::min(1.0, t / 0.002) *
                                    (1.6 * (tap + slide) * wires.next(rough) + 1.2 * tap * skin.next(rough)));
    }
    return out;
}

std::vector<float> playBreath(const Stroke& stroke) {
    // A whoosh: swells to its middle, and its colour glides.
    Noise noise(stroke.seed);
    // Two equal filters in a row weaken what lies beside the pitch by twice as many decibels as
    // one.
    Filter one = Filter::bandPass(stroke.hertz, stroke.rate, 1.1), two = one;
    std::vector<float> out(samples(stroke.seconds, stroke.rate));
    // Neither 0 nor 1 may come out here, since the swell divides by top and by 1 - top.
    const double top = std::clamp(0.45 * stroke.attack, 0.02, 0.95);  // where in the note it is loudest
    for (size_t i = 0; i < out.size(); ++i) {
        double t = static_cast<double>(i) / stroke.rate, way = t / stroke.seconds;
        // New coefficients cost far more than a sample, so they are worked out once a block. The
        // first time is at i = 0, before any sound has passed through.
        if (i % block == 0) {
            Filter moved = Filter::bandPass(along(stroke, t), stroke.rate, 0.6 + 1.4 * stroke.bright);
            one.reshape(moved), two.reshape(moved);
        }
        // Rises in a straight line to 1 at top and falls back to 0, and is squared below for a
        // softer start and end. With top at 0.45, a quarter of the full level is reached at 0.225
        // of the way.
        double swell = way < top ? way / top : (1 - way) / (1 - top);
        out[i] = static_cast<float>(3 * stroke.force * evened(along(stroke, t)) * swell * swell *
                                    two.next(one.next(noise.next())));
    }
    return out;
}

std::vector<float> playWind(const Stroke& stroke) {
    // Air that finds a gap somewhere in the building.
    Noise noise(stroke.seed);
    // The seeds differ so that pitch, strength and the noise itself wander independently.
    Drift height(0.45, stroke.rate, stroke.seed + 1), strength(0.6, stroke.rate, stroke.seed + 2);
    Filter gap = Filter::bandPass(stroke.hertz, stroke.rate, 6),
           hall = Filter::bandPass(stroke.hertz, stroke.rate, 1.5);
    std::vector<float> out(samples(stroke.seconds, stroke.rate));
    for (size_t i = 0; i < out.size(); ++i) {
        // Both drifts count their time in samples, so height has to advance on each one, though
        // its value is used only once a block.
        double t = static_cast<double>(i) / stroke.rate, way = t / stroke.seconds, up = height.next(),
               loud = strength.next();
        if (i % block == 0) {
            // The drift moves the gap by up to 0.35 octaves, that is by a factor between about
            // 0.78 and 1.27.
            gap.reshape(Filter::bandPass(along(stroke, t) * std::exp2(0.35 * up), stroke.rate,
                                         4 + 8 * stroke.bright));
            hall.reshape(Filter::bandPass(along(stroke, t) * 0.7, stroke.rate, 1.2));
        }
        double rough = noise.next(), swell = std::sin(std::numbers::pi * way);
        // The drift in strength makes this factor run from 0.5 to 1, so the wind never drops out
        // altogether in mid-stroke.
        out[i] = static_cast<float>(2 * stroke.force * evened(stroke.hertz) * swell * swell *
                                    (0.75 + 0.25 * loud) * (gap.next(rough) + 0.4 * hall.next(rough)));
    }
    return out;
}

std::vector<float> playCreak(const Stroke& stroke) {
    // Old wood that sticks and slips: a row of knocks, as many a second as the pitch says, ringing in the
    // planks.
    Noise noise(stroke.seed);
    // The extra 0.08 seconds let the last knock ring out.
    std::vector<float> out(samples(stroke.seconds + 0.08, stroke.rate));
    const double size = std::exp2(stroke.bright - 0.5);
    Filter door = Filter::bandPass(560 * size, stroke.rate, 9),
           hinge = Filter::bandPass(1240 * size, stroke.rate, 12);
    Drift grip(9, stroke.rate, stroke.seed + 1);
    double phase = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        double t = static_cast<double>(i) / stroke.rate, way = t / stroke.seconds;
        // Phase counts knocks. At 30 Hz and 24000 samples a second one comes about every 800
        // samples, and the grip makes that rate up to a quarter faster or slower.
        phase += along(stroke, t) * (1 + 0.25 * grip.next()) / stroke.rate;
        double knock = 0;
        if (phase >= 1) {
            phase -= 1;
            // A knock is a single sample, which the two narrow filters draw out into ringing. Its
            // strength starts at an eighth, grows to the middle and falls again, and none comes
            // after the stroke's end.
            if (way < 1) knock = (1 + 0.4 * noise.next()) * std::sin(std::numbers::pi * (0.04 + 0.96 * way));
        }
        out[i] = static_cast<float>(14 * stroke.force * (door.next(knock) + 0.7 * hinge.next(knock)));
    }
    return out;
}

std::vector<float> playWhistle(const Stroke& stroke) {
    // A tin whistle with a pea that rattles round in it.
    Noise noise(stroke.seed);
    Filter air = Filter::bandPass(stroke.hertz, stroke.rate, 3);
    std::vector<float> out(samples(stroke.seconds + 0.06, stroke.rate));
    double phase = 0, pea = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        double t = static_cast<double>(i) / stroke.rate;
        // Fades in over 25 ms. The second factor stays at 1 until the stroke ends and reaches 0
        // after the 60 ms that were added to the buffer.
        double loud = std::min(1.0, t / 0.025) * std::clamp((stroke.seconds + 0.06 - t) / 0.06, 0.0, 1.0);
        pea += 27 * (1 + 0.06 * noise.next()) / stroke.rate;
        // One rattle moves pitch and loudness together: with a vibrato of 1 it is 2.2% of pitch
        // either way, and a level between 0.44 and 1. A vibrato of 0 leaves a steady tone.
        double rattle = std::sin(twoPi * pea) * stroke.vibrato;
        // The tone starts 6% flat and slides up within a few hundredths of a second, as when
        // breath builds up.
        phase += along(stroke, t) * (1 + 0.022 * rattle - 0.06 * std::exp(-t / 0.02)) / stroke.rate;
        double tone = std::sin(twoPi * phase) + 0.12 * std::sin(2 * twoPi * phase);
        out[i] = static_cast<float>(0.6 * stroke.force * loud *
                                    ((0.72 + 0.28 * rattle) * tone + 0.5 * air.next(noise.next())));
    }
    return out;
}

std::vector<float> playSpring(const Stroke& stroke) {
    // A steel tongue that wags: its pitch and its mouth open and close, slower and slower.
    const double seconds = std::max(0.2, stroke.seconds) * stroke.ring;
    std::vector<float> out(samples(seconds * 1.1, stroke.rate));
    Filter mouth = Filter::bandPass(800, stroke.rate, 3);
    double phase = 0, wag = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        double t = static_cast<double>(i) / stroke.rate, left = std::exp(-3.2 * t / seconds);
        // The wagging slows from 16 swings a second towards 7 as the sound dies away.
        wag += (7 + 9 * left) / stroke.rate;
        double swing = std::cos(twoPi * wag) * left * stroke.vibrato;
        phase += along(stroke, t) * std::exp2(0.16 * swing) / stroke.rate;
        // This also runs at i = 0, so the 800 Hz given above never shapes a sample.
        if (i % block == 0)
            mouth.reshape(
                Filter::bandPass(stroke.hertz * (4 + 3 * swing + 2 * stroke.bright), stroke.rate, 2.5));
        double buzz = 0;
        // Nine harmonics, each weaker by its number: the beginning of a sawtooth, rich enough for
        // the mouth filter to pick from.
        for (int n = 1; n <= 9; ++n) buzz += std::sin(twoPi * n * phase) / n;
        // At the end of the buffer about 3% of the level is still left, so the last twelfth is
        // faded to 0.
        double end = std::min(1.0, 12 * (1 - t / (seconds * 1.1)));
        out[i] = static_cast<float>(stroke.force * left * end * std::min(1.0, t / 0.002) *
                                    (0.25 * buzz + 0.9 * mouth.next(buzz)));
    }
    return out;
}

}  // namespace sound
