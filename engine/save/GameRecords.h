#pragma once

#include <span>
#include <string>
#include <string_view>

// The records of a saved game that there is one of each. One table serves writing and reading, in this order.
struct GameRecord {
    std::string_view name;
    std::string (*write)();
    bool (*read)(std::string_view text);  // false when it is no such text
};

std::span<const GameRecord> clipRecords();   // what plays and what is masked
std::span<const GameRecord> stateRecords();  // the engine and all that it has registered
