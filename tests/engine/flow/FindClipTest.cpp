/*
 * Plays the same row of tasks on one clip, once for each way a script can name it, with a new room
 * each time. Every effect is checked on the monkey or on who should reach it, so a name that is
 * not resolved shows up at once.
 */
#include <gtest/gtest.h>

#include "engine/people/MovieCharacter.h"
#include "tests/engine/WalkRoom.h"

// Scripts may name a clip by its name in the room, by its whole path, or by a variable that holds either.
TEST(FindClip, EveryTaskFindsAClipByEachOfItsNames) {
    for (const char* path : {"mcMono", "Main.Root.mcCuartoUno.mcMono", "<QUIEN>"}) {
        WalkRoom play;
        play.begin();
        Engine::SetDynVar("QUIEN", "Main.Root.mcCuartoUno.mcMono");
        const Clip* monkey = play.monkey->mc;
        // Both fields are set because some task types read MovieName and others TargetMovieName.
        const auto byName = [path](Task& task) { task.MovieName = task.TargetMovieName = path; };
        const auto run = [&](std::string_view type, std::string_view subtype, const Value& value) {
            play.run(type, subtype, value, byName);
            play.frames(4);
        };
        run(MOVIE, VISIBLE, false);
        EXPECT_FALSE(monkey->visible()) << path;
        run(MASK, START, "mcCaja");
        EXPECT_EQ(play.crate->mc->mask(), monkey) << path;
        run(MASK, END, "Main.Root.mcCuartoUno.mcCaja");
        EXPECT_EQ(play.crate->mc->mask(), nullptr) << path;
        run(SCENE, GOTO_SCENE, "CUARTO_UNO");
        EXPECT_NEAR(play.hero->mc->x(), monkey->x(), 20) << path;
        // Sent away again, so that the next check cannot pass just because the hero was already
        // there.
        play.hero->mc->setX(600);
        run(MOVE, CHARACTER, "");
        EXPECT_NEAR(play.hero->mc->x(), monkey->x(), 1) << path;
        play.hero->mc->setX(600);
        run(WALK, MOVIE, "");
        // Judged by the goal of the walk, as four frames need not bring him there.
        EXPECT_NEAR(play.tobal()->MouseX, monkey->x(), 10) << path;
    }
}
