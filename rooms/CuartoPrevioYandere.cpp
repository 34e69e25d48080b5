/*
 * Runs two drops that follow on from each other. ZUZI_INV dropped on AUX_ZUZI turns the carried
 * Zuzi into a figure standing in the room, and MAZO dropped on that figure hands her the mallet.
 * Both send Tobal to the same guide clip first, and each leaves a flag behind, PUSO_ZUZI and
 * BRAZO_ZUZI_MAZO, which no flow in this room reads.
 */
#include "roomkit/Room.h"

// In front of the yandere's door. Zuzi can be left here with the mallet, to help when Tobal calls from inside.

namespace {

constexpr std::string_view zuzi = "ZUZI_CUARTO_PREVIO_YANDERE";

}  // namespace

void SF_CuartoPrevioYandereTasks() {
    Room room("CUARTO_PREVIO_YANDERE");
    room.startKit({
        {NOP,             START, nop()},
        {"GANA_PALO",     THEN,  gain("PALO")},
        {"GANA_MAZO",     ALSO,  gain("MAZO")},
        {"GANA_ZUZI_INV", ALSO,  gain("ZUZI_INV")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_YANDERE_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.scenery(zuzi, "mcZuzi", "zuzi.zuzi");
    // Her answer is tied by name to COMENTA_TOMA_EL_MAZO, so it waits for Tobal's line and not for
    // the turn or the flag listed after it. BRAZO_ZUZI_MAZO goes up together with the loss of the
    // mallet, before the two have finished speaking.
    room.onDrop("MAZO", {
        {"CAMINAR_DEJA_ZUZI",    START,                  walkTo("mcGuiaDejaZuzi", RIGHT)},
        {"ORIENTA_ZUZI_LEFT",    THEN,                   turn(LEFT, zuzi)},
        {"ESTIRA_PERFIL",        ALSO,                   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"PIERDE_MAZO",          THEN,                   lose("MAZO")},
        {"COMENTA_TOMA_EL_MAZO", ALSO,                   remark("previo_yandere.toma_el_mazo").margin(100).unhurried()},
        {"ORIENTA_RIGHT",        ALSO,                   turn(RIGHT)},
        {"ADD_BRAZO_ZUZI_MAZO",  ALSO,                   setFlag("BRAZO_ZUZI_MAZO")},
        {"COMENTA_ENTENDIDO",    "COMENTA_TOMA_EL_MAZO", remark("previo_yandere.entendido", zuzi).unhurried()},
        {"ORIENTA_ZUZI_RIGHT",   THEN,                   turn(RIGHT, zuzi)},
    });

    room.scenery("PUERTA_PREVIO_YANDERE", "mcPuertaPrevioYandere");

    room.scenery("AUX_ZUZI", "mcAuxZuzi");
    // Her clip is brought into this scene before it is placed and shown. The item is lost in the
    // same group that shows her, so she is not carried and standing here at once. The drop target
    // AUX_ZUZI is hidden last, after both remarks.
    room.onDrop("ZUZI_INV", {
        {"CAMINAR_DEJA_ZUZI",   START, walkTo("mcGuiaDejaZuzi", RIGHT)},
        {"REUBICA_ZUZI",        THEN,  bringToScene("mcZuzi", "CUARTO_PREVIO_YANDERE")},
        {"ESTIRA_PERFIL",       ALSO,  stopAt(hero, "EstiraManoPerfil").hold(20)},
        {"MUEVE_ZUZI",          THEN,  place(zuzi, "mcGuiaZuzi")},
        {"PIERDE_ZUZI_INV",     ALSO,  lose("ZUZI_INV")},
        {"ADD_PUSO_ZUZI",       ALSO,  setFlag("PUSO_ZUZI")},
        {"MUESTRA_ZUZI",        ALSO,  show(zuzi)},
        {"OCULTA_EQUIS",        ALSO,  hideClip("mcEquisPrevioYandere")},
        {"ORIENTA_ZUZI_LEFT",   ALSO,  turn(LEFT, zuzi)},
        {"ORIENTA_RIGHT",       ALSO,  turn(RIGHT)},
        {"COMENTA_ESPERA_AQUI", THEN,  remark("previo_yandere.espera_aqui").unhurried()},
        {"COMENTA_ESPERO",      THEN,  remark("previo_yandere.espero", zuzi).unhurried()},
        {"OCULTA_AUX_ZUZI",     THEN,  hide("AUX_ZUZI")},
    });

    // The carried Zuzi is an item of her own, with her own clip, apart from the figure in the
    // room. The two share only the caption.
    room.thing("ZUZI_INV", "mcZuziInv", "zuzi.zuzi");
    room.onClick();

    room.linkButton("BOTON_DESPUES_YANDERE", "mcBotonDespuesYandere");
    room.exit(LEFT, "CUARTO_DESPUES_YANDERE", {.onMap = true});
    room.exit(RIGHT, "CUARTO_YANDERE");
    room.exit(FRONT, "CUARTO_INICIO");
    room.exit(BACK, "CUARTO_IMAN", {.onMap = true});

    room.hideClips({"mcFlechaDerecha", "mcGuiaZuzi", "mcGuiaDejaZuzi"});
}
