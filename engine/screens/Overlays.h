#pragma once

#include <string_view>

#include "engine/state/Main.h"

// Short words for the clips that lie over the scenes: pop-ups, menus, buttons. A movie may lack any of them,
// so all of these take a null clip and then do nothing.

inline void show(Clip* clip, bool shown = true) {
    if (clip) clip->setVisible(shown);
}
inline void hide(Clip* clip) { show(clip, false); }
inline bool isShown(const Clip* clip) { return clip && clip->visible(); }

// An operation that the clip's own script has put on it as a property
inline Value call(const Clip* clip, std::string_view operation, const stage::List& arguments = {}) {
    return clip ? clip->get(operation).call(arguments) : Value();
}

inline void setFrameRate(double framesPerSecond) {
    if (Main::_stage) Main::_stage->setFrameRate(framesPerSecond);
}
