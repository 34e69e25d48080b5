/*
 * Checks text fields on a stage whose font is made of blocks, so that widths and line breaks can
 * be worked out by hand. The first test measures a field while it is fixed, growing and wrapped;
 * the second counts the drawn letters of a scrolled one. Each step builds on the state that the
 * steps before it left.
 */
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

namespace stage {
namespace {

TEST(ClipText, AFieldGrowsWithItsWordsAndIsMeasuredAndHitAsABox) {
    MovieBuilder builder;
    builder.letters("ab ");
    const Movie movie = builder.build();
    Stage stage(movie);
    const Ref<Clip> field = stage.createText({.width = 100, .height = 30, .size = 10, .text = "ab"});
    stage.root()->addChild(field);
    EXPECT_EQ(field->kind(), Clip::Kind::Text);
    EXPECT_EQ(field->text(), "ab");
    EXPECT_EQ(field->width(), 100);
    EXPECT_EQ(field->textWidth(), 10);
    EXPECT_TRUE(field->hitsShape({90, 25}));
    EXPECT_EQ(stage.clipAt({90, 25}), field);

    field->setTextGrows(true);
    EXPECT_EQ(field->width(), 10);
    const double line = field->height();
    EXPECT_EQ(line, field->textHeight());
    field->setText("ab ab ab");
    EXPECT_EQ(field->width(), 40);

    // Wrapped, it keeps its width and grows downwards; wider again, it needs fewer lines.
    field->setTextWrap(true, true);
    field->setTextWidth(16);
    EXPECT_EQ(field->width(), 16);
    EXPECT_EQ(field->height(), 3 * line);
    // The words are 10 wide with blanks of 5 between them: at 16 each stands alone, at 26 two fit,
    // being 25 wide, and the third wraps.
    field->setTextWidth(field->textStyle().width + 10);
    EXPECT_EQ(field->height(), 2 * line);
    field->setTextSize(20);
    EXPECT_GT(field->height(), 2 * line);
}

TEST(ClipText, ScrolledToItsEndItShowsTheLastLinesAlsoOfLaterWords) {
    MovieBuilder builder;
    builder.letters("ab");
    const Movie movie = builder.build();
    Stage stage(movie);
    const Ref<Clip> field = stage.createText({.height = 13, .size = 10, .multiline = true, .text = "a\nab"});
    stage.root()->addChild(field);
    EXPECT_EQ(stage.draw().size(), 3u);
    field->scrollToEnd();
    EXPECT_EQ(stage.draw().size(), 2u);
    EXPECT_LT(stage.draw()[0].matrix.ty, 13);
    // The field stays at its end without another scrollToEnd, so of four letters only the one on
    // the last line is drawn.
    field->setText("a\nab\na");
    EXPECT_EQ(stage.draw().size(), 1u);
}

}  // namespace
}  // namespace stage
