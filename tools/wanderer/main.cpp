/*
 * Plays a row of games, one for each seed, and counts those that get stuck. play() lets a Wanderer
 * disturb a Winner on the same player until the game is won or nothing works any more; stroll()
 * only wanders from a given room and checks that the player gets free again. Results go to stdout,
 * the summary with the losses to stderr.
 */
#include <cstdio>
#include <cstdlib>
#include <string>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Random.h"
#include "host/files/MovieFile.h"
#include "tools/wanderer/Wanderer.h"
#include "tools/wanderer/Winner.h"

namespace {

struct Outing {
    int steps = 30;    // at random, at a time
    int percent = 20;  // of the feats that he does so after
    // Set when percent is 0: then nothing is done at random in between, the nearest feats are
    // preferred, and the script of a won game is printed.
    bool writes = false;
};

// Wins a game, and loses himself again and again on the way.
std::string play(const stage::Movie& movie, uint64_t seed, const Outing& outing, int& steps) {
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    player.patience = 900;
    Winner winner(player);
    winner.hurries = outing.writes;
    Wanderer wanderer(player);
    std::string fault = player.beginAtTitle();
    // These lines open the winner's script too, so that it begins at the title. After a fault the
    // rest are still added but not performed; the script isn't printed then.
    for (const char* line :
         {"press mcPresentation.btnMainJugar", "press mcPresentation.btnMainContinuar",
          "wait scene CUARTO_DORMITORIO", "press mcSkipIntroText", "wait scene CUARTO_INICIO"}) {
        if (fault.empty()) fault = player.perform(line);
        winner.script.emplace_back(line);
    }
    // Seeded only after the opening, so that whatever it drew has no influence on the game.
    Random::seed(seed);
    while (fault.empty() && !winner.hasWon()) {
        if (Random::next() * 100 < outing.percent) {
            wanderer.diary.push_back("-- in " + Engine::curScene->Name);
            for (int step = 0; step < outing.steps && !player.host().exitCode; ++step, ++steps)
                wanderer.step();
        }
        // goOn() never leaves the script shorter than it was, so the new lines begin here. The
        // star tells them from random acts in the diary.
        const size_t before = winner.script.size();
        fault = winner.goOn();
        for (size_t line = before; line < winner.script.size(); ++line)
            wanderer.diary.push_back("* " + winner.script[line]);
    }
    if (!fault.empty()) {
        std::printf("--- seed %llu, after %d feats\n", static_cast<unsigned long long>(seed),
                    winner.featsDone());
        const size_t shown = 90, all = wanderer.diary.size();
        // Only the end of the diary: of 200 lines those from index 110 on. The comparison keeps
        // the unsigned difference from wrapping round when there are fewer than 90.
        for (size_t line = all > shown ? all - shown : 0; line < all; ++line)
            std::printf("%s\n", wanderer.diary[line].c_str());
    } else if (outing.writes) {
        for (const std::string& line : winner.script) std::printf("%s\n", line.c_str());
    }
    return fault;
}

// Wanders about in that room and from there, with the things of its start kit. Then he must be free again.
std::string stroll(const stage::Movie& movie, uint64_t seed, const std::string& room, int steps) {
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    Winner winner(player);
    Wanderer wanderer(player);
    if (std::string fault = player.beginIn(room); !fault.empty()) return fault;
    Random::seed(seed);
    for (int step = 0; step < steps && !player.host().exitCode; ++step) wanderer.step();
    const std::string fault = winner.settle();
    if (!fault.empty())
        for (const std::string& line : wanderer.diary) std::printf("%s\n", line.c_str());
    return fault;
}

}  // namespace

int main(int count, char** arguments) {
    // The count includes the program's own name, so three arguments are the least.
    if (count < 4)
        return std::fprintf(stderr, "wanderer MOVIE FIRST_SEED GAMES [STEPS PERCENT [CUARTO_X]]\n"), 2;
    stage::Movie movie;
    if (const std::string fault = loadMovie(arguments[1], movie); !fault.empty())
        return std::fprintf(stderr, "%s\n", fault.c_str()), 2;
    Outing outing;
    // STEPS without PERCENT is ignored. A PERCENT that isn't a number is read as 0 and so turns on
    // writing.
    if (count > 5) outing.steps = std::atoi(arguments[4]), outing.percent = std::atoi(arguments[5]);
    outing.writes = !outing.percent;
    const uint64_t first = std::strtoull(arguments[2], nullptr, 10);
    int stuck = 0, steps = 0;
    // FIRST_SEED 7 with GAMES 3 plays the seeds 7, 8 and 9.
    for (uint64_t seed = first; seed < first + uint64_t(std::atoi(arguments[3])); ++seed) {
        // With a room given, an empty fault means that he got free, not that he won, though the
        // line below says "won" for both.
        const std::string fault =
            count > 6 ? stroll(movie, seed, arguments[6], outing.steps) : play(movie, seed, outing, steps);
        stuck += !fault.empty();
        // When writing, a won game prints nothing but its script.
        if (!outing.writes || !fault.empty())
            std::printf("seed %llu: %s\n", static_cast<unsigned long long>(seed),
                        fault.empty() ? "won" : fault.c_str());
        std::fflush(stdout);
    }
    std::fprintf(stderr, "%d random steps, %d games that can't be won any more. Losses:", steps, stuck);
    for (const auto& [name, times] : losses) std::fprintf(stderr, " %s %d", name.c_str(), times);
    std::fprintf(stderr, "\n");
    // 0 when no game got stuck, 1 when some did; 2 is kept for bad arguments or a movie that can't
    // be loaded.
    return stuck ? 1 : 0;
}
