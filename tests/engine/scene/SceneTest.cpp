/*
 * Checks what a scene does to its clip, its people and its music. The clip tests store, park and
 * restore the view and give the mouse back to marked clips. The people tests turn the hero and
 * hand control from one character to another. The sound test passes one piece of music between two
 * rooms and looks at the channel that Engine shares among them.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/OneRoom.h"

TEST(Scene, TheStoredViewOutlastsBeingParked) {
    OneRoom play;
    play.begin();
    Scene& scene = *play.scene;
    scene.Movie->setPosition(12, 34);
    scene.saveView();
    EXPECT_FALSE(scene.Movie->takesMouse());
    scene.park();
    // The second saveView() comes while the clip is parked. It must not overwrite the stored 12,
    // 34, or restoreView() would bring the scene back to its hidden place.
    scene.saveView();
    EXPECT_EQ(scene.Movie->y(), Engine::HiddenSceneY);
    scene.restoreView();
    EXPECT_EQ(scene.Movie->x(), 12);
    EXPECT_EQ(scene.Movie->y(), 34);
    EXPECT_TRUE(scene.Movie->takesMouse());
}

TEST(Scene, OnlyMarkedClipsGetTheirMouseBack) {
    OneRoom play;
    play.room("mcCuartoDos").child("Puerta", "mcBoton").child("Puerta", "mcAdorno");
    play.begin();
    Scene* scene = play.addScene("CUARTO_DOS");
    Clip* button = scene->Movie->child("mcBoton");
    EXPECT_FALSE(button->takesMouse());
    // The mark is a property set on the clip itself. mcAdorno lacks it and stays deaf when the
    // scene enables the marked ones.
    button->set(property::keepMouseEnabled, true);
    scene->enableFlaggedMouse();
    EXPECT_TRUE(button->takesMouse());
    EXPECT_FALSE(scene->Movie->child("mcAdorno")->childrenTakeMouse());
}

TEST(Scene, ACharacterStandsToEachSide) {
    OneRoom play;
    play.begin();
    Item& hero = *play.hero;
    struct Case {
        const char* direction;
        int frame;
        bool mirrored;
        const char* facing;
    };
    // The cases run in turn on the same hero without a reset, so "lateral" comes after a turn to
    // the left and "LATERAL" after one to the right. Both sides share frame 3; the right one is
    // the same picture with a negative scale.
    const Case cases[] = {{"LEFT", 3, false, "LEFT"},       {"lateral", 3, false, "LEFT"},
                          {"Right", 3, true, "RIGHT"},      {"LATERAL", 3, true, "RIGHT"},
                          {"BACK", 2, false, "BACK"},       {"FRONT", 1, false, "FRONT"},
                          {"Walk_Back", 6, false, "FRONT"}, {"Nada", 1, false, "FRONT"}};
    for (const Case& one : cases) {
        play.scene->StandCharacter(one.direction);
        EXPECT_EQ(hero.mc->frame(), one.frame) << one.direction;
        EXPECT_EQ(hero.mc->scaleX() < 0, one.mirrored) << one.direction;
        EXPECT_EQ(hero.mc->get(property::Facing).text(), one.facing) << one.direction;
    }
    // With side pictures drawn to the right the mirroring is reversed, so now LEFT needs the
    // negative scale.
    hero.MovieCharacter->LateralArtFacing = "RIGHT";
    play.scene->StandCharacter(LEFT);
    EXPECT_LT(hero.mc->scaleX(), 0) << "drawn to the right";

    // A frozen hero keeps frame 3 from the turn before. Passing true as the third argument turns
    // him all the same.
    hero.Frozen = true;
    play.scene->StandCharacter(BACK);
    EXPECT_EQ(hero.mc->frame(), 3);
    play.scene->StandCharacter(BACK, nullptr, true);
    EXPECT_EQ(hero.mc->frame(), 2);
}

TEST(Scene, WhoeverThePlayerLeavesCanBeClickedAndTheOtherCannot) {
    OneRoom play;
    play.person("Gordo");
    play.room("mcCuartoDos").child("Tobal", "mcTobal").child("Gordo", "mcGordo");
    play.begin();
    Scene* scene = play.addScene("CUARTO_DOS");
    Item* hero = Engine::CreateItem("mcTobal", "TOBAL_DOS", "W");
    Item* other = Engine::CreateItem("mcGordo", "GORDO", "W");
    play.index();
    // The other gets his listeners before the switch, so that their loss can be seen once the
    // player takes him over.
    other->AddMouseListeners();
    other->MovieCharacter->WalkBlocked = true;
    Engine::MouseStateCharacterMode = true;

    // The first change gives the player somebody to leave; the second hands control to the other
    // man and brings his WalkBlocked into Engine.
    scene->ChangeCharacter("TOBAL_DOS");
    scene->ChangeCharacter("GORDO");
    EXPECT_EQ(scene->Personaje, other->mc);
    EXPECT_TRUE(hero->HasMouseEvents);
    EXPECT_FALSE(other->HasMouseEvents);
    EXPECT_FALSE(hero->ActiveCharacter);
    EXPECT_TRUE(Engine::WalkBlocked) << "his own locks";
}

TEST(SceneSound, TheMusicPlaysOnFromRoomToRoom) {
    OneRoom play;
    play.sound("fondo", 10);
    play.sound("otro", 10);
    play.room("mcCuartoDos");
    play.begin();
    Engine::AudioDetected = true;
    Scene* next = play.addScene("CUARTO_DOS");
    Engine::curScene = play.scene;
    play.scene->playAmbientSound("fondo", true);
    // Comparing channels tells whether the music went on or was started anew. Asking for the same
    // sound keeps the channel, while true as the third argument forces a new one.
    const auto first = Engine::SceneMusicChannel;
    ASSERT_TRUE(first);

    next->playAmbientSound();
    next->playAmbientSound("fondo");
    EXPECT_EQ(Engine::SceneMusicChannel, first);
    next->playAmbientSound("fondo", false, true);
    EXPECT_NE(Engine::SceneMusicChannel, first);
    EXPECT_EQ(next->AmbientalSound, "");

    // This room never took the music as its own, so its stop has no effect. The first room asked
    // for it with true as the second argument, and its stop ends the music.
    next->stopAmbientSound();
    EXPECT_TRUE(Engine::PlayingSceneMusic) << "not its own";
    play.scene->stopAmbientSound();
    EXPECT_FALSE(Engine::SceneMusicChannel);
    Engine::AmbientalSoundEnabled = false;
    play.scene->playAmbientSound("otro");
    EXPECT_TRUE(Engine::PlayingSceneMusic) << "wanted, for when the player switches music on";
    EXPECT_FALSE(Engine::SceneMusicChannel);
}
