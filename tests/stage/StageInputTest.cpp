/*
 * Plays pointer and keys to a stage and checks which clips hear of it, in what order, and what
 * they look like afterwards. Clips given to hear() add a word to one common text for each event,
 * and take() returns that text and empties it, so each check sees what happened since the last
 * one. Other tests ask at() directly which clip lies at a point. The stage remembers where the
 * pointer is, so a press needs a move before it to have a place.
 */
#include <gtest/gtest.h>

#include <initializer_list>
#include <string>

#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

namespace stage {
namespace {

// A room with a puppet of two parts, and a lamp partly behind it.
struct StageInputTest : testing::Test {
    StageInputTest() {
        MovieBuilder builder;
        builder.clip("Part").box({0, 0, 20, 20});
        builder.clip("Puppet").child("Part", "head").child("Part", "leg", {.y = 20});
        builder.clip("Key", 3)
            .button()
            .box({0, 0, 20, 20}, 1, 1)
            .box({0, 0, 20, 20}, 2, 2)
            .box({0, 0, 20, 20}, 3, 3);
        // Later children lie in front. The lamp covers 10 to 30 across and the puppet 0 to 20, so
        // x = 15 meets both and x = 25 the lamp alone.
        builder.clip("Main")
            .child("Part", "lamp", {.x = 10})
            .child("Puppet", "puppet")
            .child("Key", "key", {.x = 200})
            .child("Part", "far", {.x = 300});
        movie = builder.build();
        root = stage.setRoot("Main");
        lamp = root->child("lamp");
        puppet = root->child("puppet");
    }

    void hear(Clip* clip, std::initializer_list<EventType> types) {
        // Holds just the types the tests listen for here; at() throws for one that is missing.
        static const std::map<EventType, std::string> words{
            {EventType::Press, "press"}, {EventType::Release, "release"}, {EventType::Click, "click"},
            {EventType::RollOver, "in"}, {EventType::RollOut, "left"},    {EventType::KeyDown, "down"},
            {EventType::KeyUp, "up"}};
        for (const EventType type : types) {
            // The fixture is the owner of these listeners, so a test that listens with "this" for
            // the same clip and type replaces them.
            clip->listen(type, this, [this](Event& event) {
                // Writes the clip that hears the event and adds the one it happened to in
                // brackets, if that is another.
                said += event.current->name() + "." + words.at(event.type) +
                        (event.target == event.current ? " " : "(" + event.target->name() + ") ");
            });
        }
    }
    std::string take() { return std::exchange(said, ""); }
    std::string at(double x, double y) {
        const Clip* clip = stage.clipAt({x, y});
        return clip ? clip->name() : "";
    }

    Movie movie;
    Stage stage{movie};
    Clip *root, *lamp, *puppet;
    std::string said;
};

TEST_F(StageInputTest, ATapGivesPressReleaseClickAndGoesUpToTheRoot) {
    hear(root, {EventType::Press, EventType::Release, EventType::Click});
    hear(puppet, {EventType::Press, EventType::Click});
    stage.pointerMoved({5, 5});
    stage.pointerPressed();
    stage.pointerReleased();
    // The events happen to the head and rise through its parents. The puppet doesn't listen for
    // the release, so only the root tells of it.
    EXPECT_EQ(take(),
              "puppet.press(head) root.press(head) root.release(head) puppet.click(head) root.click(head) ");

    // Released over something else: no click. A press on nothing still reaches the root.
    stage.pointerPressed();
    stage.pointerMoved({500, 500});
    stage.pointerReleased();
    // Nothing lies at the new place, so the release belongs to the root itself and carries no
    // brackets.
    EXPECT_EQ(take(), "puppet.press(head) root.press(head) root.release ");
    stage.pointerPressed();
    stage.pointerReleased();
    EXPECT_EQ(take(), "root.press root.release root.click ");
}

TEST_F(StageInputTest, OnlyMovementEntersAndLeaves) {
    for (Clip* clip : {lamp, puppet, puppet->child("head"), puppet->child("leg")}) {
        hear(clip, {EventType::RollOver, EventType::RollOut});
    }
    stage.pointerMoved({5, 5});
    // Parents are entered before their children and left after them. Each clip gets an event of
    // its own, so there are no brackets.
    EXPECT_EQ(take(), "puppet.in head.in ");
    stage.pointerMoved({5, 25});
    // The puppet holds both parts, so passing from one to the other neither enters nor leaves it.
    EXPECT_EQ(take(), "head.left leg.in ");
    puppet->setVisible(false);
    stage.advance();
    stage.pointerPressed();
    stage.pointerReleased();
    // The same place as before, so this isn't movement, and the hidden puppet is not left until
    // the pointer really moves.
    stage.pointerMoved({5, 25});
    EXPECT_EQ(take(), "");
    stage.pointerMoved({15, 5});
    EXPECT_EQ(take(), "leg.left puppet.left lamp.in ");
    stage.pointerLeft();
    EXPECT_EQ(take(), "lamp.left ");
    EXPECT_EQ(stage.clipAtPointer(), nullptr);
    stage.pointerMoved({15, 5});  // a finger comes back to the same place
    EXPECT_EQ(take(), "lamp.in ");
}

TEST_F(StageInputTest, TheSwitchesDecideWhoTakesTheMouse) {
    EXPECT_EQ(at(15, 5), "head");
    puppet->setChildrenTakeMouse(false);
    // The head is still what lies there, but the puppet now answers for it.
    EXPECT_EQ(at(15, 5), "puppet");
    puppet->child("head")->setMouse(false);
    // The head no longer counts at all, not even for its parent, so the lamp behind it is found.
    EXPECT_EQ(at(15, 5), "lamp");
    EXPECT_EQ(at(5, 25), "puppet");
    puppet->setTakesMouse(false);
    EXPECT_EQ(at(5, 25), "");
    puppet->setChildrenTakeMouse(true);
    EXPECT_EQ(at(5, 25), "leg");
    puppet->child("leg")->setTakesMouse(false);
    EXPECT_EQ(at(5, 25), "");  // its drawing is its own, not a child that takes the mouse

    lamp->setAlpha(0);
    // A clip without opacity can still be hit, but a hidden one can't.
    EXPECT_EQ(at(15, 5), "lamp");
    lamp->setVisible(false);
    EXPECT_EQ(at(15, 5), "");
    // Asks about the drawing alone, which doesn't depend on being visible.
    EXPECT_TRUE(lamp->hitsShape({15, 5}));
}

TEST_F(StageInputTest, AMaskedClipIsHitOnlyInsideItsMask) {
    Clip* mask = root->child("far");
    // The mask now covers 0 to 20 across and 10 to 30 down, so it leaves out the upper half of the
    // head.
    mask->setPosition(0, 10);
    mask->setVisible(false);  // as masks are
    puppet->setMask(mask);
    EXPECT_EQ(at(5, 5), "");
    EXPECT_EQ(at(5, 15), "head");
    mask->setVisible(true);
    EXPECT_EQ(at(5, 15), "head");  // a mask takes no mouse itself
    puppet->setMask(nullptr);
    // No longer a mask, it is an ordinary clip again and lies in front of the puppet.
    EXPECT_EQ(at(5, 15), "far");
    EXPECT_EQ(at(5, 5), "head");
}

TEST_F(StageInputTest, ListenersMayChangeWhileAnEventIsDelivered) {
    // Only their addresses are used, as three different owners.
    const int first = 0, second = 0, third = 0;
    const auto say = [this](std::string word) { return [this, word](Event&) { said += word + " "; }; };
    // Goes on using what it captured after removing itself, so the function must be kept alive
    // until it returns. Removing it a second time does nothing.
    lamp->listen(EventType::Press, &first, [&](Event&) {
        said += "first ";
        lamp->unlisten(EventType::Press, &first);
        lamp->unlisten(EventType::Press, &first);
        lamp->unlisten(EventType::Press, &second);
        lamp->listen(EventType::Press, &third, say("third,replaced"));
        lamp->listen(EventType::Press, &first, say("first,new"));
    });
    lamp->listen(EventType::Press, &second, say("second"));
    lamp->listen(EventType::Press, &third, say("third"));
    stage.pointerMoved({25, 5});
    stage.pointerPressed();
    // The removed second one is skipped and the third already runs its new function, but the
    // first, added again, has to wait for the next event.
    EXPECT_EQ(take(), "first third,replaced ");
    stage.pointerPressed();
    // A replaced listener keeps its place in the order, while one that was removed and added again
    // goes to the end.
    EXPECT_EQ(take(), "third,replaced first,new ");

    hear(root, {EventType::Press});
    // Comes before the new first listener, so stopping keeps the event from the clip's remaining
    // listeners as well as from the root.
    lamp->listen(EventType::Press, &third, [](Event& event) { event.stopped = true; });
    stage.pointerPressed();
    EXPECT_EQ(take(), "");

    // The clip itself may go, and its parents still hear of it.
    lamp->listen(EventType::Press, &third, [&](Event& event) { root->removeChild(event.current); });
    stage.pointerPressed();
    // The clip's other listener and the root are still called, and the event still knows the
    // removed clip as its target.
    EXPECT_EQ(take(), "first,new root.press(lamp) ");
}

TEST_F(StageInputTest, AButtonShowsItsLookByItself) {
    const Clip* key = root->child("key");
    // Takes the steps from left to right and writes down the button's frame after each one.
    const auto frames = [&](auto... steps) {
        std::string all;
        ((steps(), all += std::to_string(key->frame())), ...);
        return all;
    };
    const auto onto = [&] { stage.pointerMoved({205, 5}); };
    const auto off = [&] { stage.pointerMoved({5, 5}); };
    const auto press = [&] { stage.pointerPressed(); };
    const auto release = [&] { stage.pointerReleased(); };
    const auto leave = [&] { stage.pointerLeft(); };
    // Frame 1 is the button at rest, 2 with the pointer over it and 3 pressed.
    EXPECT_EQ(frames(onto, press, release, off), "2321");
    // While the press is held, leaving shows 1 and coming back shows 3 again. Once it is released
    // outside, coming back gives 2.
    EXPECT_EQ(frames(onto, press, off, onto, off, release, onto), "2313112");
    EXPECT_TRUE(stage.handCursor());
    EXPECT_EQ(frames(leave), "1");
    EXPECT_FALSE(stage.handCursor());
    lamp->setHandCursor(true);
    stage.pointerMoved({25, 5});
    EXPECT_TRUE(stage.handCursor());
}

TEST_F(StageInputTest, KeysGoToTheFocusOrTheRoot) {
    hear(root, {EventType::KeyDown, EventType::KeyUp});
    hear(lamp, {EventType::KeyDown});
    const int escape = int(Key::Escape);
    EXPECT_FALSE(stage.keyPressed(escape));
    EXPECT_TRUE(stage.keyHeld(escape));
    // Afterwards no key counts as held.
    stage.releaseKeys();
    EXPECT_FALSE(stage.keyHeld(escape));
    stage.keyReleased(escape);
    // The key is let go twice, by releaseKeys() and keyReleased(), but only one "up" is told.
    EXPECT_EQ(take(), "root.down root.up ");
    stage.setFocus(lamp);
    stage.keyPressed('A');
    EXPECT_EQ(take(), "lamp.down root.down(lamp) ");
    root->removeChild(lamp);
    // A clip that leaves the stage loses the focus.
    EXPECT_EQ(stage.focus(), nullptr);

    // Takes the place of the root's earlier listener, which had the same owner.
    root->listen(EventType::KeyDown, this,
                 [](Event& event) { event.prevented = event.key == int(Key::Back); });
    // The answer is whether a listener has set "prevented", which it does here for this one key.
    EXPECT_TRUE(stage.keyPressed(int(Key::Back)));
    EXPECT_FALSE(stage.tell(EventType::Exiting));
    root->listen(EventType::Exiting, this, [](Event& event) { event.prevented = true; });
    EXPECT_TRUE(stage.tell(EventType::Exiting));
}

}  // namespace
}  // namespace stage
