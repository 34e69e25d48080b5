/*
 * Plays the opening up to a given line of the story, skips the rest and checks that the hall is
 * left in one and the same state. Each line is a case of its own, with a new movie, player and
 * memory files. The last case has nothing left to skip and so sets the state that the others have
 * to match. The checks run only once the game is free again.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/files/MovieFile.h"
#include "host/script/ScriptPlayer.h"
#include "host/script/Situation.h"

namespace {

// The opening, as a play script. It may be skipped behind each line.
constexpr const char* story[] = {
    "wait scene CUARTO_DORMITORIO",
    "choose 3",
    "wait flag MOSTRAR_ARMARIO",
    "wait 30",  // he walks
    "wait clip mcCuartoDormitorio.mcArmario.mcGraph Abre",
    "wait flag SALIO_CONEJO",
    "choose 3",
    "wait flag SALIO_CONEJO_2",
    "choose 3",
    "wait clip mcCuartoDormitorio.mcCharlieIntro.mcGraph Golpea",
    "wait clip mcCuartoDormitorio.mcRec.mcGraph Rec",
    "wait 51",  // the legend is queued in this very frame
    "wait scene CUARTO_LEYENDA",
    "wait scene CUARTO_INICIO",
    "choose 3",
    "wait clip mcCuartoInicio.mcSnoutix.mcGraph Gallina",
    "wait 25",  // the view closes in on the television
    "wait free",
};

// A path that leads to no clip counts as not shown, so a clip may be hidden or removed to pass as
// gone.
bool isShown(const std::string& path) {
    const Clip* clip = descendantOf(Main::Root, path);
    return clip && clip->visible();
}

class Opening : public testing::TestWithParam<int> {};

TEST_P(Opening, EndsAlikeWhereverItIsSkipped) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    ASSERT_EQ(player.beginAtTitle(), "");
    ASSERT_EQ(player.perform("press mcPresentation.btnMainJugar"), "");
    ASSERT_EQ(player.perform("press mcPresentation.btnMainContinuar"), "");
    // The line of the parameter is performed too: case 0 plays one line, case 17 all 18.
    for (int line = 0; line <= GetParam(); ++line) ASSERT_EQ(player.perform(story[line]), "") << story[line];
    // Behind the last line the game is already free, and there is no skip text to press.
    const bool skips = !isFree();
    EXPECT_EQ(isShown("txtVersion"), !isShown("mcSkipIntroText"));
    ASSERT_EQ(skips ? player.perform("press mcSkipIntroText") : "", "");
    ASSERT_EQ(player.perform("wait free"), "");

    const Scene& hall = *Engine::curScene;
    ASSERT_EQ(hall.Name, "CUARTO_INICIO");
    const Clip &hero = *hall.Personaje, &guide = *hall.Movie->child("mcGuiaStart");
    // Less than one unit apart will do, as a walk and a skip needn't end on exactly the same
    // fraction.
    EXPECT_LT(std::hypot(hero.x() - guide.x(), hero.y() - guide.y()), 1);
    EXPECT_EQ(hero.frame(), hero.labelFrame("Stand_Front"));
    EXPECT_EQ(hall.CurCharacterItem->LockedExpresion, "");
    EXPECT_EQ(hero.get(property::Expresion).text(), "Normal");
    // This has to stop the test when it fails, since the next line reads the first item.
    ASSERT_EQ(Inventario::Items.size(), 1u);
    EXPECT_EQ(Inventario::Items[0]->ID, "MAPA");
    EXPECT_TRUE(Inventario::Visible);
    EXPECT_EQ(hall.AmbientalSound, "fondo_celda");
    // The story closes in on the television near its end; a skip during that must bring the view
    // back to full size.
    EXPECT_EQ(hall.Movie->scaleX(), 1);
    for (const char* way : {"mcFlechaDerecha", "mcFlechaArriba", "mcFlechaAbajo"})
        EXPECT_TRUE(isShown("mcCuartoInicio." + std::string(way))) << way;
    for (const char* gone : {"mcSkipIntroText", "mcPopUp", "mcDialogWindow", "mcCuartoDormitorio",
                             "mcCuartoLeyenda", "mcCuartoInicio.mcGallinaScreen"})
        EXPECT_FALSE(isShown(gone)) << gone;
    EXPECT_TRUE(isShown("txtVersion"));
    EXPECT_TRUE(Engine::FreeFlows.empty());
}

// The range follows the length of the story, so a new line there gets its own case.
INSTANTIATE_TEST_SUITE_P(At, Opening, testing::Range(0, int(std::size(story))));

}  // namespace
