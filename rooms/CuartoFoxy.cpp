/*
 * Registers the room CUARTO_FOXY with its items and exits, and the flow in which the fox gets
 * loose and the game is lost. A flow is a table of named steps whose second column says when each
 * one runs: THEN after the step above, ALSO together with it, or after the step named there.
 * SF_CuartoFoxyTasks builds it all on one Room. The long flow also reaches into both neighbouring
 * rooms.
 */
#include "roomkit/Room.h"

// The wind-up fox attacks whoever comes in, until the rooms on both sides have trapped him: a rope holds him to the
// mixer behind his room, and the cement has to come before he is on his feet again. A padlock lies here.

namespace {

// The fox is two items, this one here and foxBehind in the room behind, so a loss has to put both
// back in order.
constexpr std::string_view fox = "FOXY_CUARTO_FOXY";
constexpr std::string_view foxBehind = "FOXY_CUARTO_DESPUES_FOXY";

// The hero stands out of sight beside the mixer, and the fox comes back for him.
void foxGetsLoose(Room& room) {
    // Once the fox is placed at mcGuiaEntraFoxy two strands run: his walk, and the hero's
    // frightened look, tied to the placing by name so that it need not wait for the walk. The
    // attack does wait for it. The rows after SCREEN_PERDISTE undo the attempt: SOGA_FOXY is
    // gained again, PUSO_SOGA and ATO_FOXY are dropped, MAQUINA2 and the fox behind go back. State
    // added to the trap needs its reset here too, or it outlives the loss.
    room.flow("DELAY_ATRAPA_TIMER_FOXY", {
        {NOP,                                      START,                               nop()},
        {"DESACTIVA_MAQUINA2_MASK_DESPUES_FOXY2",  THEN,                                unmask("mcMaquina2")},
        {"FOXY_CUARTO_DESPUES_FOXY_GPLAY_SE_PARA", ALSO,                                play(foxBehind, "SePara")},
        {"ACTIVA_FOXY_MASK_DESPUES_FOXY",          THEN,                                mask("mcFoxy", "mcMaskDespuesFoxy")},
        {"CAMINAR_FOXY_CAMINA_FOXY",               ALSO,                                walkTo("mcGuiaCaminaFoxy", LEFT, "mcFoxy")},
        {"A_CUARTO_FOXY",                          THEN,                                enter("CUARTO_FOXY", RIGHT)},
        {"DESACTIVA_FOXY_MASK_DESPUES_FOXY",       THEN,                                unmask("mcFoxy")},
        {"ACTIVA_FOXY_MASK_FOXY",                  ALSO,                                mask("mcFoxy", "mcMaskFoxy")},
        {"MUESTRA_FOXY_CUARTO_FOXY",               ALSO,                                show(fox)},
        {"MUEVE_FOXY_CUARTO_FOXY_ENTRA_FOXY",      ALSO,                                place(fox, "mcGuiaEntraFoxy")},
        {"CAMINAR_FOXY_RECORRIDO_FOXY",            THEN,                                walkTo("mcGuiaRecorridoFoxy", LEFT, "mcFoxy").hold(15)},
        {"DESACTIVA_FOXY_MASK",                    THEN,                                unmask("mcFoxy")},
        {"DUMMY_2",                                "MUEVE_FOXY_CUARTO_FOXY_ENTRA_FOXY", nop()},
        {"EXPRESION_ASUSTADO",                     THEN,                                look("Asustado")},
        {"OCULTA_INVENTARIO",                      "CAMINAR_FOXY_RECORRIDO_FOXY",       hideInventory()},
        {"ATAQUE_FOXY_GPLAY_ATACA",                ALSO,                                play("ATAQUE_FOXY", "Ataca").hold(10)},

        {"REINICIA_JUEGO",                               THEN,              nop()},
        {"SCREEN_PERDISTE",                              THEN,              gameOver("Foxy2")},
        {"MOUSE_ENABLED",                                ALSO,              freeInput()},
        {"A_CUARTO_PREVIO_FOXY",                         ALSO,              enter("CUARTO_PREVIO_FOXY", RIGHT)},
        {"MAQUINA2_GSTOP_ARRIBA",                        ALSO,              stopAt("MAQUINA2", "Arriba")},
        {"MUEVE_CURRENT_CHARACTER_INICIO_TOBAL",         ALSO,              place(hero, "mcGuiaStart")},
        {"ATAQUE_FOXY_GSTOP_NORMAL",                     ALSO,              stopAt("ATAQUE_FOXY", "Normal")},
        {"ORIENTA_LEFT",                                 ALSO,              turn(LEFT, fox)},
        {"GANA_SOGA_FOXY",                               ALSO,              gain("SOGA_FOXY")},
        {"DROP_PUSO_SOGA",                               ALSO,              dropFlag("PUSO_SOGA")},
        {"DROP_ATO_FOXY",                                ALSO,              dropFlag("ATO_FOXY")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_DESPUES_FOXY",    ALSO,              show("FLECHA_ARRIBA_CUARTO_DESPUES_FOXY")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_DESPUES_FOXY", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_DESPUES_FOXY")},
        {"MUEVE_FOXY_CUARTO_DESPUES_FOXY_INICIO_FOXY",   ALSO,              place(foxBehind, "mcGuiaInicioFoxy")},
        {"EXPRESION_NORMAL",                             ALSO,              look("Normal")},
        {"ORIENTA_RIGHT",                                ALSO,              turn(RIGHT)},
        {"REACTIVA_SONIDO",                              "SCREEN_PERDISTE", resumeMusic()},
    });
}

}  // namespace

void SF_CuartoFoxyTasks() {
    Room room("CUARTO_FOXY");
    room.startKit();
    room.sequences();
    foxGetsLoose(room);
    // The countdown finds its flow by this name alone, so it has to match the one in foxGetsLoose;
    // the compiler won't notice a difference.
    room.countdown("TIMER_TIMER_FOXY", 5, "DELAY_ATRAPA_TIMER_FOXY");
    room.flow("DELAY_CUARTO_FOXY_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.person(fox, "mcFoxy");

    // The attack is an item apart from the fox: the flow plays Ataca on it and returns it to
    // Normal after a loss.
    Item* attack = room.scenery("ATAQUE_FOXY", "mcAtaqueFoxy");
    attack->AlwaysForward = attack->AlwaysWalkable = true;

    room.thing("CANDADO", "mcCandado");
    // Names no item, so it applies to the thing declared just above; keep the two lines together.
    room.pickUp(RIGHT, "AgachaPerfil", "foxy.candado");

    room.linkButton("BOTON_FOXY", "mcBotonFoxy");
    room.exit(LEFT, "CUARTO_PREVIO_FOXY");
    room.exit(RIGHT, "CUARTO_DESPUES_FOXY");

    room.hideClips({"mcMaskFoxy", "mcGuiaRecorridoFoxy", "mcGuiaTobalInicioPierde"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_FOXY", {"FLECHA_DERECHA_CUARTO_FOXY"});
}
