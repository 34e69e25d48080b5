/*
 * Builds the yard as one run of calls on a Room. The click, pick-up and use lists name no owner,
 * so they belong to the thing declared just before them and have to stay right behind it. Taking
 * the mixer puts it in the inventory and hides it here in the same step.
 */
#include "roomkit/Room.h"

// The yard behind the barn. The goat sleeps it off beside a cement mixer and its remote control.

void SF_CuartoCabra2Tasks() {
    Room room("CUARTO_CABRA2");
    room.startKit({
        {NOP,                            START, nop()},
        {"CAMINAR_NOVIO_CABRA_GOLPEADA", THEN,  walkToItem("CABRA_GOLPEADA", LEFT).with(&Task::CharacterMovieName, "mcNovio")},
        {"CAMINAR_MONO_CABRA_GOLPEADA",  ALSO,  walkToItem("CABRA_GOLPEADA", LEFT).with(&Task::CharacterMovieName, "mcMono")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_CABRA2_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.person("NOVIO_CUARTO_CABRA2", "mcNovio");
    room.person("PIZZA_CUARTO_CABRA2", "mcPizza");
    room.person("MONO_CUARTO_CABRA2", "mcMono");

    room.thing("CABRA_GOLPEADA", "mcCabraGolpeada", "cabra2.cabra_golpeada");
    room.onClick({
        {"ORIENTA_RIGHT",        START, turn(RIGHT)},
        {"PANEL_CABRA_GOLPEADA", THEN,  remark("cabra2.cuenta_ovejas")},
    });

    room.thing("MAQUINA_CABRA", "mcMaquinaCabra");
    room.onClick({
        {"CAMINAR",              START, walkToClicked(BACK)},
        {"ESTIRA_ESPALDA",       THEN,  stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"GANA_MAQUINA_CEMENTO", THEN,  gain("MAQUINA_CEMENTO")},
        {"OCULTA_MAQUINA_CABRA", ALSO,  hide("MAQUINA_CABRA")},
        {"CHAR_BACK",            ALSO,  turn(BACK)},
    });

    // It starts the mixer behind the fox.
    room.thing("CONTROL", "mcControl");
    room.pickUp(LEFT, "AgachaPerfil", "cabra2.control");
    // In CUARTO_DESPUES_FOXY the flags decide: with ATO_FOXY the cement flow is queued, and
    // without it but with PUSO_MAQUINA he remarks that a fox comes first. With neither, or in
    // another room, DELIVER starts a drag like that of an ordinary object.
    room.onUse({
        {"DECIDE_MENU",        START_INV, when("IN_SCENE@CUARTO_DESPUES_FOXY;HAVE@ATO_FOXY", "DELAY_ECHA_CEMENTO").when("IN_SCENE@CUARTO_DESPUES_FOXY;DONTHAVE@ATO_FOXY;HAVE@PUSO_MAQUINA", "COMENTA_MOMENTO").otherwise("DELIVER")},
        {"DELAY_ECHA_CEMENTO", CALLED,    queue("DELAY_CUARTO_DESPUES_FOXY", "DELAY_ECHA_CEMENTO")},
        {"COMENTA_MOMENTO",    CALLED,    remark("cabra2.primero_un_zorro")},
        {"DELIVER",            CALLED,    Deed(START_DRAG)},
    });

    room.linkButton("BOTON_CABRA2", "mcBotonCabra2")->AlwaysForward = true;
    room.exit(LEFT, "CUARTO_CABRA");

    room.hideClips({"mcGuiaMono", "mcGuiaPrueba"});
}
