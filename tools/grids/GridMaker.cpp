#include "tools/grids/GridMaker.h"

#include "app/Main.h"
#include "engine/core/Engine.h"
#include "engine/core/Loading.h"
#include "engine/model/Scene.h"
#include "engine/save/Fingerprint.h"
#include "engine/walk/GridTable.h"

Grids findGrids(const std::function<void()>& nextFrame) {
    const auto goOnUntil = [&nextFrame](bool (*done)()) {
        for (int frame = 0; frame < 2000 && !done(); ++frame) nextFrame();
        return done();
    };
    Main::logEnabled = true;
    if (!goOnUntil([] { return Engine::Started; })) return {{}, "The game doesn't start."};
    Engine::UseTerrainMaps = false;
    if (!goOnUntil([] { return Engine::LoadStep > Engine::nLoadSteps; }))
        return {{}, "The rooms don't load. The last word of the log: " + DebugLog::lastMessage};

    while (Engine::TerrainExportState == 0) prepareGame();
    Grids grids{Fingerprint::lineForBuild(), {}};
    for (const Scene* scene : Engine::Scenes)
        grids.text += GridTable::gridsOf(*scene) + GridTable::basesOf(*scene);
    return grids;
}
