/*
 * Passes the fuzzer's bytes to readAsFile as characters, unchanged.
 */
#include <cstddef>
#include <cstdint>

#include "tests/engine/save/Inputs.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    readAsFile({reinterpret_cast<const char*>(data), size});
    return 0;
}
