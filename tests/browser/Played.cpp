#include <cmath>
#include <map>
#include <memory>
#include <sstream>
#include <string>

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
extern std::unique_ptr<Game> game;
void show(stage::Stage& stage);
// The browser does its own work meanwhile, in measures; else it returns at once.
extern "C" __attribute__((import_module("env"), import_name("rest"))) void rest();

namespace {

std::string answer;

// Sounds are heard from the page, and end by the frames that have passed.
class Loudspeaker final : public stage::SoundOutput {
  public:
    bool present() const override { return true; }
    int play(std::string_view name, double start, int times, double volume) override {
        const auto sound = movie.sounds.find(name);
        if (sound == movie.sounds.end()) return 0;
        const double seconds = sound->second.seconds;
        const int handle = pagePlay(&sound->second, seconds, start, times, volume);
        played_[handle] = {time_ - start, seconds, times};
        return handle;
    }
    void stop(int handle) override {
        pageStop(handle);
        played_.erase(handle);
    }
    void setVolume(int handle, double volume) override { pageVolume(handle, volume); }
    bool playing(int handle) const override {
        const auto one = played_.find(handle);
        return one != played_.end() && time_ < one->second.began + one->second.seconds * one->second.times;
    }
    double position(int handle) const override {
        const auto one = played_.find(handle);
        return one == played_.end() ? 0 : std::fmod(time_ - one->second.began, one->second.seconds);
    }
    void pass(double seconds) { time_ += seconds; }

  private:
    struct Played {
        double began, seconds;
        int times;
    };
    std::map<int, Played> played_;
    double time_ = 0;
};

}  // namespace

extern "C" {

// Memory for the page's texts
FOR_PAGE(take) char* take(int size) {
    answer.assign(size_t(size), '\0');
    return answer.data();
}

// Plays the text in `take`. `shownFrames` 4: one in four is seen, and all is heard. Gives the first line that
// couldn't be done and why, or nothing.
FOR_PAGE(playScript) const char* playScript(int shownFrames) {
    game.reset();  // the page's own
    std::istringstream lines(answer);
    Loudspeaker loudspeaker;  // outlives the player, who stops his sounds at the end
    ScriptPlayer player(movie, std::make_unique<MemoryFiles>());
    if (shownFrames) {
        player.host().listener = &loudspeaker;
        player.afterFrame = [&, frame = 0](stage::Stage& stage) mutable {
            loudspeaker.pass(1 / stage.frameRate());
            if (++frame % shownFrames) return;
            show(stage);
            rest();
        };
    }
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

FOR_PAGE(setFlag) void setFlag() { Engine::AddFlag(answer); }  // the one in `take`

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
