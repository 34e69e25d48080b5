/*
 * Collects each slip once, headed by the name of the current scene if there is one.
 */
#include "roomkit/Slips.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

std::vector<std::string> Slips::all;

void Slips::add(const std::string& what) {
    const std::string slip = (Engine::curScene ? Engine::curScene->Name + " / " : "") + what;
    if (std::ranges::find(all, slip) == all.end()) all.push_back(slip);
}
