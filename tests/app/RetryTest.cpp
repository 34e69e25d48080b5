/*
 * Checks that a second, hasty tap on the retry button doesn't fall through to the arrow below it
 * and start the lost fight again. The whole story is played twice, with the reach of a mouse and
 * with that of a finger, and ends with a later tap that has to count.
 */
#include <gtest/gtest.h>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "host/StagePointer.h"
#include "tests/app/RealGame.h"

namespace {

// The way to the fox lies under the button of the screen that tells of his victory.
TEST(Retry, TappedTwiceItDoesNotLeadBackToWhereTheGameWasLost) {
    constexpr double mouse = 0, finger = 30;
    for (const double reach : {mouse, finger}) {
        RealGame game;
        game.play("CUARTO_PREVIO_FOXY");
        game.until([] { return !Engine::curFlowFriend; });
        const Scene* storeRoom = Engine::curScene;
        StagePointer pointer;
        const auto tap = [&](Point place) {
            pointer.move(game.host.stage(), place);
            pointer.press(game.host.stage(), game.host.now(), reach);
            // Frames pass between press and release, so that the game sees both. A whole tap takes
            // four.
            game.host.frames(2);
            pointer.release(game.host.stage());
            game.host.frames(2);
        };
        tap(Engine::GetVisibleRect(Engine::FindItem("FLECHA_DERECHA_CUARTO_PREVIO_FOXY")->mc).centre());
        game.until([] { return RealGame::shown("mcPerdiste"); });
        game.host.frames(50);
        // Kept as a plain rectangle, because the later taps go to the same spot when the screen is
        // gone.
        const Rect button = descendantOf(Main::Root, "mcPerdiste.mcVolverJuegoGameOver")->bounds(nullptr);
        tap(button.centre());
        game.until([] { return !Engine::curFlowFriend; });
        game.host.frames(12);
        tap(button.centre());
        EXPECT_FALSE(Engine::curFlowFriend);
        EXPECT_EQ(Engine::curScene, storeRoom);
        // Counted from when the room is free, the second tap began at frame 12 and took 4, so the
        // third begins at 28. The time in which taps are ignored ends between the two.
        game.host.frames(12);
        tap(button.centre());
        EXPECT_TRUE(Engine::curFlowFriend) << "by now he means it";
    }
}

}  // namespace
