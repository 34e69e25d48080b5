/*
 * Sets up the whole game on its stage and clears the engine's static state around it. makeGame
 * hands the host a TobalGame; start then points Main at the host, the stage and the adverts,
 * connects the rooms and registers marks and frame scripts. Only after that does the root come.
 */
#include "app/TobalGame.h"

#include "app/MainTimeline.h"
#include "app/People.h"
#include "clips/ClipScripts.h"
#include "clips/Marks.h"
#include "engine/ground/GridTable.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "engine/state/Reset.h"
#include "host/Host.h"
#include "roomkit/Rooms.h"

std::unique_ptr<Game> makeGame(Host& host, const stage::Movie& movie) {
    return std::make_unique<TobalGame>(host, movie);
}

TobalGame::TobalGame(Host& host, const stage::Movie& movie, std::unique_ptr<AdvertLibrary> adverts)
    : host_(host), stage_(movie, &host), adverts_(std::move(adverts)) {
    resetGame();
}

TobalGame::~TobalGame() { resetGame(); }  // before the stage ends, whose clips it holds

void TobalGame::start() {
    Main::host = &host_;
    Main::_stage = &stage_;
    // The fraction is cut off: a time of 12.3456 gives the seed 12345.
    Random::seed(uint64_t(host_.now() * 1000));
    stage_.log = [](const std::string& line) { Main::Log(line); };
    connectRooms();
    // A plain pointer to a member, good only while this object lives.
    Main::AdsManager = &adverts_;
    Main::ShowAds = adverts_.supported();
    handleMarks(stage_);
    scriptClips(stage_);
    scriptMainTimeline(stage_);
    // Must be last: frame 1 uses Main::host and Main::_stage, and a script registered later could
    // miss its frame.
    stage_.setRoot("mcRoot");
}

// Only stores functions in Main; no room is built here.
void connectRooms() {
    Main::registerScenes = registerScenes;
    Main::roomScript = roomScript;
    Main::setupMovieCharacters = setupMovieCharacters;
    Main::registerTerrainMaps = GridTable::registerTerrainMaps;
    Main::registerObjectShapes = GridTable::registerObjectShapes;
}
