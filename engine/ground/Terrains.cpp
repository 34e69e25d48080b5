#include "engine/ground/Terrains.h"

#include <algorithm>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// The walk grids: a line a scene, with the cells at which open and blocked ground take turns.

namespace {

std::string textOf(const WalkRunList& runs) {
    std::string text;
    for (const int cell : runs) text += (text.empty() ? "" : ",") + std::to_string(cell);
    return text;
}

// Cells ascend, and -1 ends them.
bool read(std::string_view line, WalkRunList& runs) {
    constexpr double mostCells = 1e7;
    runs.clear();
    for (const std::string& digits : Engine::Split(line, ",")) {
        const double cell = stage::textNumber(digits);
        const int last = runs.empty() ? 0 : runs.back();
        if (last == -1 || !(cell == -1 || (cell > last && cell <= mostCells))) return false;
        runs.push_back(int(cell));
    }
    return runs.back() == -1;
}

// A room that has got another size since keeps the ground that it is registered with.
bool isOnGround(const WalkRunList& runs, const Scene& scene) {
    const size_t cells = scene.Terrain.empty() ? 0 : scene.Terrain.size() * scene.Terrain[0].size();
    return runs.size() < 2 || size_t(runs[runs.size() - 2]) <= cells;
}

// The ground without what stands on it. A room that is newer than the tables is scanned.
void findGround(Scene& scene) {
    scene.InitMap();
    if (!scene.WalkRuns.empty()) return scene.decodeTerrain();
    for (Item* item : scene.Items) {
        if (item->Tipo != "T" || !scene.WalkBounds || Engine::InitBaseScan(&scene, item) != 0) continue;
        while (Engine::ScanBaseRows(&scene, item, true) == 0) continue;
    }
    for (auto& row : scene.Terrain) std::fill(row.begin(), row.end(), uint8_t(0));
}

}  // namespace

std::string SaveTerrains() {
    std::string text;
    for (const Scene* scene : Engine::Scenes)
        text +=
            (scene->Index == 1 ? "" : std::string(Engine::LineSeparator)) + textOf(runsOf(scene->Terrain));
    return text;
}

bool LoadTerrains(std::string_view text) {
    const Texts lines = Engine::Split(text, Engine::LineSeparator);
    if (int(lines.size()) > Engine::Scenes.count()) return false;
    int number = 0;
    for (const std::string& line : lines) {
        Scene& scene = *Engine::Scenes[++number];
        WalkRunList runs;
        if (!read(line, runs)) return false;
        scene.InitMap();
        if (isOnGround(runs, scene)) scene.TerrainData = runs;
    }
    Engine::ReloadMapTerrains();
    return true;
}

void Engine::ReloadMapTerrains() {
    Main::Log("Entra a ReloadMapTerrains!!!!");
    for (Scene* scene : Engine::Scenes) {
        findGround(*scene);
        openCells(scene->TerrainData, scene->Terrain);
    }
}

int Engine::PrepareScenes() {
    for (Scene* scene : Engine::Scenes)
        if (scene->UpdateGraphRects() == -2) return -2;
    return 0;
}
