/*
 * Helpers that find, hide, mirror and stop clips, by name, by path or through a whole tree of
 * children.
 */
#include "engine/state/Clips.h"

#include <algorithm>
#include <cmath>

#include "engine/flow/TaskCodes.h"
#include "engine/save/ClipAddress.h"
#include "engine/state/EngineState.h"
#include "engine/state/Main.h"

void hideTouchArea(Clip* area) { Engine::TouchMode ? clear(area) : hide(area); }

bool isUnderPointer(const Clip* clip) { return clip && clip->hitsShape(Main::_stage->pointer()); }

void hideMarkers(const Clip& thing) {
    for (const std::string_view name : markers) hide(thing.child(name));
}

void mirror(Clip* clip, bool mirrored) {
    // Dropping the old sign makes a second call harmless: -0.8 mirrored stays -0.8, and unmirrored
    // becomes 0.8.
    const double size = std::abs(clip->scaleX());
    clip->setScaleX(mirrored ? -size : size);
}

void flip(Clip* clip, std::string_view sign) { mirror(clip, sign != POSITIVE); }

Clip* childOf(const Clip* clip, std::string_view name) { return clip ? clip->child(name) : nullptr; }

Clip* descendantOf(Clip* clip, std::string_view path) {
    const char separator = path.find('/') == path.npos ? '.' : '/';
    while (clip && !path.empty()) {
        // A last piece has no separator, so find gives npos and min cuts it to the length left.
        // "mcGraph/mcBoca" first loses 8 characters, then its last 6, and the loop ends.
        const size_t end = std::min(path.find(separator), path.size());
        clip = clip->find(path.substr(0, end));
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return clip;
}

bool Engine::HasFrameLabel(const Clip* clip, std::string_view label) { return clip && clip->hasLabel(label); }

void Engine::stopAll(Clip* container) {
    container->stop();
    for (int i = 0; i < container->childCount(); ++i) stopAll(container->childAt(i));
}

// By path, since a clip may have been made anew.
int Engine::FindMaskIndex(const Clip* clip) {
    const std::string path = ClipAddress::GetMoviePipePath(clip);
    for (int number = 1; number <= Engine::MaskedMovies.count(); ++number) {
        const Clip* masked = Engine::MaskedMovies[number];
        // Two clips without a path would compare equal, so an empty path counts for nothing and
        // only the same clip matches.
        if (masked == clip || (!path.empty() && ClipAddress::GetMoviePipePath(masked) == path)) return number;
    }
    return -1;
}
