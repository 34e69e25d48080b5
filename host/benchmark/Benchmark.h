#pragma once

#include <string>

// Measures loading, painting and memory on one core, with as many rooms in the movie as the finished game
// has, and prints a table. Gives an exit code: 1 when a target is missed.
int runBenchmark(const std::string& movieFile);

// The second half, in a fresh process whose memory holds nothing else. `startedAt` is in steady nanoseconds.
int measure(const std::string& movieFile, long long startedAt);
