#pragma once

#include "engine/state/Types.h"

// Flags tell what has happened in this game. A name that switches an event task on or off is a command, and
// not stored.
namespace Engine {

void AddFlag(std::string_view name);
void RemoveFlag(std::string_view name);
bool HasFlag(std::string_view name);
void AddFlags(std::string_view list);  // joined by ";"
void RemoveFlags(std::string_view list);

// "HAVE@FLAG;DONTHAVE@OTHER": of dialogues. Branches of flows know more tests (ConditionTests.cpp).
bool CheckConditions(std::string_view text);

// What shows only on a condition
void RefreshCharactersInScene();
void RefreshScene();

}  // namespace Engine
