# Compiles for a browser page with Debian's clang. The packages stand in tools/packages.
set(CMAKE_SYSTEM_NAME Generic)
set(CMAKE_SYSTEM_PROCESSOR wasm32)
find_program(CMAKE_CXX_COMPILER NAMES clang++-19 clang++)
set(CMAKE_CXX_COMPILER_TARGET wasm32-wasi)
set(CMAKE_CXX_FLAGS_INIT "-fno-exceptions -Xclang -fno-pch-timestamp")
set(CMAKE_CXX_FLAGS_RELEASE "-Os -DNDEBUG -w" CACHE STRING "")
set(CMAKE_EXE_LINKER_FLAGS_INIT "-mexec-model=reactor -Wl,--strip-all -Wl,-z,stack-size=1048576")
set(CMAKE_EXECUTABLE_SUFFIX_CXX .wasm)
set(CMAKE_TRY_COMPILE_TARGET_TYPE STATIC_LIBRARY)
set(CCACHE_HEADERS CCACHE_SLOPPINESS=pch_defines,time_macros)  # for precompiled headers
set(BROWSER ON)
