#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// School gym.

void SF_CuartoBasketTasks() {
    Room room("CUARTO_BASKET");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("COLCHON_BASKET", "mcColchonBasket");
    room.scenery("AUX_BASKET_OBJETOS", "mcAuxBasketObjetos");
    room.scenery("DOCTOR_HOUSE_BASKET", "mcDoctorHouseBasket");
    room.thing("BASTON", "mcBaston", "basket.baston");
    room.scenery("AUX_PELOTA", "mcAuxPelota");
    room.thing("IMAN", "mcIman");
    room.thing("ASIENTO_BASKET", "mcAsientoBasket");
    room.thing("TRAMPOLIN_BASKET", "mcTrampolinBasket");
    room.thing("PAPEL", "mcPapel", "basket.papel");
    room.linkButton("BOTON_BASKET", "mcBotonBasket");
    room.arrow(LEFT);
}
