#pragma once

#include "engine/state/Types.h"

// Short words for clips. A movie may lack any of them, so all of these take a null clip, and then do nothing
// or find nothing.

inline void show(Clip* clip, bool shown = true) {
    if (clip) clip->setVisible(shown);
}
inline void hide(Clip* clip) { show(clip, false); }
inline bool isShown(const Clip* clip) { return clip && clip->visible(); }

inline void clear(Clip* clip) {  // unseen, but it still takes the mouse
    if (clip) clip->setAlpha(0);
}
void hideTouchArea(Clip* area);  // nobody sees it, but fingers find it

bool isUnderPointer(const Clip* clip);  // maybe with something else over it

inline Point originOf(const Clip* clip) { return clip ? clip->toStage({}) : Point{}; }  // on the stage

// A thing's areas, which are never seen in play
inline constexpr std::string_view markers[] = {"mcYBase",  "mcFront", "mcBase",   "mcDrag",
                                               "mcTarget", "mcPanel", "mcSincro", "mcRoll"};
void hideMarkers(const Clip& thing);

void mirror(Clip* clip, bool mirrored);
void flip(Clip* clip, std::string_view sign);  // POSITIVE is unmirrored, anything else mirrored

Clip* childOf(const Clip* clip, std::string_view name);
// What a path such as "mcGraph/mcBoca" or "mcGraph.mcBoca" names in the clip, and nowhere else.
Clip* descendantOf(Clip* clip, std::string_view path);

// An operation that the clip's own script has put on it as a property
inline Value call(const Clip* clip, std::string_view operation, const stage::List& arguments = {}) {
    return clip ? clip->get(operation).call(arguments) : Value();
}

namespace Engine {

bool HasFrameLabel(const Clip* clip, std::string_view label);
void stopAll(Clip* container);        // with all that is in it
int FindMaskIndex(const Clip* clip);  // number in Engine::MaskedMovies, -1 for none

}  // namespace Engine
