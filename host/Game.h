#pragma once

#include <memory>

class Host;
namespace stage {
class Movie;
class Stage;
}  // namespace stage

// The game's front door, all that a host knows of it. A host makes the game, starts it, and from then on runs
// its stage: hands on input, calls Stage::advance at the stage's frame rate and paints.
class Game {
  public:
    virtual ~Game() = default;
    virtual stage::Stage& stage() = 0;
    virtual void start() = 0;
};

// The host and the movie outlive the game.
std::unique_ptr<Game> makeGame(Host& host, const stage::Movie& movie);
