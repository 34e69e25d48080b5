#include <gtest/gtest.h>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "host/files/MovieFile.h"
#include "host/script/ScriptPlayer.h"

// She has stood in front of everything, and would be seen before the closed door on his next visit.
TEST(Yandere, WaitsBehindHerDoorAgainAfterALoss) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    ASSERT_EQ(player.beginIn("CUARTO_DESPUES_YANDERE"), "");
    for (const char* line :
         {"click FLECHA_IZQUIERDA_CUARTO_DESPUES_YANDERE", "choose 1", "wait clip mcPerdiste YandereGorp",
          "press mcPerdiste.mcVolverJuegoGameOver", "wait free"})
        ASSERT_EQ(player.perform(line), "") << line;
    const Clip* room = Engine::FindScene("CUARTO_YANDERE")->Movie;
    EXPECT_GT(room->indexOf(room->child("mcPuertaYandere")), room->indexOf(room->child("mcYandere")));
}
