/*
 * Checks that the test world builds clips with the names, places and sizes expected of them.
 */
#include <gtest/gtest.h>

#include "tests/World.h"

TEST(World, HoldsTheClipsThatTheEngineLooksFor) {
    World world;
    world.thing("Puerta");
    world.person("Tobal");
    world.room("mcCuartoUno").child("Puerta", "mcPuerta", {.x = 300, .y = 200}).child("Tobal", "mcTobal");
    world.start();
    Clip* door = world.root->child("mcCuartoUno")->child("mcPuerta");
    // The door's picture is centred on its x and stands on its y: 280 plus half of 40 is 300, and
    // 140 plus 60 is 200.
    EXPECT_EQ(door->child("mcGraph")->bounds(nullptr), (Rect{280, 140, 40, 60}));
    EXPECT_FALSE(door->child("mcGraph")->playing());
    EXPECT_EQ(world.root->child("mcCuartoUno")->child("mcWalkRange")->bounds(nullptr),
              (Rect{0, 300, 800, 200}));
}
