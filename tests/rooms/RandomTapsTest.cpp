/*
 * Taps at random through the game and fails when a flow stays stuck. A Novice starts a game on a
 * headless host and then acts at most twice a frame, while the test watches the progress of the
 * current flow. The random numbers are seeded, so that a failing run can be repeated by its seed.
 */
#include <gtest/gtest.h>

#include "engine/flow/Friend.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"
#include "host/script/Situation.h"

namespace {

// Somebody who knows nothing of the game and taps wherever he likes, but not on the pause menu.
class Novice {
  public:
    // Seeded only once the game runs, so the taps don't depend on how many numbers were drawn
    // while it loaded.
    Novice(const stage::Movie& movie, uint64_t seed) {
        host_.start(makeGame(host_, movie));
        Main::skipPresentation = true;
        for (int frame = 0; frame < 3000 && Engine::GameState != Engine::STATE_RUNNING; ++frame)
            host_.frames();
        Random::seed(seed);
        host_.frames(10);
        tap(Main::child("mcSkipIntroText"));
    }

    void play() {
        if (chance(12)) tapAnywhere();
        if (chance(60)) tap(childOf(Engine::curScene->Movie, "btnCerrar"));
        host_.frames();
    }

  private:
    // With numbers from 0 up to 1, chance(12) holds for those below 1/12, about one frame in
    // twelve.
    static bool chance(int oneIn) { return Random::next() * oneIn < 1; }

    void tap(const Clip* button) {
        if (isShown(button)) host_.click(button->bounds(nullptr).centre());
    }
    void tapAnywhere() {
        // Braces evaluate from left to right, so x takes the first number and y the second on
        // every compiler.
        const Point place{stage::Stage::width * Random::next(), stage::Stage::height * Random::next()};
        const Clip* menu = Main::child("mcSetupGame");
        if (!menu || !menu->bounds(nullptr).contains(place)) host_.click(place);
    }

    HeadlessHost host_;
};

}  // namespace

TEST(RandomTaps, NeverLeaveTheGameHanging) {
    constexpr int frames = 10'000, patience = 4000;
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    for (const uint64_t seed : {1, 2, 3}) {
        Novice novice(movie, seed);
        uint64_t last = 0;
        for (int frame = 0, idle = 0; frame < frames && idle < patience; ++frame) {
            novice.play();
            // Without a current flow the player is free to act, and standing still is no fault;
            // the count starts again.
            const bool waits = Engine::curFlowFriend && progress() == last;
            idle = waits ? idle + 1 : 0;
            last = progress();
            // The count reaches the limit only in a frame with a current flow, so the message can
            // read its name.
            ASSERT_LT(idle, patience)
                << "seed " << seed << ", " << Engine::curScene->Name << ": " << Engine::curFlowFriend->Name;
        }
    }
}
