/*
 * Begins a game in a given scene, finds where the hero can be sent, and scales the room in a cycle
 * of 60 frames. tapsAt() and zoom() use Engine::curScene, so the room must have been entered
 * before.
 */
#include "host/benchmark/RoomMoves.h"

#include <cmath>
#include <utility>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

using stage::Clip;
using stage::Point;
using stage::Stage;

std::pair<Point, Point> endsOfGround() {
    constexpr int step = 20;
    Point left{Stage::width, 0}, right{0, 0};
    for (int x = step; x < Stage::width; x += step) {
        for (int y = step; y < Stage::height; y += step) {
            // The clip at the point must be the ground itself, not something else that would take
            // the tap.
            const Clip* clip = Main::Root->stage().clipAt({double(x), double(y)});
            if (!clip || clip->name() != "mcWalkRange" ||
                !Engine::curScene->PointIsWalkable(x, y, true, false))
                continue;
            if (x < left.x) left = {double(x), double(y)};
            if (x > right.x) right = {double(x), double(y)};
        }
    }
    return {left, right};
}

}  // namespace

void moves::enter(const std::string& scene) {
    Main::StartSceneName = scene;
    Main::beginGame();
}

std::optional<Point> moves::tapsAt(int frame) {
    constexpr int oneWay = 50;  // frames
    if (frame % oneWay) return {};
    const auto [left, right] = endsOfGround();
    // Where no ground was found, left.x is still the stage's width and right.x 0, so there is no
    // tap.
    if (left.x >= right.x) return {};
    // Frame 0 sends him right, 50 left, 100 right again.
    return frame / oneWay % 2 ? left : right;
}

void moves::zoom(int frame) {
    Clip& room = *Engine::curScene->Movie;
    const double in = 1 + std::abs(frame % 60 - 30) / 30.0;
    room.setScaleX(in);
    room.setScaleY(in);
    room.setPosition(-300 * (in - 1), -200 * (in - 1));
}
