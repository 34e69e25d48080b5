/*
 * Checks the list of items a stage hands out for painting, after turning it into a short text. The
 * fixture builds a small movie, roots a stage in it and lets the tests change clips by name;
 * draw() then asks for the list and show() writes it down. The boxes start at different x, so a
 * number tells which shape was painted and its place in the text tells the order, back to front.
 * The clips "words" and "blink" start hidden, and a test that needs one shows it first.
 */
#include <gtest/gtest.h>

#include <string>

#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

namespace stage {
namespace {

// A drawing as text: each shape by its place and opacity, "(0.5 ... )" for a group, "[mask | masked]".
std::string show(const Drawing& drawing) {
    std::string all;
    // to_string gives six decimals, so the zeros are cut and then a bare point: 10.000000 becomes
    // "10." and then "10", while 0.250000 stays "0.25".
    const auto number = [](double value) {
        std::string text = std::to_string(value);
        text.erase(text.find_last_not_of('0') + 1);
        return text.back() == '.' ? text.substr(0, text.size() - 1) : text;
    };
    // The closing signs of what is still open, innermost last. An End item doesn't say what it
    // ends, so this stack has to remember it.
    std::string ends;
    for (const DrawItem& item : drawing) {
        switch (item.op) {
            case DrawItem::Op::Shape:
                all += number(item.matrix.tx) + (item.alpha < 1 ? "*" + number(item.alpha) : "") +
                       (item.glowWidth > 0 ? "~" + number(item.glowWidth) : "") + " ";
                break;
            case DrawItem::Op::Group:
                all += "(" + number(item.alpha) + ": ", ends += ")";
                break;
            case DrawItem::Op::Mask:
                all += "[", ends += "|";
                break;
            // Writes nothing by itself: the End of the mask has just put the bar. Mask, 10, End,
            // Masked, 20, 21, End reads "[10 | 20 21 ] ".
            case DrawItem::Op::Masked:
                ends += "]";
                break;
            case DrawItem::Op::End:
                all += ends.back(), all += " ", ends.pop_back();
                break;
        }
    }
    return all;
}

struct RenderTest : testing::Test {
    RenderTest() {
        MovieBuilder builder;
        builder.letters("ab ");
        builder.clip("One").box({0, 0, 10, 10});
        // Two shapes, its own box and "inner" one further right, so this clip at 20 shows as "20
        // 21".
        builder.clip("Two").box({0, 0, 10, 10}).child("One", "inner", {.x = 1});
        builder.clip("Area").area().box({0, 0, 10, 10});
        // Its one child is there in the second frame only, so the first frame paints nothing.
        builder.clip("Blink", 2).child("One", "lid", {}, 2, 2);
        builder.clip("Words").text({.text = "ab a"});
        builder.clip("Main")
            .child("One", "one", {.x = 10})
            .child("Two", "two", {.x = 20})
            .child("Area", "area", {.x = 30})
            .child("Words", "words", {.x = 40, .scaleX = 2, .scaleY = 2, .visible = false})
            .child("Blink", "blink", {.x = 50, .visible = false});
        // The stage was made with a movie that was still empty, so the root can be set only after
        // this assignment.
        movie = builder.build();
        root = stage.setRoot("Main");
    }
    Clip* operator[](const char* name) { return root->child(name); }
    std::string draw() { return show(stage.draw()); }

    Movie movie;
    Stage stage{movie};
    Clip* root;
};

TEST_F(RenderTest, PaintsBackToFrontWhatCanBeSeen) {
    EXPECT_EQ(draw(), "10 20 21 ");
    (*this)["one"]->bringToTop();
    EXPECT_EQ(draw(), "20 21 10 ");
    (*this)["two"]->setX(-11);  // half its parts still touch the stage
    // The box now spans -11 to -1 and "inner" -10 to 0. Meeting the edge without reaching over it
    // is not enough to be painted; at -9 both reach over.
    EXPECT_EQ(draw(), "10 ");
    (*this)["two"]->setX(-9);
    EXPECT_EQ(draw(), "-9 -8 10 ");
    (*this)["two"]->setVisible(false);
    (*this)["one"]->setAlpha(0);
    EXPECT_EQ(draw(), "");
}

TEST_F(RenderTest, OnlySeveralThingsTogetherFadeAsAGroup) {
    (*this)["one"]->setAlpha(0.5);
    (*this)["two"]->setAlpha(0.5);
    // A single shape carries its opacity itself. Two shapes need a group, or the lower one would
    // shine through where they overlap.
    EXPECT_EQ(draw(), "10*0.5 (0.5: 20 21 ) ");
    (*this)["one"]->setVisible(false);
    root->setAlpha(0.5);
    // The opacities of the root and the clip are multiplied, 0.5 * 0.5, and need one group instead
    // of two, since nothing else under the root is painted.
    EXPECT_EQ(draw(), "(0.25: 20 21 ) ");
    (*this)["two"]->child("inner")->setAlpha(0.5);
    EXPECT_EQ(draw(), "(0.25: 20 21*0.5 ) ");
    (*this)["two"]->child("inner")->setVisible(false);
    // With "inner" gone a single shape is left, so the group goes too and the shape takes the
    // whole 0.25.
    EXPECT_EQ(draw(), "20*0.25 ");
}

TEST_F(RenderTest, AMaskCutsAndIsNotPaintedItself) {
    Clip *one = (*this)["one"], *two = (*this)["two"];
    two->setMask(one);
    one->setVisible(false);
    EXPECT_EQ(draw(), "[10 | 20 21 ] ");
    one->setX(12);
    EXPECT_EQ(draw(), "[12 | 20 21 ] ");
    two->setAlpha(0.5);
    // The group lies around the mask and what it cuts, so the fading applies to the finished
    // cut-out.
    EXPECT_EQ(draw(), "(0.5: [12 | 20 21 ] ) ");
    one->setX(900);
    // A mask beyond the stage lets nothing through, so the masked clip isn't listed either.
    EXPECT_EQ(draw(), "");
    one->setMask(two);  // each other: nothing to see, nothing to hang on
    EXPECT_EQ(draw(), "");
    one->setMask(nullptr);
    two->setMask(nullptr);
    one->setVisible(true);
    one->setX(10);
    EXPECT_EQ(draw(), "10 (0.5: 20 21 ) ");

    one->setMask(two->child("inner"));
    two->setVisible(false);
    // The mask stands at 20 + 1, the place of "inner" within its parent, though that parent is
    // hidden and paints nothing.
    EXPECT_EQ(draw(), "[21 | 10 ] ");
    two->setX(25);  // moves the mask, hidden as it is
    EXPECT_EQ(draw(), "[26 | 10 ] ");
}

TEST_F(RenderTest, LettersHaveTheirGlowBehindThem) {
    Clip* words = (*this)["words"];
    words->setVisible(true);
    // At scale 2 each letter and the blank take 15: a at 40, b at 55, the blank at 70 and the last
    // a at 85.
    EXPECT_EQ(draw(), "10 20 21 40 55 85 ");
    words->setAlpha(0.5);
    EXPECT_EQ(draw(), "10 20 21 40*0.5 55*0.5 85*0.5 ");
    words->setAlpha(1);
    words->setTextGlow(3, 0x000000ff);
    words->setText("ab");
    // The glow of 3 is doubled by the clip's scale. Both glows come before both letters, so the
    // glow of b can't cover a.
    EXPECT_EQ(draw(), "10 20 21 40~6 55~6 40 55 ");
    EXPECT_EQ(stage.draw().back().tint, words->textStyle().colour);
}

TEST_F(RenderTest, EachLineOfASelectedTextLiesOnABar) {
    Clip* words = (*this)["words"];
    words->setVisible(true);
    words->setTextWrap(true, true);
    words->setText("ab\n\na");
    // Six items: three boxes and the letters a, b and a.
    const size_t unselected = stage.draw().size();
    words->selectText();
    const Drawing drawing = stage.draw();
    ASSERT_EQ(drawing.size(), unselected + 2);
    const auto barOf = [&](size_t line) {
        // The bars follow the three boxes and precede the three letters, so the first is at 6 - 3.
        // Only two were added, because the empty middle line gets none.
        const DrawItem& bar = drawing[unselected - 3 + line];
        return bar.matrix.apply(bar.shape->bounds);
    };
    EXPECT_GT(barOf(0).width, barOf(1).width);
    // The empty line still keeps its height, so the second bar lies two lines down.
    EXPECT_EQ(barOf(1).top(), barOf(0).top() + 2 * barOf(0).height);
    words->setText("b");
    // Three boxes and one letter make four, 6 - 2: a new text is no longer selected, or a bar
    // would be counted too.
    EXPECT_EQ(stage.draw().size(), unselected - 2);
}

TEST_F(RenderTest, GivesTheSameListUnlessSomethingLooksDifferent) {
    const Drawing first = stage.draw();
    stage.advance();  // the hidden one blinks
    (*this)["one"]->setX(10);
    (*this)["area"]->setX(70);
    (*this)["words"]->setText("b");
    EXPECT_EQ(stage.draw(), first);
    (*this)["blink"]->setVisible(true);
    // The hidden clip went on to its second frame in the advance above, so its child shows at
    // once. The next advance takes it back to the first.
    EXPECT_EQ(draw(), "10 20 21 50 ");
    stage.advance();
    EXPECT_EQ(draw(), "10 20 21 ");
}

TEST_F(RenderTest, APenDrawsBeneathTheChildrenAtAnyTime) {
    Clip* blink = (*this)["blink"];
    Pen pen = blink->pen();
    blink->setVisible(true);
    // Asks for a list before anything is drawn with the pen, so the drawing that follows has to be
    // noticed as a change.
    draw();
    pen.fill(0xffffffff);
    pen.rect(0, 0, 40, 40);
    const Drawing drawn = stage.draw();
    EXPECT_EQ(show(drawn), "10 20 21 50 ");
    EXPECT_EQ(blink->width(), 40);
    pen.clear();
    pen.rect(0, 0, 50, 40);
    EXPECT_NE(stage.draw(), drawn);

    // A host knows a shape by its address and version, so a new clip's must never look like an old one's.
    const DrawItem old = stage.draw().back();
    root->removeChild(blink);
    const Ref<Clip> other = stage.createEmpty();
    root->addChild(other);
    Pen next = other->pen();
    // A clip with a pen that has drawn nothing adds no item.
    EXPECT_EQ(draw(), "10 20 21 ");
    next.fill(0x000000ff);
    next.rect(0, 0, 50, 40);
    const DrawItem& now = stage.draw().back();
    // The old shape may be gone by now, so its address is compared but never followed. An address
    // used again is fine as long as the version differs.
    EXPECT_TRUE(now.shape != old.shape || now.version != old.version);
}

}  // namespace
}  // namespace stage
