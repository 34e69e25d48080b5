/*
 * Tests that an exit can be tapped anywhere in its archway, as long as its arrow is visible and
 * nobody stands in front. Both tests wait until the room's first flow is over, so that a flow seen
 * later can only come from the tap.
 */
#include <gtest/gtest.h>

#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "tests/app/RealGame.h"

namespace {

bool seen(const char* scene) { return Engine::curScene == Engine::FindScene(scene); }

constexpr Point inTheArch{30, 130};  // far above its arrow

TEST(Doorway, ATapAnywhereInItLeadsOut) {
    RealGame game;
    game.play("CUARTO_ZUZI");
    game.until([] { return !Engine::curFlowFriend; });
    game.host.click(inTheArch);
    game.until([] { return seen("CUARTO_INICIO"); });
}

TEST(Doorway, IsDeadWithoutItsArrowAndBehindPeople) {
    RealGame game;
    game.play("CUARTO_ZUZI");
    game.until([] { return !Engine::curFlowFriend; });
    const Item* arrow = Engine::FindItem("FLECHA_IZQUIERDA_CUARTO_ZUZI");
    arrow->mc->setVisible(false);
    game.host.click(inTheArch);
    // Leaving the room would run a flow, so its absence shows that the tap did nothing.
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    arrow->mc->setVisible(true);
    const Item* zuzi = Engine::FindItem("ZUZI_CUARTO_ZUZI");
    // Her origin goes to (30, 190), 60 below the tap, so that her figure covers the point.
    zuzi->mc->setPosition(inTheArch.x, inTheArch.y + 60);
    game.host.frames();
    game.host.click(inTheArch);
    // Shows that the tap reached her, and wasn't merely ignored.
    EXPECT_EQ(Inventario::LastItemTargeted, zuzi);
}

}  // namespace
