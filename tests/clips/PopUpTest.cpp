#include <gtest/gtest.h>

#include "clips/PopUp.h"
#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

// A pop-up whose reference box is 100 x 40
class PopUpLook : public ::testing::Test {
  protected:
    PopUpLook() {
        builder.clip("Box").box({0, 0, 100, 40});
        builder.clip("Layer");
        builder.clip("Words").text({.width = 80, .height = 20, .text = "Hola"});
        builder.clip("PopUp", 2)
            .child("Box", "mcBarFondo2")
            .child("Layer", "mc_globe_mcx")
            .child("Layer", "mc_globe_mcx2")
            .child("Words", "txtPopUp", {.x = 10, .y = 10});
        movie = builder.build();
        stage = std::make_unique<stage::Stage>(movie);
        stage->onFrame("PopUp", 1, PopUp::firstFrame);
        popUp = stage->create("PopUp");
    }
    void style(const char* kind, bool rounded, bool outlined) {
        popUp->get("stylePopup").call({kind, rounded, outlined});
    }
    stage::Rect bubble(const char* layer) const { return popUp->child(layer)->bounds(popUp); }

    MovieBuilder builder;
    stage::Movie movie;
    std::unique_ptr<stage::Stage> stage;
    stage::Ref<stage::Clip> popUp;
};

TEST_F(PopUpLook, ABubbleFitsItsBoxAndReplacesTheLast) {
    constexpr double line = 2;
    style("A", true, false);
    const stage::Rect round = bubble("mc_globe_mcx");
    EXPECT_NEAR(round.x, -2 - line / 2, 0.01);
    EXPECT_NEAR(round.width, 104 + line, 0.01);
    EXPECT_NEAR(round.height, 41.8 + line, 0.01);
    EXPECT_TRUE(bubble("mc_globe_mcx2").empty());

    style("", false, false);
    EXPECT_TRUE(bubble("mc_globe_mcx").empty());
    EXPECT_NEAR(bubble("mc_globe_mcx2").width, 100 + line, 0.01);
    const stage::Colour dark = popUp->child("txtPopUp")->textStyle().colour;

    style("", false, true);
    EXPECT_TRUE(bubble("mc_globe_mcx2").empty());
    EXPECT_NE(popUp->child("txtPopUp")->textStyle().colour, dark) << "light letters without a bubble";
}
