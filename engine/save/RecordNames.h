#pragma once

#include <string>

#include "engine/save/DataSlot.h"
#include "engine/scene/MiniGame.h"
#include "engine/scene/Scene.h"

// Names of those records of a saved game of which there are many.

inline std::string recordOf(const MiniGame& game) { return game.Name + "_mg.txt"; }
inline std::string recordOf(const DataSlot& slot) { return slot.Name + "_cd.txt"; }
inline std::string treeRecordOf(const Scene& scene) {
    return "scene_" + std::to_string(scene.Index) + ".txt";
}
inline std::string variablesRecordOf(const Scene& scene) {
    return "scene_" + std::to_string(scene.Index) + "_dynvar.txt";
}
