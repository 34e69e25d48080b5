#include "host/benchmark/Benchmark.h"

#include <sched.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <vector>

#include "host/benchmark/ManyRooms.h"
#include "host/benchmark/PlayedHall.h"
#include "host/benchmark/WalkSpeed.h"
#include "host/files/MovieFile.h"

namespace {

constexpr int rooms = 53;
constexpr int frames = 300;  // for each median

using Clock = std::chrono::steady_clock;

double millisecondsSince(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// Megabytes, at most so far.
double memoryUsed() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmHWM:" && status >> word) return std::stod(word) / 1024;
    return 0;
}

void useOneCore() {
    cpu_set_t core;
    CPU_ZERO(&core);
    CPU_SET(sched_getcpu(), &core);
    sched_setaffinity(0, sizeof core, &core);
}

class Report {
  public:
    void line(const char* what, double value, double target, const char* unit) {
        const bool met = value <= target;
        missed_ = missed_ || !met;
        std::printf("%-46s %8.2f %s   at most %g%s\n", what, value, unit, target, met ? "" : "   MISSED");
    }
    int exitCode() const { return missed_ ? 1 : 0; }

  private:
    bool missed_ = false;
};

int fail(const std::string& message) {
    std::fprintf(stderr, "%s\n", message.c_str());
    return 1;
}

}  // namespace

int measure(const std::string& movieFile, long long startedAt) {
    useOneCore();
    Report report;
    stage::Movie movie;
    const double loading = workedMilliseconds();
    if (const std::string fault = loadMovie(movieFile, movie); !fault.empty()) return fail(fault);
    const double loadTime = workedMilliseconds() - loading;
    PlayedHall hall(movie);
    const double firstPicture = millisecondsSince(Clock::time_point(std::chrono::nanoseconds(startedAt)));
    if (!hall.enter()) return fail("The game doesn't get into the first hall.");

    std::printf("%d rooms, 1600 x 1200 pixels, one core\n", rooms);
    const PlayedHall::Times walking = hall.time(frames, [&](int frame) { hall.walk(frame); });
    report.line("A frame, hero walking and villain waving", walking.all, 6, "ms");
    report.line("Without its picture", walking.game, 0.2, "ms");
    const auto line = [&](const char* what, double target, void (PlayedHall::*move)(int)) {
        report.line(what, hall.time(frames, [&](int frame) { (hall.*move)(frame); }).all, target, "ms");
    };
    line("While the hero's size changes", 10, &PlayedHall::grow);
    line("During a zoom", 10, &PlayedHall::zoom);
    hall.freeze();
    report.line("A frame in which nothing moves", hall.time(frames, [](int) {}).all, 0.3, "ms");
    report.line("A way across the largest room", pathSearchTime(), 1, "ms");
    report.line("Sorting the fullest room by depth", depthSortTime(), 0.1, "ms");
    report.line("Loading the rooms", hall.loadingTime(), 500, "ms");
    report.line("Loading the movie", loadTime, 100, "ms");
    report.line("From start to first picture", firstPicture, 500, "ms");
    report.line("Memory", memoryUsed(), 150, "MB");
    return report.exitCode();
}

int runBenchmark(const std::string& movieFile) {
    stage::Movie movie;
    if (const std::string fault = loadMovie(movieFile, movie); !fault.empty()) return fail(fault);
    addRooms(movie, rooms);
    const std::string large =
        (std::filesystem::temp_directory_path() / ("tobal-benchmark-" + std::to_string(getpid()) + ".movie"))
            .string();
    {
        const std::vector<uint8_t> bytes = movie.write({});
        std::ofstream(large, std::ios::binary)
            .write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    }
    movie = {};
    const std::string start = std::to_string(Clock::now().time_since_epoch().count());
    const std::string command =
        "/proc/" + std::to_string(getpid()) + "/exe --measure '" + large + "' " + start;
    std::fflush(stdout);
    const int status = std::system(command.c_str());
    std::filesystem::remove(large);
    return status == 0 ? 0 : 1;
}
