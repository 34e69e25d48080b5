#include <gtest/gtest.h>

#include <fstream>

#include "host/files/MovieFile.h"
#include "host/script/ScriptPlayer.h"

// A loss puts the stage's music back, else it would begin as he comes in and once more as the rabbit appears.
TEST(Music, TheDrumRollBeginsOnceForEachTry) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    const std::string heard = testing::TempDir() + "drum-roll";
    {
        ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
        ASSERT_EQ(player.record(heard), "");
        ASSERT_EQ(player.beginIn("CUARTO_ARRIBA_ZOMBIES"), "");
        for (const char* line : {"click FLECHA_ARRIBA_CUARTO_ARRIBA_ZOMBIES", "wait clip mcPerdiste Conejo1",
                                 "press mcPerdiste.mcVolverJuegoGameOver",
                                 "click FLECHA_ARRIBA_CUARTO_ARRIBA_ZOMBIES", "wait 50"})
            ASSERT_EQ(player.perform(line), "") << line;
    }
    std::ifstream list(heard + ".tsv");
    int times = 0;
    for (std::string line; std::getline(list, line);) times += line.find("\tredoble\t") != std::string::npos;
    EXPECT_EQ(times, 2);
}
