#pragma once

#include <string>

// Walks through every room of the game, measures what a frame costs there, and prints a table with the
// slowest one, loading, saving, memory and size. Gives an exit code: 1 when a target is missed.
// With the name of a scene only that one is measured.
int runBenchmark(const std::string& movieFile, const std::string& scene);
