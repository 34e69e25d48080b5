/*
 * Turns the doctor from a figure in the room into something the hero carries, by way of one
 * conversation. A click on him runs a single chain: walk up, talk, hide the figure, gain
 * DOCTOR_INV. The conversation is built apart and tied to the click only by names,
 * DIALOGO_DOCTOR_HOUSE_1 in one direction and EXPRESION_ALEGRE in the other, so a renamed row must
 * be changed on both sides.
 */
#include "roomkit/Room.h"

// A television studio with a hospital set. The doctor dreams of a dunk, and comes along.

namespace {

// One straight chain of twelve lines, hero and doctor in turn, with nothing to choose. next()
// leads to the row below, so the order of the rows is the order of speech, and only the twelfth
// row ends the talk.
void BuildDialogsDoctor(Room& room) {
    constexpr std::string_view doctor = "DOCTOR_HOUSE";
    room.dialogue("Normal", {
        {"DIALOGO_DOCTOR_HOUSE_1",    hero,   "doctor_house.el_de_la_tele",           next().at(-50, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_2",  doctor, "doctor_house.saluda_a_la_camara",      next().at(30, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_3",  hero,   "doctor_house.sabe_mi_nombre",          next().at(-20, 0).faces("Alegre", "Alegre")},
        {"DIALOGO_DOCTOR_HOUSE_1_4",  doctor, "doctor_house.un_papel_en_tu_aventura", next().at(70, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_5",  hero,   "doctor_house.como_lo_consiguio",       next().at(-20, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_6",  doctor, "doctor_house.receto_tus_videos",       next().at(70, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_7",  hero,   "doctor_house.que_honor",               next().at(-20, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_8",  doctor, "doctor_house.un_favor",                next().at(70, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_9",  hero,   "doctor_house.menos_jarabe",            next().at(-20, 0)},
        {"DIALOGO_DOCTOR_HOUSE_1_10", doctor, "doctor_house.sueno_con_una_clavada",   next().at(220, 0).unhurried()},
        {"DIALOGO_DOCTOR_HOUSE_1_11", hero,   "doctor_house.hoy_vuela",               next().at(-70, 0).unhurried()},
        {"DIALOGO_DOCTOR_HOUSE_1_12", doctor, "doctor_house.no_cambien_de_canal",     end().at(30, 0).starts("EXPRESION_ALEGRE")},
    });
}

}  // namespace

void SF_CuartoDoctorHouseTasks() {
    Room room("CUARTO_DOCTOR_HOUSE");
    room.startKit({
        {NOP,               START, nop()},
        {"GANA_DOCTOR_INV", THEN,  gain("DOCTOR_INV")},
        {"GANA_PELOTA",     ALSO,  gain("PELOTA")},
        {"GANA_TRAMPOLIN",  ALSO,  gain("TRAMPOLIN")},
        {"GANA_ASIENTO",    ALSO,  gain("ASIENTO")},
        {"GANA_COLCHON",    ALSO,  gain("COLCHON")},
        {"GANA_INFLADOR",   ALSO,  gain("INFLADOR")},
        {"DELAY_INTRO",     ALSO,  queueIntro("CUARTO_DOCTOR_HOUSE")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_DOCTOR_HOUSE_INTRO", {
        {NOP,                     START, nop()},
        {"A_CUARTO_DOCTOR_HOUSE", THEN,  enter("CUARTO_DOCTOR_HOUSE", RIGHT, "mcFlechaIzquierda.mcTarget")},
    });
    room.ground();
    room.hero();

    // The doctor as he is carried. He shares his text key with DOCTOR_HOUSE below, so a change to
    // that text shows in both.
    room.thing("DOCTOR_INV", "mcDoctorInv", "doctor_house.doctor");
    room.onClick();

    room.thing("DOCTOR_HOUSE", "mcDoctorHouse", "doctor_house.doctor");
    // He is hidden only after the talk, and DOCTOR_INV is gained in the same step, so he does not
    // stand in the room and sit in the inventory at once. EXPRESION_ALEGRE stands last and is
    // CALLED, so the chain above ends without running into it.
    room.onClick({
        {NOP,                      START,  nop()},
        {"CAMINAR_DOCTOR_HOUSE",   THEN,   walkToItem("DOCTOR_HOUSE", RIGHT)},
        {"DIALOGO_DOCTOR_HOUSE_1", THEN,   talk("DIALOGO_DOCTOR_HOUSE_1")},
        {"OCULTA_DOCTOR_HOUSE",    THEN,   hide("DOCTOR_HOUSE")},
        {"GANA_DOCTOR_INV",        ALSO,   gain("DOCTOR_INV")},
        {"EXPRESION_ALEGRE",       CALLED, lockFace("Alegre", "DOCTOR_HOUSE")},  // his last line calls it
    });

    room.linkButton("BOTON_DOCTOR", "mcBotonDoctor")->AlwaysForward = true;
    room.exit(LEFT, "CUARTO_PREVIO_HOUSE", {.onMap = true});
    room.exit(RIGHT, "CUARTO_FANTASMA");
    room.exit(BACK, "CUARTO_CHUKY");

    room.frontToBack("RULE_DOCTOR_HOUSE", {"DOCTOR_HOUSE", "FLECHA_DERECHA_CUARTO_DOCTOR_HOUSE", "FLECHA_IZQUIERDA_CUARTO_DOCTOR_HOUSE"});
    BuildDialogsDoctor(room);
}
