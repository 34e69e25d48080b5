/*
 * Measures how long the full game takes to save and to load, and how large its file is. The second
 * run is started before the clock, so that building the rooms doesn't count as loading.
 */
#include <gtest/gtest.h>

#include "tests/engine/save/FullGame.h"

namespace {

// Of this program's own work, so that others on the machine don't count.
double millisecondsOf(const std::function<void()>& work) {
    const std::clock_t start = std::clock();
    work();
    return 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC;
}

#if defined(__OPTIMIZE__) && !defined(__SANITIZE_ADDRESS__) && !defined(__clang__)
// The strict limits hold for optimised builds without the address sanitizer and not made by clang;
// others get 20 times as long, 2 s to save and 6 s to load.
constexpr double patience = 1;
#else
constexpr double patience = 20;  // a build that is not meant to be fast
#endif

}  // namespace

TEST(FullGame, IsSavedAndLoadedWithoutAPause) {
    SavedWorld world;
    world.build = buildFullGame;
    world.play();
    Engine::PauseGame();
    bool saved = false;
    const double saving = millisecondsOf([&] { saved = world.save(); });
    ASSERT_TRUE(saved);
    const size_t size = world.host.readFile(Storage::slotFile())->size();

    world.start();
    auto loaded = Engine::Result::Failed;
    const double loading = millisecondsOf([&] { loaded = Engine::LoadGame(Engine::DefaultSlot); });
    EXPECT_EQ(loaded, Engine::Result::Done);
    std::printf("%d items, %d tasks: saved in %.0f ms, %zu kB, loaded in %.0f ms\n", Engine::Items.count(),
                Engine::Tasks.count(), saving, size / 1000, loading);
    EXPECT_LE(saving, 100 * patience);
    // The size is the same in any build, so patience doesn't stretch it.
    EXPECT_LE(size, 500'000u);
    EXPECT_LE(loading, 300 * patience);
}
