/*
 * Fills the store room with things to pick up and combine, and holds the whole encounter with the
 * fox, which begins at the right arrow. That arrow enters CUARTO_FOXY and then branches on
 * DERROTO_FOXY and PUSO_SOGA: nothing happens, the fox is pulled back by the rope, or the hero
 * loses and returns to the previous scene. The rope branch goes on into CUARTO_DESPUES_FOXY, so
 * its steps work on clips of two other rooms.
 */
#include "roomkit/Room.h"

// A store room, with a matchbox, a flat ball and a chest of drawers. Next door waits the fox. Once a rope ties him to
// the mixer behind his room, he jumps, and is pulled back.

namespace {

// The fox is a separate object in each of the two rooms, though the mask steps call both clips
// mcFoxy.
constexpr std::string_view fox = "FOXY_CUARTO_FOXY";
constexpr std::string_view foxBehind = "FOXY_CUARTO_DESPUES_FOXY";

// Adds the right arrow to the given room and hangs the encounter on its click. The call has to
// come after linkButton's own set-up, in the place where the other exits are declared.
void entryIntoFoxRoom(Room& room) {
    room.arrow(RIGHT);
    // The conditions are tried in order, so DERROTO_FOXY wins even when PUSO_SOGA is set as well,
    // and the hero simply stays in the room. With PUSO_SOGA alone the rope scene runs; with
    // neither, DUMMY_3 leads to the attack. There the inventory is hidden before the attack and
    // waits for SCREEN_PERDISTE by name before it returns. In the rope scene the first mask is
    // removed before the second is set, as both use the clip name mcFoxy. That scene ends with the
    // hero still hidden and input still locked, and leaves ATO_FOXY and ACTIVA_TIMER_TIMER_FOXY
    // set.
    room.onClick({
        {"CAMINAR",                   START, walkToClicked(RIGHT)},
        {"SHOW_MAP_CUARTO_FOXY",      THEN,  markOnMap("CUARTO_FOXY")},
        {"DUMMY_2",                   ALSO,  nop()},
        {"A_CUARTO_FOXY",             THEN,  enter("CUARTO_FOXY", RIGHT).hold(5)},
        {"MUESTRA_ICON_FOXY",         ALSO,  showClip("Main.Root.mcCuartoPrevioFoxy.mcIconFoxy")},
        {"MUESTRA_ICON_FOXY_2",       ALSO,  showClip("Main.Root.mcCuartoDespuesFoxy.mcIconFoxy")},
        {"MUEVE_TOBAL_INICIO_PIERDE", ALSO,  place(hero, "mcGuiaTobalInicioPierde")},
        {"DECIDE_DERROTO_FOXY",       THEN,  when("HAVE@DERROTO_FOXY", NADA).when("HAVE@PUSO_SOGA", "ACTIVA_FOXY_MASK_FOXY").otherwise("DUMMY_3")},

        // Nothing holds him.
        {"DUMMY_3",                  CALLED,            nop().hold(10)},
        {"EXPRESION_ASUSTADO",       THEN,              look("Asustado").hold(15)},
        {"OCULTA_INVENTARIO",        THEN,              hideInventory()},
        {"ATAQUE_FOXY_GPLAY_ATACA",  ALSO,              play("ATAQUE_FOXY", "Ataca").hold(5)},
        {"REINICIA_JUEGO",           THEN,              nop()},
        {"SCREEN_PERDISTE",          THEN,              gameOver("Foxy")},
        {"A_ESCENA_PREVIA",          ALSO,              Deed(SCENE, PREVIOUS_SCENE).with(&Task::MovieName, "mcGuiaStart").with(&Task::Position, FRONT)},
        {"ATAQUE_FOXY_GSTOP_NORMAL", ALSO,              stopAt("ATAQUE_FOXY", "Normal")},
        {"ORIENTA_FOXY_LEFT",        ALSO,              turn(LEFT, fox)},
        {"MUESTRA_INVENTARIO",       "SCREEN_PERDISTE", showInventory()},
        {"REACTIVA_SONIDO",          ALSO,              resumeMusic()},

        // The rope holds him.
        {"ACTIVA_FOXY_MASK_FOXY",                    CALLED, mask("mcFoxy", "mcMaskFoxy").hold(10)},
        {"MOUSE_DISABLED",                           THEN,   Deed(INPUT_LOCK, DISABLED).with(&Task::WalkBlocked, true)},
        {"FOXY_GPLAY_SALTA_CON_SOGA",                ALSO,   play(fox, "SaltaConSoga")},
        {"FOXY_GPLAY_JALADO_HACIA_ATRAS",            THEN,   play(fox, "JaladoHaciaAtras")},
        {"DUMMY_4",                                  THEN,   nop()},
        {"DESACTIVA_FOXY_MASK_FOXY",                 THEN,   unmask("mcFoxy")},
        {"A_CUARTO_DESPUES_FOXY",                    ALSO,   enter("CUARTO_DESPUES_FOXY", RIGHT)},
        {"OCULTA_FLECHA_ARRIBA_CUARTO_DESPUES_FOXY", ALSO,   hide("FLECHA_ARRIBA_CUARTO_DESPUES_FOXY")},
        {"OCULTA_TOBAL",                             ALSO,   hide(hero)},
        {"MAQUINA2_GSTOP_SOLO_NUDO",                 ALSO,   stopAt("MAQUINA2", "SoloNudo")},
        {"ACTIVA_FOXY_MASK_DESPUES_FOXY",            ALSO,   mask("mcFoxy", "mcMaskDespuesFoxy")},
        {"MUESTRA_FOXY_CUARTO_DESPUES_FOXY",         ALSO,   show(foxBehind)},
        {"FOXY_GPLAY_CHOCA_MAQUINA",                 THEN,   play(foxBehind, "ChocaMaquina")},
        {"MAQUINA2_GSTOP_CON_SOGA_Y_NUDO",           THEN,   stopAt("MAQUINA2", "ConSogaYNudo").hold(10)},
        {"ADD_ATO_FOXY",                             ALSO,   setFlag("ATO_FOXY")},
        {"ADD_ACTIVA_TIMER_TIMER_FOXY",              ALSO,   setFlag("ACTIVA_TIMER_TIMER_FOXY")},
    });
}

}  // namespace

void SF_CuartoPrevioFoxyTasks() {
    Room room("CUARTO_PREVIO_FOXY");
    room.startKit({
        {NOP,                    START, nop()},
        {"GANA_CEMENTO",         THEN,  gain("CEMENTO")},
        {"GANA_BALDE",           ALSO,  gain("BALDE")},
        {"GANA_SOGA_FOXY",       ALSO,  gain("SOGA_FOXY")},
        {"GANA_MAQUINA_CEMENTO", ALSO,  gain("MAQUINA_CEMENTO")},
        {"GANA_CONTROL",         ALSO,  gain("CONTROL")},
        {"ORIENTA_RIGHT",        ALSO,  turn(RIGHT)},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_FOXY_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("MAQUINA_CEMENTO", "mcMaquinaCemento", "previo_foxy.mezcladora");
    room.onClick();

    room.thing("MUEBLE", "mcMueble");
    room.pickUp(LEFT, "EstiraManoPerfil", "previo_foxy.mueble");

    room.thing("CAJA_FOSFORO", "mcCajaFosforo");
    room.pickUp(BACK, "AgachaEspalda", "previo_foxy.caja_fosforo");
    // A match that already burns leads to NADA. Otherwise the match stays in the inventory with a
    // new picture and caption, while the box is used up.
    room.onDrop("FOSFORO", {
        {"DECIDE_PRENDIO_FOSFORO", START_INV, when("HAVE@PRENDIO_FOSFORO", NADA).otherwise("DUMMY_2")},
        {"DUMMY_2",                CALLED,    nop()},
        {"FOSFORO_PRENDIDO",       THEN,      picture("FOSFORO", "Prendido")},
        {"ADD_PRENDIO_FOSFORO",    ALSO,      setFlag("PRENDIO_FOSFORO")},
        {"CAMBIA_INFO_FOSFORO",    ALSO,      caption("FOSFORO", "previo_foxy.fosforo_prendido")},
        {"PIERDE_CAJA_FOSFORO",    ALSO,      lose("CAJA_FOSFORO")},
    });

    room.thing("PELOTA", "mcPelota");
    room.pickUp(BACK, "AgachaEspalda", "previo_foxy.pelota_desinflada");
    // The inflator is used up, while the ball keeps its name PELOTA and changes only picture and
    // caption. Code that needs it inflated has to ask for INFLO_PELOTA, not for the item.
    room.onDrop("INFLADOR", {
        {NOP,                  START_INV, nop()},
        {"PIERDE_INFLADOR",    THEN,      lose("INFLADOR")},
        {"PELOTA_INFLADO",     ALSO,      picture("PELOTA", "Inflado")},
        {"CAMBIA_INFO_PELOTA", ALSO,      caption("PELOTA", "previo_foxy.pelota")},
        {"ADD_INFLO_PELOTA",   ALSO,      setFlag("INFLO_PELOTA")},
    });

    room.linkButton("BOTON_PREVIO_FOXY", "mcBotonPrevioFoxy");
    entryIntoFoxRoom(room);
    room.exit(BACK, "CUARTO_PAPA");

    // The fox's map icon stays hidden until the right arrow has led into his room, where showClip
    // reveals it.
    room.hideClips({"mcGuiaStart", "mcIconFoxy"});
}
