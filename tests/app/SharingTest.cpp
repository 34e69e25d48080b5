/*
 * Tests the question whether the player wants to share the game, asked by a task in a room's flow.
 * The fixture starts a flow of two tasks: COMPARTE asks, and SIGUE follows it and sets a flag of
 * the same name. That flag therefore tells whether the flow has gone on, and PLAYER_SHARED_GAME
 * whether he agreed.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/state/Configuration.h"
#include "tests/app/RealGame.h"

namespace {

// A room's flow that asks the player to share, and then goes on
class Sharing : public testing::Test {
  protected:
    Sharing() {
        game.play();
        Friend* flow = Engine::CreateItem("", "DELAY_AMIGOS", "D")->AddFriend("AMIGOS");
        flow->AddTask("COMPARTE", FACEBOOK_SHARE, "", "", START);
        flow->AddTask("SIGUE", FLAG, ADD, "SIGUE", "COMPARTE");
        flow->ResolveParents();
        game.until([] { return !Engine::curFlowFriend; });
        Engine::InitTasks(flow);
        // After these frames the question is on the screen, where the tests expect it.
        game.host.frames(2);
    }
    // The path must lead to a clip that is already there, as nothing here waits for it.
    void press(const char* path) {
        game.host.click(descendantOf(Main::Root, path)->bounds(nullptr).centre());
        game.host.frames(6);
    }
    RealGame game;
};

TEST_F(Sharing, WhoTellsHisFriendsComesBackToAPausedGame) {
    press("mcFacebookShare.mcSi");
    // An ASSERT, because the next check reads the first element and must not run on an empty list.
    ASSERT_EQ(game.host.openedAddresses.size(), 1u);
    EXPECT_EQ(game.host.openedAddresses[0],
              "https://share.example.com/?page="
              "http%3A%2F%2Ftobal.example.com%2Fjuegos_flash%2Ftobal_vexo_game_es.html");
    EXPECT_TRUE(game.shown("mcExit"));
    EXPECT_FALSE(game.shown("mcFacebookShare"));
    // The game stands still while he is away, so the flags are checked after this button has let
    // it go on.
    press("mcExit.mcContinue");
    EXPECT_TRUE(Engine::HasFlag("SIGUE") && Engine::HasFlag(PLAYER_SHARED_GAME));
}

TEST_F(Sharing, NobodyHasTo) {
    press("mcFacebookShare.mcNo");
    EXPECT_FALSE(game.shown("mcFacebookShare") || Engine::HasFlag(PLAYER_SHARED_GAME));
    EXPECT_TRUE(Engine::HasFlag("SIGUE"));
    EXPECT_TRUE(game.host.openedAddresses.empty());

    // The links are global: they are changed before the other game begins and set back to their
    // defaults for later tests.
    configuration::links.share = "";
    RealGame other;
    other.play();
    EXPECT_FALSE(Engine::ShareAllowed);
    configuration::links = {};
}

TEST_F(Sharing, TheQuestionIsStillThereInAGameThatGoesOn) {
    Engine::PauseGame();
    ASSERT_EQ(Engine::SaveGame(Engine::DefaultSlot), Engine::Result::Done);
    // The saved game still has its question open, while the running one now gets an answer.
    // Loading must take that answer back, so SIGUE is unset and the question can be answered
    // again.
    Engine::RestartGame();
    press("mcFacebookShare.mcNo");
    Engine::PauseGame();
    ASSERT_EQ(Engine::LoadGame(Engine::DefaultSlot), Engine::Result::Done);
    Engine::RestartGame();
    EXPECT_FALSE(Engine::HasFlag("SIGUE"));
    press("mcFacebookShare.mcNo");
    EXPECT_TRUE(Engine::HasFlag("SIGUE"));
}

}  // namespace
