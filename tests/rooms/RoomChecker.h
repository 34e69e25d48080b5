#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "stage/Movie.h"

// Reads what the room scripts have built, once all rooms are loaded, and lists all that they name and that
// doesn't exist, each with its place:
//
//     CUARTO_PIZZA / INFLADOR / ESTIRA_PERFIL: mcTobal has no label "Agacha"
//
// Rooms that are not built yet are passed over, and so is what others name in them.
using IsBuilt = std::function<bool(std::string_view sceneId)>;
std::vector<std::string> findRoomMistakes(const stage::Movie& movie, const IsBuilt& isBuilt);
