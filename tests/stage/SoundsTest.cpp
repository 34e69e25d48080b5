/*
 * Checks how long sounds play, how loud they are and who is told when they end. A stage without a
 * device counts its frames as time, while a stage with one leaves position and end to the device.
 * The fake device here keeps each sound under a number, so a test can read the volume it was given
 * and end it at will. An end is noticed in advance(), so a test must advance the stage before it
 * looks for one.
 */
#include <gtest/gtest.h>

#include <map>
#include <string>

#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

namespace stage {
namespace {

Movie movieWithSounds() {
    MovieBuilder builder;
    builder.sound("bell", 0.2);
    builder.sound("song", 2);
    return builder.build();
}

// A device whose sounds end when the test says so.
struct Device : SoundOutput {
    struct Sound {
        double volume;
        bool playing = true;
    };
    bool present() const override { return there; }
    int play(std::string_view, double, int, double volume) override {
        // Handles count from 1 in the order of the calls, so the tests know them beforehand. The
        // new sound starts out as playing.
        sounds[++last] = {volume};
        return last;
    }
    void stop(int handle) override { sounds[handle].playing = false; }
    void setVolume(int handle, double volume) override { sounds[handle].volume = volume; }
    bool playing(int handle) const override { return sounds.at(handle).playing; }
    // A value that counting frames would hardly give, so a test can tell that it came from here.
    double position(int) const override { return 0.125; }

    bool there = true;
    int last = 0;
    std::map<int, Sound> sounds;
};

TEST(Sounds, WithoutADeviceFramesAreTheirTime) {
    const Movie movie = movieWithSounds();
    Stage stage(movie);
    stage.setFrameRate(10);
    int ends = 0;
    const Ref<Channel> bell = stage.playSound("bell", 0.1, 3);  // 0.1 and twice 0.2 seconds: five frames
    bell->onEnd = [&, bell] { ++ends; };                        // holds itself
    for (int frame = 0; frame < 4; ++frame) stage.advance();
    // Four frames of 0.1 seconds after a start at 0.1 make 0.5, which is 0.1 into the third round
    // of 0.2.
    EXPECT_NEAR(bell->position(), 0.1, 1e-9);
    EXPECT_EQ(ends, 0);
    stage.advance();
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(bell->playing());
    stage.advance();
    EXPECT_EQ(ends, 1);

    // The end of one may start the next, and a stop tells nobody.
    Ref<Channel> song;
    // The bell lasts two frames, so the song is started from within the second advance, while the
    // stage is dealing with its sounds.
    stage.playSound("bell")->onEnd = [&] { song = stage.playSound("song"); };
    stage.advance();
    stage.advance();
    ASSERT_TRUE(song);
    song->onEnd = [&] { ++ends; };
    stage.stopSounds();
    // Thirty frames are three seconds, longer than the song, so its end would have been told by
    // now.
    for (int frame = 0; frame < 30; ++frame) stage.advance();
    EXPECT_EQ(ends, 1);

    std::string complaint;
    stage.log = [&](const std::string& line) { complaint = line; };
    // An unknown name gives an empty reference and a line in the log that names it.
    EXPECT_FALSE(stage.playSound("gong"));
    EXPECT_NE(complaint.find("gong"), std::string::npos);
}

TEST(Sounds, WithADeviceItKnowsPositionAndEnd) {
    const Movie movie = movieWithSounds();
    Device device;
    // Outlives the stage below, to show what a channel does without one.
    Ref<Channel> song;
    {
        Stage stage(movie, &device);
        stage.setVolume(0.5);
        int ends = 0;
        const Ref<Channel> bell = stage.playSound("bell", 0, 1, 0.5);
        song = stage.playSound("song");
        bell->onEnd = [&] { ++ends; };
        // The stage's 0.5 times the sound's own 0.5. A later change of the stage's volume reaches
        // sounds that are already playing.
        EXPECT_EQ(device.sounds[1].volume, 0.25);
        stage.setVolume(1);
        EXPECT_EQ(device.sounds[1].volume, 0.5);
        // Far longer than the bell lasts, but the device still calls it playing, so it hasn't
        // ended.
        for (int frame = 0; frame < 50; ++frame) stage.advance();
        EXPECT_EQ(ends, 0);
        EXPECT_EQ(bell->position(), 0.125);
        device.sounds[1].playing = false;
        stage.advance();
        EXPECT_EQ(ends, 1);
    }
    // The stage is gone and has stopped what it was playing. The channel that is left says so too
    // and can still be stopped.
    EXPECT_FALSE(device.sounds[2].playing);
    EXPECT_FALSE(song->playing());
    song->stop();
}

TEST(Sounds, EffectsAreQuietenedWithoutTheMusic) {
    const Movie movie = movieWithSounds();
    Device device;
    Stage stage(movie, &device);
    stage.playSound("song");
    // The last argument makes this an effect, so the volume for effects applies to it and not to
    // the song.
    const Ref<Channel> bell = stage.playSound("bell", 0, 9, 0.5, true);
    stage.setEffectsVolume(0.5);
    stage.playSound("bell", 0, 9, 1, true);
    EXPECT_EQ(device.sounds[1].volume, 1);
    EXPECT_EQ(device.sounds[2].volume, 0.25);
    // Started after the change, and quieter from the start.
    EXPECT_EQ(device.sounds[3].volume, 0.5);
    stage.setVolume(0.5);
    // All three volumes are multiplied: 0.5 * 0.5 * 0.5.
    EXPECT_EQ(device.sounds[2].volume, 0.125);
}

}  // namespace
}  // namespace stage
