/*
 * Renders a score to samples and brings them to a wanted loudness. The mixer plays the notes part
 * by part into two stereo buffers, one heard directly and one feeding the room, then adds the
 * room's answer and filters out the lowest frequencies. The result is cut at its silent end unless
 * it loops, then measured, scaled and limited. In a loop, notes, room, filter and limiter all run
 * on from the end into the start.
 */
#include "tools/sound/Mix.h"

#include <algorithm>
#include <cmath>

#include "tools/sound/Filters.h"
#include "tools/sound/Room.h"

namespace sound {
namespace {

constexpr double ceiling = 0.82;  // leaves room for what the encoder adds

// For amplitudes, where 20 dB are a factor of ten; loudness() works on power and counts 10 dB for
// it.
double fromDecibels(double db) { return std::pow(10, db / 20); }

struct Stereo {
    std::vector<float> left, right;
    explicit Stereo(size_t length) : left(length), right(length) {}
    size_t size() const { return left.size(); }
};

// Holds the score by reference, so the score must outlive it.
class Mixer {
  public:
    explicit Mixer(const Score& score) : score_(score), rate_(score.rate), dry_(0), toRoom_(0) {}

    Recording mix() {
        size_t length = static_cast<size_t>(std::lround(score_.seconds * rate_));
        if (!score_.loop)
            length += static_cast<size_t>(12 * rate_);  // cut off again where it has become silent
        dry_ = toRoom_ = Stereo(length);
        for (size_t i = 0; i < score_.parts.size(); ++i) playPart(score_.parts[i], static_cast<uint32_t>(i));
        addRoom();
        removeRumble(dry_.left);
        removeRumble(dry_.right);

        Recording recording{score_.rate, {}};
        // Even a mono score is panned and given its room in stereo, and only here averaged into
        // the left channel.
        if (!score_.stereo)
            for (size_t i = 0; i < length; ++i) dry_.left[i] = 0.5f * (dry_.left[i] + dry_.right[i]);
        recording.channels.push_back(std::move(dry_.left));
        if (score_.stereo) recording.channels.push_back(std::move(dry_.right));
        return recording;
    }

  private:
    void playPart(const Part& part, uint32_t index) {
        const InstrumentInfo* instrument = findInstrument(part.instrument);
        // Parts begin 100003 seeds apart and count up by one for each player of each note, so the
        // same score always gives the same samples.
        uint32_t seed = index * 100003 + 17;
        for (const Note& note : part.notes) {
            Stroke stroke = part.manner;
            stroke.rate = rate_;
            // Pitch 69 is 440 Hz and 12 steps double it, so 81 gives 880 Hz.
            stroke.hertz = 440 * std::exp2((note.pitch - 69) / 12);
            stroke.hertzTo = 440 * std::exp2((note.pitchTo - 69) / 12);
            stroke.seconds = note.length;
            stroke.force = note.force;
            double level = fromDecibels(part.gain + instrument->gain);
            size_t start = static_cast<size_t>((note.start + firstNote()) * rate_);
            // A part with width is played twice with different seeds, once to either side of its
            // pan. Dividing the level by the root of 2 keeps the power of the two together near
            // that of one.
            int players = part.width > 0 && score_.stereo ? 2 : 1;
            for (int player = 0; player < players; ++player) {
                stroke.seed = seed++;
                double side = players == 1 ? 0 : player == 0 ? -part.width : part.width;
                add(instrument->play(stroke), start, level / std::sqrt(players),
                    std::clamp(part.pan + side, -1.0, 1.0), part.room);
            }
        }
    }

    // Pans with equal power: -1 gives the angle 0 and all to the left, 0 gives 0.707 to both
    // sides, 1 all to the right. What rings past the end wraps to the start of a loop and is
    // dropped otherwise.
    void add(const std::vector<float>& notes, size_t start, double level, double pan, double room) {
        const double angle = (pan + 1) * std::numbers::pi / 4;
        const float left = static_cast<float>(level * std::cos(angle)),
                    right = static_cast<float>(level * std::sin(angle));
        const float wet = static_cast<float>(room);
        for (size_t i = 0; i < notes.size(); ++i) {
            size_t at = start + i;
            if (at >= dry_.size()) {
                if (!score_.loop) return;
                at %= dry_.size();
            }
            dry_.left[at] += left * notes[i];
            dry_.right[at] += right * notes[i];
            toRoom_.left[at] += wet * left * notes[i];
            toRoom_.right[at] += wet * right * notes[i];
        }
    }

    // A loop begins a moment before its first note, so that the encoder has its seam where little happens.
    double firstNote() const { return score_.loop ? 0.02 : 0; }

    // What has a memory goes twice round a loop: at its start it then remembers the end.
    int firstRound() const { return score_.loop ? 0 : 1; }

    void addRoom() {
        if (score_.roomSeconds <= 0) return;
        Room room(score_.roomSeconds, rate_);
        for (int round = firstRound(); round < 2; ++round)
            for (size_t i = 0; i < dry_.size(); ++i) {
                auto [left, right] = room.next(toRoom_.left[i], toRoom_.right[i]);
                // The first round of a loop only fills the room's memory; adding its output too
                // would count the room twice.
                if (round == 0) continue;
                dry_.left[i] += static_cast<float>(left);
                dry_.right[i] += static_cast<float>(right);
            }
    }

    void removeRumble(std::vector<float>& samples) const {
        Filter rumble = Filter::highPass(32, rate_);
        for (int round = firstRound(); round < 2; ++round)
            for (float& sample : samples) {
                double clean = rumble.next(sample);
                // Samples stay untouched in round 0, so that round 1 filters the same input with a
                // filter that already remembers the end.
                if (round == 1) sample = static_cast<float>(clean);
            }
    }

    const Score& score_;
    double rate_;
    Stereo dry_, toRoom_;
};

double loudest(const Recording& recording) {
    // Starts above zero, so that a silent recording can still be divided by its peak.
    float peak = 1e-9f;
    for (const auto& channel : recording.channels)
        for (float sample : channel) peak = std::max(peak, std::abs(sample));
    return peak;
}

void scale(Recording& recording, double by) {
    for (auto& channel : recording.channels)
        for (float& sample : channel) sample *= static_cast<float>(by);
}

// Turns the loudest peaks down, beginning a little before them, so that nothing clips and nobody hears it.
void limit(Recording& recording, bool loop) {
    // The reach is 4 ms, 96 samples at a rate of 24000. A sound no longer than two of them has no
    // room for the window below and is turned down as a whole.
    const size_t length = recording.channels[0].size(), reach = static_cast<size_t>(recording.rate) / 250;
    if (length <= 2 * reach) return scale(recording, std::min(1.0, ceiling / loudest(recording)));
    auto near = [&](size_t i,
                    size_t step) {  // `step` - `reach` samples away from i, round the loop or up to the end
        size_t at = i + step;
        // The length is added before the reach is taken off, because an unsigned index must not
        // fall below zero.
        if (loop) return (at + length - reach) % length;
        return std::min(at < reach ? 0 : at - reach, length - 1);
    };
    // One gain serves all channels, so that limiting doesn't shift the stereo image. A peak of
    // 1.64 asks for 0.82 / 1.64 = 0.5 and lowers all gains within reach on both sides of it.
    std::vector<float> gain(length, 1);
    for (const auto& channel : recording.channels)
        for (size_t i = 0; i < length; ++i)
            if (float peak = std::abs(channel[i]); peak > ceiling)
                for (size_t step = 0; step <= 2 * reach; ++step)
                    gain[near(i, step)] = std::min(gain[near(i, step)], static_cast<float>(ceiling) / peak);
    // The gain applied is the average over the window around a sample, which turns steps into
    // ramps. At a peak the whole window is at or below the gain it asks for, so the average is
    // too.
    double sum = 0;
    for (size_t step = 0; step <= 2 * reach; ++step) sum += gain[near(0, step)];
    for (size_t i = 0; i < length; ++i) {
        for (auto& channel : recording.channels)
            channel[i] *= static_cast<float>(sum / static_cast<double>(2 * reach + 1));
        // Slides the window on by one sample: the next one enters, the oldest leaves.
        sum += gain[near(i + 1, 2 * reach)] - gain[near(i, 0)];
    }
}

// Keeps everything up to the last sample, in whichever channel, above 0.16 % of the peak, about
// -56 dB. A silent recording keeps one sample.
void cutSilence(Recording& recording) {
    const double silent = loudest(recording) * 0.0016;
    size_t end = 1;
    for (const auto& channel : recording.channels)
        for (size_t i = channel.size(); i > end; --i)
            if (std::abs(channel[i - 1]) > silent) {
                end = i;
                break;
            }
    // Fades out over a twelfth of a second at most, down to exactly zero at the last sample, so
    // that the cut doesn't click.
    const size_t fade = std::min(end, static_cast<size_t>(recording.rate) / 12);
    for (auto& channel : recording.channels) {
        channel.resize(end);
        for (size_t i = 0; i < fade; ++i)
            channel[end - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
    }
}

}  // namespace

double loudness(const Recording& recording, bool wholeLength) {
    // The two filters of ITU-R BS.1770 for any rate: a head lifts the highs, and nobody hears the lowest
    // lows.
    const double rate = recording.rate;
    double k = std::tan(std::numbers::pi * 1681.9745 / rate), q = 0.7071752, high = 1.584865,
           middle = 1.258721;
    const Filter head(high + middle * k / q + k * k, 2 * (k * k - high), high - middle * k / q + k * k,
                      1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k);
    k = std::tan(std::numbers::pi * 38.13547 / rate), q = 0.5003270;
    const double a0 = 1 + k / q + k * k;
    const Filter lows(a0, -2 * a0, a0, a0, 2 * (k * k - 1), 1 - k / q + k * k);

    const size_t hop = static_cast<size_t>(0.1 * rate), length = recording.channels[0].size();
    std::vector<double> hops(std::max<size_t>(4, length / hop + 1));  // a shorter sound has silence after it
    for (const auto& channel : recording.channels) {
        Filter first = head, second = lows;
        for (size_t i = 0; i < length; ++i) {
            double heard = second.next(first.next(channel[i]));
            // Dividing by the hop gives the mean square of 0.1 seconds. A single channel counts
            // double, as if it came from two speakers.
            hops[i / hop] +=
                heard * heard / static_cast<double>(hop) * (recording.channels.size() == 1 ? 2 : 1);
        }
    }
    std::vector<double> moments;
    // Each moment is four hops, 0.4 seconds, and begins one hop after the last.
    for (size_t i = 0; i + 4 <= hops.size(); ++i)
        moments.push_back((hops[i] + hops[i + 1] + hops[i + 2] + hops[i + 3]) / 4);
    auto decibels = [](double power) { return 10 * std::log10(std::max(power, 1e-12)) - 0.691; };
    if (!wholeLength) return decibels(*std::max_element(moments.begin(), moments.end()));
    auto mean = [&](double above) {
        double sum = 0, count = 0;
        for (double moment : moments)
            if (moment > above) sum += moment, ++count;
        return count > 0 ? sum / count : 0;
    };
    // The inner mean skips near silence, the outer one all that is more than 10 dB below that.
    // Moments of 0.01, 0.01 and 0.0001 average 0.0067; the limit 0.00067 drops the third, and 0.01
    // gives -20.7 dB.
    return decibels(mean(mean(1e-7) / 10));
}

Recording mix(const Score& score) { return Mixer(score).mix(); }

// Limiting must come last, as scaling can lift peaks over the ceiling; where it acts, the result
// ends a little quieter than asked. A loop is never cut, since its length is its rhythm.
Recording play(const Score& score) {
    Recording recording = mix(score);
    if (!score.loop) cutSilence(recording);
    scale(recording, fromDecibels(score.loudness - loudness(recording, score.loop)));
    limit(recording, score.loop);
    return recording;
}

}  // namespace sound
