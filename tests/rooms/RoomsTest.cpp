#include <gtest/gtest.h>

#include <string>

#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"
#include "roomkit/Rooms.h"
#include "tests/rooms/RoomChecker.h"

namespace {

bool isComplaint(const std::string& line) {
    for (const char* word : {"FATAL", "CRITICAL", "ERROR", "WARNING", "SORTRULE", "No se encontró"})
        if (line.starts_with(word)) return true;
    return false;
}

std::string join(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += "\n  " + line;
    return text;
}

// Loads all rooms of the game, and gives what the log complains of meanwhile.
std::vector<std::string> load(HeadlessHost& host) {
    std::vector<std::string> complaints;
    Main::skipPresentation = Main::logEnabled = Main::SaveLogEnabled = true;
    for (int frame = 0; frame < 3000 && Engine::LoadStep <= Engine::nLoadSteps; ++frame) {
        host.frames();
        for (const std::string& line : Engine::Split(DebugLog::gameLog, Engine::CRLF))
            if (isComplaint(line)) complaints.push_back(line);
        DebugLog::gameLog.clear();
    }
    return complaints;
}

TEST(Rooms, AllThatTheScriptsNameExists) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    HeadlessHost host;
    host.start(makeGame(host, movie));
    const std::vector<std::string> complaints = load(host);
    EXPECT_TRUE(complaints.empty()) << "While the rooms loaded:" << join(complaints);
    ASSERT_GT(Engine::LoadStep, Engine::nLoadSteps) << "The rooms don't load.";
    const std::vector<std::string> mistakes = findRoomMistakes(movie, isBuilt);
    EXPECT_TRUE(mistakes.empty()) << join(mistakes);
}

}  // namespace
