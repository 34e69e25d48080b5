#pragma once

#include "engine/state/Types.h"

// Names and lists, as the game's data writes them.
namespace Engine {

bool IsInList(std::string_view list, std::string_view name);     // joined by ";"
Texts Split(std::string_view text, std::string_view separator);  // "" gives one empty text
std::string ReplaceAll(std::string_view text, std::string_view search, std::string_view replacement);
std::string Capitalize(std::string_view text);     // PAPA: Papa
std::string CamelCase(std::string_view text);      // DOCTOR_HOUSE: DoctorHouse
std::string DotsToSlashes(std::string_view path);  // as paths of clips are written in saved conditions

}  // namespace Engine

std::string upperCase(std::string_view text);  // as items, scenes and flags are named; plain letters only
