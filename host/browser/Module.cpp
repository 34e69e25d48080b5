#include <algorithm>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "app/LoadingScreen.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/FrameClock.h"
#include "host/Game.h"
#include "host/StagePointer.h"
#include "host/browser/Page.h"
#include "host/browser/PageHost.h"
#include "host/browser/canvas/Commands.h"
#include "host/paint/Painter.h"
#include "stage/Movie.h"

// The game as a module that the page's scripts run (site/page.js). The page owns the loop.

stage::Movie movie;
std::unique_ptr<Game> game;

namespace {

constexpr stage::Colour ground = 0x0e0a1cff;

std::vector<uint8_t> movieFile;  // as far as it has come
PageHost host(movie);
paint::Painter painter;
FrameClock frames(pageTime);
StagePointer pointer;

void begin(std::unique_ptr<Game> next) {
    game = std::move(next);
    game->start();
    frames.start();
}

void beginGame() {
    game.reset();  // there is one at a time
    begin(makeGame(host, movie));
}

}  // namespace

void show(stage::Stage& stage) {
    if (!painter.paint(stage.draw()).empty()) canvas::flush();
}

extern "C" {

// Ubuntu's C++ library throws, where Debian's ends the game at once.
[[gnu::weak]] void* __cxa_allocate_exception(size_t) { __builtin_trap(); }
[[gnu::weak, noreturn]] void __cxa_throw(void*, void*, void (*)(void*)) { __builtin_trap(); }

FOR_PAGE(movieSpace) uint8_t* movieSpace(int size) {
    movieFile.resize(size_t(size));
    return movieFile.data();
}

// So many bytes of the movie have come. Gives what of it can be shown now (stage::Movie::Loaded), or -1 when
// they are damaged.
FOR_PAGE(movieHas) int movieHas(int size) {
    host.loaded = double(size) / double(movieFile.size());
    const std::string fault = movie.read(std::span(movieFile).first(size_t(size)));
    if (!fault.empty()) pageLog(fault.data(), int(fault.size()));
    if (!fault.empty() || (size_t(size) == movieFile.size() && movie.loaded() != stage::Movie::Loaded::All))
        return -1;
    if (!game && movie.loaded() != stage::Movie::Loaded::Nothing)  // all at once, from the browser's cache
        begin(std::make_unique<LoadingScreen>(host, movie));
    return int(movie.loaded());
}

FOR_PAGE(gridSpace) char* gridSpace(int size) {
    movie.walkGrids.resize(size_t(size));
    return movie.walkGrids.data();
}

FOR_PAGE(start) void start() {
    movieFile = std::vector<uint8_t>();  // {} would keep its memory
    beginGame();
}

// Gives the number that the page's own canvas has among the surfaces.
FOR_PAGE(resize) int resize(int width, int height) {
    painter.setView(width, height, {width / stage::Stage::width, 0, 0, height / stage::Stage::height, 0, 0},
                    ground);
    canvas::flush();
    return painter.picture()->id;
}

// Does what is due by now. Tells whether there is a new picture to be painted.
FOR_PAGE(advance) bool advance() {
    if (!game) return false;
    host.timers.run(pageTime());
    frames.run(game->stage(), [] { return !host.left; });
    if (host.left) {  // nobody can close a page: the title stands there anew
        host.left = false;
        beginGame();
    }
    return !painter.shows(game->stage().draw());
}

// Until something is due again
FOR_PAGE(pause) double pause() {
    if (!game) return 0;
    const double frame = frames.next(game->stage());
    return std::max(0.0, std::min(host.timers.next(frame), frame) - pageTime());
}

FOR_PAGE(paint) void paintPicture() {
    if (game) show(game->stage());
}

// None, an arrow, a hand
FOR_PAGE(cursor) int cursor() {
    if (!game || !pointer.inside()) return 1;
    return game->stage().pointerShown() ? 1 + game->stage().handCursor() : 0;
}

FOR_PAGE(pointerMoved) void pointerMoved(double x, double y) {
    if (game) pointer.move(game->stage(), {x, y});
}
FOR_PAGE(pointerPressed) void pointerPressed(double reach) {
    if (game) pointer.press(game->stage(), pageTime(), reach);
}
FOR_PAGE(pointerReleased) void pointerReleased() {
    if (game) pointer.release(game->stage());
}
FOR_PAGE(pointerLeft) void pointerLeft() {
    if (game) pointer.leave(game->stage());
}
FOR_PAGE(keyPressed) int keyPressed(int key) { return game && game->stage().keyPressed(key); }
FOR_PAGE(keyReleased) void keyReleased(int key) {
    if (game) game->stage().keyReleased(key);
}

// The page is hidden, and may be closed without another word: the game pauses and is saved at once. When it
// is shown again, a game that was played goes on. In a countdown the menu waits until the player is ready.
FOR_PAGE(hidden) void hidden() {
    if (!game) return;
    const bool played = !isShown(Main::child("mcExit"));
    constexpr int untilSaved = 8;  // frames
    game->stage().releaseKeys();
    game->stage().tell(stage::EventType::Deactivate);
    for (int i = 0; i < untilSaved && !host.left; ++i) game->stage().advance();
    const bool hurried = Engine::mcTimerVisible || Engine::mcTimerVisible2;
    Engine::BackOnActivate = played && !hurried && isShown(Main::child("mcExit"));
}
FOR_PAGE(shown) void shown() {
    if (!game) return;
    frames.start();
    game->stage().tell(stage::EventType::Activate);
}

// The browser could not keep what it had taken.
FOR_PAGE(saveFailed) void saveFailed() { Main::tellSaveFailed(); }

// The room that is played, for tests and measures.
FOR_PAGE(scene) const char* scene() {
    const bool plays = Engine::GameState != Engine::STATE_LOADING && Engine::curScene;
    return plays ? Engine::curScene->Name.c_str() : "";
}
}
