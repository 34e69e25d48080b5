#pragma once

#include <string>

class Scene;

// The walk grids of all rooms and the cells under their things, as text. tools/grids finds them when the game
// is built, so that nobody waits for it when it loads. Each room bears the fingerprint of its areas in the
// movie: grids that belong to other areas are left out, and those rooms are scanned as they load.
//
//     room CUARTO_INICIO 11400714819323198485
//     walk 17 93 126 202 -1
//     ground 17 95 126 204 -1
//     base CHUPON 26;27;2|27;24;8
class GridTable {
  public:
    static std::string gridsOf(const Scene& scene);  // the lines "room", "walk" and "ground"
    static std::string basesOf(const Scene& scene);  // the lines "base"

    // What the loader asks for; they read the text that came with the movie.
    static void registerTerrainMaps();
    static void registerObjectShapes();
};
