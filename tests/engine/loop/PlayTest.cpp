/*
 * Plays a small game from a pointer press to the end of the flow it starts, frame by frame. A room
 * script creates the items and their tasks while the game loads; a tap is then a move, press and
 * release on the stage, and frames run until Engine::curFlowFriend is null again. What happened is
 * read from the state that Engine shares (flags, current flow, panel) and from the place of the
 * hero's clip, so a game has to be loaded before any of it is looked at.
 */
#include <gtest/gtest.h>

#include "tests/engine/SmallGame.h"

// The whole road of a tap: stage, item, inventory, friend, tasks, and the walk on the ground.
class Play : public ::testing::Test {
  protected:
    // The script must be registered before load(), and the hero can be fetched only after it, from
    // the scene that is current by then.
    Play() {
        game.rooms["CUARTO_UNO"] = [] {
            Friend* open = Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta")->AddFriend(MOUSE);
            // The last argument names the task to wait for: SAY follows GO, and FLAG follows SAY.
            // VISTA therefore shows that both the walk and the speech came to their end.
            open->AddTask("GO", WALK, CLICKED_ITEM, "", START);
            open->AddTask("SAY", PANEL, 10, "Cerrada", "GO");
            open->AddTask("FLAG", FLAG, ADD, "VISTA", "SAY");
            Friend* go = Engine::curScene->FindItem("PISO_UNO")->AddFriend(MOUSE);
            go->AddTask("GO", WALK, MOUSE, "", START);
        };
        game.load();
        hero = Engine::curScene->Personaje;
    }
    void tap(double x, double y) {
        game.stage->pointerMoved({x, y});
        game.stage->pointerPressed();
        game.stage->pointerReleased();
    }
    // The limit of 500 frames lets a flow that never ends fail its test instead of hanging it.
    int framesUntilFree() {
        int count = 0;
        while (Engine::curFlowFriend && count < 500) game.frames(1), ++count;
        return count;
    }
    SmallGame game;
    Clip* hero = nullptr;
};

TEST_F(Play, ATapOnTheGroundWalksAndAnotherRedirects) {
    tap(600, 450);
    ASSERT_TRUE(Engine::curFlowFriend);
    game.frames(5);
    EXPECT_GT(hero->x(), 400);
    tap(200, 380);
    EXPECT_LT(framesUntilFree(), 100);
    EXPECT_NEAR(hero->x(), 200, 1);
    EXPECT_NEAR(hero->y(), 380, 1);
}

TEST(PlayOn, ATapBreaksOffAWalkButNoFriendThatHasDoneSomething) {
    for (const bool acts : {false, true}) {
        SmallGame game;
        game.rooms["CUARTO_UNO"] = [acts] {
            Friend* go = Engine::curScene->FindItem("PISO_UNO")->AddFriend(MOUSE);
            // With NOP the flow has done nothing but walk when the second tap comes, so the tap
            // takes over and he ends at 200. With FLAG it has already changed the game, so he goes
            // on to 600. LLEGO is set either way, by whichever flow reached its goal.
            go->AddTask("ANTES", acts ? FLAG : NOP, ADD, "TOCO", START);
            go->AddTask("VE", WALK, MOUSE, "", "ANTES");
            go->AddTask("LUEGO", FLAG, ADD, "LLEGO", "VE");
        };
        game.load();
        const Clip* hero = Engine::curScene->Personaje;
        for (const Point tap : {Point{600, 450}, Point{200, 380}}) {
            game.stage->pointerMoved(tap);
            game.stage->pointerPressed();
            game.stage->pointerReleased();
            game.frames(8);
        }
        for (int frame = 0; Engine::curFlowFriend && frame < 200; ++frame) game.frames(1);
        EXPECT_NEAR(hero->x(), acts ? 600 : 200, 1);
        EXPECT_TRUE(Engine::HasFlag("LLEGO"));
    }
}

TEST_F(Play, ATapOnAThingRunsItsFriend) {
    tap(300, 310);
    ASSERT_TRUE(Engine::curFlowFriend);
    framesUntilFree();
    EXPECT_TRUE(Engine::HasFlag("VISTA"));
    // The tap was at 300, 310, but the task walks to CLICKED_ITEM and not to MOUSE, so he ends
    // where one stands for the door, 60 lower.
    EXPECT_NEAR(hero->x(), 300, 1);
    EXPECT_NEAR(hero->y(), 370, 1);
}

TEST(UnseenRoom, StandsStillButForWhatAFlowWaitsFor) {
    SmallGame game;
    game.clip("Fan", 30);
    game.rooms["CUARTO_DOS"] = [&game] {
        for (const auto& [name, what] : {std::pair("mcVentilador", "Fan"), {"mcPuerta", "Puerta"}}) {
            const ClipRef clip = game.stage->create(what);
            clip->setName(name);
            Engine::curScene->Movie->addChild(clip);
        }
        Engine::CreateItem("mcPuerta", "PUERTA_DOS", "W");
        Friend* flow = Engine::CreateItem(nullptr, "DELAY_DOS", "D")->AddFriend("ABRE");
        Task* open = flow->AddTask("ABRE", ITEM, PLAY_LABEL, "", START);
        open->ItemName = "PUERTA_DOS";
        open->Label = "Abre";
        // WAIT holds back YA until the label has played out. ABIERTA can thus be set only if the
        // door's clip advances in a room that is not on the stage.
        open->WaitMode = WAIT;
        flow->AddTask("YA", FLAG, ADD, "ABIERTA", "ABRE");
    };
    game.load();
    const Scene* second = Engine::FindScene("CUARTO_DOS");
    const Clip* fan = second->Movie->child("mcVentilador");
    game.frames(2);
    const int frame = fan->frame();
    game.frames(10);
    EXPECT_EQ(fan->frame(), frame);
    Engine::InitTasks(Engine::FindItem("DELAY_DOS")->FindFriend("ABRE"));
    game.frames(12);
    EXPECT_TRUE(Engine::HasFlag("ABIERTA"));
    EXPECT_EQ(fan->frame(), frame);

    Friend* go = Engine::FindItem("DELAY_DOS")->AddFriend("VE");
    go->AddTask("VE", SCENE, GOTO_SCENE, "CUARTO_DOS", START);
    Engine::InitTasks(go);
    game.frames(5);
    // Once its room is entered the fan runs again, and five frames can take it at most five
    // further.
    EXPECT_GT(fan->frame(), frame);
    EXPECT_LE(fan->frame(), frame + 5) << "from where it stood";
}

TEST_F(Play, AWalkAndASpeechOutliveAPause) {
    constexpr int back = int(stage::Key::Back);
    // The first Back opens the pause and the second closes it. The one frame after that moves
    // nobody yet, which is why the hero's x can be compared for equality.
    const auto pauseAndGoOn = [this] {
        game.stage->keyPressed(back);
        game.stage->keyReleased(back);
        game.frames(10);
        game.stage->keyPressed(back);
        game.stage->keyReleased(back);
        game.frames(1);
    };
    tap(300, 310);
    game.frames(5);
    const double x = hero->x();
    pauseAndGoOn();
    EXPECT_EQ(hero->x(), x);
    while (!Engine::PanelTask) game.frames(1);
    game.frames(2);
    // The reading time must neither run down during the pause nor start over after it, so the same
    // count is expected on the other side.
    const int read = Engine::curDelayTexto;
    pauseAndGoOn();
    EXPECT_EQ(Engine::curDelayTexto, read);
    EXPECT_EQ(game.root->child("mcPopUp")->alpha(), 1);
    EXPECT_LT(framesUntilFree(), 20);
    EXPECT_TRUE(Engine::HasFlag("VISTA"));
}
