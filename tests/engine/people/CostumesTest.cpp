/*
 * Checks two things that follow the state of the game: costume parts, looked at again when an
 * event is announced, and scene groups, whose current scene is the one their character was last
 * placed in.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "engine/people/SceneGroup.h"
#include "tests/engine/OneRoom.h"

// The door's picture shows only while the flag ABIERTA is set. An event looks at it again.
TEST(Events, RefreshWhatPlaysOrAllWhenForced) {
    OneRoom play;
    play.begin();
    Clip* picture = play.door->mc->child("mcGraph");
    play.door->AddDisfraz("mcGraph", "ABIERTA");
    play.door->AddDisfraz("mcTarget", "ABIERTA");
    // Two parts hang on the door, but it is listed once, as an item.
    EXPECT_EQ(Engine::ConditionalItems.count(), 1);

    // ABIERTA is never set here, so a picture that was just made visible is hidden if the event
    // looked at the door, and stays visible if it passed the door by.
    const auto shown = [&](auto notify) {
        picture->setVisible(true);
        notify();
        return picture->visible();
    };
    EXPECT_TRUE(shown([] { Engine::NotifyEvent("AFTER_PERFORM"); })) << "it stands still";
    EXPECT_FALSE(shown([] { Engine::NotifyEvent("START_GAME", true); }));
    // An event that names the item reaches it without force, even while its picture stands still.
    EXPECT_FALSE(shown([&] { Engine::NotifyEvent("PLAY_LABEL", false, nullptr, play.door); }));
    setPlaying(picture, true);
    EXPECT_FALSE(shown([] { Engine::NotifyEvent("AFTER_PERFORM"); }));
    // Here even force does not help, as the event is meant for the hero's record and the door is
    // not his.
    EXPECT_TRUE(shown([&] { Engine::NotifyEvent("TALK", true, play.hero->MovieCharacter); }));
}

TEST(SceneGroups, FollowTheirCharacter) {
    OneRoom play;
    play.room("mcCuartoDos").child("Tobal", "mcTobal");
    play.begin();
    EXPECT_EQ(Engine::GetSceneGroupCurrent("CASA"), "");
    Engine::AddSceneGroup("CASA", "CUARTO_UNO", "mcTobal");
    Engine::AddSceneGroup("CASA", "CUARTO_DOS", "mcTobal");
    EXPECT_EQ(Engine::SceneGroups.count(), 1);
    EXPECT_EQ(Engine::GetSceneGroupCurrent("CASA"), "CUARTO_UNO");

    Scene* second = play.addScene("CUARTO_DOS");
    Item* other = Engine::CreateItem("mcTobal", "TOBAL_DOS", "W");
    // The group named CUARTO_DOS before that scene existed, so the scene learns its family only by
    // this refresh.
    Engine::RefreshSceneGroups();
    EXPECT_EQ(second->SceneFamily, "CASA");
    Engine::PlaceCharacterInScene("mcTobal", second);
    EXPECT_EQ(Engine::GetSceneGroupCurrent("CASA"), "CUARTO_DOS");
    EXPECT_EQ(Engine::FindSceneGroup("CASA")->PreviousScene, "CUARTO_UNO");
    EXPECT_EQ(Engine::LastSceneGroupUsed, "CASA");
    EXPECT_EQ(play.hero->MovieCharacter->CurItem, other);

    Engine::curScene = play.scene;
    EXPECT_TRUE(Engine::FindSceneGroupOfScene("CUARTO_DOS"));
    EXPECT_FALSE(Engine::FindSceneGroupOfScene("CUARTO_TRES"));
}
