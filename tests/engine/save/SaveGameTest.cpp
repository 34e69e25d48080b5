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
            swing->WaitMode = WAIT;
            open->AddTask("LISTO", FLAG, ADD, "ABIERTA", "ABRE");
        };
    };
    world.play();
    Engine::AddFlag("LLAVE");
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
    EXPECT_NEAR(door->child("mcGraph")->frame(), frame, 1);
    EXPECT_FALSE(Engine::HasFlag("ABIERTA"));
    world.game->frames(8);
    EXPECT_TRUE(Engine::HasFlag("ABIERTA"));
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

// A match that burns does not flare up again, neither in its box nor in the room. Its flame still flickers.
TEST(SaveGame, WhatHasComeToRestStaysSo) {
    SavedWorld world;
    world.build = [](SmallGame& game) {
        game.clip("Flame", 20).box({0, 0, 9, 9});
        game.clip("Flare", 8).mark(8, "stop").child("Flame", "mc10001");
        game.clip("MatchGraph").child("Flare", "mc10002");
        game.clip("Match", 2).label("Inventory", 2).mark(1, "rest").child("MatchGraph", "mcGraph");
        game.clip("Plate").box({0, 0, 50, 50});
        game.clip("Box").child("Plate", "mcFondo").child("Plate", "mcShowBox").child("Plate", "mcDragBox");
        game.main().child("Plate", "mcFondoInventario").child("Box", "mcBox1");
        game.rooms["CUARTO_UNO"] = [&game] {
            for (const char* name : {"FOSFORO", "VELA"}) {
                const ClipRef match = game.stage->create("Match");
                match->setName("mc" + std::string(name));
                Engine::curScene->Movie->addChild(match);
                Engine::CreateItem(match, name, "W");
            }
        };
    };
    const auto expectToBurn = [] {
        for (const Clip* match : {Inventario::Boxes[0].ShowClip.get(), Engine::FindItem("VELA")->mc.get()}) {
            const Clip* flare = match->child("mcGraph")->child("mc10002");
            EXPECT_EQ(flare->frame(), 8) << match->name();
            EXPECT_FALSE(flare->playing()) << match->name();
            EXPECT_TRUE(flare->child("mc10001")->playing()) << match->name();
        }
    };
    world.play();
    Inventario::addItem(Engine::FindItem("FOSFORO"));
    world.game->frames(10);
    expectToBurn();
    ASSERT_TRUE(world.pauseAndSave());
    world.goOn();
    expectToBurn();
}
