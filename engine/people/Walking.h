#pragma once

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

// There is no way, and he stays where he is. When the player has sent him there, nothing else happens. What a
// room has begun goes on, or the player would be left with whatever it has locked; a friend that wants to know
// learns it by a flag.
void refuseWalk(MovieCharacter& walker);
