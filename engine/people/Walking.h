#pragma once

#include <string>

class MovieCharacter;

// What the files that start, run and end walks share.

// How he stands once he no longer walks: as his last step led, or as before when he has taken none.
std::string standingMode(const MovieCharacter& character);

// He stays where he is, and the friend that wanted him to walk ends, or learns it by a flag.
void refuseWalk(MovieCharacter& walker);
