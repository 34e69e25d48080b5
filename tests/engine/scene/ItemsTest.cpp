/*
 * Checks how scenes and items are registered: which requests to create one are turned down, and by
 * which names an item is found again. The fixture declares a second room and a clip of two frames
 * before play.begin(), so the tests start with one scene made and the other clips waiting under
 * play.root.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

class ScenesAndItems : public ::testing::Test {
  protected:
    ScenesAndItems() {
        play.room("mcCuartoDos").child("Puerta", "mcPuerta");
        play.clip("Largo", 2);
        play.main().child("Largo", "mcCuartoLargo");
        play.begin();
    }
    OneRoom play;
};

TEST_F(ScenesAndItems, TheFirstSceneBringsTheItemAny) {
    // Items counts from one, and ANY comes before the room's own items. A second scene must not
    // replace it, so the same pointer is expected afterwards.
    Item* any = Engine::Items[1];
    EXPECT_EQ(any->ID, "ANY");
    EXPECT_EQ(any->Tipo, "A");
    EXPECT_EQ(any->Scene, play.scene);
    play.addScene("CUARTO_DOS");
    EXPECT_EQ(Engine::FindItem("ANY"), any);
}

TEST_F(ScenesAndItems, OnlyASceneWithAClipOfOneFrameAndANewIdIsMade) {
    Engine::curScene = play.scene;
    // Three refusals: no clip, an ID already taken, and a clip of two frames. Of these, the last
    // one alone ends the game.
    EXPECT_EQ(Engine::CreateScene("CUARTO_NADA", nullptr, ""), nullptr);
    EXPECT_EQ(Engine::CreateScene("CUARTO_UNO", play.root->child("mcCuartoDos"), ""), nullptr);
    EXPECT_FALSE(Engine::GameOver);
    EXPECT_EQ(Engine::CreateScene("CUARTO_LARGO", play.root->child("mcCuartoLargo"), ""), nullptr);
    EXPECT_TRUE(Engine::GameOver);
    EXPECT_EQ(Engine::Scenes.count(), 1);
    EXPECT_EQ(Engine::FindScene("CURRENT_SCENE"), play.scene);
}

TEST_F(ScenesAndItems, ASceneHoldsEachClipAndEachIdOfAClipOnce) {
    // The first is refused for its clip, the second for its ID: IDs are put in capitals, so
    // "Puerta" meets the existing PUERTA.
    EXPECT_EQ(Engine::CreateItem("mcPuerta", "OTRA", "W"), nullptr);
    EXPECT_EQ(Engine::CreateItem("mcWalkRange", "Puerta", "T"), nullptr);
    Item* without = Engine::CreateItem("mcNada", "nada", "W");
    ASSERT_TRUE(without) << "a missing clip is logged, and the room goes on";
    EXPECT_EQ(without->ID, "NADA");
}

TEST_F(ScenesAndItems, ItemsAreFoundByIdAliasOrVariableAndTheFirstOfANameWins) {
    play.addScene("CUARTO_DOS");
    // A second room may have a PUERTA of its own; the lookup still yields the door made first.
    Engine::CreateItem("mcPuerta", "PUERTA", "W");
    Engine::CreateItem(nullptr, "PUERTA_DOS", "D");
    play.index();
    Engine::curScene = play.scene;
    Engine::SetDynVar("CUAL", "PUERTA");
    EXPECT_EQ(Engine::FindItem("PUERTA"), play.door);
    EXPECT_EQ(Engine::FindItem("<CUAL>"), play.door);
    EXPECT_EQ(Engine::FindItem("PUERTA_DOS")->ID, "PUERTA_DOS");
    EXPECT_EQ(Engine::FindItem("CURRENT_CHARACTER"), play.hero);
    EXPECT_EQ(Engine::FindItem("DOS"), nullptr);

    Friend* flow = play.flow();
    Task* task = flow->AddTask("T", NOP, "", "", START);
    flow->TargetItem = play.door;
    // CLICKED_ITEM is read from the friend that the task belongs to, so without a task there is
    // nothing to find.
    EXPECT_EQ(Engine::FindItem("CLICKED_ITEM", task), play.door);
    EXPECT_EQ(Engine::FindItem("CLICKED_ITEM"), nullptr);
}
