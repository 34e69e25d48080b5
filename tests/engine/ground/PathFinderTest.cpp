/*
 * Checks PathFinder::FindPath() against a slow but plain search and against small grids worked out
 * by hand. A grid holds 1 for a walkable cell and 0 for a blocked one, and a path is listed from
 * the end back to the start. Where several ways are possible the exact cells count, not just the
 * length, so the order in which cells are opened and chosen is part of what is tested.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <map>

#include "engine/ground/PathFinder.h"
#include "engine/state/Random.h"

namespace {

WalkGrid gridOf(const std::vector<std::string>& rows) {
    WalkGrid grid;
    for (const std::string& row : rows) {
        grid.emplace_back();
        for (const char cell : row) grid.back().push_back(cell == '.');
    }
    return grid;
}

// The rule itself, word for word and slow: the open list is searched from its end for the lowest sum, and a
// later entry loses against an earlier one of the same sum.
std::vector<Cell> searchSlowly(const WalkGrid& grid, Cell start, Cell end) {
    struct Node {
        bool closed = false;
        Cell parent;
        int cost = 0, heuristic = 0;
    };
    const int rows = int(grid.size()), cols = int(grid[0].size());
    std::map<std::pair<int, int>, Node> nodes;
    std::vector<Cell> open{start};
    // Looking up a cell that has not been seen creates an open-ended default node, so closed is
    // false for it without any setup.
    const auto at = [&](Cell cell) -> Node& { return nodes[{cell.row, cell.col}]; };
    at(start) = {false, start, 0, 0};
    while (!open.empty() && !at(end).closed) {
        size_t best = open.size() - 1;
        // The scan runs downwards with <=, so among equal sums the lowest index is left in best.
        for (size_t i = open.size(); i-- > 0;)
            if (at(open[i]).cost + at(open[i]).heuristic <= at(open[best]).cost + at(open[best]).heuristic)
                best = i;
        const Cell from = open[best];
        // The rest must keep its order, since position decides between equal sums; moving the last
        // entry into the gap would change the path.
        open.erase(open.begin() + int(best));
        at(from).closed = true;
        for (int row = from.row - 1; row <= from.row + 1; ++row) {
            for (int col = from.col - 1; col <= from.col + 1; ++col) {
                if (row < 0 || row >= rows || col < 0 || col >= cols) continue;
                const Cell cell{row, col};
                if (!grid[size_t(row)][size_t(col)] || at(cell).closed) continue;
                // A straight step costs 10 and a diagonal one 14, about 10 times the square root
                // of 2.
                const int cost = at(from).cost + (row == from.row || col == from.col ? 10 : 14);
                const bool isOpen = std::find(open.begin(), open.end(), cell) != open.end();
                // A new way of equal cost is turned down too, so the first parent found stays.
                if (isOpen && cost >= at(cell).cost) continue;
                at(cell).parent = from;
                at(cell).cost = cost;
                // The estimate counts straight steps only. One diagonal step away it says 20 where
                // the true cost is 14, so the search may settle on a way that isn't the cheapest,
                // and a textbook shortest path would not do for comparison.
                at(cell).heuristic = 10 * (std::abs(row - end.row) + std::abs(col - end.col));
                if (!isOpen) open.push_back(cell);
            }
        }
    }
    if (!at(end).closed) return {};
    std::vector<Cell> path{end};
    while (path.back() != start) path.push_back(at(path.back()).parent);
    return path;
}

}  // namespace

TEST(PathFinder, OfWaysThatCostTheSameTheOneReachedFirstWins) {
    // A fixed seed gives the same 200 grids on each run, so a round that fails can be repeated.
    Random::seed(7);
    const auto pick = [](int below) { return int(Random::next() * below); };
    int found = 0;
    for (int round = 0; round < 200; ++round) {
        WalkGrid grid(12, std::vector<uint8_t>(20));
        for (auto& row : grid)
            for (uint8_t& cell : row) cell = Random::next() < 0.7;
        // pick(22) - 1 gives columns -1 to 20, one beyond each side of the 20 columns. The end
        // stays inside, as the next line looks it up in the grid.
        const Cell start{pick(12), pick(22) - 1}, end{pick(12), pick(20)};  // or just beside the grid
        if (!grid[size_t(end.row)][size_t(end.col)]) continue;
        const std::vector<Cell> path = PathFinder::FindPath(grid, start, end);
        ASSERT_EQ(path, searchSlowly(grid, start, end)) << "round " << round;
        found += !path.empty();
    }
    // Two empty paths are equal as well, so enough rounds must have found a real way for the
    // comparison to mean something.
    EXPECT_GT(found, 80);
}

TEST(PathFinder, PassesBetweenTwoBlockedCornersAndLeavesABlockedCell) {
    const WalkGrid grid = gridOf({"#.",  //
                                  ".#"});
    // Both cells beside the diagonal are blocked and the step is still allowed.
    EXPECT_EQ(PathFinder::FindPath(grid, {1, 0}, {0, 1}), (std::vector<Cell>{{0, 1}, {1, 0}}));
    EXPECT_EQ(PathFinder::FindPath(grid, {0, 0}, {0, 1}), (std::vector<Cell>{{0, 1}, {0, 0}}));
    EXPECT_EQ(PathFinder::FindPath(grid, {0, 1}, {0, 1}), (std::vector<Cell>{{0, 1}}));
    // A start far outside is drawn in to the column next to the grid: -3 becomes -1, and 4 becomes
    // 2 in a grid of two columns. The path then ends there and not at the start that was given.
    EXPECT_EQ(PathFinder::FindPath(grid, {1, -3}, {0, 1}), (std::vector<Cell>{{0, 1}, {1, 0}, {1, -1}}))
        << "from beside the grid";
    EXPECT_EQ(PathFinder::FindPath(grid, {0, 4}, {0, 1}), (std::vector<Cell>{{0, 1}, {0, 2}}));
}

TEST(PathFinder, FindsNoWayToABlockedCellOrOutOfTheGrid) {
    const WalkGrid grid = gridOf({"..#.",  //
                                  "..#."});
    // In turn: a blocked cell, an open one cut off by the wall in column 2, and two outside the
    // grid, which must be refused before the grid is read there.
    for (const Cell end : {Cell{0, 2}, Cell{0, 3}, Cell{2, 0}, Cell{0, -1}})
        EXPECT_TRUE(PathFinder::FindPath(grid, {0, 0}, end).empty());
    EXPECT_TRUE(PathFinder::FindPath({}, {0, 0}, {0, 0}).empty());
}
