#include "host/benchmark/PlayedRoom.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/benchmark/Yardstick.h"

namespace {

using stage::Clip;
using stage::Point;
using stage::Stage;

constexpr int patience = 3000;  // frames

void stopAll(Clip& clip) {
    clip.stop();
    for (int i = 0; i < clip.childCount(); ++i) stopAll(*clip.childAt(i));
}

double median(std::vector<double>& times) {
    if (times.empty()) return 0;
    const auto middle = times.begin() + std::ptrdiff_t(times.size() / 2);
    std::nth_element(times.begin(), middle, times.end());
    return *middle;
}

}  // namespace

void PlayedRoom::setSize(int width, int height) {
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
    Main::StartSceneName = scene;
    Main::beginGame();
    for (int i = 0; i < patience && Engine::GameState != Engine::STATE_RUNNING; ++i) host_.frames();
    return Engine::GameState == Engine::STATE_RUNNING && Engine::curScene;
}

std::pair<Point, Point> PlayedRoom::endsOfGround() {
    constexpr int step = 20;
    Point left{Stage::width, 0}, right{0, 0};
    for (int x = step; x < Stage::width; x += step) {
        for (int y = step; y < Stage::height; y += step) {
            const Clip* clip = host_.stage().clipAt({double(x), double(y)});
            if (!clip || clip->name() != "mcWalkRange" ||
                !Engine::curScene->PointIsWalkable(x, y, true, false))
                continue;
            if (x < left.x) left = {double(x), double(y)};
            if (x > right.x) right = {double(x), double(y)};
        }
    }
    return {left, right};
}

PlayedRoom::Times PlayedRoom::walk(int frames) {
    constexpr int oneWay = 50;  // frames
    return time(frames, [&](int frame) {
        if (frame % oneWay) return;
        const auto [left, right] = endsOfGround();
        if (left.x < right.x) host_.click(frame / oneWay % 2 ? left : right);
    });
}

PlayedRoom::Times PlayedRoom::zoom(int frames) {
    Clip& room = *Engine::curScene->Movie;
    return time(frames, [&](int frame) {
        const double in = 1 + std::abs(frame % 60 - 30) / 30.0;
        room.setScaleX(in);
        room.setScaleY(in);
        room.setPosition(-300 * (in - 1), -200 * (in - 1));
    });
}

PlayedRoom::Times PlayedRoom::stand(int frames) {
    stopAll(*host_.stage().root());
    return time(frames, [](int) {});
}

PlayedRoom::Times PlayedRoom::time(int frames, const std::function<void(int)>& move) {
    std::vector<double> moving, game, still;
    for (int frame = 0; frame < frames; ++frame) {
        move(frame);
        const double start = workedMilliseconds();
        host_.frames();
        game.push_back(workedMilliseconds() - start);
        const bool changed = !painter_.paint(host_.stage().draw()).empty();
        (changed ? moving : still).push_back(workedMilliseconds() - start);
    }
    return {median(game), median(moving.size() > still.size() / 10 ? moving : still)};
}
