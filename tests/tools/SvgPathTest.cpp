#include <gtest/gtest.h>

#include "tools/movie/SvgPath.h"

namespace {

TEST(SvgPath, ReadsOutlinesAsEditorsWriteThem) {
    struct Case {
        const char* d;
        double left, top, right, bottom;
    };
    for (const Case& c : {
             Case{"M0 0h10v10H0z", 0, 0, 10, 10},
             Case{"m1,1 2,2 2-1.5.5.5", 1, 1, 5.5, 3},  // lines after a move, hardly any separators
             Case{"M0 0h10v10zl-5-5", -5, -5, 10, 10},  // goes on from the closed outline's start
             Case{"M-5 0a5 5 0 1010 0a5 5 0 10-10 0", -5, -5, 5, 5},  // flags without separators
             Case{"M0 0A10 10 0 0 1 20 0", 0, -10, 20, 0},            // clockwise, so over the top
             Case{"M0 0q5 10 10 0t10 0", 0, -5, 20, 5},               // the second bow mirrors the first
             Case{"M0 0c0 10 10 10 10 0s10-10 10 0", 0, -7.5, 20, 7.5},
         }) {
        stage::Path path;
        EXPECT_EQ(movie::readOutline(c.d, path), "") << c.d;
        const stage::Rect box = movie::outlineBox(path);
        EXPECT_NEAR(box.left(), c.left, 0.05) << c.d;
        EXPECT_NEAR(box.top(), c.top, 0.05) << c.d;
        EXPECT_NEAR(box.right(), c.right, 0.05) << c.d;
        EXPECT_NEAR(box.bottom(), c.bottom, 0.05) << c.d;
    }
    for (const char* wrong : {"L5 5", "M5", "M0 0 x5", "M0 0zz 5 5"}) {
        stage::Path path;
        EXPECT_NE(movie::readOutline(wrong, path), "") << wrong;
    }
}

}  // namespace
