/*
 * Checks that one record stands for a character in all rooms: items with the same clip name share
 * it, and it knows the scene he is in. The fixture builds a room with the hero, a second with
 * another clip of his and a third without one, and indexes them once all are there. Two more
 * groups of cases cover which way he faces towards a thing, and what his clip's labels say about
 * the walks it can show.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/OneRoom.h"

class Characters : public ::testing::Test {
  protected:
    Characters() {
        play.room("mcCuartoDos").child("Tobal", "mcTobal").child("MarkerBox", "mcGuia", {.x = 70, .y = 350});
        play.room("mcCuartoVacio");
        play.begin();
        tobal = play.hero->MovieCharacter;
        second = play.addScene("CUARTO_DOS");
        other = Engine::CreateItem("mcTobal", "TOBAL_DOS", "W");
        empty = play.addScene("CUARTO_VACIO");
        play.index();
    }
    OneRoom play;
    MovieCharacter* tobal = nullptr;
    Scene *second = nullptr, *empty = nullptr;
    Item* other = nullptr;
};

TEST_F(Characters, OneRecordServesAllClipsOfAName) {
    EXPECT_EQ(Engine::MovieCharacters.count(), 1);
    EXPECT_EQ(other->MovieCharacter, tobal);
}

TEST_F(Characters, MoveOnlyToScenesThatHoldTheirClip) {
    EXPECT_EQ(play.scene->nVisibleChars, 1);
    Engine::PlaceCharacterInScene("mcTobal", second);
    // The repeated call must not count him twice, so the second room still has one visible
    // character.
    Engine::PlaceCharacterInScene("mcTobal", second);
    EXPECT_EQ(play.scene->nVisibleChars, 0);
    EXPECT_EQ(second->nVisibleChars, 1);
    // The third room holds no mcTobal, so he stays where he was and neither count changes.
    Engine::PlaceCharacterInScene("mcTobal", empty);
    EXPECT_EQ(tobal->CurrentScene, second);
    EXPECT_EQ(empty->nVisibleChars, 0);
}

TEST_F(Characters, StandAtTheirGuideWhenTheGameBegins) {
    tobal->StartScene = Engine::StartSceneName = "CUARTO_DOS";
    tobal->StartCharacter = true;
    tobal->StartGuide = "mcGuia";
    tobal->Expresion = "Alegre";
    tobal->Position = "Back";
    Engine::InitStartScene();
    Engine::InitMovieCharacters();
    EXPECT_EQ(Engine::StartCharacterMovieName, "mcTobal");
    EXPECT_EQ(tobal->CurItem, other);
    EXPECT_EQ(other->mc->x(), 70);
    EXPECT_EQ(other->mc->frame(), 2);
    EXPECT_EQ(other->mc->child("mcCabeza")->frame(), 2);
    EXPECT_FALSE(play.hero->mc->visible()) << "he is in one room only";
}

// The door's base reaches from 280 to 320 and from 315 to 325.
TEST(Facing, IsTowardsTheFurtherSide) {
    OneRoom play;
    play.begin();
    // What counts is the distance to the nearest edge of the base. From 230, 295 it is 50 across
    // (280 - 230) and 20 down (315 - 295), so he looks RIGHT. At 250, 285 both are 30, and the tie
    // goes to FRONT or BACK.
    struct {
        double x, y;
        const char* facing;
    } const cases[] = {
        {300, 317, "FRONT"}, {300, 323, "BACK"},  // within it, above and below its middle
        {270, 320, "RIGHT"}, {330, 320, "LEFT"},  {300, 200, "FRONT"}, {300, 400, "BACK"},
        {230, 295, "RIGHT"}, {260, 265, "FRONT"}, {250, 285, "FRONT"},  // 50:20, 20:50, 30:30
        {370, 345, "LEFT"},  {350, 355, "BACK"},
    };
    for (const auto& one : cases) {
        play.hero->mc->setPosition(one.x, one.y);
        EXPECT_EQ(Engine::GetFacingToTarget(play.hero->mc, play.door), one.facing) << one.x << ' ' << one.y;
    }
}

TEST(WalkLabels, TellHowTheWalksAreDrawn) {
    World world;
    world.clip("Figure", 4)
        .label("Walk_Lateral_D", 1)
        .label("Walk_Lateral", 2)
        .label("Walk_Front", 3)
        .label("Walk_Lateral@RANA", 4)
        .label("Walk_Front@RANA", 4);
    world.start();
    const ClipRef clip = world.stage->create("Figure");
    MovieCharacter figure("mcFigure");
    Engine::DetectWalkLabels(&figure, clip);
    EXPECT_FALSE(figure.SingleLateral);
    EXPECT_FALSE(figure.NoFrontView);
    // The alias selects the labels that end in @RANA. None of them has a _D form, and front and
    // side share frame 4, so both answers turn to true.
    figure.WalkAlias = "RANA";
    Engine::DetectWalkLabels(&figure, clip);
    EXPECT_TRUE(figure.SingleLateral);
    EXPECT_TRUE(figure.NoFrontView);
}
