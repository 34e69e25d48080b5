#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "host/files/MovieFile.h"
#include "host/script/ScriptPlayer.h"
#include "tests/rooms/Snapshot.h"

namespace {

std::vector<std::string> linesOf(const std::string& script) {
    std::ifstream text("tests/play/" + script);
    std::vector<std::string> lines;
    for (std::string line; std::getline(text, line);)
        if (!line.empty() && !line.starts_with('#')) lines.push_back(line);
    return lines;
}

// How things stand before the last door, which then leads to the end. Whoever breaks off does so once in each
// room, right after the first thing that he has done there, and continues the saved game.
std::string endOf(const std::vector<std::string>& lines, bool breaksOff) {
    stage::Movie movie;
    EXPECT_EQ(loadMovie(GAME_MOVIE, movie), "");
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    std::string fault = player.beginAtTitle(), end;
    std::set<std::string> rooms;
    for (size_t i = 0; i < lines.size() && fault.empty(); ++i) {
        if (i + 2 == lines.size()) {
            fault = player.perform("wait free");
            end = snapshot();
        }
        if (fault.empty()) fault = player.perform(lines[i]);
        const bool isNew =
            Engine::GameState == Engine::STATE_RUNNING && rooms.insert(Engine::curScene->Name).second;
        for (const char* action : {"save", "restart"})
            if (breaksOff && isNew && i + 2 < lines.size() && fault.empty()) fault = player.perform(action);
        EXPECT_EQ(fault, "") << lines[i];
    }
    EXPECT_GT(rooms.size(), 45u);
    return end;
}

class WonGame : public testing::TestWithParam<const char*> {};

TEST_P(WonGame, EndsAlikeWhenItIsLeftInEveryRoom) {
    const auto lines = linesOf(GetParam());
    EXPECT_EQ(endOf(lines, true), endOf(lines, false));
}

INSTANTIATE_TEST_SUITE_P(, WonGame, testing::Values("whole-game.txt", "whole-game-astray.txt"),
                         [](const auto& script) { return script.index ? "Astray" : "Straight"; });

}  // namespace
