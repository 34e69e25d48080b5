#include <SDL.h>

#include <cstdio>
#include <cstdlib>
#include <string>

#include "host/Game.h"
#include "host/benchmark/Benchmark.h"
#include "host/desktop/DesktopHost.h"
#include "host/files/MovieFile.h"

namespace {

constexpr const char* usage = R"(tobal [options]

  --data FOLDER   where settings and saved games lie
  --movie FILE    another movie than the one beside this program
  --benchmark     measures speed and memory, and ends
  --version
)";

int fail(const std::string& message) {
    std::fprintf(stderr, "%s\n", message.c_str());
    return 1;
}

int play(const std::string& movieFile, const std::string& dataFolder) {
    stage::Movie movie;
    if (const std::string fault = loadMovie(movieFile, movie); !fault.empty()) return fail(fault);
    DesktopHost host(movie, dataFolder);
    if (const std::string fault = host.open(); !fault.empty()) return fail(fault);
    return host.run(makeGame(host, movie));
}

}  // namespace

int main(int count, char** arguments) {
    std::string movie = movieBesideProgram(), data = FolderFiles::usualPlace();
    bool measures = false;
    for (int i = 1; i < count; ++i) {
        const std::string option = arguments[i];
        if (option == "--help") return std::fputs(usage, stdout), 0;
        if (option == "--version") return std::puts("Tobal " TOBAL_VERSION), 0;
        if (option == "--measure" && i + 2 < count)
            return measure(arguments[i + 1], std::atoll(arguments[i + 2]));
        if (option == "--benchmark") {
            measures = true;
        } else if (option == "--data" || option == "--movie") {
            if (++i == count) return fail(option + " needs a value");
            (option == "--data" ? data : movie) = arguments[i];
        } else {
            return fail("Unknown option " + option + "\n\n" + usage);
        }
    }
    const int code = measures ? runBenchmark(movie) : play(movie, data);
    SDL_Quit();
    return code;
}
