/*
 * Checks the tasks that change the game's memory, namely its flags and dynamic variables, and the
 * task that waits for a flag. Each case sets up a value, runs one task and reads the result back
 * through Engine. The wait is followed over several frames, since it ends in a later frame than
 * the one it starts in.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskFlag, SetsAndClearsWholeLists) {
    OneRoom play;
    play.begin();
    Engine::SetDynVar("N", 2);
    // The variable in angle brackets is replaced by its value before the flag is set, so LLAVE_<N>
    // with N at 2 becomes LLAVE_2.
    play.run(FLAG, ADD, "UNO;LLAVE_<N>");
    EXPECT_TRUE(Engine::HasFlag("UNO") && Engine::HasFlag("LLAVE_2"));
    play.run(FLAG, REMOVE, "UNO;LLAVE_2");
    EXPECT_FALSE(Engine::HasFlag("UNO") || Engine::HasFlag("LLAVE_2"));
}

TEST(TaskVariable, CountsCopiesAndDraws) {
    OneRoom play;
    play.begin();
    play.door->InvMultipleCount = 4;
    struct Case {
        std::string_view operation;
        const char *before, *operand, *after;
    };
    // ADD counts 7 + 12 = 19. A text that begins with a number counts as that number and loses the
    // rest, so "3 llaves" becomes 4, while a text without one stays as it is. A draw up to 1 can
    // give nothing but 1.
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
    // Logging goes on only after BALAS exists, so the log must name FLECHAS, which is new, and not
    // BALAS.
    Main::logEnabled = Main::SaveLogEnabled = true;
    play.run(VARIABLE, "BALAS", 6);
    play.run(VARIABLE, "FLECHAS", 6);
    EXPECT_EQ(DebugLog::bootLog.find("BALAS no existe"), std::string::npos);
    EXPECT_NE(DebugLog::bootLog.find("FLECHAS no existe"), std::string::npos);
}

TEST(TaskVariable, ADrawGivesEachNumberFromOne) {
    OneRoom play;
    play.begin();
    Numbered<int> seen{0, 0, 0, 0, 0, 0};
    for (int draw = 0; draw < 300; ++draw) {
        play.run(VARIABLE, SET_RANDOM, "DADO", [](Task& task) { task.VarOperand = "6"; });
        ++seen[int(Engine::GetDynVar("DADO").number())];
    }
    // With 300 draws over six numbers each is expected about 50 times, which leaves a wide margin
    // above 20.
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
    // With a limit of 5 the task still waits after five frames and ends in the sixth.
    play.frames(5);
    EXPECT_EQ(task->State, Task::PerFrame);
    play.frames(1);
    EXPECT_EQ(task->State, Task::Finished);

    // The limit is far off here, so it is the flag that ends the wait, one frame after it is set.
    task = wait(100);
    play.frames(3);
    Engine::AddFlag("LISTO");
    play.frames(1);
    EXPECT_EQ(task->State, Task::Finished);
}
