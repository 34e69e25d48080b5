/*
 * Plays one fixed story twice for each named moment, once with a save and a restart at that moment
 * and once straight through, and expects the same snapshot at the end. The script table drives it
 * all: its lines are performed in order, and the moments named in it become the test's parameters.
 */
#include <gtest/gtest.h>

#include "host/files/MovieFile.h"
#include "host/script/ScriptPlayer.h"
#include "tests/rooms/Snapshot.h"

namespace {

struct Line {
    const char* action;
    const char* moment = nullptr;  // a good one to leave the game, behind this line
};

// From the title through the opening and the rooms around the first hall
constexpr Line story[] = {
    {"press mcPresentation.btnMainJugar"},
    {"press mcPresentation.btnMainContinuar"},
    {"wait scene CUARTO_DORMITORIO"},
    {"wait 30", "InALine"},
    {"wait 400", "AtAChoice"},
    {"choose 3"},
    {"wait flag MOSTRAR_ARMARIO"},
    {"wait 30", "InAWalk"},
    {"wait clip mcCuartoDormitorio.mcArmario.mcGraph Abre"},
    {"wait 2", "InAnAnimation"},
    {"choose 3"},
    {"choose 3"},
    {"wait scene CUARTO_LEYENDA"},
    {"wait 20", "AtTheLegend"},
    {"wait scene CUARTO_INICIO"},
    {"choose 3"},
    {"wait clip mcCuartoInicio.mcSnoutix.mcGraph Gallina"},
    {"wait 25", "InTheZoom"},
    {"wait free", "InTheHall"},

    {"tap CHUPON"},
    {"wait 5", "OnTheWayToAThing"},
    {"click MAPA"},
    {"wait scene CUARTO_MAPA"},
    {"wait free", "OnTheMap"},
    {"press btnCerrar"},
    {"wait scene CUARTO_INICIO"},
    {"click FLECHA_DERECHA_CUARTO_INICIO"},
    {"wait scene CUARTO_ZUZI"},
    {"click ZUZI_CUARTO_ZUZI"},
    {"wait 100", "WithZuzi"},
    {"click FLECHA_DERECHA_CUARTO_ZUZI"},
    {"wait scene CUARTO_DESPUES_ZUZI"},
    {"click BERBIQUI"},
    {"click FLECHA_IZQUIERDA_CUARTO_DESPUES_ZUZI"},
    {"wait scene CUARTO_ZUZI"},
    {"click FLECHA_IZQUIERDA_CUARTO_ZUZI"},
    {"wait scene CUARTO_INICIO"},
    {"click FLECHA_ARRIBA_CUARTO_INICIO"},
    {"wait scene CUARTO_PREVIO_YANDERE"},
    {"drop ZUZI_INV on AUX_ZUZI"},
    {"wait 60", "AsZuziTakesHerPlace"},
    {"click FLECHA_ABAJO_CUARTO_PREVIO_YANDERE"},
    {"wait scene CUARTO_INICIO"},
    {"click FLECHA_ABAJO_CUARTO_INICIO"},
    {"wait scene CUARTO_PAPA"},
    {"click PAPA"},
    {"wait 1000", "WithTheFather"},
    {"click SKATE"},
    {"wait free"},
};

// The end of the story, told with a break at that moment, or without one
std::string endOf(const std::string& moment = {}) {
    stage::Movie movie;
    EXPECT_EQ(loadMovie(GAME_MOVIE, movie), "");
    // Each telling gets its own empty store, so no saved game passes from one to the next.
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    std::string fault = player.beginAtTitle();
    for (const Line& line : story) {
        if (fault.empty()) fault = player.perform(line.action);
        // The null check must come first, as a string can't be compared with a null pointer. For
        // "InALine" the break falls after "wait 30" and before "wait 400"; an empty moment matches
        // no line.
        const bool leaves = line.moment && line.moment == moment;
        for (const char* action : {"save", "restart"})
            if (fault.empty() && leaves) fault = player.perform(std::string(action));
        EXPECT_EQ(fault, "") << line.action;
        // An empty fault means success. After the first fault the rest of the story would make no
        // sense, so the telling stops; the failed expectation above still fails the test, even if
        // both tellings return an empty string.
        if (!fault.empty()) return {};
    }
    return snapshot();
}

std::vector<std::string> moments() {
    std::vector<std::string> names;
    for (const Line& line : story)
        if (line.moment) names.emplace_back(line.moment);
    return names;
}

class LeftGame : public testing::TestWithParam<std::string> {};

TEST_P(LeftGame, EndsLikeOneThatWasPlayedThrough) { EXPECT_EQ(endOf(GetParam()), endOf()); }

// The moments serve as test names, so a new one in the story must be unique and made of letters,
// digits or underscores.
INSTANTIATE_TEST_SUITE_P(, LeftGame, testing::ValuesIn(moments()),
                         [](const auto& moment) { return moment.param; });

}  // namespace
