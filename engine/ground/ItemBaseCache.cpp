#include <algorithm>

#include "engine/scene/Item.h"
#include "engine/state/Engine.h"

// The cells under an item's base as text: "26;27;2|27;24;8" is row 26 from column 27, two cells, and row 27
// from column 24, eight cells.

namespace {

struct Run {
    int row = 0, col = 0, length = 0;
};

std::string textOf(const Run& run) {
    return std::to_string(run.row) + ";" + std::to_string(run.col) + ";" + std::to_string(run.length);
}

// Saved games may be damaged: a number that is none, or far off any grid, counts as 0.
int cellNumber(const Texts& numbers, size_t place) {
    constexpr double largest = 10000;
    const double number = place < numbers.size() ? stage::textNumber(numbers[place]) : 0;
    return number >= 0 && number <= largest ? int(number) : 0;
}

}  // namespace

std::string Item::EncodeBaseCache() const {
    if (!BaseCached || BaseCacheRows.empty()) return "";
    std::string text;
    Run run{BaseCacheRows[0], BaseCacheCols[0], 1};
    for (size_t i = 1; i < BaseCacheRows.size(); ++i) {
        if (BaseCacheRows[i] == run.row && BaseCacheCols[i] == run.col + run.length) {
            ++run.length;
            continue;
        }
        text += textOf(run) + "|";
        run = {BaseCacheRows[i], BaseCacheCols[i], 1};
    }
    return text + textOf(run);
}

void Item::LoadBaseCache(std::string_view text) {
    constexpr size_t mostCells = 100'000;  // far more than the largest grid has
    if (text.empty()) return;
    BaseCacheRows.clear();
    BaseCacheCols.clear();
    for (const std::string& part : Engine::Split(text, "|")) {
        const Texts numbers = Engine::Split(part, ";");
        const Run run{cellNumber(numbers, 0), cellNumber(numbers, 1), std::max(1, cellNumber(numbers, 2))};
        if (BaseCacheRows.size() + size_t(run.length) > mostCells) return;
        for (int col = run.col; col < run.col + run.length; ++col) {
            BaseCacheRows.push_back(run.row);
            BaseCacheCols.push_back(col);
        }
    }
}
