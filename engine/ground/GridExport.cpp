#include "engine/ground/GridTable.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// After a load that has found all walk grids by itself, they are handed out as the tables of GridTable. The
// game starts all the same, whether anybody could keep them or not.

namespace {

bool handOut(const std::string& lines, std::string_view what) {
    if (Main::exportLines(lines)) return true;
    Main::Log("No se pudo grabar " + std::string(what));
    return false;
}

bool handOutBases() {
    while (const Scene* scene = Engine::Scenes.at(Engine::ItemBaseExportScene++)) {
        Main::Log("Entra a SaveCacheItemBase para: " + scene->Name);
        if (!handOut(GridTable::basesOf(*scene), "el cache de las bases de items")) return false;
    }
    return true;
}

}  // namespace

void Engine::ExportTerrainMap(int sceneNumber) {
    Engine::TerrainExportScene = sceneNumber;
    while (const Scene* scene = Engine::Scenes.at(Engine::TerrainExportScene++))
        if (!handOut(GridTable::gridsOf(*scene), "el terreno")) break;
    Engine::TerrainExportState = 2;
    Engine::ItemBaseExportState = 1;
}

void Engine::SaveCacheItemBase(int sceneNumber) {
    Engine::ItemBaseExportScene = sceneNumber;
    if (handOutBases()) Main::Log("Terminoooooo de grabar los terrenos de cache!!!!");
    Engine::ItemBaseExportState = 2;
    hide(Engine::LoadingBarMovie);
    RefreshWalkGrid();
    Engine::StartGameAfterLoading();
}

void Engine::SaveFastTestingState(std::string_view text) {
    handOut(std::string(text), "el fast testing state");
}
