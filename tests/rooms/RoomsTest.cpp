/*
 * Starts the whole game without a screen and fails with a list of what its rooms name and lack.
 */
#include <gtest/gtest.h>

#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"
#include "tools/rooms/RoomChecker.h"

TEST(Rooms, AllThatTheScriptsNameExists) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    HeadlessHost host;
    host.start(makeGame(host, movie));
    std::string text;
    for (const std::string& mistake : findMistakes(host, movie)) text += "\n  " + mistake;
    EXPECT_TRUE(text.empty()) << text;
    // A misspelt room must be reported itself, while the real one beside it adds nothing.
    EXPECT_EQ(findMistakes(host, movie, {"CUARTO_INICIO", "CUARTO_INICOI"}),
              std::vector<std::string>{"There is no room CUARTO_INICOI"});
}
