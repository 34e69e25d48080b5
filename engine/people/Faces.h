#pragma once

#include <string_view>

#include "engine/state/Types.h"

class Item;

// A face is a label of somebody's head, the clip mcCabeza in the figure that shows him. The figure remembers
// the face that he wears, since its timeline makes new heads as it goes. A locked face hides all others.

// For a moment: until he turns or stands, or a dialogue goes on. False: his head has no such face.
bool showFace(const Item* item, const Clip* figure, std::string_view face);
bool wearFace(const Item* item, Clip* figure, std::string_view face);  // from now on
void showWornFace(const Item& item);

namespace Engine {

void RefreshCharacterHeads();  // once a frame

}  // namespace Engine
