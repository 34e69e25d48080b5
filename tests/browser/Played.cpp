#include <memory>
#include <sstream>
#include <string>

#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "host/benchmark/RoomMoves.h"
#include "host/browser/Page.h"
#include "host/files/PrivateFiles.h"
#include "host/script/ScriptPlayer.h"
#include "stage/Movie.h"

// What the page's module can do in tests beside playing: it plays scripts as the program on the desktop does,
// tells where things are seen, and moves a room whose speed is measured.

extern stage::Movie movie;

namespace {

std::string answer;

}  // namespace

extern "C" {

// Memory for the page's texts
FOR_PAGE(take) char* take(int size) {
    answer.assign(size_t(size), '\0');
    return answer.data();
}

// Plays the text in `take`. Gives the first line that couldn't be done and why, or nothing.
FOR_PAGE(playScript) const char* playScript() {
    std::istringstream lines(answer);
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    Random::seed(1);
    std::string fault = player.beginAtTitle();
    for (std::string line; fault.empty() && std::getline(lines, line);)
        if (fault = player.perform(line); !fault.empty()) fault = line + ": " + fault;
    return (answer = fault).c_str();
}

// The middle of the clip named in `take`, on the stage: "400 300"; nothing while it isn't seen.
FOR_PAGE(where) const char* where() {
    const Clip* clip = descendantOf(Main::Root, answer);
    for (const Clip* part = clip; part; part = part->parent())
        if (!part->visible()) clip = nullptr;
    const stage::Point middle = clip ? clip->bounds(nullptr).centre() : stage::Point();
    return (answer = clip ? std::to_string(middle.x) + " " + std::to_string(middle.y) : "").c_str();
}

// See host/benchmark/RoomMoves.h. `take` has the name of the room.
void pointerMoved(double x, double y);
void pointerPressed(double reach);
void pointerReleased();

FOR_PAGE(enter) void enter() { moves::enter(answer); }
FOR_PAGE(walk) void walk(int frame) {
    const auto point = moves::tapsAt(frame);
    if (!point) return;
    pointerMoved(point->x, point->y);
    pointerPressed(0);
    pointerReleased();
}
FOR_PAGE(zoom) void zoom(int frame) { moves::zoom(frame); }
FOR_PAGE(stand) void stand(int) { Engine::stopAll(Main::Root); }
}
FOR_PAGE(setFlag) void setFlag() { Engine::AddFlag(answer); }  // the one in `take`

