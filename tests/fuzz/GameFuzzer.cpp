/*
 * Feeds saved games to loadAsGame and makes new ones by changing a value inside an existing
 * record. Random bytes would mostly break the record's frame, so the mutator looks for the frame,
 * picks a place within it and replaces what stands between two separators. Without a frame, and
 * now and then with one, it leaves the work to the fuzzer's own mutation.
 */
#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <random>
#include <string>
#include <string_view>

#include "tests/engine/save/Inputs.h"

// Supplied by libFuzzer when the program is linked.
extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    loadAsGame({reinterpret_cast<const char*>(data), size});
    return 0;
}

namespace {

using Random = std::minstd_rand;

template <size_t count>
std::string oneOf(const char* const (&texts)[count], Random& random) {
    return texts[random() % count];
}

// Another value that a field of its kind may have
std::string otherValue(std::string_view value, Random& random) {
    static constexpr const char* numbers[] = {"0",  "1",   "2",  "3",   "4",   "10",    "12",    "20",
                                              "-1", "0.5", "99", "101", "102", "-3000", "65000", "1e6"};
    static constexpr const char* references[] = {"I%", "T%", "F%", "E%", "O%", "K%", "L%"};
    static constexpr const char* others[] = {
        "U%", "B%t",   "B%f",   "S%x", "S%HOLA", "M%mcCuartoDos.mcPuerta", "M%mcCuartoUno.mcTobal",
        "A%", "A%U&#", "DESIGN"};
    const bool isNumber = value.starts_with("N%");
    // A value without a percent sign is treated as a number, even an empty one. A number keeps its
    // prefix: "N%12" may become "N%-1", and "12" may become "-1".
    if (isNumber || value.find('%') == value.npos) return (isNumber ? "N%" : "") + oneOf(numbers, random);
    if (random() % 2) return oneOf(others, random);
    const bool isReference = std::any_of(std::begin(references), std::end(references),
                                         [value](const char* kind) { return value.starts_with(kind); });
    // A reference keeps its kind and gets another index from 0 to 39, so "T%3" may become "T%17".
    // Other values turn into a reference of a random kind.
    const std::string kind = isReference ? std::string(value.substr(0, 2)) : oneOf(references, random);
    return kind + std::to_string(random() % 40);
}

}  // namespace

// Changes one value of a record, so that the rest can still be read.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned seed) {
    constexpr std::string_view nameEnd = "_$|#_", recordEnd = "_$#|_", separators = "\r\n#$;,|";
    // Seeded from the argument, so that the same seed makes the same choices again.
    Random random(seed);
    const std::string text(reinterpret_cast<const char*>(data), size);
    const size_t name = text.find(nameEnd);
    const size_t first = name == text.npos ? size : name + nameEnd.size(), last = text.rfind(recordEnd);
    // The comparison of last and first must come before the remainder below, which would otherwise
    // divide by zero or work with a wrapped difference.
    if (first >= size || last == text.npos || last <= first || random() % 16 == 0)
        return LLVMFuzzerMutate(data, size, maxSize);
    const size_t place = first + random() % (last - first);
    // If the place is itself a separator, both searches stop on it. The value is then empty, and a
    // new one is inserted before the separator.
    const size_t before = text.find_last_of(separators, place), after = text.find_first_of(separators, place);
    const size_t start = before == place ? place : before + 1,
                 end = after;  // the record's ends hold some, too

    std::string value = text.substr(start, end - start);
    if (random() % 4) {
        value = otherValue(value, random);
    } else {
        const size_t old = value.size();
        // Gives the mutation 20 bytes to grow into; the result is then cut to the length it
        // reports.
        value.resize(old + 20);
        value.resize(LLVMFuzzerMutate(reinterpret_cast<uint8_t*>(value.data()), old, value.size()));
    }
    const std::string changed = text.substr(0, start) + value + text.substr(end);
    // Nothing has been written to data yet, so returning the old size leaves the input as it was.
    if (changed.size() > maxSize) return size;
    std::copy(changed.begin(), changed.end(), data);
    return changed.size();
}
