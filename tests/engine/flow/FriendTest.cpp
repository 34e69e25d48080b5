/*
 * Checks two things a friend does itself: pausing the clips its tasks play, and choosing its hover
 * texts by language.
 */
#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(Friend, APauseStopsItsClipsWhereTheyAreAndTheyPlayOn) {
    OneRoom play;
    play.begin();
    Task* open = play.run(ITEM, PLAY_LABEL, "", [](Task& task) {
        task.ItemName = "PUERTA";
        task.Label = "Abre";
        task.WaitMode = WAIT;
    });
    const Clip* graph = play.door->mc->child("mcGraph");
    play.frames(1);
    open->Flow->PauseFlows(true);
    // Only the stage moves on here, so the clip would run past frame 3 if the pause did not hold
    // it.
    for (int frame = 0; frame < 9; ++frame) play.stage->advance();
    EXPECT_EQ(graph->frame(), 3);
    open->Flow->PauseFlows(false);
    play.frames(2);
    EXPECT_EQ(open->State, Task::Finished);

    // Resuming must touch only clips whose task still runs, else a finished animation would start
    // again.
    open->Flow->PauseFlows(false);
    EXPECT_FALSE(graph->playing()) << "its task is over";
}

TEST(Friend, HasHoverTextsInSomeLanguages) {
    OneRoom play;
    play.begin();
    Friend* flow = play.flow();
    flow->AddTranslation("Open", "Use");
    // The pair added above belongs to index 2. Other languages give an empty text and do not
    // borrow this one.
    const std::pair<int, const char*> languages[] = {{1, ""}, {2, "Open"}, {3, ""}};
    for (const auto& [language, text] : languages) {
        Engine::LanguageIndex = language;
        EXPECT_EQ(flow->Message(), text) << "an item's own description stands in for an empty one";
    }
    Engine::LanguageIndex = 2;
    EXPECT_EQ(flow->Message2(), "Use");
}
