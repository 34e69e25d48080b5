#pragma once

#include <string>

class MovieCharacter;
class Task;

// Who walks now. A path is found in engine/ground.
namespace Engine {

void CheckWalking();  // once a frame
void AddWalkingCharacter(MovieCharacter* character);
void RemoveWalkingCharacter(MovieCharacter* character);
bool IsAnyoneWalking(bool mouseWalkOnly = false);
MovieCharacter* FindWalkingCharacterOfMouse();
void StopWalking(bool finishFlows = true);
void StopAllCharacters();

}  // namespace Engine

// How he stands once he no longer walks: as his last step led, or as before when he has taken none.
std::string standingMode(const MovieCharacter& character);

// Where the player sends the hero himself, he stays where he is if no way leads there, and nothing else
// happens. Whatever a room has begun goes on: its people come as near as they can.
bool isPlayersWish(const Task& walk);

// He stays where he is. The friend that wanted him to walk ends when the player asked for it. Else it goes
// on; one that wants to know learns it by a flag.
void refuseWalk(MovieCharacter& walker);
