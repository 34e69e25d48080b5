#pragma once

#include <cstdint>

// All that the game leaves to chance. The same seed gives the same game.
class Random {
  public:
    static void seed(uint64_t number) { state = number; }

    // From 0 to below 1
    static double next() {
        uint64_t bits = state += 0x9E3779B97F4A7C15;
        bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
        return double((bits ^ (bits >> 31)) >> 11) / double(uint64_t(1) << 53);
    }

  private:
    static inline uint64_t state = 0;
};
