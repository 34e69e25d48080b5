/*
 * Clicks the buttons that lead out of the game: the channel, the store and the maker's page. The
 * host keeps the opened addresses in a list, which the tests count or compare by their endings.
 * The store button calls a function set on Main::Root, and configuration::links decides whether a
 * button has anything to show.
 */
#include <gtest/gtest.h>

#include "engine/state/Configuration.h"
#include "tests/clips/Screens.h"

namespace {

// Looks at the children because the button clip itself remains even when it has no page.
bool anythingShown(const Clip* button) {
    for (int i = 0; i < button->childCount(); ++i)
        if (button->childAt(i)->visible()) return true;
    return false;
}

}  // namespace

TEST(LinkButton, TheChannelOpensInSilenceAndLightsUpUnderThePointer) {
    Screens screens("Ganaste");
    Clip* button = nullptr;
    // The parent of mcCanal isn't named here, so the children of the root are searched until one
    // has it.
    for (int i = 0; i < Main::Root->childCount() && !button; ++i)
        button = Main::Root->childAt(i)->child("mcCanal");
    ASSERT_TRUE(button);
    // Repeated 99 times, so the sound can't have run out by itself before the click.
    Main::SoundChannel = Main::_stage->playSound("fondo_tobal_final_low", 0, 99);
    screens.host.click(button->bounds(nullptr).centre());
    EXPECT_EQ(button->child("mcMovie")->frame(), 2);
    EXPECT_FALSE(Main::SoundChannel->playing());
    EXPECT_EQ(screens.host.openedAddresses.size(), 1u);
    // Moving the pointer off the button must bring it back from frame 2 to frame 1.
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

TEST(LinkButton, TheMakerHasAPageForSpanishAndOneForAllOthers) {
    for (const auto& [language, end] : {std::pair{"Spanish", "/es"}, {"Ruso", "/en"}}) {
        Screens screens("BeginGame2", language);
        screens.click("mcPresentation.mcMaker");
        ASSERT_EQ(screens.host.openedAddresses.size(), 1u);
        EXPECT_TRUE(screens.host.openedAddresses[0].ends_with(end)) << language;
    }
}

TEST(LinkButton, WithoutAPageThereIsNoButton) {
    EXPECT_TRUE(anythingShown(Screens("Ganaste").clip("mcGooglePlay")));
    configuration::links.store = configuration::links.maker = "";
    // New screens are built after the links change, so that the buttons are set up with the empty
    // ones.
    EXPECT_FALSE(anythingShown(Screens("Ganaste").clip("mcGooglePlay")));
    EXPECT_FALSE(anythingShown(Screens("BeginGame2").clip("mcPresentation.mcMaker")));
    // The links are shared by the whole program, so later tests need the defaults back.
    configuration::links = {};
}
