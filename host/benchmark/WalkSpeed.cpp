/*
 * Measures two costs of walking, each in the scene where it should be greatest: the one with the
 * most grid cells for the path search, the one with the most items for the depth sort. Both repeat
 * their work 300 times and give the median. The game must be loaded, as sceneWithMost() gives null
 * without scenes.
 */
#include "host/benchmark/WalkSpeed.h"

#include <algorithm>
#include <vector>

#include "engine/ground/PathFinder.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "host/benchmark/Yardstick.h"

namespace {

constexpr int runs = 300;

template <class Work>
double medianTime(Work work) {
    std::vector<double> times;
    for (int run = 0; run < runs; ++run) {
        const double start = workedMilliseconds();
        work(run);
        times.push_back(workedMilliseconds() - start);
    }
    std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
    return times[runs / 2];
}

template <class Size>
Scene* sceneWithMost(Size size) {
    Scene* most = nullptr;
    for (Scene* scene : Engine::Scenes)
        if (!most || size(*scene) > size(*most)) most = scene;
    return most;
}

// The walkable cells that are furthest to the left and to the right
std::pair<Cell, Cell> endsOf(const WalkGrid& grid) {
    // Beyond the columns on either side, so the first walkable cell replaces both. Of cells in the
    // same column the uppermost stays, because only a better column counts.
    Cell left{0, 1 << 20}, right{0, -1};
    for (int row = 0; row < int(grid.size()); ++row) {
        for (int col = 0; col < int(grid[size_t(row)].size()); ++col) {
            if (!grid[size_t(row)][size_t(col)]) continue;
            if (col < left.col) left = {row, col};
            if (col > right.col) right = {row, col};
        }
    }
    return {left, right};
}

}  // namespace

double pathSearchTime() {
    const WalkGrid& grid =
        sceneWithMost([](const Scene& scene) { return scene.nRows * scene.nCols; })->Terrain;
    const auto [left, right] = endsOf(grid);
    return medianTime([&, from = left, to = right](int) { (void)PathFinder::FindPath(grid, from, to); });
}

double depthSortTime() {
    Scene* fullest = sceneWithMost([](const Scene& scene) { return scene.ProcessItems.count(); });
    const Numbered<Item*>& items = fullest->ProcessItems;
    const ClipRef hero = childOf(fullest->Movie, "mcTobal");
    if (!hero || items.empty()) return 0;
    // The fullest scene is the current one while the sorting is timed; the one that was played is
    // put back below.
    Scene* played = std::exchange(Engine::curScene, fullest);
    const double time = medianTime([&](int run) {
        // Things are numbered from 1: with 7 of them, run 6 takes the seventh and run 7 the first
        // again.
        const Clip* thing = items[run % items.count() + 1]->mc;
        hero->setPosition(thing->x(), thing->y() + (run % 2 ? 5 : -5));
        Engine::CurWalkingMovie = hero;
        Engine::SortDepthsByItems();
    });
    Engine::curScene = played;
    return time;
}
