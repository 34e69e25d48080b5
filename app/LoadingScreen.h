#pragma once

#include "host/Game.h"
#include "stage/Stage.h"

// Counts how much of the movie has come, where it comes from far away. The game itself can begin when all of
// it is there.
class LoadingScreen final : public Game {
  public:
    LoadingScreen(Host& host, const stage::Movie& movie) : host_(host), stage_(movie) {}
    ~LoadingScreen() override;
    stage::Stage& stage() override { return stage_; }
    void start() override;

  private:
    Host& host_;
    stage::Stage stage_;
};
