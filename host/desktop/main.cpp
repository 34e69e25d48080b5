/*
 * Reads the options and then goes one of four ways: play in a window, play a script, run the
 * benchmark, or look for slow frames in a script. Memory is prepared first, before the movie is
 * loaded, since the settings shape how the heap grows from then on. Faults come back as text, and
 * fail turns them into a message and an exit code.
 */
#include <SDL.h>
#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#endif

#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <string>

#include "host/Game.h"
#include "host/benchmark/Benchmark.h"
#include "host/benchmark/SlowFrames.h"
#include "host/desktop/DesktopHost.h"
#include "host/files/MovieFile.h"
#include "host/script/PlayScript.h"

namespace {

constexpr const char* usage = R"(tobal [options]

  --data FOLDER   where settings and saved games lie
  --movie FILE    another movie than the one beside this program
  --script FILE   plays by itself, without a window, what the file tells (see docs/playing.md)
    --scene CUARTO_X   begins a new game there
    --seed N           the same luck each time
    --keep FOLDER      where this game is saved
    --language CODE    es, en, pt, fr, de, it or ru
    --record NAME      what is heard, as NAME.wav, and when each sound begins, in NAME.tsv
    --read-along       lists the words that can't be read, and the faces that they hide
  --benchmark     measures speed and memory, and ends; with --scene that of one room, with --script the
                  frames in which the picture stutters
  --version
)";

// Gives the exit code, so that a caller can print and return in one step.
int fail(const std::string& message) {
    std::fprintf(stderr, "%s\n", message.c_str());
    return 1;
}

int play(const std::string& movieFile, const std::string& dataFolder) {
    stage::Movie movie;
    if (const std::string fault = loadMovie(movieFile, movie); !fault.empty()) return fail(fault);
    // Declared after the movie and so destroyed before it: the movie outlasts the host that is
    // given it.
    DesktopHost host(movie, dataFolder);
    if (const std::string fault = host.open(); !fault.empty()) return fail(fault);
    return host.run(makeGame(host, movie));
}

// Chosen by the type of the second argument: a script instead of a data folder. The script is then
// in charge, and no DesktopHost is made.
int play(const std::string& movieFile, const PlayScript& script) {
    stage::Movie movie;
    if (const std::string fault = loadMovie(movieFile, movie); !fault.empty()) return fail(fault);
    const std::string fault = script.run(movie);
    return fault.empty() ? 0 : fail(fault);
}

int findSlowFrames(const std::string& movieFile, PlayScript script) {
    SlowFrames slow;
    // Set on this function's own copy of the script. The hook refers to slow, which therefore has
    // to outlive the call to play.
    script.afterFrame = [&slow](stage::Stage& stage) { slow.look(stage); };
    const int code = play(movieFile, script);
    // Printed even when the script failed, with what was seen until then.
    slow.print();
    return code;
}

// The movie fills some 50 MB, and painting takes and gives back whole pictures. The system would hand out and
// clear all that in pages of 4 KB: half of the time that starting takes, and a stutter at each new picture.
void askForLargePages() {
#ifdef __GLIBC__
    constexpr int room = 160 << 20, page = 2 << 20;  // bytes; what isn't used costs nothing
    // Blocks below 32 MB then come from the heap, which gets the large pages, and not from
    // mappings of their own.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    // Freed memory at the heap's end stays with the program up to 320 MB. Given back earlier, it
    // would have to be fetched and cleared again.
    mallopt(M_TRIM_THRESHOLD, 2 * room);
    // The next growth of the heap asks for this much extra, and the small block below sets it off.
    mallopt(M_TOP_PAD, room);
    const auto before = reinterpret_cast<uintptr_t>(sbrk(0));
    void* volatile block = std::malloc(page);  // volatile: else the compiler leaves out both lines
    std::free(block);
    // Rounded inwards to whole large pages. A heap that grew from 5 MB to 167 MB gives 6 to 166.
    const auto first = (before + page - 1) / page * page,
               end = reinterpret_cast<uintptr_t>(sbrk(0)) / page * page;
    // Nothing to do if the heap didn't grow. The call is a hint, so its failure changes nothing
    // but speed.
    if (first < end) madvise(reinterpret_cast<void*>(first), end - first, MADV_HUGEPAGE);
    // The large reserve is wanted once; later growth adds 2 MB.
    mallopt(M_TOP_PAD, page);
#endif
}

}  // namespace

int main(int count, char** arguments) {
    askForLargePages();
    std::string movie = movieBesideProgram(), data = FolderFiles::usualPlace(), seed;
    PlayScript script;
    // Options that take a value, each with the string that it fills. A new one needs a line here
    // and one in the usage text.
    const std::map<std::string, std::string*> values = {
        {"--data", &data},
        {"--movie", &movie},
        {"--script", &script.file},
        {"--scene", &script.scene},
        {"--seed", &seed},
        {"--keep", &script.keep},
        {"--language", &script.language},
        {"--record", &script.recording},
    };
    bool measures = false;
    for (int i = 1; i < count; ++i) {
        const std::string option = arguments[i];
        const auto value = values.find(option);
        // Answers at once, so options after it aren't looked at.
        if (option == "--help") return std::fputs(usage, stdout), 0;
        if (option == "--version") return std::puts("Tobal " TOBAL_VERSION), 0;
        if (option == "--benchmark") {
            measures = true;
        } else if (option == "--read-along") {
            script.readsAlong = true;
        } else if (value == values.end()) {
            // Reached before i moves on, so the message names the option itself.
            return fail("Unknown option " + option + "\n\n" + usage);
        } else if (++i == count) {
            // The condition has already stepped to the value: for "--seed 7" i now stands on 7,
            // and the loop goes on behind it. At the end of the line there is none.
            return fail(option + " needs a value");
        } else {
            *value->second = arguments[i];
        }
    }
    // Without the option the script keeps the seed it was made with. Text without digits gives 0.
    if (!seed.empty()) script.seed = std::strtoull(seed.c_str(), nullptr, 10);
    // A script goes before the other ways, and the data folder isn't used for it.
    if (!script.file.empty()) return measures ? findSlowFrames(movie, script) : play(movie, script);
    const int code = measures ? runBenchmark(movie, script.scene) : play(movie, data);
    // By now play has returned, and its host is already destroyed.
    SDL_Quit();
    return code;
}
