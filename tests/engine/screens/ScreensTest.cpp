/*
 * Checks what lies over the rooms: full screens, the offer to skip the opening, and the menu of
 * options. The tests start tasks of these kinds and look at the clips under play.root and at the
 * state that Engine and Inventario share. Finishing or stopping a task must also clear its clip
 * away.
 */
#include <gtest/gtest.h>

#include "tests/engine/FullScreen.h"

class Screens : public ::testing::Test {
  protected:
    Screens() { play.begin(); }

    FullScreen play;
};

TEST_F(Screens, OneScreenTakesThePlaceOfAnother) {
    Clip *first = play.root->child("mcScreen"), *second = play.root->child("mcScreen2");
    std::string given;
    // Init is called with the screen's label after references are filled in, so it gets "Uno" and
    // not "<PAGINA>".
    second->set("Init", stage::Function([&given](const stage::List& arguments) {
                    given = arguments[0].text();
                    return Value();
                }));
    Friend* flow = play.scripts->AddFriend("DOS");
    Task* one = flow->AddTask("UNO", SCREEN, "", "", START);
    one->MovieName = "mcScreen";
    one->Label = "Dos";
    Task* two = flow->AddTask("DOS", SCREEN);
    two->MovieName = "mcScreen2";
    two->Label = "<PAGINA>";
    Engine::SetDynVar("PAGINA", "Uno");
    // UNO alone is marked START. DOS has no parent and waits until it is started by name.
    Engine::InitTasks(flow);
    EXPECT_TRUE(first->visible());
    EXPECT_EQ(first->frame(), 3);
    EXPECT_EQ(Engine::ScreenTask, one);

    // ScreenTask holds one task at a time, so starting the second screen finishes the first and
    // hides its clip.
    flow->StartTaskByName("DOS");
    EXPECT_EQ(one->State, Task::Finished);
    EXPECT_FALSE(first->visible());
    EXPECT_TRUE(second->visible());
    EXPECT_EQ(second->frame(), 2);
    EXPECT_EQ(given, "Uno");
    EXPECT_EQ(Engine::ScreenTask, two);
    EXPECT_FALSE(Inventario::Visible);
    // The inventory is hidden while a screen is up and comes back when the last one finishes.
    two->Finish();
    EXPECT_FALSE(second->visible());
    EXPECT_TRUE(Inventario::Visible);
}

TEST_F(Screens, SkippingTheOpeningAlsoSkipsWhatIsQueued) {
    Friend* next = play.scripts->AddFriend("SIGUE");
    next->AddTask("T", NOP, "", "", START);
    Friend* skip = play.scripts->AddFriend(SKIP_INTRO);
    // The delay keeps this friend running after the click, so that it can still be seen as the
    // current one.
    skip->AddTask("T", NOP, "", "", START)->PostDelay = 5;
    // The long delay keeps the opening going while the skip text is shown and the score timer
    // stands still.
    play.run(SYSTEM, "SHOWSKIP", "", [](Task& task) { task.PostDelay = 99; });
    EXPECT_TRUE(play.root->child("mcSkipIntroText")->visible());
    EXPECT_FALSE(Engine::ProcessScoreTimer);
    // A friend queued during the opening would otherwise follow it. The click must empty the queue
    // and start SKIP_INTRO instead.
    Engine::FriendToLunch = next;
    Engine::OnSkipIntroClick();
    EXPECT_EQ(Engine::curFlowFriend, skip);
    EXPECT_FALSE(Engine::FriendToLunch);
    EXPECT_FALSE(play.root->child("mcSkipIntroText")->visible());
    EXPECT_TRUE(Engine::ProcessScoreTimer);
}

TEST_F(Screens, AMenuIsAsLargeAsItsLinesAndStaysOnTheStage) {
    const Clip* menu = play.root->child("mcMenuInv");
    const Clip* ground = menu->child("mcFondo");
    const auto open = [&](Point pointer) {
        // The menu opens at the pointer, so the pointer is moved before the task runs.
        play.stage->pointerMoved(pointer);
        return play.run(MENU_INV, "", "", [](Task& task) {
            task.AddOption("Ver", "VER");
            task.AddOption("Una frase mas larga", "VER");
        });
    };
    Task* task = open({400, 300});
    const double text = menu->child("mcOpcion2")->child("txtOpcion")->width();
    // The second line is the longer one and sets the width: its text plus 15. The height is
    // checked from the same line.
    EXPECT_NEAR(ground->width(), text + 15, 0.01);
    EXPECT_NEAR(ground->height(), 30 + menu->child("mcOpcion2")->height() + 3, 0.01);
    EXPECT_NEAR(menu->child("mcTarget")->toStage({0, 0}).x, 400, 0.01);
    task->Finish();
    play.waitUntilFree();
    // Close to the corner the menu may not reach beyond the pointer, so its right and bottom edges
    // come to lie at 795, 595.
    open({795, 595});
    EXPECT_NEAR(ground->bounds(nullptr).right(), 795, 0.01);
    EXPECT_NEAR(ground->bounds(nullptr).bottom(), 595, 0.01);
    Engine::StopAllTasks();
    EXPECT_FALSE(menu->visible());
}
