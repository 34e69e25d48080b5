/*
 * Checks that an item used on the wrong thing in the gym is refused with a shaking head where a
 * cross can be seen, and not beside it or where it is hidden. The lambda shakes makes one whole
 * attempt: it takes the mallet from its box, clicks the place and looks for the head.
 */
#include <gtest/gtest.h>

#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "tests/app/RealGame.h"

namespace {

// The gym takes what is set up for a jump anywhere on its court, which is far more than its crosses.
TEST(Cross, AWrongThingShakesItsHeadWhereOneSeesItAndNotBesideIt) {
    RealGame game;
    game.play("CUARTO_BASKET");
    Item* mallet = Engine::FindItem("MAZO");
    Inventario::addItem(mallet);
    // The 30 frames give the head of an earlier attempt time to go, or it could be counted again.
    const auto shakes = [&](Point place) {
        game.host.frames(30);
        game.host.click(Engine::GetVisibleRect(mallet->InventoryBox).centre());
        game.host.click(place);
        // The head is found by its place, directly below mcExit among the root's children.
        const Clip* head = Main::Root->childAt(Main::Root->indexOf(Main::child("mcExit")) - 1);
        return head->className() == "mcNiega";
    };
    const Scene& gym = *Engine::curScene;
    for (const std::string_view name : {"mcEquisBasket_Trampolin", "mcEquisBasket_Colchon"}) {
        Clip* cross = gym.Movie->child(name);
        const Rect seen = Engine::GetVisibleRect(cross);
        // Misses both lines of the cross: in one of 40 x 40 this is (10, 20), while the lines pass
        // through (10, 10) and (10, 30).
        const Point betweenItsLines{seen.left() + seen.width / 4, seen.centre().y};
        EXPECT_TRUE(shakes(seen.centre())) << name;
        EXPECT_TRUE(shakes(betweenItsLines)) << name;
        EXPECT_FALSE(shakes({seen.centre().x, seen.bottom() + 15})) << name;
        cross->setVisible(false);
        EXPECT_FALSE(shakes(seen.centre())) << name;
    }
    const Point feet = originOf(gym.Personaje);
    EXPECT_TRUE(shakes({feet.x, feet.y - 60})) << "the hero takes no taps either";
}

}  // namespace
