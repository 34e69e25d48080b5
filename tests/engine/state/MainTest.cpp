/*
 * Builds a room through Main alone, as a game script would, and plays its tasks with Engine; a
 * last test turns numbers into letters.
 */
#include <gtest/gtest.h>

#include "tests/engine/SmallGame.h"

TEST(Main, AScriptThatKnowsTheShellAloneMakesARoomThatCanBePlayed) {
    SmallGame game;
    game.rooms["CUARTO_UNO"] = [] {
        Main::curScene = Main::FindScene("CUARTO_UNO");
        Friend* click = Main::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta")->AddFriend(MOUSE);
        click->AddTask("TOCA", NOP, "", "", START);
        click->AddTask("LLAMA", NOP, "", "", "TOCA")->PostDelay = 3;
        click->AddTask("ESPERA", NOP, "", "", "TOCA")->PostDelay = 9;
        // OYEN needs LLAMA alone, with its delay of 3, and is done by frame 6. ABREN also waits
        // for ESPERA with 9, so it comes in the second six frames.
        click->AddTask("OYEN", FLAG, ADD, "OYEN", "")->AddFinishParent2("LLAMA");
        click->AddTask("ABREN", FLAG, ADD, "ABREN", "LLAMA")->AddParent2("ESPERA");
    };
    game.load();
    Clip* door = Main::eval(Main::Root, "mcCuartoUno.mcPuerta").clip();
    Engine::InitTasks(itemOf(door)->Friends[0]);
    game.frames(6);
    EXPECT_TRUE(Engine::HasFlag("OYEN"));
    EXPECT_FALSE(Engine::HasFlag("ABREN"));
    game.frames(6);
    EXPECT_TRUE(Engine::HasFlag("ABREN"));
}

TEST(Main, ALetterHasANumber) { EXPECT_EQ(Main::chr('A') + Main::chr(0xd1) + Main::chr(0x2026), "AÑ…"); }
