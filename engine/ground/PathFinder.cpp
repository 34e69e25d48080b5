#include "engine/ground/PathFinder.h"

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <queue>

#include "engine/state/Engine.h"

// A* over eight neighbours. Of two ways that cost the same, the one through the cell that was reached first
// wins: this order decides how people walk, so it belongs to the look of the game.

namespace {

class Search {
  public:
    Search(const WalkGrid& grid, Cell end)
        : grid_(grid),
          rows_(int(grid.size())),
          cols_(int(grid[0].size())),
          end_(end),
          nodes_(size_t(rows_) * size_t(cols_ + 2)) {}

    std::vector<Cell> run(Cell start) {
        reach(start, start, 0);
        while (!candidates_.empty() && !nodeAt(end_).closed) {
            const Cell next = candidates_.top().cell;
            candidates_.pop();
            if (!std::exchange(nodeAt(next).closed, true)) reachNeighbours(next);
        }
        std::vector<Cell> path;
        if (!nodeAt(end_).closed) return path;
        for (Cell cell = end_; cell != start; cell = nodeAt(cell).parent) path.push_back(cell);
        path.push_back(start);
        return path;
    }

  private:
    struct Node {
        int cost = -1;   // of the cheapest way from the start; -1: not reached yet
        int number = 0;  // cells are numbered in the order in which they are reached
        Cell parent;
        bool closed = false;
    };
    struct Candidate {
        int total, number;
        Cell cell;
        bool operator>(const Candidate& other) const {
            return total != other.total ? total > other.total : number > other.number;
        }
    };

    bool contains(Cell cell) const {
        return cell.row >= 0 && cell.row < rows_ && cell.col >= 0 && cell.col < cols_;
    }
    // Each row has one more at either end, for whoever starts there.
    Node& nodeAt(Cell cell) { return nodes_[size_t(cell.row) * size_t(cols_ + 2) + size_t(cell.col + 1)]; }

    // Corners are cut: a diagonal step looks at no other cell than the one it leads to.
    void reachNeighbours(Cell from) {
        constexpr int straight = 10, diagonal = 14;
        const int cost = nodeAt(from).cost;
        for (int row = from.row - 1; row <= from.row + 1; ++row) {
            for (int col = from.col - 1; col <= from.col + 1; ++col) {
                const Cell cell{row, col};
                if (!contains(cell) || nodeAt(cell).closed) continue;
                if (!Engine::SkipTerrain && !grid_[size_t(row)][size_t(col)]) continue;
                reach(cell, from, cost + (row == from.row || col == from.col ? straight : diagonal));
            }
        }
    }

    // A cell that was reached at a higher cost stands among the candidates twice, and counts the first time.
    void reach(Cell cell, Cell from, int cost) {
        Node& node = nodeAt(cell);
        if (node.cost >= 0 && node.cost <= cost) return;
        if (node.cost < 0) node.number = ++reached_;
        node.cost = cost;
        node.parent = from;
        const int distance = 10 * (std::abs(cell.row - end_.row) + std::abs(cell.col - end_.col));
        candidates_.push({cost + distance, node.number, cell});
    }

    const WalkGrid& grid_;
    const int rows_, cols_;
    const Cell end_;
    std::vector<Node> nodes_;
    std::priority_queue<Candidate, std::vector<Candidate>, std::greater<>> candidates_;
    int reached_ = 0;
};

}  // namespace

std::vector<Cell> PathFinder::FindPath(const WalkGrid& grid, Cell start, Cell end) {
    if (grid.empty() || grid[0].empty()) return {};
    const int lastRow = int(grid.size()) - 1, lastCol = int(grid[0].size()) - 1;
    if (end.row < 0 || end.row > lastRow || end.col < 0 || end.col > lastCol) return {};
    if (!Engine::SkipTerrain && !grid[size_t(end.row)][size_t(end.col)]) return {};
    if (start.row < 0 || start.row > lastRow) return {};
    // Whoever comes from further out enters beside the grid.
    return Search(grid, end).run({start.row, std::clamp(start.col, -1, lastCol + 1)});
}
