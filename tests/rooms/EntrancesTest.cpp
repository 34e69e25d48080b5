/*
 * Starts the real game without a screen, then goes through its tasks for those that bring the hero
 * into a built room. For each it finds the entrance clip, turns its position into a cell of the
 * room and asks whether a neighbouring cell can be walked on.
 */
#include <gtest/gtest.h>

#include "app/Main.h"
#include "engine/core/Engine.h"
#include "engine/model/ClipMarks.h"
#include "engine/model/Scene.h"
#include "engine/model/Task.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"
#include "rooms/Rooms.h"

namespace {

// Whoever stands there, perhaps just off the ground, can make a step.
bool leadsOn(const Scene& scene, Cell from) {
    // From row 5, column 7 this tries rows 4 to 6 and columns 6 to 8. The cell itself doesn't
    // count, walkable or not.
    for (int row = from.row - 1; row <= from.row + 1; ++row)
        for (int col = from.col - 1; col <= from.col + 1; ++col)
            if (Cell{row, col} != from && Engine::IsWalkableCell(scene.Terrain, row, col)) return true;
    return false;
}

}  // namespace

// Else nobody gets away from there any more, and the saved game is lost with him.
TEST(Rooms, FromEveryEntranceTheHeroCanWalkOn) {
    stage::Movie movie;
    ASSERT_EQ(loadMovie(GAME_MOVIE, movie), "");
    HeadlessHost host;
    host.start(makeGame(host, movie));
    Main::skipPresentation = true;
    for (int frame = 0; frame < 3000 && Engine::GameState != Engine::STATE_RUNNING; ++frame) host.frames();
    ASSERT_EQ(Engine::GameState, Engine::STATE_RUNNING);

    for (const Task* task : Engine::Tasks) {
        if (task->Type != SCENE || task->MovieName.empty() || !isBuilt(task->SceneName)) continue;
        Scene* room = Engine::curScene = Engine::FindScene(task->SceneName);
        const Clip* entrance = descendantOf(room->Movie, Engine::DotsToSlashes(task->MovieName));
        if (!entrance || !room->WalkBounds) continue;
        // The entrance may be nested in other clips, so its origin goes to stage coordinates first
        // and from there into the room's own.
        const Point point = room->Movie->toOwn(entrance->toStage({}));
        EXPECT_TRUE(leadsOn(*room, Engine::PointToCell(point.x, point.y)))
            << room->Name << ": " << task->MovieName;
    }
}
