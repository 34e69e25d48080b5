/*
 * Checks which points of a shape count as hit and how large its bounds are, both as the pen draws
 * it and when measured afresh. The pen of the fixture writes into the shape and raises the version
 * beside it; hits() then asks about single points and expectBounds() compares the edges of a box.
 * Some tests alter the paths directly after drawing, to reach cases such as a path without paint.
 * Whoever builds paths by hand must call measure() before reading the bounds.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "stage/Drawing.h"
#include "stage/Movie.h"
#include "stage/ShapeHits.h"

namespace stage {
namespace {

class ShapeHits : public testing::Test {
  protected:
    bool hits(double x, double y) const { return hitsShape(shape, {x, y}); }
    void expectBounds(const Rect& box, double left, double top, double right, double bottom) const {
        EXPECT_NEAR(box.left(), left, 1e-4);
        EXPECT_NEAR(box.top(), top, 1e-4);
        EXPECT_NEAR(box.right(), right, 1e-4);
        EXPECT_NEAR(box.bottom(), bottom, 1e-4);
    }

    Shape shape;
    uint32_t version = 0;
    // Works on the two members above, so it has to be declared after them.
    Pen pen{shape, version};
};

// The same paint twice, except for the last byte, which holds the opacity: full for one and none
// for the other.
constexpr Colour red = 0xff0000ff, clear = 0xff000000;

TEST_F(ShapeHits, OnlyTheDrawnSurfaceIsHit) {
    pen.fill(red);
    // A square of 200 with corners of 100 is a circle of radius 100 around the origin, so the
    // distance alone tells what to expect.
    pen.roundRect(-100, -100, 200, 200, 100);
    // A fixed seed gives the same points in each run, so a failure can be repeated.
    std::mt19937 random(1);
    for (int i = 0; i < 20000; ++i) {
        const double x = random() % 2400 / 10.0 - 120, y = random() % 2400 / 10.0 - 120;
        const double radius = std::hypot(x, y);
        if (std::abs(radius - 100) < 0.1) continue;  // the four curves come that close to the circle
        EXPECT_EQ(hits(x, y), radius < 100) << x << ' ' << y;
    }
}

TEST_F(ShapeHits, NeighboursShareNoPointAndLeaveNone) {
    Shape right;
    Pen other(right, version);
    for (Pen* p : {&pen, &other}) p->fill(red);
    // Both outlines run along the same curve, which bulges to x = 15 at half height. The left
    // shape has the bulge and the right one lacks it.
    pen.moveTo(0, 0), pen.curveTo(30, 25, 0, 50), pen.lineTo(-50, 50), pen.lineTo(-50, 0), pen.close();
    other.moveTo(0, 0), other.curveTo(30, 25, 0, 50), other.lineTo(50, 50), other.lineTo(50, 0),
        other.close();
    // The points include the left and top edges at -50 and 0 but stop short of 50. An edge point
    // must belong to exactly one shape, so left and top edges count as inside.
    for (double y = 0; y < 50; y += 0.25) {
        for (double x = -50; x < 50; x += 0.25)
            EXPECT_NE(hits(x, y), hitsShape(right, {x, y})) << x << ' ' << y;
    }
}

TEST_F(ShapeHits, HolesFollowTheFillRule) {
    pen.fill(red);
    pen.rect(0, 0, 30, 30);
    pen.rect(10, 10, 10, 10);
    // Both rectangles are in one path and turn the same way, so they wind twice around this point
    // and it is filled. By the even-odd rule two crossings make a hole.
    EXPECT_TRUE(hits(15, 15));
    shape.paths[0].evenOdd = true;
    EXPECT_FALSE(hits(15, 15));
    EXPECT_TRUE(hits(5, 5));
}

TEST_F(ShapeHits, LinesAreAsWideAsDrawn) {
    pen.line(4, red);
    pen.moveTo(0, 0);
    pen.curveTo(50, 100, 100, 0);  // comes down to 50 in the middle
    // Half the width lies on either side of the curve, so the line covers 48 to 52 here.
    EXPECT_TRUE(hits(50, 51.9));
    EXPECT_TRUE(hits(50, 48.1));
    EXPECT_FALSE(hits(50, 47.9));
    EXPECT_FALSE(hits(50, 20)) << "a line without a fill has no inside, and isn't closed";
    // The line also reaches half its width beyond its end point.
    EXPECT_TRUE(hits(-1.9, 0));
    // The control point at y = 100 doesn't count, only the curve's true lowest point, 50, plus
    // half the width.
    expectBounds(shape.bounds, -2, -2, 102, 52);
}

TEST_F(ShapeHits, InvisiblePaintAndBareMarkersCount) {
    pen.fill(clear);
    pen.rect(0, 0, 10, 10);
    EXPECT_TRUE(hits(5, 5));
    // Neither fill nor line is left, yet the area is still hit. A path that has a line but no fill
    // is different: only its line is hit.
    shape.paths[0].fill = {};
    EXPECT_TRUE(hits(5, 5));
}

TEST_F(ShapeHits, BoundsAreTightUnderAnyMatrix) {
    pen.line(2, red);
    pen.roundRect(-9, -9, 18, 18, 9);
    const double turn = std::sqrt(0.5);
    // The radius of 9 and half the line's width make 10.
    expectBounds(shapeBounds(shape, {}), -10, -10, 10, 10);
    // Across, 10 is doubled and mirrored around 100; down, it is tripled around 200.
    expectBounds(shapeBounds(shape, {-2, 0, 0, 3, 100, 200}), 80, 170, 120, 230);
    // A quarter turn: the new x is 5 - y and the new y is 2x.
    expectBounds(shapeBounds(shape, {0, 2, -1, 0, 5, 0}), -5, -20, 15, 20);
    // A turned circle is as wide as before; its box alone would give 14.1.
    const Rect turned = shapeBounds(shape, {turn, turn, -turn, turn, 0, 0});
    EXPECT_NEAR(turned.width, 20, 0.01);
    EXPECT_NEAR(turned.height, 20, 0.01);
}

TEST_F(ShapeHits, AMarkerOfOnePointKeepsItsPlace) {
    Path point;
    point.verbs = {Path::Move, Path::Close};
    point.points = {30, 40};
    shape.paths = {point};
    measure(shape);
    EXPECT_EQ(shape.bounds, (Rect{30, 40, 0, 0}));
    // The matrix swaps the axes and adds 5, so (30, 40) goes to (45, 35). A box without size must
    // still be moved.
    EXPECT_EQ(shapeBounds(shape, {0, 1, 1, 0, 5, 5}), (Rect{45, 35, 0, 0}));
    shape.paths[0].verbs = {Path::Move};
    measure(shape);
    EXPECT_EQ(shape.bounds, Rect()) << "nothing is drawn";
}

TEST_F(ShapeHits, ThePenMeasuresWhatItDraws) {
    pen.fill(red);
    // The corner radius is far too large for a height of 80 and is cut down to fit, so the corner
    // at (101, 51) is empty but the middle is filled.
    pen.roundRect(100, 50, 200, 80, 500);
    pen.line(6, red);
    pen.lineTo(400, 50);  // goes on from where the rectangle began
    pen.fill(0);
    pen.moveTo(10, 300);
    pen.lineTo(20, 300);
    // A change of line or fill begins a new path, here twice after the first.
    EXPECT_EQ(shape.paths.size(), 3u);
    EXPECT_FALSE(hits(101, 51));
    EXPECT_TRUE(hits(200, 90));
    EXPECT_TRUE(hits(350, 52));

    const Shape drawn = shape;
    // Measures from nothing, to compare with the boxes the pen kept up while drawing.
    measure(shape);
    // Half the line's width of 6 is added around 10 to 400 across and 50 to 300 down.
    expectBounds(drawn.bounds, 7, 47, 403, 303);
    expectBounds(shape.bounds, 7, 47, 403, 303);
    for (size_t i = 0; i < drawn.paths.size(); ++i) {
        const Rect& box = shape.paths[i].box;
        expectBounds(drawn.paths[i].box, box.left(), box.top(), box.right(), box.bottom());
    }

    const uint32_t before = version;
    pen.clear();
    EXPECT_GT(version, before);
    EXPECT_TRUE(shape.paths.empty());
    EXPECT_TRUE(shape.bounds.empty());
}

}  // namespace
}  // namespace stage
