/*
 * Plays the game without a window in its first hall and times its frames. The constructor brings
 * it to the title; enter() starts the game and looks up the hall and the hero, which zoom() and
 * grow() need. time() calls the move it is given once a frame and measures the thread's own work.
 */
#include "host/benchmark/PlayedHall.h"

#include <time.h>

#include <algorithm>
#include <vector>

#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr int mostFrames = 3000;

void stopAll(Clip& clip) {
    clip.stop();
    for (int i = 0; i < clip.childCount(); ++i) stopAll(*clip.childAt(i));
}

// Takes a copy, since nth_element reorders it. There must be at least one time; of an even number
// it gives the upper middle, the third of four.
double median(std::vector<double> times) {
    std::nth_element(times.begin(), times.begin() + int(times.size()) / 2, times.end());
    return times[times.size() / 2];
}

}  // namespace

double workedMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

PlayedHall::PlayedHall(const stage::Movie& movie) {
    constexpr double scale = 2;
    painter_.setView(int(scale * stage::Stage::width), int(scale * stage::Stage::height),
                     {scale, 0, 0, scale, 0, 0}, 0x000000ff);
    host_.start(makeGame(host_, movie));
    for (int i = 0; i < mostFrames && !Main::child("mcPresentation"); ++i) host_.frames();
    paint();
}

bool PlayedHall::enter() {
    Main::StartSceneName = "CUARTO_INICIO";
    const double start = workedMilliseconds();
    Main::beginGame();
    // Nothing is painted while this runs, so loadingTime_ holds the game's work alone. The wait
    // for the flow below isn't counted in it.
    for (int i = 0; i < mostFrames && Engine::GameState != Engine::STATE_RUNNING; ++i) host_.frames();
    loadingTime_ = workedMilliseconds() - start;
    for (int i = 0; i < mostFrames && Engine::curFlowFriend; ++i) host_.frames();
    if (Engine::GameState != Engine::STATE_RUNNING) return false;
    hall_ = Engine::curScene->Movie;
    hero_ = Engine::curScene->Personaje;
    Clip* villain = descendantOf(hall_, "mcSnoutix.mcGraph");
    return hero_ && villain && villain->gotoAndStop("Snoutix");
}

void PlayedHall::walk(int frame) {
    constexpr int framesOneWay = 40;
    if (frame % framesOneWay == 0) host_.click({frame / framesOneWay % 2 ? 600.0 : 300.0, 445});
}

void PlayedHall::grow(int frame) {
    walk(frame);
    const double size = 0.7 + 0.006 * (frame % 50);
    hero_->setScaleX(size);
    hero_->setScaleY(size);
}

void PlayedHall::zoom(int frame) {
    // Frame 0 shows the hall at double size, frame 30 at its own, frame 60 at double again. The
    // shift keeps the hall's point 300, 200 in place: 300 * 2 - 300 = 300.
    const double in = 1 + std::abs(frame % 60 - 30) / 30.0;
    hall_->setScaleX(in);
    hall_->setScaleY(in);
    hall_->setPosition(-300 * (in - 1), -200 * (in - 1));
}

void PlayedHall::freeze() { stopAll(*host_.stage().root()); }

PlayedHall::Times PlayedHall::time(int frames, const std::function<void(int)>& move) {
    std::vector<double> game, all;
    for (int frame = 0; frame < frames; ++frame) {
        const double start = workedMilliseconds();
        host_.frames();
        game.push_back(workedMilliseconds() - start);
        // Between the two readings: the move counts in the time with the picture, but not in the
        // game's.
        move(frame);
        paint();
        all.push_back(workedMilliseconds() - start);
    }
    return {median(game), median(all)};
}
