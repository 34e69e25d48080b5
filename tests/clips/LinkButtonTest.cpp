#include <gtest/gtest.h>

#include "tests/clips/Screens.h"

TEST(LinkButton, TheChannelOpensInSilenceAndLightsUpUnderThePointer) {
    Screens screens("Ganaste");
    Clip* button = nullptr;
    for (int i = 0; i < Main::Root->childCount() && !button; ++i)
        button = Main::Root->childAt(i)->child("mcCanal");
    ASSERT_TRUE(button);
    Main::SoundChannel = Main::_stage->playSound("fondo_tobal_final_low", 0, 99);
    screens.host.click(button->bounds(nullptr).centre());
    EXPECT_EQ(button->child("mcMovie")->frame(), 2);
    EXPECT_FALSE(Main::SoundChannel->playing());
    EXPECT_EQ(screens.host.openedAddresses.size(), 1u);
    screens.host.moveTo({400, 300});
    EXPECT_EQ(button->child("mcMovie")->frame(), 1);
}

TEST(LinkButton, OnlyTheEndScreenLeadsToTheStore) {
    Screens screens("Ganaste");
    screens.click("mcGooglePlay");  // nobody has said yet what it means
    int visits = 0;
    Main::Root->set("openStoreAndExit", stage::Function([&visits](const stage::List&) {
                        ++visits;
                        return Value();
                    }));
    screens.click("mcGooglePlay");
    EXPECT_EQ(visits, 1);
}
