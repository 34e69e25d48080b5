/*
 * Checks what the end of an advert does to the autosave, and that the languages find their advert
 * channels. Each case gets a World of its own, because the times and versions it sets belong to
 * Engine and not to an object.
 */
#include <gtest/gtest.h>

#include <set>

#include "tests/World.h"

TEST(Adverts, PostponeTheAutosaveUnlessItIsLongOverdue) {
    struct {
        double sinceSave;
        // The end of an advert moves the saved version up by 600, 1000 to 1600, but not past
        // NewVersion: 6800 becomes 7000 and not 7400. At 320 seconds nothing is added.
        int savedBefore, savedAfter;
    } const cases[] = {{295, 1000, 1600}, {310, 1000, 1600}, {320, 1000, 1000}, {5, 6800, 7000}};
    for (const auto& one : cases) {
        World world;
        world.clip("Frames", 2);
        world.start();
        Main::Root = world.stage->create("Frames");
        Main::Root->gotoAndStop(2);  // the first frame is the preloader's
        Engine::AdShowing = true;
        Engine::NewVersion = 7000;
        Engine::SecondsSinceSave = one.sinceSave;
        Engine::NewVersionSaved = one.savedBefore;
        Engine::IMA_ResumeGame();
        EXPECT_EQ(Engine::NewVersionSaved, one.savedAfter) << one.sinceSave;
        EXPECT_FALSE(Engine::AdShowing);
    }
}

TEST(Adverts, HaveAChannelInEachLanguage) {
    World world;
    EXPECT_EQ(adChannelForLanguage("Ruso").size(), 10u) << "also before there are languages";
    Engine::InitLanguages();
    std::set<std::string_view> channels;
    for (const LanguageRecord& language : Engine::Languages)
        channels.insert(adChannelForLanguage(language.Name));
    EXPECT_EQ(channels.size(), 9u);
    EXPECT_EQ(adChannelForLanguage("Latin"), adChannelForLanguage("Spanish"));
}
