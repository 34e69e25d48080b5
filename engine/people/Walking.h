#pragma once

class MovieCharacter;

// Who walks now. A path is found in engine/ground.
namespace Engine {

void CheckWalking();  // once a frame
void AddWalkingCharacter(MovieCharacter* character);
void RemoveWalkingCharacter(MovieCharacter* character);
MovieCharacter* FindWalkingCharacterOfMouse();
bool IsAnyoneWalking(bool mouseWalkOnly = false);
void StopWalking(bool finishFlows = true);
void StopAllCharacters();

}  // namespace Engine

// There is no way, and he stays where he is. When the player has sent him there, nothing else happens. What a
// room has begun goes on, or whatever it has locked would stay locked.
void refuseWalk(MovieCharacter& walker);
