#pragma once

#include <string>
#include <string_view>

// The map shows a question mark for each room until a room's script reveals it: mostly as the hero goes there,
// in some only when the monster there shows itself. A cross marks those in which one is beaten.
void showOnMap(std::string_view sceneId, bool crossed);
void showWhereThePlayerIs();

// A room's signs: CUARTO_DOCTOR_HOUSE has mcDoctorHouse, mcDoctorHouseMapa and so on.
std::string signNameOf(std::string_view sceneId);
