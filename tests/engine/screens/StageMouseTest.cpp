/*
 * Checks when a press on the stage cuts a text panel short. The fixture loads a small game whose
 * room has one item without a clip, and gives it a friend with one PANEL task. Each test may
 * change that task, then calls start(), lets some frames pass and presses.
 */
#include <gtest/gtest.h>

#include "tests/engine/SmallGame.h"

class StageMouse : public ::testing::Test {
  protected:
    StageMouse() {
        game.rooms["CUARTO_UNO"] = [] { Engine::CreateItem(nullptr, "DELAY_UNO", "D"); };
        game.load();
        flow = Engine::FindItem("DELAY_UNO")->AddFriend("PRUEBA");
        say = flow->AddTask("SAY", PANEL, 500, "Hola", START);
    }
    void press() {
        game.stage->pointerMoved({700, 100});
        game.stage->pointerPressed();
        game.stage->pointerReleased();
    }
    void start() {
        // The friend is added after the game has loaded, so its parent names are resolved here,
        // before its tasks start.
        flow->ResolveParents();
        Engine::InitTasks(flow);
    }
    SmallGame game;
    Friend* flow = nullptr;
    Task* say = nullptr;
};

TEST_F(StageMouse, ThePressThatStartsAFriendNeverSkipsItsFirstText) {
    start();
    // After two frames the press still counts as the one that started the friend. One frame later
    // it skips the text, which is why the other tests wait for three.
    game.frames(2);
    press();
    EXPECT_EQ(Engine::PanelTask, say);
    game.frames(1);
    press();
    EXPECT_EQ(Engine::PanelTask, nullptr);
    EXPECT_EQ(say->State, Task::Finished);
    EXPECT_FALSE(game.root->child("mcPopUp")->visible());
    EXPECT_EQ(Engine::curDelayTexto, Engine::curDelay + 1);
}

TEST_F(StageMouse, SomeTextsAreSkippedByDevelopersOnlyAndSomeByNobody) {
    say->ClickSkips = false;
    start();
    game.frames(3);
    press();
    EXPECT_EQ(Engine::PanelTask, say);
    // FastPanel overrides ClickSkips being false, but NoSkip is stronger than FastPanel.
    Engine::FastPanel = true;
    say->NoSkip = true;
    press();
    EXPECT_EQ(Engine::PanelTask, say);
    say->NoSkip = false;
    press();
    EXPECT_EQ(Engine::PanelTask, nullptr);
}

TEST_F(StageMouse, SkippingMayEndTheFriend) {
    say->SkipEndsFlow = true;
    // NEXT would follow SAY, but the skip ends the whole friend. The queued friend takes over
    // within the same press.
    flow->AddTask("NEXT", DELAY, "", 9, "SAY");
    start();
    game.frames(3);
    Friend* queued = flow->Item->AddFriend("LUEGO");
    const Task* answer = queued->AddTask("SAY", PANEL, 500, "Adiós", START);
    Engine::FriendToLunch = queued;
    press();
    EXPECT_EQ(Engine::curFlowFriend, queued);
    EXPECT_EQ(Engine::PanelTask, answer) << "it follows at once, and can end";
    EXPECT_TRUE(game.root->child("mcPopUp")->visible());
}

TEST_F(StageMouse, APressOnTheOpenMenuReachesNothingBeneath) {
    start();
    game.frames(3);
    game.menu()->setVisible(true);
    press();
    EXPECT_EQ(Engine::PanelTask, say);
}
