/*
 * Gives one time source for the engine and logs how long stretches of work take.
 */
#include "engine/loop/Clock.h"

#include <utility>

#include "engine/state/EngineState.h"
#include "engine/state/Main.h"
#include "host/Host.h"

double secondsNow() {
    if (Main::host) return Main::host->now();
    // At a start rate of 30, frame 90 counts as 3 seconds.
    return Main::_stage ? double(Main::_stage->frameNumber()) / Main::startFrameRate : 0;
}

void Engine::StartTiming() { TimingStart = secondsNow(); }

void Engine::LogDuration(std::string_view label) {
    // The end of this stretch becomes the start of the next.
    const double start = std::exchange(TimingStart, secondsNow());
    Main::Log("DURACION de " + std::string(label) + " = " + stage::numberText(TimingStart - start));
}
