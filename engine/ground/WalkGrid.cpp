/*
 * Converts between a walk grid and the list of cell numbers at which it flips, counting on across
 * the ends of rows.
 */
#include "engine/ground/WalkGrid.h"

#include <cstddef>

void openCells(const WalkRunList& runs, WalkGrid& grid) {
    size_t next = 0;
    int number = 0;
    bool open = false;
    for (auto& row : grid) {
        for (uint8_t& cell : row) {
            ++number;
            // With rows of three, the list 3, 5, -1 opens cells 3 and 4; -1 matches no number.
            if (next < runs.size() && runs[next] == number) {
                open = !open;
                ++next;
            }
            if (open) cell = 1;
        }
    }
}

WalkRunList runsOf(const WalkGrid& grid) {
    WalkRunList runs;
    int number = 0;
    bool open = false;
    for (const auto& row : grid) {
        for (const uint8_t cell : row) {
            ++number;
            if (bool(cell) == open) continue;
            runs.push_back(number);
            open = !open;
        }
    }
    runs.push_back(-1);
    return runs;
}
