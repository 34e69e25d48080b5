#pragma once

#include <string>
#include <vector>

// Mistakes in the room scripts that show while the rooms are built, such as the key of a text that doesn't
// exist. The game goes on; the room checker lists them, and play scripts fail.
class Slips {
  public:
    static void add(const std::string& what);  // in the room that is being built
    static std::vector<std::string> all;       // "CUARTO_ZUZI / zuzi.holaa: there is no such text", each once
};
