#include "engine/state/Main.h"

#include <filesystem>
#include <fstream>
#include <iostream>

#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"
#include "tools/grids/GridMaker.h"

// make-grids MOVIE OUT: finds the walk grids of all rooms. The game reads them beside its movie.
int main(int argc, char** argv) {
    const auto fail = [](const std::string& why) {
        std::cerr << "make-grids: " << why << "\n";
        return 1;
    };
    if (argc != 3) return fail("make-grids MOVIE OUT");
    stage::Movie movie;
    if (const std::string fault = loadMovie(argv[1], movie); !fault.empty()) return fail(fault);
    HeadlessHost host;
    host.start(makeGame(host, movie));
    Main::skipPresentation = true;
    const Grids grids = findGrids([&host] { host.frames(1); });
    if (!grids.fault.empty()) return fail(grids.fault);

    // The old file stays until the new one is complete.
    const std::string out = argv[2], part = out + ".part";
    std::ofstream file(part, std::ios::binary);
    file << grids.text;
    file.close();
    std::error_code failed;
    if (file) std::filesystem::rename(part, out, failed);
    return file && !failed ? 0 : fail(out + " can't be written");
}
