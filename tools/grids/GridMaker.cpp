/*
 * Drives a started game through the caller's nextFrame until its loader is past the last step,
 * then runs the export in one go and gathers its lines behind the fingerprint line. Each wait
 * gives up after 2000 frames.
 */
#include "tools/grids/GridMaker.h"

#include <memory>

#include "engine/loop/Loader.h"
#include "engine/save/Fingerprint.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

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

    const auto text = std::make_shared<std::string>(Fingerprint::lineForBuild());
    // The exporter stays in Main after this returns, so it shares the text.
    Main::exportLines = [text](const std::string& lines) {
        *text += lines;
        return true;
    };
    while (Engine::ItemBaseExportState != 2) prepareGame();
    return {*text, {}};
}
