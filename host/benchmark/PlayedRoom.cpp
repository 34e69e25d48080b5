/*
 * Times the game in a chosen room, each time from a new game. setSize() comes first, then enter(),
 * which goes through the title. walk(), zoom() and stand() each hand their move to the private
 * time(). stand() stops the clips before it measures, so it belongs last in a room.
 */
#include "host/benchmark/PlayedRoom.h"

#include <algorithm>
#include <vector>

#include "engine/flow/Friend.h"
#include "engine/scene/Item.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/benchmark/RoomMoves.h"
#include "host/benchmark/Yardstick.h"

namespace {

using stage::Stage;

constexpr int patience = 3000;  // frames

// Reorders the caller's list. Without times it gives 0, as either list of pictures in time() may
// be empty.
double median(std::vector<double>& times) {
    if (times.empty()) return 0;
    const auto middle = times.begin() + std::ptrdiff_t(times.size() / 2);
    std::nth_element(times.begin(), middle, times.end());
    return *middle;
}

// It belongs to a game that begins in the room, not to a visit.
bool startKitRuns() { return Engine::curFlowFriend && Engine::curFlowFriend->Item->Tipo == "S"; }

}  // namespace

void PlayedRoom::setSize(int width, int height) {
    // The smaller scale wins and the view takes the stage's proportions, so no border is painted.
    const double scale = std::min(width / Stage::width, height / Stage::height);
    painter_.setView(int(Stage::width * scale), int(Stage::height * scale), {scale, 0, 0, scale, 0, 0},
                     0x000000ff);
}

void PlayedRoom::showTitle() {
    host_.start(makeGame(host_, movie_));
    for (int i = 0; i < patience && !Main::child("mcPresentation"); ++i) host_.frames();
    painter_.paint(host_.stage().draw());
}

bool PlayedRoom::enter(const std::string& scene) {
    showTitle();
    moves::enter(scene);
    for (int i = 0; i < patience && Engine::GameState != Engine::STATE_RUNNING; ++i) host_.frames();
    for (int i = 0; i < patience && startKitRuns(); ++i) host_.frames();
    return Engine::GameState == Engine::STATE_RUNNING && Engine::curScene;
}

PlayedRoom::Times PlayedRoom::walk(int frames) {
    return time(frames, [&](int frame) {
        if (const auto point = moves::tapsAt(frame)) host_.click(*point);
    });
}

PlayedRoom::Times PlayedRoom::zoom(int frames) { return time(frames, moves::zoom); }

PlayedRoom::Times PlayedRoom::stand(int frames) {
    Engine::stopAll(Main::Root);
    return time(frames, [](int) {});
}

PlayedRoom::Times PlayedRoom::time(int frames, const std::function<void(int)>& move) {
    std::vector<double> moving, game, still;
    for (int frame = 0; frame < frames; ++frame) {
        // Outside the clock: tapsAt() searches the ground, which is no part of the game's frame.
        move(frame);
        const double start = workedMilliseconds();
        host_.frames();
        game.push_back(workedMilliseconds() - start);
        const bool changed = !painter_.paint(host_.stage().draw()).empty();
        (changed ? moving : still).push_back(workedMilliseconds() - start);
    }
    // The frames that changed the picture decide when they are more than a tenth of the others: of
    // 100 frames 10 are enough, as 90 / 10 is 9, but 9 are not, as 91 / 10 gives 9 too. The game's
    // median takes all frames.
    return {median(game), median(moving.size() > still.size() / 10 ? moving : still)};
}
