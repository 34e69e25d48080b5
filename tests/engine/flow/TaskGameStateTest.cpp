/*
 * Checks tasks that read or change the state of the game: variables, waiting for a flag, the order
 * of a character and a clip, and adverts. Most of them act within play.run(), so the result can be
 * read straight after it; the waiting task needs frames to be played. Variables, flags and advert
 * switches are static members of Engine and Main, while the clips belong to the room.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskVariable, CountsCopiesAndDraws) {
    OneRoom play;
    play.begin();
    play.door->InvMultipleCount = 4;
    struct Case {
        std::string_view operation;
        const char *before, *operand, *after;
    };
    // An operand in angle brackets is replaced by that variable's value: with OTRA at 12, ADD
    // turns 7 into 19. Counting uses the number at the front of a text, so "3 llaves" becomes 4,
    // while "llave" has none and stays as it is. SET_RANDOM with an operand of 1 has one possible
    // result, which makes it testable here.
    const Case cases[] = {
        {SET, "1", "<OTRA>", "12"},  {INC, "7", "", "8"},
        {DEC, "7", "", "6"},         {ADD, "7", "<OTRA>", "19"},
        {INC, "3 llaves", "", "4"},  {INC, "llave", "", "llave"},
        {SAVE_STOCK, "1", "", "4"},  {SAVE_CURRENT_SCENE, "1", "", "CUARTO_UNO"},
        {SET_RANDOM, "0", "1", "1"},
    };
    Engine::SetDynVar("OTRA", 12);
    for (const Case& one : cases) {
        Engine::SetDynVar("N", one.before);
        play.run(VARIABLE, one.operation, "N", [&one](Task& task) {
            task.VarOperand = one.operand;
            task.ItemName = "PUERTA";
        });
        EXPECT_EQ(Engine::GetDynVar("N").text(), one.after) << one.operation << " " << one.before;
    }
    play.run(VARIABLE, INC, "NUEVA");
    EXPECT_EQ(Engine::FindDynamicVar("NUEVA"), 0);
    play.run(VARIABLE, "BALAS", 5);
    EXPECT_EQ(Engine::GetDynVar("BALAS").text(), "5") << "the subtype is the variable's name";
}

TEST(TaskVariable, ADrawGivesEachNumberFromOne) {
    OneRoom play;
    play.begin();
    Numbered<int> seen{0, 0, 0, 0, 0, 0};
    for (int draw = 0; draw < 300; ++draw) {
        play.run(VARIABLE, SET_RANDOM, "DADO", [](Task& task) { task.VarOperand = "6"; });
        ++seen[int(Engine::GetDynVar("DADO").number())];
    }
    // 300 draws among six numbers give 50 each on average. The limit of 20 leaves room for chance
    // but still catches a number that is left out.
    for (const int times : seen) EXPECT_GT(times, 20);
}

TEST(TaskWaitForAction, EndsWithTheFlagOrAfterItsFrames) {
    OneRoom play;
    play.begin();
    const auto wait = [&play](int limit) {
        return play.run(WAIT_FOR_ACTION, "", "LISTO",
                        [limit](Task& task) { task.WaitForActionFrames = limit; });
    };
    Task* task = wait(5);
    // The limit counts whole frames of waiting: with 5 the task is still waiting after the fifth
    // and ends on the sixth.
    play.frames(5);
    EXPECT_EQ(task->State, Task::PerFrame);
    play.frames(1);
    EXPECT_EQ(task->State, Task::Finished);

    task = wait(100);
    // The limit of 100 is far off, so the end on the next frame can come only from the flag.
    play.frames(3);
    Engine::AddFlag("LISTO");
    play.frames(1);
    EXPECT_EQ(task->State, Task::Finished);
}

TEST(TaskCharacterPosition, StepsBeforeOrBehindAClip) {
    OneRoom play;
    play.begin();
    const auto above = [&play] {
        return play.scene->Movie->indexOf(play.hero->mc) > play.scene->Movie->indexOf(play.door->mc);
    };
    const auto step = [&play](std::string_view where) {
        play.run(CHARACTER_POSITION, where, "", [](Task& task) { task.MovieName = "mcPuerta"; });
    };
    // Each order is asked for twice, because a step that merely swapped the two clips would undo
    // itself the second time.
    for (const std::string_view where : {BACK, BACK, FRONT, FRONT}) {
        step(where);
        EXPECT_EQ(above(), where == FRONT);
    }
}

TEST(TaskShowAd, IsPassedOverWhileAdvertsAreOff) {
    OneRoom play;
    play.begin();
    EXPECT_EQ(play.run(SHOW_AD, "", "")->State, Task::Finished);
    EXPECT_FALSE(Engine::AdShowing);
    Main::ShowAds = true;
    const Task* task = play.run(SHOW_AD, "", "");
    // With adverts on, the task stays Running and leaves itself in AdWaitTask2, so the flow is
    // held until something finishes it.
    EXPECT_EQ(task->State, Task::Running);
    EXPECT_EQ(Engine::AdWaitTask2, task) << "whoever closes the advert finishes it";
}
