/*
 * Keeps a percentage of the loaded movie on the preloader clip and sets Main::gameLoaded once it
 * stands at 100. updateProgress writes "percent" and checkDone reads it, so the first has to run
 * before the second.
 */
#include "clips/Preloader.h"

#include <algorithm>
#include <cmath>

#include "engine/state/Clips.h"
#include "engine/state/Main.h"
#include "host/Host.h"

namespace {

constexpr int passesForOnePercent = 50;  // while the host knows nothing, the count creeps on by itself
constexpr int complete = 100, almost = 99;

double loaded() { return Main::host ? Main::host->movieLoaded() : 1; }

// Fifty calls make one percent: with 49 ticks stored, the next call is the fiftieth, stores 0 and
// gives percent + 1, up to 99.
int creep(Clip& preloader, int percent) {
    const int passes = int(preloader.get("fakeTicks").number()) + 1;
    preloader.set("fakeTicks", passes % passesForOnePercent);
    return passes < passesForOnePercent ? percent : std::min(percent + 1, almost);
}

int progress(Clip& preloader) {
    const double part = loaded();
    if (part >= 1) return complete;
    // A part of 0.421 gives 43. 0.995 would round up to 100, so it is held at 99: checkDone takes
    // 100 as the sign that everything is there.
    if (part > 0) return std::min(int(std::ceil(part * complete)), almost);
    return creep(preloader, int(preloader.get("percent").number()));
}

}  // namespace

void Preloader::updateProgress(Clip& preloader) {
    if (Main::gameLoaded) return;
    if (!preloader.has("percent")) {
        preloader.set("percent", 0);
        preloader.set("fakeTicks", 0);
    }
    const int percent = progress(preloader);
    preloader.set("percent", percent);
    constexpr int step = 10;  // percent
    // One frame for each ten percent: 43 stops at frame 5, 100 at frame 11.
    if (Clip* track = childOf(preloader.child("mcLoader"), "mcHuellas"))
        track->gotoAndStop(1 + percent / step);
    Clip* text = childOf(preloader.child("mcLoader"), "txtPorcentaje");
    if (text) text->setText(std::to_string(percent) + " %");
    show(text, percent < complete);
}

void Preloader::checkDone(Clip& preloader) {
    if (Main::gameLoaded || preloader.get("percent").number() != complete) return;
    Main::gameLoaded = true;
    if (Main::adEndedBeforeLoad) Main::Root->gotoAndPlay(2);
}
