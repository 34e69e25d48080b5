/*
 * Checks how a written path, with dots or slashes, is turned into a clip, and in which order the
 * places are searched.
 */
#include <gtest/gtest.h>

#include "engine/state/ClipPath.h"
#include "tests/engine/OneRoom.h"

TEST(ClipPath, IsReadFromTheScopeThenTheRootThenTheCurrentScene) {
    OneRoom play;
    play.begin();
    Clip *room = play.scene->Movie, *door = play.door->mc, *picture = door->child("mcGraph");
    EXPECT_EQ(ClipPath::find(door, "mcGraph"), picture);
    EXPECT_EQ(ClipPath::find(room, "mcPuerta/mcGraph"), picture);
    EXPECT_EQ(ClipPath::find(room, "mcPuerta.mcGraph"), picture);
    EXPECT_EQ(ClipPath::find(door, "mcCuartoUno.mcPuerta"), door) << "from the root";
    // Neither the picture nor the root has a child mcPuerta, so the current scene answers.
    EXPECT_EQ(ClipPath::find(picture, "mcPuerta.mcGraph"), picture) << "from the current scene";
    EXPECT_EQ(ClipPath::find(door, "_root"), play.root);
    EXPECT_EQ(ClipPath::find(nullptr, "Main.Root.mcCuartoUno"), room);
    EXPECT_EQ(ClipPath::eval(door, picture).clip(), picture) << "a clip is its own answer";
    for (const char* nowhere : {"", "mcNada", "mcNada.mcGraph", "mcPuerta.mcNada", "Main.mcPuerta"})
        EXPECT_FALSE(ClipPath::eval(room, nowhere).isSet()) << nowhere;
    // Without a scope the current scene is not searched, although the door is in it.
    EXPECT_EQ(ClipPath::find(nullptr, "mcPuerta"), nullptr);
}
