#include "engine/loop/Clock.h"

#include "engine/state/Main.h"
#include "host/Host.h"

double secondsNow() {
    if (Main::host) return Main::host->now();
    return Main::_stage ? double(Main::_stage->frameNumber()) / Main::startFrameRate : 0;
}
