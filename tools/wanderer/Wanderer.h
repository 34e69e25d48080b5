#pragma once

#include <map>
#include <string>
#include <vector>

#include "host/script/ScriptPlayer.h"

// Somebody who knows nothing of the game and tries whatever comes to his mind, at any moment.
class Wanderer {
  public:
    explicit Wanderer(ScriptPlayer& player) : player_(player) {}

    void step();

    std::vector<std::string> diary;

  private:
    void tap(const stage::Clip* clip);
    bool answer();
    void cutPower();

    ScriptPlayer& player_;
};

// How often each picture of a loss was seen
inline std::map<std::string, int> losses;
void noteLoss();
