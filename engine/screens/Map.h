#pragma once

#include <string>
#include <string_view>

// The map shows a picture of each room where the hero has been, in place of a question mark. A cross marks
// those in which a monster is beaten.
void showOnMap(std::string_view sceneId, bool crossed = false);
void showWhereThePlayerIs();

// A room's signs: CUARTO_DOCTOR_HOUSE has mcDoctorHouse, mcDoctorHouseMapa and so on.
std::string signNameOf(std::string_view sceneId);
