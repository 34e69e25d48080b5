#include <filesystem>
#include <fstream>
#include <iostream>
#include <string>

#include "host/files/MovieFile.h"
#include "tools/movie/Compiler.h"

// split-movie MOVIE FOLDER: the movie as a browser page loads it. First comes `movie`, all but the sounds;
// then `sounds`, each after a line with its name and size, those of the title first.
int main(int argc, char** argv) {
    const auto fail = [](const std::string& why) {
        std::cerr << "split-movie: " << why << "\n";
        return 1;
    };
    if (argc != 3) return fail("split-movie MOVIE FOLDER");
    stage::Movie movie;
    if (const std::string fault = loadMovie(argv[1], movie); !fault.empty()) return fail(fault);

    std::string sounds;
    for (const bool title : {true, false}) {
        for (auto& [name, sound] : movie.sounds) {
            if ((name == "snoutix_music" || name == "detect_audio") != title) continue;
            sounds += name + " " + std::to_string(sound.ogg.size()) + "\n";
            sounds.append(sound.ogg.begin(), sound.ogg.end());
        }
    }
    for (auto& [name, sound] : movie.sounds) sound.ogg.clear();
    const std::vector<uint8_t> rest = movie::writeMovie(movie);

    const std::filesystem::path folder = argv[2];
    std::ofstream soundFile(folder / "sounds", std::ios::binary),
        movieFile(folder / "movie", std::ios::binary);
    soundFile << sounds;
    movieFile.write(reinterpret_cast<const char*>(rest.data()), std::streamsize(rest.size()));
    soundFile.close();
    movieFile.close();
    return soundFile && movieFile ? 0 : fail("can't write into " + folder.string());
}
