#pragma once

#include "engine/state/Types.h"

class Item;
class MovieCharacter;
class Scene;

// Who is where, and how large he is there.
namespace Engine {

void LinkMovieCharacter(Item* characterItem);
void InitMovieCharacters();
void DetectWalkLabels(MovieCharacter* character, Clip* clip);  // which ways his art can walk

MovieCharacter* FindMovieCharacter(std::string_view clipName);
Scene* SceneOfCharacter(std::string_view clipName);
void PlaceCharacterInScene(std::string_view clipName, Scene* scene);
void MoveCharacterToScene(std::string_view clipName, std::string_view sceneName, bool blockBases,
                          bool hideInOld);

// On which side of him it lies: FRONT, BACK, LEFT or RIGHT
std::string GetFacingToTarget(Clip* character, Clip* target);
std::string GetFacingToTarget(Clip* character, const Item* target);

void ProcessProximity(Clip* character = nullptr, bool force = false);  // people further off are smaller

}  // namespace Engine
