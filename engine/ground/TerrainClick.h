#pragma once

class MovieCharacter;

// How somebody gets to a point of the current scene's clip.
namespace Engine {

bool ProcessTerrainClick(double x, double y, MovieCharacter* walker = nullptr);  // false: refused
void ComputePath(MovieCharacter* walker);

}  // namespace Engine
