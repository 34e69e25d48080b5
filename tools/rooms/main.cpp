/*
 * Checks the rooms named after the movie's path, or all rooms if none are, printing one mistake a
 * line. Exits with 0 for none, 1 for some, 2 for wrong use or an unloadable movie.
 */
#include <cstdio>

#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"
#include "tools/rooms/RoomChecker.h"

int main(int count, char** arguments) {
    if (count < 2) return std::fprintf(stderr, "check-rooms MOVIE [CUARTO_X...]\n"), 2;
    stage::Movie movie;
    if (const std::string fault = loadMovie(arguments[1], movie); !fault.empty())
        return std::fprintf(stderr, "%s\n", fault.c_str()), 2;
    HeadlessHost host;
    host.start(makeGame(host, movie));
    int found = 0;
    for (const std::string& mistake : findMistakes(host, movie, {arguments + 2, arguments + count}))
        ++found, std::puts(mistake.c_str());
    return found ? 1 : 0;
}
