/*
 * Runs single tasks in a small test room and then reads the clips to see which way a character
 * looks and which face it wears. The direction shows in the clip's frame, in the sign of its
 * scaleX or in its Facing property, while the face is the frame or label of the child mcCabeza.
 * Each test builds its own room and calls begin before it runs a task.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"
#include "tests/engine/WalkRoom.h"

TEST(TaskOrientation, TurnsTheHeroOrAnyoneNamed) {
    OneRoom play;
    play.begin();
    play.run(ORIENTATION, "", BACK);
    EXPECT_EQ(play.hero->mc->frame(), 2);
    play.run(ORIENTATION, "", RIGHT, [](Task& task) { task.ItemName = "TOBAL_UNO"; });
    EXPECT_LT(play.hero->mc->scaleX(), 0);
    // An unknown name turns nobody: the hero keeps the negative scaleX that the step before gave
    // him.
    EXPECT_EQ(play.run(ORIENTATION, "", LEFT, [](Task& task) { task.ItemName = "NADIE"; })->Flow->State, 1);
    EXPECT_LT(play.hero->mc->scaleX(), 0);
}

TEST(TaskWatch, TurnsTowardsAThing) {
    OneRoom play;
    play.begin();
    play.run(WATCH, ITEM, "", [](Task& task) { task.ItemName = "PUERTA"; });
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), "LEFT");
    // The door stands at x 300, so from 100 it lies to the right, and the same door now gives the
    // opposite direction.
    play.hero->mc->setX(100);
    play.run(WATCH, MOVIE, "", [](Task& task) { task.MovieName = "mcPuerta"; });
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), "RIGHT");
}

TEST(TaskExpression, ALockedFaceWinsThenTheOneAskedForThenTheTasksThenTheUsualOne) {
    OneRoom play;
    play.begin();
    Task* task = play.flow()->AddTask("A", NOP);
    const Clip* head = play.hero->mc->child("mcCabeza");
    const auto face = [&](std::string_view expression) {
        task->ApplyExpression(expression);
        return head->frame();
    };
    play.hero->mc->set(property::Expresion, "");
    EXPECT_EQ(face(""), 1);
    EXPECT_EQ(face("Alegre"), 2);
    EXPECT_EQ(face(""), 1) << "it was for the moment only";
    task->Expresion = "Alegre";
    EXPECT_EQ(face(""), 2);
    EXPECT_EQ(face("Normal"), 1);
    EXPECT_EQ(face("Verde"), 1) << "no such face";
    // The lock outranks even an expression passed in the call: Normal gave frame 1 above and gives
    // 2 here.
    play.hero->LockedExpresion = "Alegre";
    EXPECT_EQ(face("Normal"), 2);
}

TEST(TaskExpression, ALockedFaceStaysUntilItIsReleased) {
    WalkRoom play;
    play.begin();
    const auto show = [&](std::string_view subtype, std::string_view face) {
        play.run(EXPRESSION, subtype, face, [](Task& task) { task.CharacterName = "TOBAL"; });
        play.frames(3);
        Engine::RefreshCharacterHeads();
        return WalkRoom::labelOf(play.hero->mc->child("mcCabeza"));
    };
    EXPECT_EQ(show(LOCK, "Alegre"), "Alegre");
    EXPECT_EQ(show("", "Normal"), "Alegre");
    EXPECT_EQ(show(UNLOCK, ""), "Normal");
    EXPECT_EQ(show("", "Alegre"), "Alegre");
}
