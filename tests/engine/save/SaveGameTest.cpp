/*
 * Saves a game in the middle of a door's animation and continues it in a new run. Flags,
 * variables, the door's place and the waiting flow must all come back, and the flow must then
 * finish by itself.
 */
#include <gtest/gtest.h>

#include "tests/engine/save/SavedWorld.h"

TEST(SaveGame, TheGameGoesOnWhereItWasLeft) {
    SavedWorld world;
    world.build = [](SmallGame& game) {
        game.rooms["CUARTO_UNO"] = [] {
            Item* door = Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta");
            Friend* open = door->AddFriend("ABRE");
            Task* swing = open->AddTask("ABRE", ITEM, PLAY_LABEL, "", START);
            swing->ItemName = "PUERTA";
            swing->Label = "Abre";
            // Holds LISTO back until the animation is over, so ABIERTA tells whether the flow has
            // ended.
            swing->WaitMode = WAIT;
            open->AddTask("LISTO", FLAG, ADD, "ABIERTA", "ABRE");
        };
    };
    world.play();
    Engine::AddFlag("LLAVE");
    // Full of characters that the save format uses as separators.
    Engine::SetDynVar("CLAVE", "50% #1; a|b & c@d");
    Engine::FindItem("PUERTA")->mc->setPosition(310, 340);
    Engine::InitTasks(Engine::FindItem("PUERTA")->FindFriend("ABRE"));
    world.game->frames(1);
    const int frame = Engine::FindItem("PUERTA")->mc->child("mcGraph")->frame();
    ASSERT_TRUE(world.pauseAndSave());

    world.goOn();
    EXPECT_TRUE(Engine::HasFlag("LLAVE"));
    EXPECT_EQ(Engine::GetDynVar("CLAVE").text(), "50% #1; a|b & c@d");
    const Clip* door = Engine::FindItem("PUERTA")->mc;
    EXPECT_EQ(door->x(), 310);
    // The continued game has already run, so the drawing may be a frame further.
    EXPECT_NEAR(door->child("mcGraph")->frame(), frame, 1);
    // Still unset here and set 8 frames later: the flow was resumed, neither lost nor finished
    // while loading.
    EXPECT_FALSE(Engine::HasFlag("ABIERTA"));
    world.game->frames(8);
    EXPECT_TRUE(Engine::HasFlag("ABIERTA"));
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}
