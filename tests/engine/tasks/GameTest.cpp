/*
 * Runs system tasks that reorder two clips of a room and call functions registered by name. The
 * order is read from the child indexes, where the higher index lies in front.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskSystem, OrdersTwoClipsAndCallsTheShell) {
    OneRoom play;
    play.begin();
    const Clip* room = play.scene->Movie;
    const auto order = [&](const char* front, const char* back) {
        play.run(SYSTEM, ORDER_DEPTHS, "", [&](Task& task) {
            task.DepthMovie1 = front;
            task.DepthMovie2 = back;
        });
        return room->indexOf(room->child(front)) > room->indexOf(room->child(back));
    };
    EXPECT_TRUE(order("mcPuerta", "mcTobal"));
    // Asking again for an order that already holds must not swap the clips back.
    EXPECT_TRUE(order("mcPuerta", "mcTobal"));
    EXPECT_TRUE(order("mcTobal", "mcPuerta"));

    int calls = 0;
    Main::RootOperations["Suena"] = [&calls](const stage::List&) { return Value(++calls); };
    play.run(SYSTEM, CALL, "", [](Task& task) { task.FunctionName = "Main.Root.Suena"; });
    // A name that nobody registered is passed over, so the count stays at 1.
    play.run(SYSTEM, CALL, "", [](Task& task) { task.FunctionName = "NoEsta"; });
    EXPECT_EQ(calls, 1);
}
