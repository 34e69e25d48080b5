/*
 * Plays short pieces of a game from the player's tap to the next room, with walking, animation,
 * screens and scene changes working together. Each test fills game.rooms with a function that
 * builds the room's items and friends, then calls load(), taps and waits for something to come
 * true. Rooms and clips must be set up before load(), as the engine starts from them.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/SmallGame.h"

// All parts of the engine together, from the player's tap on.
class Story : public ::testing::Test {
  protected:
    void tap(double x, double y) {
        // The pointer has to be at the place before it is pressed, since the press itself carries
        // no position.
        game.stage->pointerMoved({x, y});
        game.stage->pointerPressed();
        game.stage->pointerReleased();
    }
    // True when it has come true within some seconds of play
    bool wait(const std::function<bool()>& come) {
        // At most 300 frames, so a story that hangs fails and does not block the run. The last
        // look after the loop counts what came true in the final frame.
        for (int frame = 0; frame < 300; ++frame) {
            if (come()) return true;
            game.frames(1);
        }
        return come();
    }
    static Clip* clipOf(std::string_view id) { return Engine::FindItem(id)->mc; }
    SmallGame game;
};

TEST_F(Story, TobalWalksToTheDoorOpensItAndComesOutInTheNextRoom) {
    game.rooms["CUARTO_UNO"] = [] {
        Friend* click = Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta")->AddFriend(MOUSE);
        // The last argument names the task to wait for, which makes a chain: CAMINA, then ABRE,
        // then SALE.
        click->AddTask("CAMINA", WALK, CLICKED_ITEM, "", START)->Position = BACK;
        Task* open = click->AddTask("ABRE", ITEM, PLAY_LABEL, "", "CAMINA");
        open->ItemName = "PUERTA";
        open->Label = "Abre";
        // SALE must not begin before the door's animation has ended.
        open->WaitMode = WAIT;
        click->AddTask("SALE", SCENE, "", "CUARTO_DOS", "ABRE")->Position = RIGHT;
    };
    game.load();
    ASSERT_EQ(Engine::curScene->Name, "CUARTO_UNO");
    const Clip* hero = clipOf("TOBAL_UNO");
    EXPECT_EQ(hero->x(), 400);

    tap(300, 320);
    ASSERT_TRUE(Engine::curFlowFriend);
    ASSERT_TRUE(wait([&] { return clipOf("PUERTA")->child("mcGraph")->playing(); }));
    EXPECT_NEAR(hero->x(), 300, 10);
    EXPECT_EQ(hero->get(property::Facing).text(), "BACK");
    ASSERT_TRUE(wait([] { return !Engine::curFlowFriend; }));
    EXPECT_EQ(Engine::curScene->Name, "CUARTO_DOS");
    // The clip keeps its name in both rooms, but now it must belong to the item of the new room.
    EXPECT_EQ(Engine::FindMovieCharacter("mcTobal")->CurItem->ID, "TOBAL_DOS");
    EXPECT_TRUE(Engine::curScene->Movie->visible());
    EXPECT_EQ(Engine::curScene->Movie->y(), 0);

    // A second tap shows that input works in the new room and that whatever it starts also ends.
    tap(600, 450);
    ASSERT_TRUE(wait([] { return !Engine::curFlowFriend; }));
}

TEST_F(Story, ARoomThatIsEnteredBehindAScreenIsSeenWhenTheScreenEnds) {
    game.rooms["CUARTO_UNO"] = [] {
        Friend* click = Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta")->AddFriend(MOUSE);
        Task* picture = click->AddTask("MUESTRA", SCREEN, "", "", START);
        picture->MovieName = "mcLeyenda";
        Task* go = click->AddTask("SALE", SCENE, "", "CUARTO_DOS", "");
        go->AddFinishParent("ESPERA");
        click->AddTask("ESPERA", NOP, "", "", "EMPIEZA")->PostDelay = 5;
        // Has no parent, so the test decides when it starts. From there the way is EMPIEZA, ESPERA
        // with its delay of 5, then SALE, all beside the screen, which is still open.
        click->AddTask("EMPIEZA", NOP, "", "", "");
    };
    game.clip("Legend").box({0, 0, 800, 600});
    game.main().child("Legend", "mcLeyenda");
    game.load();
    Clip* screen = game.root->child("mcLeyenda");
    // Hidden first, so that seeing it after the tap proves the task has shown it.
    screen->setVisible(false);

    tap(300, 320);
    ASSERT_TRUE(screen->visible());
    EXPECT_FALSE(Engine::curScene->Movie->childrenTakeMouse());
    Engine::curFlowFriend->StartTaskByName("EMPIEZA");
    ASSERT_TRUE(wait([] { return Engine::curScene->Name == "CUARTO_DOS"; }));
    game.frames(5);
    // The room has changed underneath, but the screen stays until its own task ends.
    EXPECT_TRUE(screen->visible());
    // Ends the screen by hand. Only then is the new room checked to be in place at y 0 and to take
    // the mouse again.
    taskOf(screen)->Finish();
    EXPECT_FALSE(screen->visible());
    EXPECT_EQ(Engine::curScene->Movie->y(), 0);
    EXPECT_TRUE(Engine::curScene->Movie->childrenTakeMouse());
    EXPECT_TRUE(wait([] { return !Engine::curFlowFriend; }));
}
