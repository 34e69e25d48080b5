/*
 * Checks whose mouth moves while somebody speaks, and that two speakers' bubbles keep apart. Tests
 * start PANEL or TALK tasks, advance some frames, and look whether the mcBoca clip inside a
 * character's mcCabeza is playing. The speaker is the task's ItemName, or the hero when none is
 * set, and is independent of the clip at which the bubble is placed.
 */
#include <gtest/gtest.h>

#include "tests/engine/FullScreen.h"

class SpeechTest : public ::testing::Test {
  protected:
    SpeechTest() { play.begin(); }
    static bool moves(const Item* who) { return descendantOf(who->mc, "mcCabeza.mcBoca")->playing(); }

    FullScreen play;
};

TEST_F(SpeechTest, WhoOwnsTheBubbleMovesHisMouthAndTheOthersKeepStill) {
    EXPECT_FALSE(moves(play.tobal));
    const Task* remark = play.run(PANEL, 0, "Una frase que dura un rato");
    play.frames(20);
    EXPECT_TRUE(moves(play.tobal));
    EXPECT_FALSE(moves(play.ana));
    // With the 20 frames above this comes to curDelay - 5, so the remark is still up for its last
    // frames while the mouth already rests.
    play.frames(Engine::curDelay - 25);
    EXPECT_EQ(remark->State, Task::Running);
    EXPECT_FALSE(moves(play.tobal)) << "the words are still read when he has said them";
    play.waitUntilFree();

    play.run(PANEL, 0, "Y otra mas", [](Task& task) { task.ItemName = "ANA"; });
    play.frames(10);
    EXPECT_TRUE(moves(play.ana));
    EXPECT_FALSE(moves(play.tobal));
    Engine::StopAllTasks();
    Engine::HidePopUp(PANEL);
    play.frames(1);
    EXPECT_FALSE(moves(play.ana)) << "cut short";
}

TEST_F(SpeechTest, HisOwnBubbleMayStandElsewhere) {
    // Only the place is taken from Ana's clip. ItemName stays unset, so the hero is still the
    // speaker.
    play.run(PANEL, 0, "Desde otro sitio", [&](Task& task) {
        task.MovieName = play.ana->mc->name();
        task.PanelKind = "A";
    });
    play.frames(10);
    EXPECT_TRUE(moves(play.tobal));
    EXPECT_FALSE(moves(play.ana));
}

TEST_F(SpeechTest, InADialogueTheyTakeTurns) {
    const auto line = [](const char* name, std::string_view who, const char* next) {
        auto block = std::make_unique<Block>(name, who, next, "B", "Normal", "Normal");
        block->Text = "Una frase bastante larga";
        // A block that names no successor closes the dialogue.
        block->EndsDialog = *next == 0;
        Engine::DialogAdmin->AddBlock(std::move(block));
    };
    line("UNO", CURRENT_CHARACTER_ALIAS, "DOS");
    line("DOS", "ANA", "");
    play.run(TALK, "", "UNO");
    play.frames(10);
    EXPECT_TRUE(moves(play.tobal));
    EXPECT_FALSE(moves(play.ana));
    // Waits for the turn to pass to the second block; the limit makes a stuck dialogue fail
    // instead of looping for ever.
    for (int frame = 0; Engine::DialogAdmin->BlockName != "DOS" && frame < 500; ++frame) play.frames(1);
    play.frames(10);
    EXPECT_TRUE(moves(play.ana));
    EXPECT_FALSE(moves(play.tobal));
}

TEST_F(SpeechTest, TheSecondBubbleMovesOutOfTheWay) {
    const char* words = "Una frase bastante larga que no cabe en una sola linea de texto";
    for (const double x : {430.0, 380.0, 405.0}) {
        play.ana->mc->setPosition(x, 400);
        // The name carries the position, as in "LIBRE430", so each pass adds a friend of its own.
        Friend* free = play.scripts->AddFriend("LIBRE" + std::to_string(int(x)));
        free->AddTask("T", PANEL, 0, words, START)->ItemName = "ANA";
        play.run(PANEL, 0, words);
        Engine::InitTasks(free, {}, nullptr, true);
        const Rect first = play.root->child("mcPopUp")->bounds(nullptr);
        const Rect second = play.root->child("mcPopUp2")->bounds(nullptr);
        EXPECT_FALSE(first.meets(second)) << x;
        EXPECT_GE(second.top(), 0);
        EXPECT_FALSE(second.meets(play.ana->mc->child("mcCabeza")->bounds(nullptr)));
        Engine::StopAllTasks();
        Engine::HidePopUps(true);
        play.frames(3);
    }
}

TEST(Speech, TheHeroInSomebodysClipKeepsStillWhileThatOneSpeaks) {
    FullScreen play;
    for (const char* mouth : {"tobal#mouth", "ana#mouth"})
        play.clip(mouth, 5).box({0, 0, 8, 2}).label("Habla", 2).mark(1, "rest");
    play.begin();
    const auto addMouth = [&play](const Item* who, const char* drawing) {
        const ClipRef mouth = play.stage->create(drawing);
        who->mc->addChildAt(mouth, 0);
        return mouth;
    };
    addMouth(play.tobal, "tobal#mouth");
    // The guest is inserted at index 0 after Ana's own mouth, so it comes before it among the
    // children. Taking the first mouth found would move the wrong one; the two can be told apart
    // by the drawing they were made from.
    const ClipRef own = addMouth(play.ana, "ana#mouth"), guest = addMouth(play.ana, "tobal#mouth");
    play.run(PANEL, 0, "Una frase que dura un rato", [](Task& task) { task.ItemName = "ANA"; });
    play.frames(10);
    EXPECT_TRUE(own->playing());
    EXPECT_FALSE(guest->playing());
}
