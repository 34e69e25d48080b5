#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/people/MovieCharacter.h"
#include "tests/World.h"

// A game of two rooms that starts and loads as the real one does. The rooms hold what their scripts make:
//
//     SmallGame game;
//     game.rooms["CUARTO_UNO"] = [] { ... items and friends ... };
//     game.load();
class SmallGame : public World {
  public:
    SmallGame();

    // The first frame of play has run.
    void load();

    // All that comes before the loader
    void begin();

    ::Clip* menu() const { return root->child("mcExit"); }

    std::map<std::string, std::function<void()>> rooms;

  private:
    void addScreen();

    void buildRoom(const std::string& id);
};
