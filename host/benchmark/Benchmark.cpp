/*
 * Measures the game's speed, memory and size against fixed limits and prints a line for each. Work
 * is timed in processor time and divided by the yardstick, so that results from different machines
 * compare. A run loads the movie, shows the title, then measures either one named room or the
 * whole game, where the slowest room is found first and measured again in detail. An error ends
 * the run early, while a missed limit only changes the exit code.
 */
#include "host/benchmark/Benchmark.h"

#include <sched.h>
#include <time.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "host/benchmark/PlayedRoom.h"
#include "host/benchmark/WalkSpeed.h"
#include "host/benchmark/Yardstick.h"
#include "host/files/MovieFile.h"

namespace {

constexpr int frames = 150;  // for each median
constexpr int named = 5;     // of the slowest rooms

// Megabytes, at most so far.
double memoryUsed() {
    // VmHWM is the peak of resident memory in kB, so 153600 reads as 150. It doesn't fall again: a
    // room measured late includes what earlier ones needed.
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmHWM:" && status >> word) return std::stod(word) / 1024;
    return 0;
}

double sizeOnDisk(const std::string& movieFile) {
    double bytes = 0;
    for (const std::filesystem::path& file :
         {std::filesystem::path("/proc/self/exe"), std::filesystem::path(movieFile),
          std::filesystem::path(movieFile).replace_extension(".grids")}) {
        // With an error code, file_size doesn't throw, and a file that can't be measured adds
        // nothing.
        std::error_code missing;
        const auto size = std::filesystem::file_size(file, missing);
        if (!missing) bytes += double(size);
    }
    return bytes / 1e6;
}

// Pins the process to the core it is on, so that the work and the yardstick it is divided by run
// on the same one.
void useOneCore() {
    cpu_set_t core;
    CPU_ZERO(&core);
    CPU_SET(sched_getcpu(), &core);
    sched_setaffinity(0, sizeof core, &core);
}

// Processor time of the whole process in milliseconds, without waiting, and not yet divided by the
// yardstick.
double workedSinceStart() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// What the work takes, in milliseconds of an ordinary core
template <class Work>
double timeOf(Work work) {
    const double start = workedMilliseconds();
    work();
    // 30 ms on a core whose yardstick is 1.5 count as 20.
    return (workedMilliseconds() - start) / yardstick();
}

class Report {
  public:
    void line(const std::string& what, double value, double target, const char* unit = "ms") {
        const bool met = value <= target;
        // One miss stays for the whole run and decides the exit code.
        missed_ = missed_ || !met;
        std::printf("%-52s %8.2f %s   at most %g%s\n", what.c_str(), value, unit, target,
                    met ? "" : "   MISSED");
        // Lines appear as they are measured, and stay in order with errors, which go to stderr.
        std::fflush(stdout);
    }
    int exitCode() const { return missed_ ? 1 : 0; }

  private:
    bool missed_ = false;
};

struct RoomTimes {
    std::string scene;
    PlayedRoom::Times times;
};

// The slowest first
std::vector<RoomTimes> walkThroughAll(PlayedRoom& room) {
    // The names are copied first, so that no loop over Engine::Scenes is under way while rooms are
    // entered.
    std::vector<std::string> scenes;
    for (const Scene* scene : Engine::Scenes) scenes.push_back(scene->Name);
    std::vector<RoomTimes> all;
    for (const std::string& scene : scenes) {
        // A room that can't be entered is left out here, whereas measureRoom treats it as an
        // error.
        if (!room.enter(scene)) continue;
        const PlayedRoom::Times times = room.walk(frames);
        // Read once for both times, so that their ratio is kept.
        const double unit = yardstick();
        all.push_back({scene, {times.game / unit, times.all / unit}});
    }
    std::sort(all.begin(), all.end(),
              [](const RoomTimes& a, const RoomTimes& b) { return a.times.all > b.times.all; });
    return all;
}

// Both tell what went wrong, or nothing.
std::string measureRoom(Report& report, PlayedRoom& room, const std::string& scene) {
    if (!room.enter(scene)) return "The game doesn't get into " + scene + ".";
    report.line("Moving frame", room.walk(frames).all / yardstick(), 6);
    report.line("During a zoom", room.zoom(frames).all / yardstick(), 10);
    report.line("When nothing moves", room.stand(frames).all / yardstick(), 0.3);
    report.line("Memory", memoryUsed(), 150, "MB");
    return {};
}

std::string measureGame(Report& report, PlayedRoom& room) {
    if (!room.enter("CUARTO_INICIO")) return "The game doesn't get into the first hall.";
    report.line("A way across the largest room", pathSearchTime() / yardstick(), 1);
    report.line("Sorting the fullest room by depth", depthSortTime() / yardstick(), 0.1);
    Engine::LocalStorageEnabled = true;
    bool saved = false;
    const double saving =
        timeOf([&] { saved = Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Done; });
    if (!saved) return "The game can't be saved.";
    report.line("Saving", saving, 100);

    const std::vector<RoomTimes> rooms = walkThroughAll(room);
    if (rooms.empty()) return "No room can be entered.";
    std::printf("%zu rooms at 1600 x 1200, a moving frame in the slowest:\n", rooms.size());
    for (size_t i = 0; i < std::min<size_t>(named, rooms.size()); ++i)
        report.line("  " + rooms[i].scene, rooms[i].times.all, 6);
    // The room with the most game work needn't be the slowest one, whose order counts the picture
    // too.
    const auto busiest =
        std::max_element(rooms.begin(), rooms.end(),
                         [](const RoomTimes& a, const RoomTimes& b) { return a.times.game < b.times.game; });
    report.line("Without its picture, " + busiest->scene, busiest->times.game, 0.2);

    // Refers into rooms, which must stay unchanged until the end of the function.
    const std::string& slowest = rooms.front().scene;
    std::printf("%s once more:\n", slowest.c_str());
    if (const std::string fault = measureRoom(report, room, slowest); !fault.empty()) return fault;
    room.setSize(3840, 2160);
    if (!room.enter(slowest)) return "The game doesn't get into " + slowest + " again.";
    report.line("At 3840 x 2160", room.walk(frames).all / yardstick(), 16);
    return {};
}

int fail(const std::string& message) {
    std::fprintf(stderr, "%s\n", message.c_str());
    return 1;
}

}  // namespace

// Returns 1 for an error or a missed limit, otherwise 0. An empty scene name means the whole game.
int runBenchmark(const std::string& movieFile, const std::string& scene) {
    useOneCore();
    Report report;
    stage::Movie movie;
    std::string fault;
    const double loading = timeOf([&] { fault = loadMovie(movieFile, movie); });
    if (!fault.empty()) return fail(fault);
    PlayedRoom room(movie);
    room.setSize(1600, 1200);
    // Taken before the title and still in raw milliseconds, while title is already divided. Hence
    // only this part is divided below: 240 at a yardstick of 1.2 is 200, and a title of 50 makes
    // 250.
    const double beforeTitle = workedSinceStart();
    const double title = timeOf([&] { room.showTitle(); });
    std::printf("One core, in milliseconds of an ordinary one. This one needs %.2f for each.\n", yardstick());
    report.line("Loading the movie", loading, 100);
    report.line("From start to first picture", beforeTitle / yardstick() + title, 300);
    fault = scene.empty() ? measureGame(report, room) : measureRoom(report, room, scene);
    if (!fault.empty()) return fail(fault);
    report.line("Program and data", sizeOnDisk(movieFile), 12, "MB");
    return report.exitCode();
}
