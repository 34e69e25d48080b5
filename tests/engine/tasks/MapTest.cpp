#include <gtest/gtest.h>

#include "tests/engine/OneRoom.h"

TEST(TaskMap, ShowsWhereTheHeroHasBeenAndWhoIsBeaten) {
    OneRoom play;
    play.clip("Mapa")
        .child("Puerta", "mcDoctorHouse")
        .child("Puerta", "mcDoctorHouseMapa")
        .child("Puerta", "mcSignoDoctorHouse")
        .child("Puerta", "mcEquisDoctorHouse");
    play.main().child("Mapa", "mcCuartoMapa");
    play.begin();
    const Clip* map = play.root->child("mcCuartoMapa");
    const auto shown = [map](const char* sign) { return map->child(sign)->visible(); };
    // mcSignoDoctorHouse is not in this list, so SHOW itself has to hide it.
    for (const char* sign : {"mcDoctorHouse", "mcDoctorHouseMapa", "mcEquisDoctorHouse"})
        map->child(sign)->setVisible(false);
    play.run(MAP, SHOW, "CUARTO_DOCTOR_HOUSE");
    EXPECT_TRUE(shown("mcDoctorHouseMapa"));
    EXPECT_FALSE(shown("mcSignoDoctorHouse") || shown("mcEquisDoctorHouse"));
    play.run(MAP, SHOW_X, "CUARTO_DOCTOR_HOUSE");
    EXPECT_TRUE(shown("mcEquisDoctorHouse"));
}
