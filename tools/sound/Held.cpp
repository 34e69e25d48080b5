#include "tools/sound/Held.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "tools/sound/Filters.h"
#include "tools/sound/Noise.h"

namespace sound {
namespace {

// How loud each harmonic is. The peaks are those of the pipe or throat and stay where they are, whatever note
// it plays. Played softly a tone reaches up to `softTop`, played hard up to `hardTop`.
struct Timbre {
    struct Peak {
        double hertz = 1, width = 1, level = 0;
    };
    double slope;
    double plain;  // level away from the peaks
    double softTop, hardTop;
    std::array<Peak, 3> peaks = {};

    double level(double hertz, int harmonic, double top) const {
        double sum = plain;
        for (const Peak& peak : peaks) {
            double off = (hertz - peak.hertz) / peak.width;
            sum += peak.level / (1 + off * off);
        }
        return sum / std::pow(harmonic, slope) / (1 + std::pow(hertz / top, 4));
    }
};

struct Manner {
    double attack, release;  // seconds
    double vibratoHertz, vibratoCents;
    double scoopCents;  // how far below the note it begins
    double breath;      // noise around the pitch
    int voices = 1;
    double detuneCents = 0;
};

// One round of a wave, built from its harmonics once and then only looked up.
class Wave {
  public:
    Wave(const Timbre& timbre, double top, double hertz, double rate, uint32_t seed) {
        Noise noise(seed);
        double power = 1e-12;
        for (int n = 1; n <= 60 && n * hertz < 0.42 * rate; ++n) {
            double level = timbre.level(n * hertz, n, top);
            double phase = 0.9 * noise.next(), step = twoPi * n / size;
            if (level < 1e-4) continue;
            power += level * level;
            for (int i = 0; i < size; ++i) wave_[i] += static_cast<float>(level * std::sin(phase + step * i));
        }
        for (float& value : wave_) value /= static_cast<float>(std::sqrt(power));
        wave_[size] = wave_[0];
    }
    double at(double phase) const {  // 0 to 1
        double place = phase * size;
        int i = static_cast<int>(place);
        return wave_[i] + (place - i) * (wave_[i + 1] - wave_[i]);
    }

  private:
    static constexpr int size = 1024;
    std::array<float, size + 1> wave_ = {};
};

double smooth(double part) {
    part = std::clamp(part, 0.0, 1.0);
    return part * part * (3 - 2 * part);
}

// How many cents the player is off the written note at a moment: scooping into it, gliding, trembling.
class Pitch {
  public:
    Pitch(const Stroke& stroke, const Manner& manner, double attack)
        : stroke_(stroke),
          manner_(manner),
          attack_(attack),
          glide_(1200 * std::log2(stroke.hertzTo / stroke.hertz)) {}
    double cents(double t) const {
        double missing = 1 - std::min(1.0, t / attack_);
        double tremble = smooth((t - 0.15) / 0.45) * stroke_.vibrato * manner_.vibratoCents;
        return glide_ * smooth(t / stroke_.seconds) - manner_.scoopCents * missing * missing +
               tremble * std::sin(twoPi * manner_.vibratoHertz * t);
    }

  private:
    const Stroke& stroke_;
    const Manner& manner_;
    double attack_, glide_;
};

std::vector<float> hold(const Stroke& stroke, const Timbre& timbre, const Manner& manner) {
    const double rate = stroke.rate, highest = std::max(stroke.hertz, stroke.hertzTo);
    const Wave soft(timbre, timbre.softTop, highest, rate, stroke.seed);
    const Wave hard(timbre, timbre.hardTop, highest, rate, stroke.seed);
    const double attack = manner.attack * stroke.attack;
    const size_t held = static_cast<size_t>(stroke.seconds * rate);
    const size_t release = static_cast<size_t>(manner.release * stroke.ring * rate);
    std::vector<float> out(held + release);

    struct Voice {
        double phase, detune;
        Drift drift;
    };
    std::vector<Voice> voices;
    Noise noise(stroke.seed);
    for (int i = 0; i < manner.voices; ++i) {
        double spread = manner.voices > 1 ? 2.0 * i / (manner.voices - 1) - 1 : 0;
        voices.push_back({0.5 + 0.49 * noise.next(), spread * manner.detuneCents + noise.next(),
                          Drift(0.6, rate, stroke.seed * 31 + static_cast<uint32_t>(i))});
    }
    Drift hand(2.5, rate, stroke.seed + 77);
    Filter air = Filter::bandPass(std::clamp(2 * stroke.hertz, 300.0, 5000.0), rate, 1.2);
    const Pitch pitch(stroke, manner, attack);
    const double level = 0.5 * stroke.force / std::sqrt(manner.voices);
    double bend = 1;
    for (size_t i = 0; i < out.size(); ++i) {
        double t = static_cast<double>(i) / rate;
        if (i % 16 == 0) bend = std::exp2(pitch.cents(t) / 1200);  // slow enough to be asked this seldom
        double loud = smooth(t / attack) * (1 + 0.07 * hand.next());
        if (i >= held) loud *= smooth(1 - static_cast<double>(i - held) / static_cast<double>(release));
        double hardness = std::clamp((0.1 + stroke.bright) * loud * stroke.force, 0.0, 1.0), sum = 0;
        for (Voice& voice : voices) {
            voice.phase +=
                stroke.hertz * bend * (1 + 0.000578 * (voice.detune + 2 * voice.drift.next())) / rate;
            voice.phase -= std::floor(voice.phase);
            double a = soft.at(voice.phase);
            sum += a + hardness * (hard.at(voice.phase) - a);
        }
        if (manner.breath > 0) sum += manner.breath * (1 + 2 * std::exp(-t / 0.05)) * air.next(noise.next());
        out[i] = static_cast<float>(level * loud * sum);
    }
    return out;
}

}  // namespace

std::vector<float> playReed(const Stroke& stroke) {
    // A nasal wooden pipe with a doubled reed, full of itself.
    static const Timbre timbre{
        0.35, 0.07, 1000, 2600, {{{470, 130, 1}, {1180, 250, 0.45}, {2300, 400, 0.08}}}};
    return hold(stroke, timbre, {0.04, 0.06, 5.2, 9, 35, 0.05});
}

std::vector<float> playFlute(const Stroke& stroke) {
    static const Timbre timbre{2.2, 1, 1200, 3500};
    return hold(stroke, timbre, {0.07, 0.12, 4.8, 10, 20, 0.35});
}

std::vector<float> playHum(const Stroke& stroke) {
    // Voices with closed lips.
    static const Timbre timbre{0.7, 0.05, 700, 1500, {{{320, 90, 1}, {820, 160, 0.25}, {2500, 300, 0.03}}}};
    return hold(stroke, timbre, {0.22, 0.35, 4.7, 14, 30, 0.08, 3, 9});
}

std::vector<float> playPad(const Stroke& stroke) {
    static const Timbre timbre{1.15, 1, 600, 1700};
    return hold(stroke, timbre, {1.6, 2.4, 0.3, 3, 0, 0.02, 3, 7});
}

std::vector<float> playBow(const Stroke& stroke) {
    // A few low strings, bowed.
    static const Timbre timbre{0.9, 0.5, 900, 2800, {{{280, 120, 0.5}, {480, 200, 0.5}, {1300, 500, 0.3}}}};
    return hold(stroke, timbre, {0.12, 0.2, 5.4, 12, 15, 0.1, 3, 10});
}

std::vector<float> playSaw(const Stroke& stroke) {
    // A bowed saw blade: nearly a pure tone, and never quite sure of it.
    static const Timbre timbre{3.6, 1, 1500, 3000};
    return hold(stroke, timbre, {0.12, 0.25, 5.8, 28, 60, 0.05});
}

}  // namespace sound
