#pragma once

#include <string>
#include <vector>

// What somebody knows who has played the game to its end: how the rooms hang together, and what leads to
// what.
//
// Facts are words: THING is held, =FLAG is set, !FLAG isn't, +ITEM can be seen in its room.
struct Way {
    std::string from, direction, to;  // rooms without their CUARTO_
    std::string safeWith = {};        // a flag: before it, something waits behind that door
};

struct Feat {
    std::string room;    // empty for what is done with held things, anywhere
    std::string needs;   // facts
    std::string script;  // actions of a play script, between semicolons
    std::string gives;   // facts, any of which may be what somebody wants
};

extern const std::vector<Way> ways;
extern const std::vector<Feat> feats;

bool holds(const std::string& fact);
std::vector<std::string> words(const std::string& text, char between = ' ');
