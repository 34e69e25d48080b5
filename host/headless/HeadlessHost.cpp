/*
 * Runs the game with time that passes by frames alone. After start has handed over the game, each
 * frame moves the clock, runs the timers that are due, advances the stage and calls afterFrame.
 */
#include "host/headless/HeadlessHost.h"

#include "host/paint/Painter.h"

HeadlessHost::HeadlessHost(std::unique_ptr<PrivateFiles> files) : files_(std::move(files)) {}
HeadlessHost::~HeadlessHost() = default;

void HeadlessHost::start(std::unique_ptr<Game> game) {
    // Stored before it starts, because stage() goes through game_.
    game_ = std::move(game);
    game_->start();
}

void HeadlessHost::frames(int count) {
    for (; count > 0 && !exitCode; --count) {
        // At 25 frames a second this adds 0.04 seconds.
        passed_ += 1 / stage().frameRate();
        timers_.run(passed_);
        stage().advance();
        if (afterFrame) afterFrame();
    }
}

void HeadlessHost::moveTo(stage::Point point) { stage().pointerMoved(point); }

void HeadlessHost::click(stage::Point point) {
    // The pointer has to be there before it is pressed.
    moveTo(point);
    stage().pointerPressed();
    stage().pointerReleased();
}

bool HeadlessHost::writePng(const std::string& path) {
    paint::Painter painter;
    // This painter lives for one picture, so keeping parts for later would gain nothing.
    painter.keepPictures(false);
    painter.setView(int(stage::Stage::width), int(stage::Stage::height), {}, 0x000000ff);
    painter.paint(stage().draw());
    return painter.writePng(path);
}

void HeadlessHost::after(double seconds, std::function<void()> then) {
    // Stored as a moment on the frames' clock, which timers_.run is given too.
    timers_.add(passed_ + seconds, std::move(then));
}

bool HeadlessHost::openAddress(std::string_view url, std::string_view) {
    openedAddresses.emplace_back(url);
    return true;
}

std::string HeadlessHost::version() const { return TOBAL_VERSION; }
