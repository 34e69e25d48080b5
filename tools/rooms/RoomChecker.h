#pragma once

#include <string>
#include <vector>

#include "stage/Movie.h"

class HeadlessHost;

// Reads what the room scripts have built, once all rooms are loaded, and lists all that they name and that
// doesn't exist, each with its place:
//
//     CUARTO_PIZZA / INFLADOR / ESTIRA_PERFIL: mcTobal has no label "Agacha"
std::vector<std::string> findRoomMistakes(const stage::Movie& movie);

// Loads all rooms of a game that has just been started, and lists also what the log complains of meanwhile.
// With names of rooms, only what concerns those.
std::vector<std::string> findMistakes(HeadlessHost& host, const stage::Movie& movie,
                                      const std::vector<std::string>& rooms = {});
