/*
 * Walks the hero through the rooms to find entrances without a way on, things that change depth as
 * he passes, and jumps. The fixture loads the movie for each test, and begin() starts a new game
 * in a chosen room. One test only looks at the ground around each entrance, one sets the hero on
 * cell after cell without running frames, and one taps the ground and lets the game move him.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <map>

#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"

namespace {

class Stroll : public testing::Test {
  protected:
    void SetUp() override { ASSERT_EQ(loadMovie(GAME_MOVIE, movie_), ""); }

    // A new game that begins in that room; false when nobody can walk there.
    bool begin(const std::string& room) {
        host_ = std::make_unique<HeadlessHost>();
        host_->start(makeGame(*host_, movie_));
        Main::skipPresentation = true;
        Main::StartSceneName = room;
        for (int frame = 0; frame < 3000 && Engine::GameState != Engine::STATE_RUNNING; ++frame)
            host_->frames();
        host_->frames(100);
        Engine::VisibilityDisabled = false;  // some start kits set it
        return Engine::curScene->Personaje && Engine::curScene->WalkBounds && !Engine::curFlowFriend;
    }

    std::vector<std::string> builtRooms() {
        begin("CUARTO_INICIO");
        std::vector<std::string> names;
        // Names are copied, as the callers start a new game for each room while they go through
        // this list.
        for (const Scene* scene : Engine::Scenes) names.push_back(scene->Name);
        return names;
    }

    void tapTheGroundSomewhere() {
        // The ground is measured in the room's own coordinates, but clicks need those of the
        // stage. A point covered by something else isn't clicked, so that he walks and doesn't set
        // off an arrow or a thing by mistake. Such a turn passes without a tap.
        const Rect& ground = *Engine::curScene->WalkBounds;
        const Point place = Engine::curScene->Movie->toStage(
            {ground.x + ground.width * Random::next(), ground.y + ground.height * Random::next()});
        const Clip* top = host_->stage().clipAt(place);
        if (top && top->name() == "mcWalkRange") host_->click(place);
    }

    stage::Movie movie_;
    std::unique_ptr<HeadlessHost> host_;
};

// Whoever stands there, perhaps just off the ground, can make a step.
bool leadsOn(const Scene& scene, Cell from) {
    for (int row = from.row - 1; row <= from.row + 1; ++row)
        for (int col = from.col - 1; col <= from.col + 1; ++col)
            if (Cell{row, col} != from && Engine::IsWalkableCell(scene.Terrain, row, col)) return true;
    return false;
}

// Things that come before the hero, or go behind him, while he only walks past them along a row of cells. A
// slanted front may do so, and whatever he has only just touched.
std::string findFlickers(const Scene& room, int row) {
    std::string flickers;
    struct Touch {
        int cells = 0;
        bool isBefore = false;
    };
    std::map<const Item*, Touch> touched;
    Clip* hero = room.Personaje;
    for (int col = 0; col < room.nCols; ++col) {
        // Cells he can't walk on are jumped over without forgetting what he touched before them.
        if (!Engine::IsWalkableCell(room.Terrain, row, col)) continue;
        const Point place = Engine::CellToPoint(row, col);
        // No frame runs here, so the depths have to be sorted by hand after each move.
        hero->setPosition(place.x, place.y);
        Engine::SortDepths();
        for (const Item* item : room.ProcessItems) {
            const Clip* picture = isShown(item->mc) && item->mc != hero ? item->mc->find("mcGraph") : nullptr;
            if (!picture || !picture->hits(*hero->find("mcBlock")) || item->FrontBlocks.count() > 1) {
                // Once he no longer touches it, the count starts anew at the next touch. Items
                // with several front blocks are not judged.
                touched.erase(item);
                continue;
            }
            const bool isBefore = room.Movie->indexOf(item->mc) > room.Movie->indexOf(hero);
            Touch& touch = touched[item];
            // A change counts from the third touching cell on. If he touches an item at columns
            // 10, 11 and 12, a change between 10 and 11 is let pass, and one between 11 and 12 is
            // reported.
            if (++touch.cells > 2 && touch.isBefore != isBefore)
                flickers += "\n  " + item->ID + " as he comes to " + std::to_string(int(place.x)) + ", " +
                            std::to_string(int(place.y));
            touch.isBefore = isBefore;
        }
    }
    return flickers;
}

}  // namespace

// Else nobody gets away from there any more, and the saved game is lost with him.
TEST_F(Stroll, EveryEntranceLeadsOn) {
    begin("CUARTO_INICIO");
    for (const Task* task : Engine::Tasks) {
        if (task->SubType != GOTO_SCENE || task->MovieName.empty()) continue;
        // The room is made current without anybody entering it, so one game serves for all
        // entrances.
        Scene* room = Engine::curScene = Engine::FindScene(task->SceneName);
        const Clip* entrance = descendantOf(room->Movie, Engine::DotsToSlashes(task->MovieName));
        if (!entrance || !room->WalkBounds) continue;
        // The entrance may lie deep inside other clips, so its origin goes through stage
        // coordinates into those of the room, in which the cells are counted.
        const Point point = room->Movie->toOwn(entrance->toStage({}));
        EXPECT_TRUE(leadsOn(*room, Engine::PointToCell(point.x, point.y)))
            << room->Name << ": " << task->MovieName;
    }
}

TEST_F(Stroll, NothingFlickersWhereverTheHeroPasses) {
    for (const std::string& name : builtRooms()) {
        if (!begin(name)) continue;
        for (int row = 0; row < Engine::curScene->nRows; ++row)
            EXPECT_EQ(findFlickers(*Engine::curScene, row), "")
                << name << ": is an mcFront narrower than its picture?";
    }
}

TEST_F(Stroll, TheHeroNeverJumps) {
    constexpr int frames = 1500, framesToATap = 25;
    constexpr double longestStep = 14;
    int steps = 0;
    for (const std::string& name : builtRooms()) {
        if (!begin(name)) continue;
        // Seeded anew in each room, so his way there doesn't depend on the rooms tested before.
        Random::seed(5);
        const Scene* room = Engine::curScene;
        const Clip* hero = room->Personaje;
        for (int frame = 0; frame < frames && Engine::curScene == room; ++frame) {
            if (frame % framesToATap == 0) tapTheGroundSomewhere();
            const Point before{hero->x(), hero->y()};
            host_->frames();
            // Both ways out come before the step is measured, since a loss or a new room may set
            // him elsewhere at once, which is no jump.
            if (isShown(Main::child("mcPerdiste"))) break;  // he has lost, and begins again elsewhere
            if (Engine::curScene != room) break;            // he has left, and nobody sees him any more
            const double step = std::hypot(hero->x() - before.x, hero->y() - before.y);
            steps += step > 0;
            EXPECT_LT(step, longestStep) << name << " at " << before.x << ", " << before.y;
        }
    }
    // Without this the test would also pass if he never moved at all.
    EXPECT_GT(steps, 1000);
}
