#pragma once

#include <optional>
#include <string>

#include "stage/Clip.h"

class HeadlessHost;

// The player's finger: it taps what is seen on the stage, with the mouse events that a player makes.
class Hand {
  public:
    explicit Hand(HeadlessHost& host) : host_(host) {}

    void tap(stage::Point point);

    // Where a tap reaches the clip or something in it, as near to its middle as possible.
    std::optional<stage::Point> placeOn(const stage::Clip& clip) const;
    std::string whyNot(const stage::Clip& clip) const;  // there is no such place

    // Where a tap reaches nothing.
    stage::Point emptyPlace() const;

  private:
    HeadlessHost& host_;
};

std::string pathOf(const stage::Clip& clip);  // "mcExit.mcSave"
