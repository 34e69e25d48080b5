#include <cstddef>
#include <cstdint>

#include "tests/save/Inputs.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    readAsFile({reinterpret_cast<const char*>(data), size});
    return 0;
}
