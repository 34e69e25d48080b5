/*
 * Runs the whole game on a headless host for the tests. The constructor builds the game, start
 * hands it to the host, and after that time passes only when a test asks for frames, directly or
 * through until.
 */
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>

#include "app/TobalGame.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"

// The game itself with its movie, without a window:
//
//     RealGame game;
//     game.start();
//     game.until([] { return Main::Root->frame() == 5; });
class RealGame {
  public:
    explicit RealGame(std::unique_ptr<AdvertLibrary> adverts = nullptr)
        : game_(std::make_unique<TobalGame>(host, movie(), std::move(adverts))) {}

    // Gives the game away, so it can be called once for each RealGame. play calls it by itself.
    void start() { host.start(std::move(game_)); }
    void play(const std::string& scene = "CUARTO_INICIO") {  // a new game, past the title
        start();
        Main::StartSceneName = scene;
        Main::skipPresentation = true;
        until([] { return Engine::GameState == Engine::STATE_RUNNING; });
    }
    // done is asked before the first frame, so a condition that already holds costs no time. At 25
    // frames a second the limit of 3000 is two minutes.
    void until(const std::function<bool()>& done) {
        for (int frame = 0; !done(); ++frame) {
            if (frame == 3000) throw std::runtime_error("it never comes");  // stands still
            host.frames();
        }
    }
    int frame() const { return Main::Root->frame(); }
    // A clip that doesn't exist counts as hidden.
    static bool shown(std::string_view name) {
        const Clip* clip = Main::child(name);
        return clip && clip->visible();
    }

    // Has to stand before game_: members are built in this order, and the constructor passes the
    // host to the game.
    HeadlessHost host;

    static const stage::Movie& movie() {
        // Loaded at the first call and then shared by all games of the process. If loading throws,
        // the next call tries again.
        static const stage::Movie loaded = [] {
            stage::Movie movie;
            const std::string fault = loadMovie(GAME_MOVIE, movie);
            if (!fault.empty()) throw std::runtime_error(fault);
            return movie;
        }();
        return loaded;
    }

  private:
    std::unique_ptr<Game> game_;
};
