// The game as it is started from a terminal.

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>

namespace {

namespace fs = std::filesystem;

struct Outcome {
    int code;
    std::string said;
};

// Goes through the shell: env applies settings such as "-u DISPLAY", timeout ends a program that
// hangs after 60 seconds, and 2>&1 brings error messages into the same pipe. The output is read to
// its end before pclose, which waits for the program and yields its exit status.
Outcome run(const std::string& arguments, const std::string& environment = "") {
    const std::string command = "env " + environment + " timeout 60 " GAME_PROGRAM " " + arguments + " 2>&1";
    FILE* output = popen(command.c_str(), "r");
    Outcome outcome{0, ""};
    for (int c = std::fgetc(output); c != EOF; c = std::fgetc(output)) outcome.said += char(c);
    outcome.code = WEXITSTATUS(pclose(output));
    return outcome;
}

// The first newline must also be the last character. Empty text needs its own check: its size
// minus one wraps round to npos, which is just what find returns there.
bool isOneLine(const std::string& text) { return !text.empty() && text.find('\n') == text.size() - 1; }

}  // namespace

TEST(Program, NamesAMovieThatIsMissingOrDamaged) {
    const fs::path whole = fs::path(GAME_PROGRAM).parent_path() / "tobal.movie";
    std::ifstream file(whole, std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(file), {}};
    ASSERT_FALSE(bytes.empty());
    const fs::path damaged =
        fs::temp_directory_path() / ("tobal-damaged-" + std::to_string(getpid()) + ".movie");

    std::vector<std::string> faults{"", "not a movie", bytes.substr(0, 20), bytes.substr(0, bytes.size() / 2),
                                    bytes.substr(0, bytes.size() - 1)};
    // Flipping one bit keeps the length, so these copies can't be told from the whole movie by
    // their size, unlike the shortened ones above.
    for (const size_t at : {size_t(5), bytes.size() / 3, bytes.size() - 10}) {
        faults.push_back(bytes);
        faults.back()[at] ^= 4;
    }
    for (const std::string& fault : faults) {
        // The temporary stream closes at the end of this statement, so the file is complete before
        // the game opens it.
        std::ofstream(damaged, std::ios::binary) << fault;
        const Outcome outcome = run("--movie " + damaged.string());
        EXPECT_EQ(outcome.code, 1);
        EXPECT_TRUE(isOneLine(outcome.said)) << outcome.said;
        EXPECT_NE(outcome.said.find(damaged.string()), std::string::npos) << outcome.said;
    }
    fs::remove(damaged);
    const Outcome missing = run("--movie " + damaged.string());
    EXPECT_EQ(missing.code, 1);
    EXPECT_NE(missing.said.find(damaged.string()), std::string::npos);
}

TEST(Program, SaysThatItNeedsAScreen) {
    const Outcome outcome = run("", "-u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER");
    EXPECT_EQ(outcome.code, 1);
    EXPECT_NE(outcome.said.find("Tobal needs a screen: "), std::string::npos) << outcome.said;
}
