/*
 * Encodes sine tones, plays them through the mixer and measures the samples that come out.
 * listen() both moves time forward and returns what was heard, so the order of its calls decides
 * where a sound stands. Steps between neighbouring samples reveal clicks, and the loudest sample
 * in a stretch reveals gaps and volume.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

#include "host/sound/Mixer.h"
#include "tools/sound/Ogg.h"

namespace {

constexpr int rate = 48000;

// A tone that ends where it begins, so that a gap between two rounds can be heard.
stage::SoundData tone(double seconds, double hertz, int channels = 1) {
    sound::Recording recording;
    const size_t frames = size_t(seconds * recording.rate);
    recording.channels.assign(size_t(channels), std::vector<float>(frames));
    for (auto& channel : recording.channels)
        for (size_t i = 0; i < frames; ++i)
            channel[i] = float(0.5 * std::sin(2 * std::numbers::pi * hertz * double(i) / recording.rate));
    return {sound::encode(recording, 0.6), seconds};
}

struct MixerTest : testing::Test {
    MixerTest() {
        // Both tones hold whole waves, 0.5 * 200 = 100 and 6 * 100 = 600, so one round joins the
        // next smoothly.
        movie.sounds["effect"] = tone(0.5, 200);
        movie.sounds["music"] = tone(6, 100, 2);
        // Begins with the mark of an Ogg file, but no recording follows it.
        movie.sounds["broken"] = {{'O', 'g', 'g', 'S', 1, 2, 3}, 1};
    }

    // As the device does it, in pieces. Gives the left side.
    std::vector<float> listen(double seconds) {
        std::vector<float> heard;
        for (int left = int(std::lround(seconds * rate)); left > 0; left -= 1000) {
            const int frames = std::min(left, 1000);
            // Two sides per frame lie alternately in the buffer, so every second sample from 0 is
            // the left one.
            std::vector<float> part(size_t(2 * frames));
            mixer.mix(part.data(), frames);
            for (size_t i = 0; i < part.size(); i += 2) heard.push_back(part[i]);
        }
        return heard;
    }

    static float loudest(const std::vector<float>& sound, double from = 0, double to = 1e9) {
        float most = 0;
        for (size_t i = size_t(from * rate); i < std::min(sound.size(), size_t(to * rate)); ++i)
            most = std::max(most, std::abs(sound[i]));
        return most;
    }

    stage::Movie movie;
    Mixer mixer{movie, rate};
};

}  // namespace

TEST_F(MixerTest, RoundsFollowWithoutAGap) {
    for (const auto& [name, length] : {std::pair("effect", 0.5), std::pair("music", 6.0)}) {
        const int handle = mixer.play(name, 0, 3, 1);
        ASSERT_GT(handle, 0);
        // Stops 0.01 seconds short of the third round's end, so that the sound still counts as
        // playing.
        const std::vector<float> heard = listen(3 * length - 0.01);
        // Between two samples a tone of 200 Hz moves by little, and never rests for a quarter of its length.
        float jump = 0, quietest = 1;
        for (size_t i = size_t(0.1 * rate); i < heard.size(); ++i)
            jump = std::max(jump, std::abs(heard[i] - heard[i - 1]));
        // Half a wave lasts 2.5 or 5 milliseconds, so a stretch of 5.5 holds a peak near 0.5
        // wherever it begins. A gap between rounds would leave a quieter stretch.
        for (double at = 0.1; at < 3 * length - 0.03; at += 0.003)
            quietest = std::min(quietest, loudest(heard, at, at + 0.0055));
        // A tone of 200 Hz and height 0.5 moves by at most 0.5 * 2 * pi * 200 / 48000, about
        // 0.013, between samples.
        EXPECT_LT(jump, 0.03) << name;
        EXPECT_GT(quietest, 0.35) << name;
        EXPECT_TRUE(mixer.playing(handle)) << name;
        listen(0.1);
        EXPECT_FALSE(mixer.playing(handle)) << name;
    }
}

TEST_F(MixerTest, TellsHowFarASoundIs) {
    // Starts at second 4 of 6. One second later it is at 5, and two more lead to 7 - 6 = 1 in the
    // second round. A further 5.1 pass its end.
    const int handle = mixer.play("music", 4, 2, 1);
    listen(1);
    EXPECT_NEAR(mixer.position(handle), 5, 0.01);
    listen(2);
    EXPECT_NEAR(mixer.position(handle), 1, 0.01) << "the second round begins at its start";
    listen(5.1);
    EXPECT_FALSE(mixer.playing(handle));
}

TEST_F(MixerTest, MixesSeveralAndStopsOneWithoutAClick) {
    const int music = mixer.play("music", 0, 9999, 0.5), effect = mixer.play("effect", 0, 9999, 1);
    listen(0.2);
    // The music reaches 0.25 and the effect 0.5, so more than 0.6 needs both.
    EXPECT_GT(loudest(listen(0.2)), 0.6);
    mixer.stop(effect);
    EXPECT_FALSE(mixer.playing(effect));
    EXPECT_TRUE(mixer.playing(music));
    const std::vector<float> after = listen(0.3);
    // Measured from 0.1 seconds on, to leave the stopped sound time to fade. Then the music's 0.25
    // remains.
    EXPECT_NEAR(loudest(after, 0.1), 0.25, 0.05);
    float jump = 0;
    for (size_t i = 1; i < after.size(); ++i) jump = std::max(jump, std::abs(after[i] - after[i - 1]));
    EXPECT_LT(jump, 0.03);
    mixer.setVolume(music, 0);
    // This stretch is thrown away, because the volume may still be sinking in it; the next must be
    // wholly silent.
    listen(0.1);
    EXPECT_EQ(loudest(listen(0.1)), 0);
    EXPECT_TRUE(mixer.playing(music)) << "it runs on unheard";
}

TEST_F(MixerTest, BlowsThatFallTogetherAreNotCutOff) {
    // Two equal tones in step would add up to 1.0. The result must be louder than one alone, yet
    // stay below the limit instead of being cut flat there.
    for (int i = 0; i < 2; ++i) mixer.play("effect", 0, 1, 1);
    const float together = loudest(listen(0.2));
    EXPECT_GT(together, 0.8);
    EXPECT_LT(together, 0.97);
}

TEST_F(MixerTest, WhatIsNoSoundIsNotPlayed) {
    // 0 is the answer for a sound that did not start, so real handles are above it.
    EXPECT_EQ(mixer.play("nothing", 0, 1, 1), 0);
    EXPECT_EQ(mixer.play("broken", 0, 1, 1), 0);
    EXPECT_FALSE(mixer.playing(77));
    mixer.stop(77);
    const int late = mixer.play("effect", 99, 1, 1);
    listen(0.05);
    EXPECT_FALSE(mixer.playing(late)) << "it begins at its end";
}
