/*
 * Checks how clips are ordered, owned, given properties, resized and measured. Each test starts
 * from a fresh stage whose root holds three equal boxes, a, b and c, the second one mirrored. The
 * order of children is read as a string, lowest first.
 */
#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

namespace stage {
namespace {

std::string names(const Clip& clip) {
    std::string all;
    for (int i = 0; i < clip.childCount(); ++i) all += clip.childAt(i)->name();
    return all;
}

struct ClipTest : testing::Test {
    ClipTest() {
        MovieBuilder builder;
        builder.clip("Box").box({0, 0, 20, 10});
        // With x at 100 and a scale of -1, b covers 80 to 100 and not 100 to 120.
        builder.clip("Main").child("Box", "a").child("Box", "b", {.x = 100, .scaleX = -1}).child("Box", "c");
        builder.clip("Turned").child("Box", "turned", {.rotation = 90});
        movie = builder.build();
        stage = std::make_unique<Stage>(movie);
        root = stage->setRoot("Main");
        a = root->child("a");
        b = root->child("b");
        c = root->child("c");
    }

    // Declared above the stage, the movie is destroyed after it. The plain pointers below don't
    // keep their clips alive; a test that takes a clip out or ends the stage needs a Ref.
    Movie movie;
    std::unique_ptr<Stage> stage;
    Clip *root, *a, *b, *c;
};

TEST_F(ClipTest, ChildrenAreMovedExchangedAndTakenOut) {
    root->setChildIndex(a, 2);
    EXPECT_EQ(names(*root), "bca");
    root->setChildIndex(a, 1);
    EXPECT_EQ(names(*root), "bac");
    root->swapChildren(b, c);
    EXPECT_EQ(names(*root), "cab");
    c->bringToTop();
    EXPECT_EQ(names(*root), "abc");
    EXPECT_EQ(root->indexOf(c), 2);
    EXPECT_EQ(root->childAt(3), nullptr);

    // A clip has one parent, so adding b to a takes it out of the root.
    a->addChild(b);
    EXPECT_EQ(names(*root), "ac");
    EXPECT_EQ(b->parent(), a);
    EXPECT_EQ(root->indexOf(b), -1);
    b->addChild(a);  // a clip can't stand inside itself
    EXPECT_EQ(a->parent(), root);
    root->removeChild(b);  // not its child
    EXPECT_EQ(b->parent(), a);

    // Removal from the root could otherwise end the clip. Its child b leaves the stage and comes
    // back with it.
    const Ref<Clip> held = a;
    root->removeChild(a);
    EXPECT_FALSE(a->onStage());
    EXPECT_FALSE(b->onStage());
    root->addChildAt(a, 0);
    EXPECT_EQ(names(*root), "ac");
    EXPECT_TRUE(b->onStage());
}

TEST_F(ClipTest, APropertyMayStandInForAChildAndKeepsItsPlace) {
    EXPECT_EQ(root->find("a"), a);
    EXPECT_FALSE(root->get("mcGraph").isSet());
    root->set("mcGraph", b);
    root->set("count", 3);
    root->set("a", c);
    // Setting a name again changes the value but not its place, so mcGraph stays first in the
    // order below. An empty value keeps the name as well.
    root->set("mcGraph", a);
    EXPECT_EQ(root->find("mcGraph"), a);
    EXPECT_EQ(root->find("a"), c);
    EXPECT_EQ(root->find("count"), nullptr);
    root->set("count", {});
    EXPECT_TRUE(root->has("count"));
    EXPECT_FALSE(root->get("count").isSet());
    std::string order;
    for (const auto& [name, value] : root->properties()) order += name + " ";
    EXPECT_EQ(order, "mcGraph count a ");
    EXPECT_FALSE(root->has("b"));
}

// The sanitizers watch this one.
TEST_F(ClipTest, ClipsThatHoldEachOtherEndWithTheStageAndOthersMayOutliveIt) {
    // Each of these makes a ring or a hold that counting references alone would never release:
    // through properties, a function, a listener and a mask. Ending the stage has to break them
    // all.
    a->set("other", b);
    b->set("other", a);
    a->set("self", a);
    a->set("ask", Function([held = Ref<Clip>(c)](const List&) { return Value(held); }));
    c->listen(EventType::Click, this, [held = Ref<Clip>(c)](Event&) {});
    b->setMask(c);
    const Ref<Clip> loose = stage->create("Box");
    loose->set("self", loose);
    const Ref<Clip> survivor = a;
    stage.reset();
    EXPECT_FALSE(survivor->onStage());
    EXPECT_EQ(survivor->childCount(), 0);
    // Only the Ref is used from here on; calls on a clip without a stage must still work, and its
    // properties are gone.
    survivor->setX(3);
    survivor->gotoAndStop(1);
    EXPECT_FALSE(survivor->find("other"));
}

TEST_F(ClipTest, WidthAndHeightRescale) {
    EXPECT_EQ(b->width(), 20);
    // The new scale is 40 / 20 = 2 with the old sign kept. Width 0 loses the sign, so 10 then
    // gives 0.5 and not -0.5.
    b->setWidth(40);
    EXPECT_EQ(b->scaleX(), -2);  // it still looks the same way
    b->setWidth(0);
    EXPECT_EQ(b->width(), 0);
    b->setWidth(10);
    EXPECT_EQ(b->scaleX(), 0.5);
    EXPECT_EQ(b->height(), 10);
    const Ref<Clip> holder = stage->create("Turned");
    Clip* turned = holder->child("turned");
    EXPECT_EQ(turned->width(), 10);
    // Turned by 90 degrees, the box of 20 by 10 is 10 wide and 20 high. Its width on screen is its
    // own height, so 30 / 10 = 3 goes to scaleY.
    turned->setWidth(30);
    EXPECT_EQ(turned->scaleY(), 3);
    EXPECT_EQ(turned->height(), 20);
    const Ref<Clip> empty = stage->createEmpty();
    // There is nothing to stretch in an empty clip, so its scale must stay as it was.
    empty->setWidth(10);
    EXPECT_EQ(empty->width(), 0);
    EXPECT_EQ(empty->scaleX(), 1);
}

TEST_F(ClipTest, MeasuresAndHitsHiddenClipsToo) {
    root->setPosition(5, 5);
    a->setPosition(100, 50);
    a->setScaleX(2);
    a->setVisible(false);
    a->setAlpha(0);
    EXPECT_EQ(a->bounds(root), (Rect{100, 50, 40, 10}));
    EXPECT_EQ(a->bounds(nullptr), (Rect{105, 55, 40, 10}));
    EXPECT_EQ(a->bounds(a), (Rect{0, 0, 20, 10}));
    // In the root, b covers 80 to 100 and 0 to 10. Seen from a, which stands at 100, 50 and is
    // twice as wide, x is (80 - 100) / 2 = -10, y is -50 and the width 20 / 2 = 10.
    EXPECT_EQ(b->bounds(a), (Rect{-10, -50, 10, 10}));  // mirrored at 100
    EXPECT_EQ(root->height(), 60);
    EXPECT_EQ(a->toStage({1, 1}), (Point{107, 56}));
    EXPECT_EQ(a->toOwn({107, 56}), (Point{1, 1}));

    // On the stage a covers 105 to 145 and 55 to 65, so 144 is inside and 146 is not.
    EXPECT_TRUE(a->hitsShape({144, 64}));
    EXPECT_FALSE(a->hitsShape({146, 64}));
    // The point lies within the box around all children but between them, where nothing is drawn.
    EXPECT_TRUE(root->bounds(nullptr).contains({60, 40}));
    EXPECT_FALSE(root->hitsShape({60, 40}));
    EXPECT_FALSE(a->hits(*b));
    b->setY(45);
    // Now b covers 100 to 120 and 45 to 55, which overlaps the upper part of a.
    b->setX(120);
    EXPECT_TRUE(a->hits(*b));
    a->setScaleY(0);
    EXPECT_FALSE(a->hitsShape({105, 55}));

    const Ref<Clip> marker = stage->createEmpty();
    root->addChild(marker);
    marker->setPosition(7, 8);
    EXPECT_EQ(marker->bounds(nullptr), (Rect{12, 13, 0, 0}));  // at least the place
}

}  // namespace
}  // namespace stage
