/*
 * Hands each file kept in a folder of inputs to the reader meant for it; a crash or an abort there
 * fails the run. The path is relative, so the tests have to start in the project's root.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "tests/engine/save/Inputs.h"

namespace {

void forInputs(const char* folder, void (*take)(std::string_view)) {
    int count = 0;
    for (const auto& file :
         std::filesystem::directory_iterator(std::string("tests/engine/save/inputs/") + folder)) {
        SCOPED_TRACE(file.path());
        std::ifstream bytes(file.path(), std::ios::binary);
        take(std::string(std::istreambuf_iterator<char>(bytes), {}));
        ++count;
    }
    // An empty folder would otherwise pass without testing anything.
    EXPECT_GT(count, 0);
}

}  // namespace

TEST(Inputs, DamagedFilesDoNoHarm) { forInputs("file", readAsFile); }
TEST(Inputs, DamagedGamesDoNoHarm) { forInputs("game", loadAsGame); }
