#include <gtest/gtest.h>

#include "engine/screens/Overlays.h"
#include "tests/clips/Screens.h"

namespace {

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
    constexpr double line = 2;

    call(popUp, "stylePopup", {"A", true, false});
    stage::Rect round = bubble(screens, "mc_globe_mcx");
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
