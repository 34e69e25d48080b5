/*
 * Checks the menu of verbs that opens over a scene. The first test calls the click handler
 * directly on a menu task prepared by hand. The second goes through real taps: a person's MOUSE
 * friend opens the menu, a verb or the empty stage closes it, and the flags in Engine::Actions
 * tell which verb was carried out.
 */
#include <gtest/gtest.h>

#include "tests/engine/FullScreen.h"
#include "tests/engine/OneRoom.h"

TEST(Menus, AVerbTurnsTheHeroStartsItsTaskAndClosesTheMenu) {
    OneRoom play;
    play.clip("Verbs").child("MarkerBox", "mcTouchHand").child("MarkerBox", "mcOther");
    play.main().child("Verbs", "mcMenuScene");
    play.begin();
    play.hero->mc->setPosition(300, 400);
    Clip* menu = play.root->child("mcMenuScene");

    Friend* flow = play.flow();
    Task* task = flow->AddTask("MENU", MENU_SCENE, "", "", "");
    Task* hand = flow->AddTask("USE", NOP, "", "", "");
    // The wait holds the NOP task in InPostDelay, so the test can see that the click started it.
    hand->WaitFramesAtEnd = 9;
    task->HandTask = "USE";
    flow->TargetItem = play.door;
    // The friend is not started here, so the task's state and its tie to the menu clip are set by
    // hand before the click.
    task->State = Task::Running;
    setTask(menu, task);

    Clip* button = menu->child("mcTouchHand");
    stage::Event click{stage::EventType::Click, button, button, {}};
    Engine::OnMenuSceneClick(click);
    EXPECT_EQ(play.hero->mc->frame(), 2) << "Stand_Back";
    EXPECT_EQ(hand->State, Task::InPostDelay);
    EXPECT_EQ(task->State, Task::Finished);
}

TEST(Menus, APlayerTapsAPersonAndThenAVerb) {
    FullScreen play;
    MovieBuilder::Clip& verbs = play.clip("Verbs").child("MarkerBox", "mcTarget");
    double x = 10;
    for (const std::string verb : {"Eye", "Hand", "Mouth"}) {
        // Each verb gets a plate and a touch plate at the same x: 10, 70 and 130. The touch plate
        // is the one that the test taps.
        verbs.child("Plate", "mc" + verb, {.x = float(x)}).child("Plate", "mcTouch" + verb, {.x = float(x)});
        x += 60;
    }
    play.main().child("Verbs", "mcMenuScene");
    play.script = [&play] {
        Friend* flow = play.ana->AddFriend(MOUSE);
        Task* menu = flow->AddTask("MENU", MENU_SCENE, "", "", START);
        // The name in the menu's field must match the name of a task in the same friend. That task
        // adds a flag of the same name, so choosing the hand leaves "USA" in Actions.
        for (const auto& [verb, task] :
             {std::pair("VE", &menu->EyeTask), {"USA", &menu->HandTask}, {"HABLA", &menu->MouthTask}}) {
            *task = verb;
            flow->AddTask(verb, FLAG, ADD, verb);
        }
    };
    play.begin();
    const Clip* menu = play.root->child("mcMenuScene");
    const auto open = [&] {
        play.tap(600, 350);
        play.frames(2);
        return menu->visible();
    };
    EXPECT_FALSE(menu->visible());
    ASSERT_TRUE(open());
    play.tap(menu->child("mcTouchHand")->bounds(nullptr).centre());
    play.waitUntilFree();
    EXPECT_FALSE(menu->visible());
    EXPECT_EQ(Engine::Actions, std::vector<std::string>{"USA"});
    // The hero stands at x 400 and the tapped person is near 600, so he turns to the right.
    EXPECT_EQ(play.tobal->mc->get(property::Facing).text(), "RIGHT");

    ASSERT_TRUE(open());
    play.tap(100, 420);  // beside it: the menu closes, and nobody walks
    play.waitUntilFree();
    EXPECT_FALSE(menu->visible());
    // The count is still that of the first round: closing the menu adds no flag.
    EXPECT_EQ(Engine::Actions.size(), 1u);
    EXPECT_EQ(play.tobal->mc->x(), 400);
}
