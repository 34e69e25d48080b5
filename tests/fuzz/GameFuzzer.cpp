#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <random>
#include <string>
#include <string_view>

#include "tests/save/Inputs.h"

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    loadAsGame({reinterpret_cast<const char*>(data), size});
    return 0;
}

// Changes one value, so that the rest can still be read.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned seed) {
    std::minstd_rand random(seed);
    const std::string text(reinterpret_cast<const char*>(data), size);
    if (size == 0 || random() % 8 == 0) return LLVMFuzzerMutate(data, size, maxSize);
    constexpr std::string_view separators = "\n#$;,";
    const size_t place = random() % size;
    const size_t before = text.find_last_of(separators, place), after = text.find_first_of(separators, place);
    const size_t start = before == text.npos || before == place ? place : before + 1;
    const size_t end = after == text.npos ? size : after;

    std::string value = text.substr(start, end - start);
    const size_t old = value.size(), room = std::min(maxSize - size, old + 20);
    value.resize(old + room);
    value.resize(LLVMFuzzerMutate(reinterpret_cast<uint8_t*>(value.data()), old, value.size()));
    const std::string changed = text.substr(0, start) + value + text.substr(end);
    std::copy(changed.begin(), changed.end(), data);
    return changed.size();
}
