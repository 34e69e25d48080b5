add_compile_options(-Wall -Wextra -Wpedantic -Wnon-virtual-dtor -Wold-style-cast -Werror)
# GCC's full -Wshadow also counts the names of scoped enumerators.
add_compile_options($<IF:$<CXX_COMPILER_ID:GNU>,-Wshadow=local,-Wshadow>)
# GCC 12 gives false alarms inside its own std::variant, std::string and std::vector when it optimises.
foreach(alarm maybe-uninitialized restrict stringop-overread stringop-overflow array-bounds)
    add_compile_options($<$<CXX_COMPILER_ID:GNU>:-Wno-${alarm}>)
endforeach()
option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)
if(SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
endif()
