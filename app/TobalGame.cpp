#include "app/TobalGame.h"

#include "app/Adverts.h"
#include "app/MainTimeline.h"
#include "app/People.h"
#include "clips/ClipScripts.h"
#include "clips/Marks.h"
#include "engine/debug/DebugLog.h"
#include "engine/debug/DebugView.h"
#include "engine/ground/GridTable.h"
#include "engine/inventory/Flights.h"
#include "engine/inventory/Inventario.h"
#include "engine/sound/Effects.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "engine/talk/Speech.h"
#include "host/Host.h"
#include "roomkit/Rooms.h"

namespace {

void resetState() {
    Main::Reset();
    DebugLog::Reset();
    DebugView::Reset();
    Engine::Reset();
    Inventario::Reset();
    Flights::Reset();
    Speech::Reset();
    Effects::Reset();
}

}  // namespace

std::unique_ptr<Game> makeGame(Host& host, const stage::Movie& movie) {
    return std::make_unique<TobalGame>(host, movie);
}

TobalGame::TobalGame(Host& host, const stage::Movie& movie, std::unique_ptr<AdvertLibrary> adverts)
    : host_(host), stage_(movie, &host), adverts_(std::move(adverts)) {
    resetState();
}

TobalGame::~TobalGame() { resetState(); }  // before the stage ends, whose clips it holds

void TobalGame::start() {
    Main::host = &host_;
    Main::_stage = &stage_;
    Random::seed(uint64_t(host_.now() * 1000));
    stage_.log = [](const std::string& line) { Main::Log(line); };
    connectRooms();
    initAds(adverts_);
    handleMarks(stage_);
    scriptClips(stage_);
    scriptMainTimeline(stage_, adverts_);
    stage_.setRoot("mcRoot");
}

void connectRooms() {
    Main::registerScenes = registerScenes;
    Main::roomScript = roomScript;
    Main::setupMovieCharacters = setupMovieCharacters;
    Main::registerTerrainMaps = GridTable::registerTerrainMaps;
    Main::registerObjectShapes = GridTable::registerObjectShapes;
}
