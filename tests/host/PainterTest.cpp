/*
 * Compares pictures that a painter builds up over many frames with the same drawing painted whole
 * by a fresh one. Random rooms supply the drawings: things come, go, swap places, move and fade,
 * with groups, masks and glows around some of them. The painter under test lives through a whole
 * run, so that what it keeps from earlier frames can do harm if it is wrong. Further tests cover
 * zooms, the boxes reported as changed, and matrices that are flat, tiny or not finite.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <random>

#include "host/paint/KeptPicture.h"
#include "host/paint/Painter.h"
#include "stage/Drawing.h"
#include "stage/Movie.h"

namespace {

using stage::DrawItem;
using stage::Matrix;
using Op = DrawItem::Op;

// A quarter of the stage of 800 by 600, which view below maps on to it.
constexpr int width = 200, height = 150;
const Matrix view{0.25, 0, 0, 0.25, 0, 0};

template <class Draw>
stage::Shape drawn(Draw draw) {
    stage::Shape shape;
    // The pen needs a version to work on; the shape is all that is kept.
    uint32_t version = 0;
    stage::Pen pen(shape, version);
    draw(pen);
    return shape;
}

// A room with everything that a drawing can hold.
struct Shapes {
    stage::Shape wall = drawn([](stage::Pen& pen) { pen.fill(0x405070ff), pen.rect(0, 0, 800, 600); });
    stage::Shape light = drawn([](stage::Pen& pen) { pen.fill(0xffffffff), pen.rect(0, 0, 800, 600); });
    stage::Shape ball = drawn([](stage::Pen& pen) {
        pen.line(6, 0x190f2bff), pen.fill(0xe2556aff), pen.roundRect(-50, -40, 100, 80, 40);
        // The width of 0 ends the outline of 6 used before, so the highlight has none.
        pen.fill(0xffffff80), pen.line(0, 0), pen.roundRect(-27, -18, 24, 16, 8);
    });
    stage::Shape stick =
        drawn([](stage::Pen& pen) { pen.line(9, 0x2fb3a0ff), pen.moveTo(-60, -20), pen.lineTo(60, 30); });
    stage::Shape screen = drawn([](stage::Pen& pen) { pen.fill(0x1b1130ff), pen.rect(-100, -60, 200, 120); });
    // Half a unit wide and 0.7 high above its origin. Scaled by 70 it becomes 35 by 49.
    stage::Shape letter = drawn([](stage::Pen& pen) { pen.fill(0xff), pen.rect(0, -0.7, 0.5, 0.7); });

    Shapes() {
        // Replaces the plain fill that the pen gave. Both stops are partly transparent, so the
        // wall shows through, and a spot painted twice would come out too strong.
        stage::Paint& paint = light.paths[0].fill;
        paint.kind = stage::Paint::Kind::Radial;
        paint.gradient = {400, 0, 0, 300, 400, 200};
        paint.stops = {{0, 0xffd98aa0}, {1, 0x00000080}};
    }
};

int worstDifference(const paint::Painter& a, const paint::Painter& b) {
    // Both pictures must have the same size, as the first one's stride and height are used for
    // both. The result is the largest difference of a single colour byte, from 0 to 255.
    const unsigned char* p = cairo_image_surface_get_data(a.picture());
    const unsigned char* q = cairo_image_surface_get_data(b.picture());
    const int bytes =
        cairo_image_surface_get_stride(a.picture()) * cairo_image_surface_get_height(a.picture());
    int worst = 0;
    for (int i = 0; i < bytes; ++i) worst = std::max(worst, std::abs(int(p[i]) - int(q[i])));
    return worst;
}

void setView(paint::Painter& painter, int larger) {
    // A double, because braces do not take an int that is no constant where the matrix wants
    // doubles.
    const double size = larger;
    painter.setView(larger * width, larger * height, Matrix{size, 0, 0, size, 0, 0} * view, 0x000000ff);
}

int differenceToWhole(const paint::Painter& painter, const stage::Drawing& drawing, int larger = 1) {
    paint::Painter whole;
    // Without kept pictures, and with no earlier frame, this painter gives the picture to compare
    // with.
    whole.keepPictures(false);
    setView(whole, larger);
    whole.paint(drawing);
    return worstDifference(painter, whole);
}

// Kept pictures round colours once more, and Cairo single pixels on a soft edge that a box cuts. Nobody sees
// it; a ghost or a seam is far above.
constexpr int rounding = 14;

class RandomRoom {
  public:
    explicit RandomRoom(unsigned seed) : random_(seed) {
        for (int i = 0; i < 12; ++i) things_.push_back(thing());
    }

    void change() {
        for (int i = number(0, 3); i > 0; --i) {
            // Chosen anew for each change, because the one before may have added or removed a
            // thing.
            const size_t at = size_t(number(0, int(things_.size()) - 1));
            switch (number(0, 5)) {
                case 0:
                    things_[at] = thing();
                    break;
                case 1:
                    // Changes which of the two lies in front, without moving either.
                    std::swap(things_[at], things_[size_t(number(0, int(things_.size()) - 1))]);
                    break;
                case 2:
                    things_.push_back(thing());
                    break;
                case 3:
                    // At least four things are left, so the index above can always be drawn.
                    if (things_.size() > 4) things_.erase(things_.begin() + int(at));
                    break;
                default:
                    // Up to 14 units either way, in steps of 0.7. At a quarter of the size that is
                    // 0.175 pixels, so edges mostly fall between pixels.
                    things_[at].matrix.tx += number(-20, 20) * 0.7;
                    break;
            }
        }
        // About once in 31 calls the whole room turns faint, or solid again, which touches every
        // pixel.
        if (number(0, 30) == 0) roomAlpha_ = roomAlpha_ < 1 ? 1 : 0.6f;
    }

    stage::Drawing drawing(const Matrix& camera = {}) const {
        stage::Drawing all;
        // Opens a group around everything that follows; it is closed by the last item below, under
        // the same condition.
        if (roomAlpha_ < 1) all.push_back({.op = Op::Group, .alpha = roomAlpha_});
        all.push_back({.shape = &shapes_.wall, .matrix = camera});
        all.push_back({.shape = &shapes_.light, .matrix = camera});
        for (const Thing& thing : things_) {
            DrawItem item{.shape = thing.shape,
                          .matrix = camera * thing.matrix,
                          .alpha = thing.alpha,
                          .tint = thing.tint};
            if (thing.around == Op::Group) all.push_back({.op = Op::Group, .alpha = 0.5f});
            // The mask's own shape stands between Mask and End. What it cuts follows Masked, and
            // the End after the second copy closes that.
            if (thing.around == Op::Mask) {
                all.push_back({.op = Op::Mask});
                all.push_back({.shape = &shapes_.ball, .matrix = item.matrix * Matrix{1, 0, 0, 1, 20, 10}});
                all.push_back({.op = Op::End});
                all.push_back({.op = Op::Masked});
            }
            // The glow goes first, so that the thing itself lies on top of it.
            if (thing.glow > 0) {
                DrawItem rim = item;
                rim.glowWidth = thing.glow;
                all.push_back(rim);
            }
            all.push_back(item);
            // A second, smaller copy overlaps the first. Fading them as a group differs from
            // fading each alone, so a group treated wrongly shows.
            if (thing.around != Op::Shape) {
                item.matrix = item.matrix * Matrix{0.5, 0, 0, 0.5, 10, 0};
                all.push_back(item);
                all.push_back({.op = Op::End});
            }
        }
        if (roomAlpha_ < 1) all.push_back({.op = Op::End});
        return all;
    }

  private:
    struct Thing {
        // Points into this room's own shapes_, so a room must not be copied or moved.
        const stage::Shape* shape;
        Matrix matrix;
        float alpha = 1, glow = 0;
        stage::Colour tint = 0;
        // Shape stands for nothing around it; Group and Mask are the other values used.
        Op around = Op::Shape;
    };

    int number(int least, int most) { return std::uniform_int_distribution(least, most)(random_); }

    Thing thing() {
        // Drawn one after the other in a fixed order, so a seed gives the same room again.
        const double turn = number(0, 20) * 0.1, size = number(5, 20) * 0.1, x = number(0, 800),
                     y = number(0, 600);
        // The size stretches the cosines but not the sines, which skews the thing as well as
        // turning it. With a size of at least 0.5 it never becomes flat.
        const Matrix matrix{
            size * std::cos(turn), std::sin(turn), -std::sin(turn), size * std::cos(turn), x, y};
        switch (number(0, 8)) {
            case 0:
                return {.shape = &shapes_.ball, .matrix = matrix, .alpha = 0.5f};
            case 1:
                return {.shape = &shapes_.letter, .matrix = {70, 0, 0, 70, x, y}, .tint = 0xffffffff};
            case 2:
                return {
                    .shape = &shapes_.letter, .matrix = {70, 0, 0, 70, x, y}, .glow = 8, .tint = 0x102030ff};
            case 3:
                return {.shape = &shapes_.stick, .matrix = matrix, .around = Op::Group};
            case 4:
                return {.shape = &shapes_.ball, .matrix = matrix, .around = Op::Mask};
            case 5:
                return {.shape = &shapes_.stick, .matrix = matrix};
            case 6:  // hides what lies behind it, sometimes everything
                // The squared size runs from 0.25 to 4, so the screen measures from 50 by 30 up to
                // 800 by 480.
                return {.shape = &shapes_.screen, .matrix = {size * size, 0, 0, size * size, x, y}};
            default:
                return {.shape = &shapes_.ball, .matrix = matrix};
        }
    }

    std::mt19937 random_;
    Shapes shapes_;
    std::vector<Thing> things_;
    float roomAlpha_ = 1;
};

}  // namespace

TEST(Painter, WhatWasPaintedBitByBitLooksAsIfPaintedAtOnce) {
    for (unsigned seed = 1; seed <= 8; ++seed) {
        RandomRoom room(seed);
        paint::Painter painter;
        painter.setView(width, height, view, 0x000000ff);
        for (int picture = 0; picture < 120; ++picture) {
            const stage::Drawing drawing = room.drawing();
            painter.paint(drawing);
            ASSERT_LE(differenceToWhole(painter, drawing), rounding)
                << "seed " << seed << ", picture " << picture;
            // Long enough for some things to be kept, then all is in motion again.
            if (picture % 40 < 15) room.change();
        }
    }
}

TEST(Painter, IsSharpAgainAfterAZoom) {
    for (unsigned seed = 1; seed <= 6; ++seed) {
        RandomRoom room(seed);
        paint::Painter painter;
        painter.setView(width, height, view, 0x000000ff);
        double zoom = 1;
        // Twelve pictures for each step: the zoom goes from 1 to 1.6, rests, goes on to 1.24 and
        // 2.44, rests, and ends at 0.76.
        for (const double step : {0.05, 0.0, -0.03, 0.1, 0.0, -0.14, 0.0}) {
            for (int picture = 0; picture < 12; ++picture) {
                zoom += step;
                // Keeps the point (300, 200) in place at any zoom.
                const Matrix camera{zoom, 0, 0, zoom, -300 * (zoom - 1), -200 * (zoom - 1)};
                const stage::Drawing drawing = room.drawing(camera);
                painter.paint(drawing);
                // Pictures are compared only at rest: at the fifth, before anything changes, and
                // at the twelfth, after the changes of the three pictures from the fifth on.
                if (step == 0 && (picture == 4 || picture == 11)) {
                    ASSERT_LE(differenceToWhole(painter, drawing), rounding)
                        << "seed " << seed << ", zoom " << zoom;
                }
                if (step == 0 && picture >= 4 && picture < 7) room.change();
            }
        }
    }
}

// As when the camera has come up to a television, and its programme begins.
TEST(Painter, WhatAppearsAtTheEndOfAZoomIsSharpAtOnce) {
    const Shapes shapes;
    paint::Painter painter;
    constexpr int larger = 5;  // too large to be painted ahead in one frame
    setView(painter, larger);
    const auto television = [&](const Matrix& place, stage::Drawing& drawing) {
        // The screen of 200 by 120 becomes 800 by 600, so with no camera the television fills the
        // stage.
        drawing.push_back({.shape = &shapes.screen, .matrix = place * Matrix{4, 0, 0, 5, 400, 300}});
        for (const double x : {150.0, 400.0, 650.0})
            drawing.push_back({.shape = &shapes.ball, .matrix = place * Matrix{1, 0, 0, 1, x, 300}});
    };
    // The first 21 pictures rest at zoom 1, and the other 20 go from 1.1 to 3.
    for (int picture = -20; picture <= 20; ++picture) {
        const double zoom = 1 + std::max(0, picture) / 10.0;
        const Matrix camera{zoom, 0, 0, zoom, 400 * (1 - zoom), 300 * (1 - zoom)};
        // The stick moves one unit in each picture, whatever the camera does, so no frame is
        // wholly still.
        stage::Drawing room{{.shape = &shapes.wall, .matrix = camera},
                            {.shape = &shapes.light, .matrix = camera},
                            {.shape = &shapes.stick, .matrix = {1, 0, 0, 1, 30.0 + picture, 100}}};
        // At a quarter of its size the set covers 200 by 150 in the middle, and at zoom 3 it is
        // still at 0.75. Pictures kept from then are too coarse for the programme at full size.
        television(camera * Matrix{0.25, 0, 0, 0.25, 300, 225}, room);
        painter.paint(room);
    }
    stage::Drawing programme;
    television({}, programme);
    // A second set of shapes at other addresses, so nothing can have been prepared for its ball.
    const Shapes cat;
    for (const double x : {100.0, 200.0, 300.0, 500.0, 600.0, 700.0})
        programme.push_back({.shape = &cat.ball, .matrix = {1, 0, 0, 1, x, 200}});
    painter.paint(programme);
    EXPECT_LE(differenceToWhole(painter, programme, larger), rounding);
}

// Else it would be painted anew in every frame.
TEST(Painter, KnowsAKeptPictureAgainThatShowsTheSameThingTwice) {
    const Shapes shapes;
    const paint::PixelBox frame{0, 0, width, height};
    // The first box is cut at the left edge and shows 25 pixels of its width, the second all 50.
    // Both have the same shape, so matching by shape alone could pair them wrongly.
    const stage::Drawing boxes{
        {.shape = &shapes.screen, .matrix = {1, 0, 0, 1, 0, 300}},  // half of it is seen
        {.shape = &shapes.screen, .matrix = {1, 0, 0, 1, 400, 300}}};
    const std::vector<paint::Seen> seen = paint::see(boxes, {}, view, frame);
    paint::KeptPicture picture(seen, view, frame);
    EXPECT_TRUE(picture.moveWith(seen) && picture.sharp(view));
}

TEST(Painter, TellsWhatHasChangedAndNothingElse) {
    const Shapes shapes;
    stage::Drawing drawing{{.shape = &shapes.wall},
                           {.shape = &shapes.ball, .matrix = {1, 0, 0, 1, 400, 300}}};
    paint::Painter painter;
    painter.setView(width, height, view, 0x000000ff);
    // The first picture has nothing before it, so one box is reported. The same drawing again
    // reports none.
    ASSERT_EQ(painter.paint(drawing).size(), 1u);
    EXPECT_TRUE(painter.paint(drawing).empty());
    // Four units are one pixel. The ball's fill then covers 87.5 to 112.5 before and 88.5 to 113.5
    // after, so the box must hold both places, not just the new one.
    drawing[1].matrix.tx += 4;
    const auto changes = painter.paint(drawing);
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_TRUE(changes[0].contains({87, 65, 114, 85}));
    // The two places together need about 27 by 20 pixels. The limit of 1200 leaves room for the
    // outline but is far below the 30000 of the whole picture.
    EXPECT_LT(changes[0].area(), 40 * 30);
}

TEST(Painter, SurvivesFlatFaintAndEndlessThings) {
    const Shapes shapes;
    const double endless = std::numeric_limits<double>::infinity(), nothing = std::nan("");
    stage::Drawing drawing{{.shape = &shapes.wall}};
    // In turn: no size at all, flat in one direction, far below a pixel, endless, placed nowhere,
    // and far too large.
    for (const Matrix& matrix :
         {Matrix{0, 0, 0, 0, 5, 5}, Matrix{1, 0, 0, 0, 5, 5}, Matrix{1e-9, 0, 0, 1e-9, 5, 5},
          Matrix{endless, 0, 0, 1, 5, 5}, Matrix{1, 0, 0, 1, nothing, 5}, Matrix{1e12, 0, 0, 1e12, 0, 0}})
        for (const stage::Shape* shape : {&shapes.letter, &shapes.stick})
            drawing.push_back({.shape = shape, .matrix = matrix, .alpha = 0.5f});
    // An empty group, which has no extent to paint.
    drawing.push_back({.op = Op::Group, .alpha = 0.5f});
    drawing.push_back({.op = Op::End});
    drawing.push_back({.shape = &shapes.ball, .matrix = {1, 0, 0, 1, 400, 300}});
    // A single pixel is the smallest picture, where rounding is most likely to leave nothing.
    for (const int size : {1, 200}) {
        paint::Painter painter;
        painter.setView(size, size, {size / 800.0, 0, 0, size / 600.0, 0, 0}, 0x000000ff);
        for (int picture = 0; picture < 15; ++picture) {
            // The last item is the ball. Its movement gives every picture something to repaint
            // among the odd things.
            drawing.back().matrix.tx += 1;
            painter.paint(drawing);
        }
        // The last pixel of the last row, four bytes to a pixel. The background is black, so a
        // first byte above 0 must come from something painted over it.
        const unsigned char* last = cairo_image_surface_get_data(painter.picture()) +
                                    cairo_image_surface_get_stride(painter.picture()) * (size - 1) +
                                    4 * (size - 1);
        // A Cairo surface stays in error once it has failed, so one look at the end covers what
        // was painted on it before.
        EXPECT_EQ(cairo_surface_status(painter.picture()), CAIRO_STATUS_SUCCESS);
        EXPECT_NE(last[0], 0) << "the wall is there";
    }
}
