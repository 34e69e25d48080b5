#pragma once

#include <string>

#include "roomkit/Room.h"

// What the rooms around the zombies' dining room share. Brain and net can be thrown in from all of them, and from
// the left and the right in vain: one of the hosts comes out to say thank you.

struct BesideZombies {
    std::string name;              // CUARTO_PREVIO; the room is CUARTO_PREVIO_ZOMBIES
    std::string side;              // IZQ, as flags call it
    std::string_view in, out;      // the way to them, and back
    std::string_view door, other;  // the arrows that are hidden while somebody comes out

    std::string room() const { return name + "_ZOMBIES"; }
    std::string zombie(int number) const { return "ZOMBIE" + std::to_string(number) + "_" + room(); }
};

// A visit is a flow in four parts.
void comesOut(Room& room, const BesideZombies& here, int zombie);
void bites(Room& room, const BesideZombies& here, int zombie, std::string_view bite);  // the task's name
void givesBackBrain(Room& room, const BesideZombies& here);
void givesBackNet(Room& room, const BesideZombies& here);
void goHome(Room& room, const BesideZombies& here, std::string_view loss);

// Brain and net are thrown in, with the thing above as their target.
void throwsIn(Room& room, const BesideZombies& here);

// The arrow to them. Until they are caught, he is welcome: `entered` tells them by which door.
void doorToZombies(Room& room, std::string_view facing, std::string_view entered);
