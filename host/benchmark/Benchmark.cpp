#include "host/benchmark/Benchmark.h"

#include <sched.h>
#include <time.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <vector>

#include "host/benchmark/ManyRooms.h"
#include "host/files/MovieFile.h"
#include "host/paint/Painter.h"
#include "stage/Stage.h"

namespace {

constexpr int rooms = 53;
constexpr int width = 1600, height = 1200;

using Clock = std::chrono::steady_clock;

double millisecondsSince(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// Of this thread's own work, so that other programs on the machine don't count.
double workedMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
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

// The hall with the hero walking to and fro and the villain waving.
class Scene {
  public:
    explicit Scene(const stage::Movie& movie) : stage_(movie) {
        for (const char* kind : {"rest", "language"})
            stage_.handleMark(kind, [](stage::Clip& clip, const std::string&) { clip.stop(); });
        stage_.handleMark("walk", [](stage::Clip& clip, const std::string& way) {
            if (!clip.gotoAndPlay("Walk_" + way)) clip.stop();
        });
        stage::Clip* root = stage_.setRoot("mcRoot");
        if (root && !root->gotoAndStop("BeginGame")) root = nullptr;
        hall_ = root ? root->child("mcCuartoInicio") : nullptr;
        hero_ = hall_ ? hall_->child("mcTobal") : nullptr;
        stage::Clip* villain = hall_ ? hall_->child("mcSnoutix") : nullptr;
        stage::Clip* graph = villain ? villain->child("mcGraph") : nullptr;
        ready_ = hero_ && graph && hero_->gotoAndPlay("Walk_Lateral") && graph->gotoAndStop("Snoutix");
        painter_.setView(width, height,
                         {width / stage::Stage::width, 0, 0, height / stage::Stage::height, 0, 0},
                         0x000000ff);
    }
    bool ready() const { return ready_; }

    void walk(int frame) { hero_->setX(300 + 7 * std::abs(frame % 100 - 50)); }
    void grow(int frame) {
        const double size = 0.7 + 0.006 * (frame % 50);
        hero_->setScaleX(size);
        hero_->setScaleY(size);
    }
    void zoom(int frame) {
        const double in = 1 + std::abs(frame % 60 - 30) / 30.0;
        hall_->setScaleX(in);
        hall_->setScaleY(in);
        hall_->setPosition(-300 * (in - 1), -200 * (in - 1));
    }
    void freeze() { freeze(*stage_.root()); }

    void paint() { painter_.paint(stage_.draw()); }

    // The median time of a frame, with all that the stage does in it.
    double time(int frames, const std::function<void(int)>& move) {
        std::vector<double> times;
        for (int frame = 0; frame < frames; ++frame) {
            const double start = workedMilliseconds();
            stage_.advance();
            move(frame);
            paint();
            times.push_back(workedMilliseconds() - start);
        }
        std::nth_element(times.begin(), times.begin() + frames / 2, times.end());
        return times[size_t(frames) / 2];
    }

  private:
    static void freeze(stage::Clip& clip) {
        clip.stop();
        for (int i = 0; i < clip.childCount(); ++i) freeze(*clip.childAt(i));
    }

    stage::Stage stage_;
    paint::Painter painter_;
    stage::Ref<stage::Clip> hall_, hero_;
    bool ready_ = false;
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
    Scene scene(movie);
    if (!scene.ready()) return fail("The first hall lacks its hero or its villain.");
    scene.paint();
    const double firstPicture = millisecondsSince(Clock::time_point(std::chrono::nanoseconds(startedAt)));

    std::printf("%d rooms, %d x %d pixels, one core\n", rooms, width, height);
    report.line("A frame, hero walking and villain waving", scene.time(300, [&](int f) { scene.walk(f); }), 6,
                "ms");
    report.line("The same while the hero's size changes", scene.time(300, [&](int f) { scene.grow(f); }), 10,
                "ms");
    report.line("The same during a zoom", scene.time(300, [&](int f) { scene.walk(f), scene.zoom(f); }), 10,
                "ms");
    scene.freeze();
    report.line("A frame in which nothing moves", scene.time(300, [](int) {}), 0.3, "ms");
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
