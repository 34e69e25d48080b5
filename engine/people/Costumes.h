#pragma once

#include "engine/state/Types.h"

class Item;
class MovieCharacter;

// Some parts of people and things show only on a condition. An event tells them to look at it again; its name
// only says on which occasion.
namespace Engine {

void RegisterAnimatedItem(Item* item);
void RegisterAnimatedCharacter(MovieCharacter* character);
void NotifyEvent(std::string_view event, bool force = false, MovieCharacter* character = nullptr,
                 Item* item = nullptr);

}  // namespace Engine

void refreshCostume(std::string_view event, Item* item);  // of one alone
