#pragma once

#include "engine/state/Types.h"

// A task may restrict the player to one item: the friends of all others are replaced by one of its own. Some
// items are excepted. No room does so yet.
namespace Engine {

void AddRestrictionException(std::string_view itemId);
void RemoveRestrictionException(std::string_view itemId);
bool IsRestrictionException(std::string_view itemId);
bool MatchRestrictionException(std::string_view itemId);

}  // namespace Engine
