/*
 * Checks the sound tools from score to samples to bytes: mistakes are told with their lines, equal
 * scores give equal output, loops close, and instruments keep their pitch. Most tests read a score
 * with readWell and pass it to sound::play; the tuning test strokes the instruments directly.
 * strength and average measure the samples, so sounds are judged by pitch and loudness and not
 * against stored recordings.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "tools/sound/Instruments.h"
#include "tools/sound/Mix.h"
#include "tools/sound/Ogg.h"
#include "tools/sound/Score.h"

namespace {

sound::Score readWell(const std::string& source) {
    std::vector<sound::Mistake> mistakes;
    sound::Score score = sound::readScore(source, mistakes);
    // A mistake fails the test but doesn't end it; the score is returned all the same.
    for (const auto& mistake : mistakes) ADD_FAILURE() << mistake.line << ": " << mistake.text;
    return score;
}

double strength(const std::vector<float>& samples, double hertz, double rate) {
    // Compares the samples with a cosine and a sine of that pitch, and hypot makes the result
    // independent of phase. The window fades both ends to zero, so the cut edges don't blur the
    // pitch. The sum grows with the length, so only results from equally long samples can be
    // compared.
    double re = 0, im = 0, size = static_cast<double>(samples.size());
    for (size_t i = 0; i < samples.size(); ++i) {
        double at = static_cast<double>(i), window = 1 - std::cos(2 * std::numbers::pi * at / size);
        re += samples[i] * window * std::cos(2 * std::numbers::pi * hertz / rate * at);
        im += samples[i] * window * std::sin(2 * std::numbers::pi * hertz / rate * at);
    }
    return std::hypot(re, im);
}

double average(const float* from, size_t count) {
    // The root of the mean square; count must not be 0.
    double sum = 0;
    for (size_t i = 0; i < count; ++i) sum += from[i] * from[i];
    return std::sqrt(sum / static_cast<double>(count));
}

}  // namespace

TEST(Sound, MistakesInAScoreAreAllToldWithTheirLines) {
    const std::string source =
        "tempoo: 90\n"
        "meter: 3\n"
        "phrases: {round: (round)}\n"
        "parts:\n"
        "  - play: kazoo\n"
        "    notes: c4:3\n"
        "  - play: string\n"
        "    gain: 99\n"
        "    notes: |\n"
        "      c4 d4 e4 |\n"
        "      c4 h4 e4 | (nowhere) c4:3 |\n"
        "\n"
        "      c4:2 d4:2 | c4:x\n"
        "  - play: string\n"
        "    notes: (round)\n"
        "  - play: string\n"
        "    notes: c4>d4:3\n";
    std::vector<sound::Mistake> mistakes;
    sound::readScore(source, mistakes);
    std::vector<int> lines;
    for (const auto& mistake : mistakes) lines.push_back(mistake.line);
    for (int line : {1, 3, 5, 8, 11, 13, 17})
        EXPECT_TRUE(std::count(lines.begin(), lines.end(), line)) << "line " << line;
    for (int line : {2, 6, 10, 12})
        EXPECT_FALSE(std::count(lines.begin(), lines.end(), line)) << "line " << line;

    mistakes.clear();
    sound::readScore("parts:\n  - play: string\n   notes: c4\n", mistakes);
    // A broken indent makes the whole source unreadable, which must give one mistake and no others
    // in its wake.
    ASSERT_EQ(mistakes.size(), 1u);
    EXPECT_EQ(mistakes[0].line, 3);
}

TEST(Sound, TheSameScoreGivesTheSameBytes) {
    sound::Score score =
        readWell("loose: 0.02\nparts: [{play: string, notes: c3 e3+g3}, {play: wind, notes: c5:1}]");
    auto first = sound::encode(sound::play(score), 0), second = sound::encode(sound::play(score), 0);
    EXPECT_GT(first.size(), 1000u);
    EXPECT_EQ(first, second);
}

TEST(Sound, ALoopGoesRoundWithoutASeam) {
    // Three beats make 72000 samples, 24000 each. The last note starts at beat 2.9, just 2400
    // samples before the end, so what still sounds of it has to go on at the start.
    sound::Score score = readWell(
        "loop: true\nroom: 2\nparts: [{play: pad, notes: c3+g3:3}, {play: celesta, notes: '-:2.9 c4:0.1'}]");
    const std::vector<float> samples = sound::play(score).channels[0];
    ASSERT_EQ(samples.size(), 72000u);
    float usual = 0;  // the steepest step around the seam
    for (size_t i = 1; i < 2400; ++i)
        usual = std::max({usual, std::abs(samples[i] - samples[i - 1]),
                          std::abs(samples[samples.size() - i] - samples[samples.size() - i - 1])});
    // The step from the last sample to the first may be no steeper than the steps around it, or it
    // would click.
    EXPECT_LE(std::abs(samples.front() - samples.back()), usual);
    EXPECT_NEAR(average(samples.data(), 2400) / average(&samples[samples.size() - 2400], 2400), 1, 0.5);
}

TEST(Sound, InstrumentsAreInTune) {
    for (const char* name :
         {"musicbox", "celesta", "marimba", "string", "bass", "reed", "flute", "hum", "pad", "bow"})
        for (double hertz : {98.0, 220.0, 587.3}) {
            sound::Stroke stroke;
            stroke.hertz = stroke.hertzTo = hertz;
            stroke.vibrato = 0;
            std::vector<float> samples = sound::findInstrument(name)->play(stroke);
            // Cut or filled with silence to one length.
            samples.resize(12000);
            double best = 0, bestCents = 0;
            // Tries 21 pitches, 6 cents apart, around the wanted one. The strongest may be at most
            // two steps, or 12 cents, away.
            for (double cents = -60; cents <= 60; cents += 6)
                if (double found = strength(samples, hertz * std::exp2(cents / 1200), stroke.rate);
                    found > best)
                    best = found, bestCents = cents;
            EXPECT_LE(std::abs(bestCents), 14) << name << " at " << hertz;
        }
}
