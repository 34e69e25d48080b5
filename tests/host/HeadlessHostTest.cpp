/*
 * Runs the game without a window and checks that time moves by frames, that clicks reach the
 * stage, and that pictures can be written. The fixture starts the game, after which the tests call
 * the host directly.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "host/headless/HeadlessHost.h"
#include "tests/host/OneBox.h"

namespace {

struct HeadlessHostTest : testing::Test {
    HeadlessHostTest() {
        auto made = std::make_unique<OneBox>(host, movie);
        game = made.get();
        host.start(std::move(made));
    }
    // The game inside the host refers to the movie, so the movie is declared first and destroyed
    // last.
    const stage::Movie movie = OneBox::movie();
    HeadlessHost host;
    OneBox* game;
};

}  // namespace

TEST_F(HeadlessHostTest, FramesAloneLetTimePass) {
    std::vector<std::string> rang;
    const double start = host.now();
    host.stage().setFrameRate(10);
    host.after(0.25, [&] { rang.push_back("second"); });
    // A timer of 0 set while another rings must wait for the next frame, or a chain of them could
    // hold up a single frame for ever.
    host.after(0.05, [&] {
        rang.push_back("first");
        host.after(0, [&] { rang.push_back("next frame"); });
    });
    host.frames(1);
    EXPECT_EQ(rang, std::vector<std::string>{"first"});
    // Frames of 0.1 seconds: the first passes 0.05, and the third passes 0.25.
    host.frames(2);
    EXPECT_EQ(rang, (std::vector<std::string>{"first", "next frame", "second"}));
    EXPECT_NEAR(host.now() - start, 0.3, 1e-6);
}

TEST_F(HeadlessHostTest, PlaysAsAPlayerDoes) {
    host.click({400, 300});
    // Nothing is hit here, but the pointer leaves the box and causes the last note.
    host.click({10, 10});
    EXPECT_EQ(game->happened, (std::vector<std::string>{"over mcBox", "click mcBox", "out mcBox"}));
    host.exit(3);
    host.frames(5);
    EXPECT_EQ(host.exitCode, 3);
    EXPECT_EQ(host.stage().frameNumber(), 0u) << "nothing runs after the end";
}

TEST_F(HeadlessHostTest, WritesPictures) {
    const std::string path = (std::filesystem::temp_directory_path() / "tobal-headless-test.png").string();
    EXPECT_TRUE(host.writePng(path));
    EXPECT_GT(std::filesystem::file_size(path), 100u);
    std::filesystem::remove(path);
    EXPECT_FALSE(host.writePng("/nowhere/picture.png"));
}
