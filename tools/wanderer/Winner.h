#pragma once

#include <set>
#include <string>
#include <vector>

#include "host/script/ScriptPlayer.h"
#include "tools/wanderer/House.h"

// Somebody who knows the house, and wins from wherever he finds himself: he looks which feats still lead to
// the end, does one of those that are possible now, and looks again.
class Winner {
  public:
    explicit Winner(ScriptPlayer& player) : player_(player) {}

    // One feat, or the way to it; what keeps him from it, when nothing works any more.
    [[nodiscard]] std::string goOn();
    bool hasWon() const { return won_; }
    int featsDone() const { return done_; }

    // Until the player may act: losses are tried again, open menus closed, dialogues answered.
    [[nodiscard]] std::string settle();

    bool hurries = false;             // goes for what is nearest
    std::vector<std::string> script;  // what he has done, as a play script

  private:
    bool tapWhenThere(const stage::Clip* clip);
    void closeSomething();
    void want(const std::string& fact);
    void wantAccess(const std::string& room);
    std::set<std::string> reachableRooms() const;
    std::vector<const Way*> wayTo(const std::string& room, bool pastCharlieLeft) const;
    const Feat& choose(const std::set<const Feat*>& failed) const;
    std::string travel(const std::string& room, bool pastCharlieLeft);
    std::string act(const std::string& line);

    ScriptPlayer& player_;
    std::vector<const Feat*> possible_;
    std::set<std::string> wanted_, missing_, reachable_;
    bool won_ = false;
    int done_ = 0;
};
