#pragma once

#include "engine/outside/AdvertManager.h"
#include "host/Game.h"
#include "stage/Stage.h"

// The game: the movie on its stage, with all scripts that belong to it. There is one at a time, because the
// engine's state is static; it is put back to its start before and after.
class TobalGame final : public Game {
  public:
    TobalGame(Host& host, const stage::Movie& movie, std::unique_ptr<AdvertLibrary> adverts = nullptr);
    ~TobalGame() override;
    stage::Stage& stage() override { return stage_; }
    void start() override;

  private:
    Host& host_;
    stage::Stage stage_;
    AdvertManager adverts_;
};

// Connects the rooms, characters and walk grids with the engine's loader.
void connectRooms();
