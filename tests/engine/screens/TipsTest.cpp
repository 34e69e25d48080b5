/*
 * Checks which tip the player is given, which page the tips screen opens on, and how the button
 * fills up again. The fixture builds the screen with its labelled pages and the button with its
 * Spanish and English parts, then adds two tips. Flags, the number of tips used and the last tip
 * steer the pages, while Engine::ProcessTips() drives the button.
 */
#include <gtest/gtest.h>

#include "engine/screens/Tips.h"
#include "tests/World.h"

class TipsTest : public ::testing::Test {
  protected:
    TipsTest() {
        world.clip("Bar").box({0, 0, 101, 10});
        world.clip("Screen", 4)
            .label("TipIntro", 2)
            .label("ConfirmTip", 3)
            .label("ShowTip", 4)
            .mark(1, "rest");
        MovieBuilder::Clip& button = world.clip("Button");
        for (const char* name : {"mcProgressTip", "mcProgressTipBorder", "mcShowTipDisabledSpanish",
                                 "mcShowTipDisabledEnglish", "btnShowTipSpanish", "btnShowTipEnglish"})
            button.child("Bar", name);
        world.main().child("Screen", "mcTips").child("Button", "mcTipButton");
        world.start();
        // The names after the texts are flags that make a tip useless. B has two, and PUERTA alone
        // is enough to spend it.
        Engine::AddTip("A", "Mira arriba", "Look up", "LLAVE");
        Engine::AddTip("B", "Mira abajo", "Look down", "CAJA", "PUERTA");
        tips = Engine::TipsEngine.get();
    }
    bool sees(const char* part) const { return world.root->child("mcTipButton")->child(part)->visible(); }
    void ticks(int count) {
        while (count-- > 0) Engine::ProcessTips();
    }
    // Opens the tips anew and names the label whose frame the screen stands on, or gives an empty
    // text when it is on none of them.
    std::string page() {
        tips->Init();
        const Clip* screen = world.root->child("mcTips");
        for (const char* label : {"TipIntro", "ConfirmTip", "ShowTip"})
            if (screen->frame() == screen->labelFrame(label)) return label;
        return "";
    }

    World world;
    Tips* tips = nullptr;
};

TEST_F(TipsTest, TheFirstTipThatIsStillOfUseIsGiven) {
    EXPECT_EQ(page(), "TipIntro");
    EXPECT_EQ(tips->curTip, "Mira arriba");
    Engine::AddFlag("LLAVE");
    // A language other than Spanish gets the English text.
    Main::Language = "Ruso";
    EXPECT_EQ(tips->nextTipText(), "Look down");
    tips->TipsUsed = 1;
    EXPECT_EQ(page(), "ConfirmTip");
    // A tip already given is shown again at once, without the question that comes before a new
    // one.
    tips->LastTip = tips->curTip;
    EXPECT_EQ(page(), "ShowTip");
    Engine::AddFlag("PUERTA");
    EXPECT_EQ(page(), "ShowTip");
    EXPECT_EQ(tips->curTip, "NO_MORE_TIPS");
}

TEST_F(TipsTest, TheNextTipTakesTwoMinutes) {
    // Counting starts with showDisabledIcon(); the ten ticks before it change nothing.
    tips->curRefillFrames = 0;
    ticks(10);
    EXPECT_EQ(tips->curRefillFrames, 0) << "the button shows nothing yet";
    tips->showDisabledIcon();
    ticks(1500);
    EXPECT_TRUE(sees("mcProgressTip"));
    EXPECT_EQ(world.root->child("mcTipButton")->child("mcProgressTip")->width(), 50);
    // The refill stands still while the tips screen is open, so these ten ticks are lost. 1500 and
    // 1499 make 2999, and one more tick completes the 3000, two minutes at 25 ticks a second.
    world.root->child("mcTips")->setVisible(true);
    ticks(10);
    world.root->child("mcTips")->setVisible(false);
    ticks(1499);
    EXPECT_FALSE(sees("btnShowTipSpanish"));
    ticks(1);
    EXPECT_TRUE(sees("btnShowTipSpanish"));
    EXPECT_FALSE(sees("mcProgressTip"));
    // With three tips used, the button disappears at the next tick.
    tips->TipsUsed = 3;
    ticks(1);
    EXPECT_FALSE(world.root->child("mcTipButton")->visible());
}
