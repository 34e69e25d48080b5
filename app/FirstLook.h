#pragma once

#include "host/Game.h"
#include "stage/Stage.h"

// The first hall, to look at: the hero walks to and fro, the villain waves, says a line, and there is music.
// The game itself will take its place.
class FirstLook final : public Game {
  public:
    FirstLook(Host& host, const stage::Movie& movie);
    stage::Stage& stage() override { return stage_; }
    void start() override;

  private:
    void step();
    void walk(int direction);
    void rest();
    void say(const std::string& line);

    stage::Stage stage_;
    stage::Ref<stage::Clip> hero_;
    int direction_ = 0;  // 0 while he rests
    int nextDirection_ = -1;
    int restsFor_ = 0;  // frames
};
