/*
 * Records sound to a .wav and a .tsv list, then reads both back. One test plays a room through a
 * loss and counts how often a sound begins, the other holds the time in the list against the
 * samples. In both, the recording object goes out of scope before its files are opened.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "host/files/MovieFile.h"
#include "host/script/ScriptPlayer.h"

namespace {

// The process id keeps test processes that run side by side off each other's files. The destructor
// removes both files even when an assertion leaves the test early.
struct Recording {
    const std::string name = testing::TempDir() + std::to_string(getpid()) + "-heard";
    ~Recording() {
        for (const char* end : {".wav", ".tsv"}) std::filesystem::remove(name + end);
    }
};

}  // namespace

// A loss puts the stage's music back, else it would begin as he comes in and once more as the rabbit appears.
TEST(Music, TheDrumRollBeginsOnceForEachTry) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    const Recording heard;
    {
        ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
        ASSERT_EQ(player.record(heard.name), "");
        ASSERT_EQ(player.beginIn("CUARTO_ARRIBA_ZOMBIES"), "");
        for (const char* line : {"click FLECHA_ARRIBA_CUARTO_ARRIBA_ZOMBIES", "wait clip mcPerdiste Conejo1",
                                 "press mcPerdiste.mcVolverJuegoGameOver",
                                 "click FLECHA_ARRIBA_CUARTO_ARRIBA_ZOMBIES", "wait 50"})
            ASSERT_EQ(player.perform(line), "") << line;
    }
    std::ifstream list(heard.name + ".tsv");
    int times = 0;
    // The tabs on both sides make the name match as a whole column, not as part of a longer name.
    for (std::string line; std::getline(list, line);) times += line.find("\tredoble\t") != std::string::npos;
    EXPECT_EQ(times, 2);
}

TEST(Music, TheListTellsWhereInTheRecordingASoundBegins) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    const Recording heard;
    {
        Recorder recorder(movie, heard.name);
        // 250 frames of 0.004 s and 25 of 0.04 s last 1 s each, so the sound begins at 2 s. Frames
        // counted at one fixed length would give another time.
        for (int i = 0; i < 250; ++i) recorder.frame(0.004);  // as fast as the game loads
        for (int i = 0; i < 25; ++i) recorder.frame(0.04);
        recorder.play("clavo", 0, 1, 1);
        for (int i = 0; i < 10; ++i) recorder.frame(0.04);
    }
    std::ifstream wave(heard.name + ".wav", std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(wave), {}};
    constexpr int header = 44, sampleSize = 4;
    // The first byte that isn't zero marks the sound. In pure silence this is the end of the data,
    // about 2.4 s, and the checks below fail.
    const auto first = std::find_if(bytes.begin() + header, bytes.end(), [](char byte) { return byte != 0; });
    const double begins = double(first - bytes.begin() - header) / sampleSize / Recorder::rate;

    std::ifstream list(heard.name + ".tsv");
    std::string titles, frame;
    double second = 0;
    std::getline(list, titles);
    list >> frame >> second;
    EXPECT_NEAR(second, begins, 0.02);
    EXPECT_NEAR(second, 2, 0.02);
}
