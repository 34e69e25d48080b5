/*
 * Calls the pop-up's own functions and measures the shapes they draw. stylePopup fits its bubble
 * to the box mcBarFondo2, so the tests size that box first; pointAt then draws the tip, which
 * belongs to the round bubble alone. Changing the style has to clear what the former one drew.
 */
#include <gtest/gtest.h>

#include "engine/state/Clips.h"
#include "tests/clips/Screens.h"

namespace {

// Measured in the pop-up's own coordinates, so the result compares directly with the position of
// the box.
stage::Rect bubble(const Screens& screens, const char* layer) {
    return screens.clip(std::string("mcPopUp.") + layer)->bounds(screens.clip("mcPopUp"));
}

}  // namespace

TEST(PopUp, HasOneLookAtATime) {
    Screens screens("BeginGame");
    Clip* popUp = screens.clip("mcPopUp");
    Clip* box = popUp->child("mcBarFondo2");
    box->setWidth(100);
    box->setHeight(40);
    // Half of the outline lies outside the shape, so bounds begin line / 2 earlier and are a whole
    // line wider and higher.
    constexpr double line = 2;

    call(popUp, "stylePopup", {"A", true, false});
    stage::Rect round = bubble(screens, "mc_globe_mcx");
    // Around a box of 100 by 40 the bubble begins 2 further left and is 104 wide, so it also ends
    // 2 beyond the right edge.
    EXPECT_NEAR(round.left() + line / 2, box->x() - 2, 0.01);
    EXPECT_NEAR(round.top() + line / 2, box->y() - 2.4, 0.01);
    EXPECT_NEAR(round.width - line, 104, 0.01);
    EXPECT_NEAR(round.height - line, 41.8, 0.01);
    EXPECT_TRUE(bubble(screens, "mc_globe_mcx2").empty());

    call(popUp, "stylePopup", {"B", false, false});
    EXPECT_TRUE(bubble(screens, "mc_globe_mcx").empty());
    EXPECT_NEAR(bubble(screens, "mc_globe_mcx2").width - line, 100, 0.01);
    const stage::Colour ink = popUp->child("txtPopUp")->textStyle().colour;

    call(popUp, "stylePopup", {"B", false, true});
    EXPECT_TRUE(bubble(screens, "mc_globe_mcx2").empty());
    EXPECT_NE(popUp->child("txtPopUp")->textStyle().colour, ink);
}

TEST(PopUp, TheRoundBubblePointsAtWhoeverSpeaks) {
    Screens screens("BeginGame");
    Clip* popUp = screens.clip("mcPopUp");
    popUp->child("mcBarFondo2")->setWidth(200);
    popUp->child("mcBarFondo2")->setHeight(60);
    popUp->setPosition(300, 200);
    call(popUp, "stylePopup", {"A", true, false});
    const stage::Rect round = screens.clip("mcPopUp.mc_globe_mcx")->bounds(nullptr);
    // Aims at a point on the stage and gives the bounds of the new tip, also on the stage.
    const auto tip = [&](double x, double y) {
        call(popUp, "pointAt", {x, y, "A"});
        return screens.clip("mcPopUp.mcPunta")->bounds(nullptr);
    };
    EXPECT_GT(tip(round.centre().x, round.bottom() + 90).bottom(), round.bottom() + 15);
    EXPECT_LT(tip(round.centre().x, round.top() - 90).top(), round.top() - 15);
    EXPECT_GT(tip(round.right() + 90, round.centre().y).right(), round.right() + 15);
    EXPECT_LT(tip(round.left() - 90, round.centre().y).left(), round.left() - 15);
    // The target is 5 below the bubble, so the tip may reach less than 6 below it.
    EXPECT_LT(tip(round.left() - 9, round.bottom() + 5).bottom(), round.bottom() + 6) << "never beyond him";
    EXPECT_TRUE(tip(round.centre().x, round.centre().y).empty());
    EXPECT_GT(tip(round.right() + 90, round.bottom() + 9).height, 14) << "never as flat as a thorn";

    // Draws a tip again, so that the change of style has something to remove.
    tip(round.centre().x, round.bottom() + 90);
    call(popUp, "stylePopup", {"B", false, false});
    EXPECT_TRUE(screens.clip("mcPopUp.mcPunta")->bounds(nullptr).empty());
    EXPECT_TRUE(tip(round.centre().x, 0).empty()) << "captions point at nobody";
}
