/*
 * Checks how long remarks stay up, which popup may replace which, and where bubbles stand on a
 * stage 800 wide. Most tests run PANEL tasks in a started FullScreen game, advance it by frames,
 * and read the task's State, the shown text or the bounds of mcPopUp and mcPopUp2. A few call
 * ShowPopUp and HidePopUp directly. Where remarks follow one another, the game must first be free,
 * or its tasks stopped, before the next one runs.
 */
#include <gtest/gtest.h>

#include "engine/talk/PopUpCodes.h"
#include "tests/engine/FullScreen.h"

class PopUpTest : public ::testing::Test {
  protected:
    PopUpTest() { play.begin(); }

    // Frames until the task ends, at most 500
    int framesOf(const Task* task) {
        // Counts only frames played from this call on: a finished task gives 0, and 500 usually
        // means that the task never ended.
        int frame = 0;
        while (task->State != Task::Finished && frame < 500) play.frames(1), ++frame;
        return frame;
    }
    Task* say(const Value& duration, const char* text) { return play.run(PANEL, duration, text); }

    FullScreen play;
};

TEST_F(PopUpTest, ReadingTakesLongerTheMoreThereIsToRead) {
    struct Case {
        int speed;
        const char* text;
        int frames;
    };
    Engine::SetDynVar("N", "diez");
    // The figures fit 50 frames plus a rate per character, rounded: 0.9 at speed 0, 1.4 at speed 1
    // and 2.2 at speed 2. So 40 characters at speed 1 give 50 + 56 = 106. "¿Qué?" gives 57 because
    // its five characters count, not its bytes, and "<N>" gives 56 because it is measured as the
    // four letters of "diez".
    for (const Case& one : {Case{0, "0123456789012345678901234567890123456789", 86},
                            Case{1, "0123456789012345678901234567890123456789", 106},
                            Case{2, "0123456789012345678901234567890123456789", 138}, Case{0, "cinco", 55},
                            Case{1, "¿Qué?", 57}, Case{1, "<N>", 56}}) {
        Engine::TextTime = one.speed;
        EXPECT_EQ(Engine::GetReadingDelay(one.text), one.frames) << one.text;
    }
}

TEST_F(PopUpTest, ARemarkStaysUntilItIsRead) {
    Task* remark = say(0, "Diez letra");
    EXPECT_EQ(play.shownText(), "Diez letra");
    // Duration 0 asks for the reading time: ten characters at the rate of speed 1 above make 50 +
    // 14 = 64.
    EXPECT_EQ(framesOf(remark), 64);
    EXPECT_EQ(play.shownText(), "");
    play.waitUntilFree();
    // A duration other than 0 is taken as it stands, however short the text.
    EXPECT_EQ(framesOf(say(120, "Hola")), 120);
    play.waitUntilFree();
    EXPECT_EQ(framesOf(say(0, "<NADA>")), 1) << "nothing to read";
    play.waitUntilFree();

    // With ASYNC in place of a duration the task is over at once while the bubble is still up. Its
    // friend is not over yet, so the next task has to wait in Ready.
    Task* waits = say(std::string(ASYNC), "Espera");
    EXPECT_EQ(waits->State, Task::Finished);
    Task* next = play.run(NOP, "", "");
    EXPECT_EQ(next->State, Task::Ready) << "its friend runs on for a moment";
    play.waitUntilFree();
}

TEST_F(PopUpTest, ANewRemarkTakesThePlaceOfTheOld) {
    Friend* flow = play.scripts->AddFriend("DOS");
    flow->AddTask("BEGIN", NOP, "", "", START);
    Task* first = flow->AddTask("ONE", PANEL, 0, "Uno", "BEGIN");
    flow->AddTask("WAIT", NOP, "", "", "BEGIN")->WaitFramesAtEnd = 10;
    Task* second = flow->AddTask("TWO", PANEL, 0, "Dos", "WAIT");
    flow->ResolveParents();
    Engine::InitTasks(flow);
    // ONE and WAIT both follow BEGIN, so "Uno" is up while WAIT counts its 10 frames. After 9
    // frames it still stands; by frame 15 TWO has replaced it. "Uno" would need over 50 frames to
    // be read, so its task is finished by the replacement and not by its own time.
    play.frames(9);
    EXPECT_EQ(play.shownText(), "Uno");
    play.frames(6);
    EXPECT_EQ(play.shownText(), "Dos");
    EXPECT_EQ(first->State, Task::Finished);
    EXPECT_GT(framesOf(second), 45) << "for its whole time";
}

TEST_F(PopUpTest, ACaptionNeverReplacesWhatIsSaid) {
    Clip* picture = play.bucket->mc->child("mcGraph");
    EXPECT_TRUE(Engine::ShowPopUp("Un cubo", picture, ITEM_LABEL, "A"));
    EXPECT_TRUE(Engine::ShowPopUp("Hola", picture, PANEL));
    // The order of rank works one way: a remark replaces a label, but a label is refused while a
    // remark stands, and so is hiding on behalf of HOVER. Both calls report this by returning
    // false and leave the text alone. A remark may replace another remark.
    EXPECT_FALSE(Engine::ShowPopUp("Un cubo", picture, ITEM_LABEL, "A"));
    EXPECT_FALSE(Engine::HidePopUp(HOVER));
    EXPECT_EQ(play.shownText(), "Hola");
    EXPECT_TRUE(Engine::ShowPopUp("Adios", picture, PANEL));
    EXPECT_EQ(play.shownText(), "Adios");
    EXPECT_TRUE(Engine::HidePopUp(PANEL));
    EXPECT_EQ(play.shownText(), "");
}

TEST_F(PopUpTest, ARemarkWhoseWordsHaveGivenWayDoesNotHoldItsFriend) {
    Task* remark = say(0, "Hola");
    play.frames(3);
    Engine::HidePopUp(PANEL);  // as menus and screens do
    // "Hola" would otherwise be read for more than 50 frames, and its friend would stay busy all
    // that time with nothing on the screen.
    EXPECT_LE(framesOf(remark), 1);
}

TEST_F(PopUpTest, BubblesStayOnTheStageAndOffTheSpeakersFace) {
    const std::string text = "Una frase bastante larga que no cabe en una sola linea de texto";
    Clip* hero = play.tobal->mc;
    const Clip* bubble = play.root->child("mcPopUp");
    // The points lie in the middle, close to the left and right edges, and high up, where there is
    // little room for a bubble above the head.
    for (const Point at :
         {Point{400, 400}, Point{5, 400}, Point{795, 400}, Point{400, 110}, Point{5, 110}, Point{790, 105}}) {
        hero->setPosition(at.x, at.y);
        say(0, text.c_str());
        const Rect box = bubble->bounds(nullptr), face = hero->child("mcCabeza")->bounds(nullptr);
        EXPECT_GE(box.left(), 0);
        EXPECT_GE(box.top(), 0);
        EXPECT_LE(box.right(), 800);
        EXPECT_FALSE(box.meets(face)) << at.x << ", " << at.y;
        // Ends the remark, so that the one for the next position does not meet it still running.
        Engine::StopAllTasks();
    }
}

TEST_F(PopUpTest, ABubbleIsAsWideAsItsLongestWord) {
    say(0, "Maravilloso de veras");
    const Clip* words = play.root->child("mcPopUp")->child("txtPopUp");
    // Text taller than twice its font size cannot be a single line, so the words have wrapped.
    // They must wrap between words, which requires a bubble at least as wide as "Maravilloso".
    EXPECT_GT(words->textHeight(), words->textStyle().size * 2) << "two lines";
    EXPECT_FALSE(words->textSplitsWord());
}

TEST_F(PopUpTest, ABubbleStandsInItsSpeakersPanelAsAligned) {
    const ClipRef panel = play.stage->create("MarkerBox");  // from (300, 150) to (500, 250)
    panel->setName("mcPanel");
    // The panel is a child of the hero's clip, so this offset is relative to him and the panel
    // moves with him.
    panel->setPosition(-100, -250);
    panel->setScaleX(200);
    panel->setScaleY(100);
    play.tobal->mc->addChild(panel);
    struct Case {
        const char* alignment;
        double left, top;  // free beside and above the bubble; -1: as much as on the other side
    };
    const Rect area = panel->bounds(nullptr);
    const Clip* bubble = play.root->child("mcPopUp");
    for (const Case& one : {Case{"TOP;LEFT", 0, 1.1}, Case{"MID;CENTER", -1, -1}, Case{"", -1, 101.1}}) {
        play.run(PANEL, 0, "Hola", [&](Task& task) { task.PanelAligment = one.alignment; });
        const double restX = area.width - bubble->width(), restY = area.height - bubble->height();
        EXPECT_NEAR(bubble->x() - area.left(), one.left < 0 ? restX / 2 : one.left, 0.01) << one.alignment;
        // A top above 100 is measured from the lower end: 101.1 means restY + 1.1. With no
        // alignment given, the bubble is thus centred across the panel and stands 1.1 past the
        // place where it would be flush with the bottom. "TOP;LEFT" leaves the same 1.1 at the
        // top.
        EXPECT_NEAR(bubble->y() - area.top(),
                    one.top < 0     ? restY / 2
                    : one.top > 100 ? restY + one.top - 100
                                    : one.top,
                    0.01)
            << one.alignment;
        Engine::StopAllTasks();
    }
}

TEST_F(PopUpTest, AFreeFriendSpeaksInABubbleOfItsOwn) {
    Friend* free = play.scripts->AddFriend("LIBRE");
    Task* aside = free->AddTask("T", PANEL, 60, "Yo tambien hablo", START);
    Task* remark = say(40, "Hola");
    // The last argument starts this friend beside the main one, whose remark keeps mcPopUp. That
    // is why the aside has to use mcPopUp2.
    Engine::InitTasks(free, {}, nullptr, true);
    EXPECT_EQ(play.shownText(), "Hola");
    EXPECT_EQ(play.shownText("mcPopUp2"), "Yo tambien hablo");
    EXPECT_FALSE(
        play.root->child("mcPopUp")->bounds(nullptr).meets(play.root->child("mcPopUp2")->bounds(nullptr)));
    EXPECT_EQ(framesOf(remark), 40);
    EXPECT_EQ(play.shownText("mcPopUp2"), "Yo tambien hablo");
    // Of the aside's 60 frames 40 went by with the remark, which leaves at most 20.
    EXPECT_LE(framesOf(aside), 20);
    EXPECT_EQ(play.shownText("mcPopUp2"), "");
}

TEST_F(PopUpTest, ASavedGameShowsItsBubbleAgain) {
    say(0, "Una frase bastante larga que no cabe en una sola linea de texto");
    Clip* popUp = play.root->child("mcPopUp");
    const Rect before = popUp->bounds(nullptr);
    // Wipes what the clip itself shows, place and text included, so that RestorePopUps can succeed
    // only from what the Engine has kept.
    popUp->setVisible(false);
    popUp->setPosition(0, 0);
    popUp->child("txtPopUp")->setText("");
    Engine::RestorePopUps();
    EXPECT_NE(play.shownText(), "");
    EXPECT_EQ(popUp->bounds(nullptr), before);
    EXPECT_FALSE(play.root->child("mcPopUp2")->visible());
}

TEST_F(PopUpTest, WhenAFriendEndsTheNameUnderARestingPointerIsThatOfWhatLiesThere) {
    play.friendOf(play.bucket, MOUSE, NOP);
    play.bucket->InitItemsChunk();
    play.bucket->AddMouseListeners(true);
    const auto moveBucketTo = [this](double x) {
        // Keeps a friend busy for three frames while the bucket is moved under a pointer that
        // rests at (200, 430). During that time the label must not change; it is worked out anew
        // when the friend ends. At x 250 the pointer misses the bucket, at 200 it meets it again.
        play.run(NOP, "", "", [](Task& task) { task.WaitFramesAtEnd = 3; });
        const std::string before = play.shownText();
        play.bucket->mc->setPosition(x, 450);
        play.frames(1);
        EXPECT_EQ(play.shownText(), before);
        play.waitUntilFree();
    };
    play.stage->pointerMoved({200, 430});
    EXPECT_EQ(play.shownText(), "Un cubo");
    moveBucketTo(250);
    EXPECT_EQ(play.shownText(), "");
    moveBucketTo(200);
    EXPECT_EQ(play.shownText(), "Un cubo");

    play.take(play.bucket);
    play.stage->pointerMoved(play.box(0));
    play.frames(1);
    EXPECT_EQ(play.shownText(), "Un cubo") << "in its box";
    play.run(NOP, "", "", [](Task& task) { task.WaitFramesAtEnd = 3; });
    Inventario::dropItem(play.bucket);
    play.frames(1);
    EXPECT_EQ(play.shownText(), "") << "no other thing there bears its name";
}

TEST(PopUp, ABubbleLeavesTheCountdownFree) {
    FullScreen play;
    play.main().child("Plate", "mcTimer");
    play.begin();
    Clip* timer = play.root->child("mcTimer");
    const Clip* bubble = play.root->child("mcPopUp");
    const auto say = [&] {
        play.run(PANEL, 9, "Un momento");
        const Rect box = Engine::GetVisibleRect(bubble);
        play.waitUntilFree();
        return box;
    };
    // The first remark is measured with the countdown hidden, to learn where the bubble goes by
    // itself. The countdown is then put on that very spot and shown, so the second remark passes
    // only if it moves aside.
    timer->setVisible(false);
    const Rect usual = say();
    timer->setPosition(usual.x, usual.y);
    timer->setVisible(true);
    EXPECT_FALSE(say().meets(Engine::GetVisibleRect(timer)));
}
