/*
 * Runs the spiders' room as a chain of flows that hand on to one another by flags. Taking the bait
 * starts DELAY_CUARTO_ARANA_FREE_ARANA_1, and from there PIERDE_ARANA1, ATACA_ARANA_2 and
 * FREE_ARANA_2 follow, each either passing him on or ending in a loss. What he lays down or uses
 * raises a flag, and the flow that is running tests it when a spider has come down or is about to.
 * The losses share one tail, endsLost, which puts spiders, bait and inventory back so that the
 * bait can be taken again. The victory comes from outside the chain: the whistle ends the last
 * flow before the third spider appears.
 */
#include "roomkit/Room.h"

// Whoever takes the bait has three spiders over him, one after the other. An umbrella and glue stop the first, a
// trampoline throws up the second, and a whistle calls for the bowling ball that waits next door. What lies on
// the floor is put there before; umbrella and whistle count at their moment only.

namespace {

// The flows of this room are queued, started and ended under this name, given together with the
// name of the flow itself.
constexpr std::string_view sequences = "DELAY_CUARTO_ARANA";
// The big spider, who walks and strikes, while ARANA1 and ARANA2 are scenery that falls. Deeds for
// an item take this name, but bringToScene and walkTo take her clip, mcArana.
constexpr std::string_view big = "ARANA_CUARTO_ARANA";

// Fades a bare clip, for the two threads, which are not registered as items in this room. The 20
// frames equal the number given to fadeOut in the whistle's list; change them together, or threads
// and spiders no longer vanish in step.
Deed fadeClip(std::string_view clip) {
    return Deed(MOVIE, ALPHA_TWEEN).with(&Task::MovieName, clip).with(&Task::AlphaFrom, 100).with(&Task::AlphaTo, 0).with(&Task::Frames, 20);
}

// How a visit ends. Glue and trampoline stay where they are.
struct Loss {
    // The name handed to gameOver: "Arana" as long as only the first spider has come down,
    // "Arana2" from the second one on.
    std::string_view screen;
    std::string_view thread = {};  // of the big one, when she has come
    bool hasBothDown = false;      // of the small ones
    // Set where the flow has locked his face, which only the third spider's flow does. Without it
    // the scared face would stay locked after the loss.
    bool isAfraid = false;
};

// Adds to the flow opened last, so call it right after that flow and before the next room.flow.
// The names of its tasks are fixed, which works because a flow ends here only once. A flow with a
// like task of its own must name it differently: FREE_ARANA_2 has DROP_ARANA_PEGADA_2 beside the
// DROP_ARANA_PEGADA added here.
void endsLost(Room& room, const Loss& loss) {
    // The thread is missing only when the first spider bites him herself, because no umbrella was
    // opened. In the three other losses the umbrella has been used, so this one test also decides
    // whether it has to be given back.
    const bool bigOneCame = !loss.thread.empty();
    // After the screen the tasks are ALSO, so the room is put back along with it and not after it.
    room.goOn({
        {"REINICIA_JUEGO",            THEN, nop()},
        {"SCREEN_PERDISTE",           THEN, gameOver(loss.screen)},
        {"MUESTRA_ICON_ARANA",        ALSO, showClip("mcIconArana")},
        {"MOUSE_ENABLED",             ALSO, freeInput()},
        {"MUESTRA_CURRENT_CHARACTER", ALSO, show(hero)},
    });
    // She was hidden only in the loss without glue, where the big one took her place. In the later
    // losses she still sticks to the floor in plain view.
    if (bigOneCame) room.goOn({{"MUESTRA_ARANA1", ALSO, show("ARANA1")}});
    // Needs no condition, because she has left her normal pose in each of the losses, even the
    // earliest, where she goes from Amenaza to her own bite.
    room.goOn({{"ARANA1_GSTOP_NORMAL", ALSO, stopAt("ARANA1", "Normal")}});
    // ARANA2 falls and is hidden in just the two flows that set hasBothDown, so the other losses
    // leave her alone.
    if (loss.hasBothDown)
        room.goOn({
            {"MUESTRA_ARANA2",      ALSO, show("ARANA2")},
            {"ARANA2_GSTOP_NORMAL", ALSO, stopAt("ARANA2", "Normal")},
        });
    // Brings the big one back to what the next visit expects: in this room and out of sight, as
    // the intro leaves her. The turn undoes ATACA_ARANA_2, which makes her face right.
    if (bigOneCame)
        room.goOn({
            {"REUBICA_ARANA",             ALSO, bringToScene("mcArana", "CUARTO_ARANA")},
            {"OCULTA_ARANA_CUARTO_ARANA", ALSO, hide(big)},
            {"ORIENTA_LEFT_2",            ALSO, turn(LEFT, big)},
        });
    // The later strikes move her to mcGuiaArana2 or mcGuiaAranaGolpe. The strike after the first
    // fall shows her without placing her, so she must stand at mcGuiaArana1 again, or she would
    // appear at the wrong spot on the next try. ARANA_PEGADA falls as well, since ARANA1 is back
    // in her normal pose and no longer stuck.
    if (loss.hasBothDown)
        room.goOn({
            {"MUEVE_ARANA_CUARTO_ARANA_ARANA1", ALSO, place(big, "mcGuiaArana1")},
            {"DROP_ARANA_PEGADA",               ALSO, dropFlag("ARANA_PEGADA")},
        });
    if (loss.isAfraid) room.goOn({{"LIBERA_EXPRESION", ALSO, freeFace()}});
    // Taking the bait gave him both VELA and PEGAMENTO. As the bait is shown again, they have to
    // go, or he would hold them while they still lie there.
    room.goOn({
        {"PIERDE_VELA",          ALSO, lose("VELA")},
        {"PIERDE_PEGAMENTO",     ALSO, lose("PEGAMENTO")},
        {"MUESTRA_OBJETO_ARANA", ALSO, show("OBJETO_ARANA")},
    });
    // The umbrella leaves the inventory when it is opened, and USO_PARAGUAS stays up until here.
    // If it stayed up longer, the next fall of the first spider would count as shielded without an
    // umbrella, and the trampoline could not be laid down.
    if (bigOneCame)
        room.goOn({
            {"DROP_USO_PARAGUAS", ALSO, dropFlag("USO_PARAGUAS")},
            {"GANA_PARAGUAS",     ALSO, gain("PARAGUAS")},
        });
    // He starts again at mcGuiaObjeto, the spot from which he takes the bait. The arrow was hidden
    // together with the bait and returns with it.
    room.goOn({
        {"A_CUARTO_ARANA",                     ALSO, enter("CUARTO_ARANA", FRONT, "mcGuiaObjeto")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_ARANA", ALSO, show("FLECHA_ARRIBA_CUARTO_ARANA")},
    });
    // A visit shows one thread at most, mcTeleArana1 in the first flow with a strike of the big
    // one and mcTeleArana2 in the later ones, so hiding the one named in the loss is enough.
    if (bigOneCame) room.goOn({{"OCULTA_TELE", ALSO, hideClip(loss.thread)}});
    // Tied to the screen by name, because the task standing before it differs from loss to loss.
    room.goOn({{"REACTIVA_SONIDO", "SCREEN_PERDISTE", resumeMusic()}});
}

}  // namespace

// The order of the calls matters: onClick, onDrop and onUse belong to the thing or scenery named
// last before them, and endsLost belongs to the last flow.
void SF_CuartoAranaTasks() {
    Room room("CUARTO_ARANA");
    room.scene().MultiCharacterSort = true;
    // VELA and PEGAMENTO are not in the kit, because the bait in this room gives them.
    room.startKit({
        {NOP,                    START, nop()},
        {"GANA_TRAMPOLIN",       THEN,  gain("TRAMPOLIN")},
        {"GANA_PARAGUAS",        ALSO,  gain("PARAGUAS")},
        {"GANA_BOLA_BOLICHE",    ALSO,  gain("BOLA_BOLICHE")},
        {"GANA_BALDE_PEGAMENTO", ALSO,  gain("BALDE_PEGAMENTO")},
        {"DELAY_INTRO",          ALSO,  queueIntro("CUARTO_ARANA")},
    });

    room.sequences();
    // DERROTO_ARANA parts two ways in. While it is missing, NOP is called and the big spider is
    // fetched, placed and hidden, ready for the first strike. Once it is set, only A_CUARTO_ARANA2
    // is called and she stays away. NOP is CALLED so that the first way does not run on into the
    // second.
    room.flow("DELAY_CUARTO_ARANA_INTRO", {
        {"DECIDE_DERROTO_ARANA",            START,  when("DONTHAVE@DERROTO_ARANA", NOP).otherwise("A_CUARTO_ARANA2")},
        {"A_CUARTO_ARANA2",                 CALLED, enter("CUARTO_ARANA", FRONT, "mcFlechaArriba.mcTarget")},
        {NOP,                               CALLED, nop()},
        {"A_CUARTO_ARANA",                  THEN,   enter("CUARTO_ARANA", FRONT, "mcFlechaArriba.mcTarget")},
        {"REUBICA_ARANA",                   ALSO,   bringToScene("mcArana", "CUARTO_ARANA")},
        {"MUEVE_ARANA_CUARTO_ARANA_ARANA1", ALSO,   place(big, "mcGuiaArana1")},
        {"OCULTA_ARANA_CUARTO_ARANA",       ALSO,   hide(big)},
    });

    // The first one has landed: on glue, or on its feet.
    room.flow("DELAY_CUARTO_ARANA_PIERDE_ARANA1", {
        {"ARANA1_GPLAY_ARANA1_PEGADA",    START,  play("ARANA1", "Arana1Pegada")},
        {"DECIDE_DEJO_PEGAMENTO_SUELO",   THEN,   when("HAVE@DEJO_PEGAMENTO_SUELO", "DUMMY_2").otherwise("DUMMY_3")},
        {"DUMMY_2",                       CALLED, nop()},
        {"ARANA1_GPLAY_ARANA1_PEGADA2",   THEN,   play("ARANA1", "Arana1Pegada2")},
        {"ORIENTA_RIGHT",                 THEN,   turn(RIGHT)},
        {"ARANA1_GPLAY_ARANA1_PEGADA3",   ALSO,   play("ARANA1", "Arana1Pegada3")},
        {"ARANA1_GPLAY_ARANA1_PEGADA3_2", THEN,   play("ARANA1", "Arana1Pegada3")},
        {"ARANA1_GSTOP_ARANA1_TRISTE",    THEN,   stopAt("ARANA1", "Arana1Triste").hold(5)},
        {"ADD_ARANA_PEGADA",              THEN,   setFlag("ARANA_PEGADA")},
        {"DELAY_ATACA_ARANA_2",           ALSO,   queue(sequences, "DELAY_CUARTO_ARANA_ATACA_ARANA_2")},

        {"DUMMY_3",                              CALLED, nop()},
        {"START_CARTOON_GOLPE",                  THEN,   sound("cartoon_golpe")},
        {"OCULTA_ARANA1",                        ALSO,   hide("ARANA1")},
        {"MUESTRA_TELE_ARANA1",                  ALSO,   showClip("mcTeleArana1")},
        {"MUESTRA_ARANA_CUARTO_ARANA",           ALSO,   show(big)},
        {"ORIENTA_LEFT",                         ALSO,   turn(LEFT, big)},
        {"ORIENTA_RIGHT_2",                      ALSO,   turn(RIGHT).hold(10)},
        {"OCULTA_CURRENT_CHARACTER",             THEN,   hide(hero)},
        {"ARANA_CUARTO_ARANA_GPLAY_ATACA_ARANA", ALSO,   play(big, "AtacaArana").hold(25)},
    });
    // Belongs to the branch of DUMMY_3, the one without glue, because that stands last in the
    // flow. With glue, the other branch raises ARANA_PEGADA, queues the second spider and stops
    // there, as DUMMY_3 runs only when it is called.
    endsLost(room, {.screen = "Arana", .thread = "mcTeleArana1"});

    // The first one comes down. Only an umbrella helps.
    room.flow("DELAY_CUARTO_ARANA_FREE_ARANA_1", {
        {NOP,                        START,                   nop()},
        {"MOUSE_DISABLED",           THEN,                    lockInput().with(&Task::EnabledInventoryItems, "PARAGUAS")},
        {"ADD_UTILIZAR_PARAGUAS",    ALSO,                    setFlag("UTILIZAR_PARAGUAS").hold(40)},
        {"ARANA1_ALWAYS_FORWARD",    ALSO,                    keepInFront("ARANA1")},
        {"ARANA1_GSTOP_AMENAZA",     ALSO,                    stopAt("ARANA1", "Amenaza")},
        {"START_VOZ_ARANA",          ALSO,                    sound("voz_arana")},
        {"MOUSE_DISABLED_2",         "ADD_UTILIZAR_PARAGUAS", lockInput()},
        {"DROP_UTILIZAR_PARAGUAS",   ALSO,                    dropFlag("UTILIZAR_PARAGUAS")},
        {"ARANA1_GPLAY_BAJA_ARANA1", ALSO,                    play("ARANA1", "BajaArana1")},
        {"ARANA1_ALWAYS_FORWARD_2",  THEN,                    keepInFront("ARANA1", false)},
        {"DECIDE_USO_PARAGUAS",      ALSO,                    when("HAVE@USO_PARAGUAS", "DUMMY_3").otherwise("DUMMY_2")},
        {"DUMMY_3",                  CALLED,                  nop()},
        {"DELAY_PIERDE_ARANA1",      THEN,                    queue(sequences, "DELAY_CUARTO_ARANA_PIERDE_ARANA1")},

        {"DUMMY_2",                   CALLED, nop()},
        {"OCULTA_CURRENT_CHARACTER",  THEN,   hide(hero)},
        {"ARANA1_GPLAY_ATACA_ARANA1", ALSO,   play("ARANA1", "AtacaArana1").hold(25)},
    });
    // Reached when USO_PARAGUAS is missing after the fall; the umbrella is then still in the
    // inventory, so nothing is given back. He could have opened it while ADD_UTILIZAR_PARAGUAS
    // held for 40. MOUSE_DISABLED_2 waits for that task by name, since others stand between them,
    // and then input is locked and the flag dropped before she falls. A click during the fall
    // therefore comes too late.
    endsLost(room, {.screen = "Arana"});

    // The second one bounces off the trampoline. When it has landed, the whistle counts for a moment; else the third comes.
    room.flow("DELAY_CUARTO_ARANA_FREE_ARANA_2", {
        {"ARANA2_GPLAY_BAJA_ARANA2",              START, play("ARANA2", "BajaArana2")},
        {"ARANA2_GPLAY_VUELA_ARANA2",             THEN,  play("ARANA2", "VuelaArana2")},
        {"ORIENTA_RIGHT",                         THEN,  turn(RIGHT)},
        {"DROP_ARANA_PEGADA_2",                   ALSO,  dropFlag("ARANA_PEGADA")},
        {"ADD_UTILIZAR_SILBATO",                  ALSO,  setFlag("UTILIZAR_SILBATO").hold(30)},
        {"DUMMY_2",                               THEN,  nop()},
        {"DROP_UTILIZAR_SILBATO",                 THEN,  dropFlag("UTILIZAR_SILBATO")},
        {"START_CARTOON_SORPRENDE",               ALSO,  sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                    ALSO,  lockFace("Asustado")},
        {"OCULTA_ARANA2",                         ALSO,  hide("ARANA2")},
        {"MUESTRA_TELE_ARANA2",                   ALSO,  showClip("mcTeleArana2")},
        {"MUESTRA_ARANA_CUARTO_ARANA",            ALSO,  show(big)},
        {"MUEVE_ARANA_CUARTO_ARANA_ARANA_GOLPE",  ALSO,  place(big, "mcGuiaAranaGolpe")},
        {"ORIENTA_LEFT",                          ALSO,  turn(LEFT, big).hold(5)},
        {"CAMINAR",                               THEN,  walkTo("mcGuiaAtacaArana3", LEFT, "mcArana").hold(10)},
        {"OCULTA_CURRENT_CHARACTER",              THEN,  hide(hero)},
        {"ARANA_CUARTO_ARANA_GPLAY_ATACA_ARANA3", ALSO,  play(big, "AtacaArana3").hold(25)},
    });
    // Reached when the whistle has not ended this flow during the hold of 30 on
    // ADD_UTILIZAR_SILBATO. After that the flag falls, and the scared face, the thread and the
    // walk of the big one follow. This is the only flow that locks his face, hence isAfraid.
    endsLost(room, {.screen = "Arana2", .thread = "mcTeleArana2", .hasBothDown = true, .isAfraid = true});

    // The second one comes down, onto a trampoline or onto the floor.
    room.flow("DELAY_CUARTO_ARANA_ATACA_ARANA_2", {
        {NOP,                            START,  nop()},
        {"MOUSE_DISABLED",               THEN,   lockInput().with(&Task::InventoryBlocked, false)},
        {"ORIENTA_LEFT",                 ALSO,   turn(LEFT)},
        {"DECIDE_DEJO_TRAMPOLIN_SUELO",  ALSO,   when("HAVE@DEJO_TRAMPOLIN_SUELO", "DUMMY_2").otherwise("DUMMY_3")},
        {"DUMMY_2",                      CALLED, nop()},
        {"FREE_FLOW_START_FREE_ARANA_2", THEN,   startBeside(sequences, "DELAY_CUARTO_ARANA_FREE_ARANA_2")},

        {"DUMMY_3",                               CALLED, nop()},
        {"ARANA2_GPLAY_BAJA_ARANA2",              THEN,   play("ARANA2", "BajaArana2")},
        {"START_CARTOON_GOLPE",                   THEN,   sound("cartoon_golpe")},
        {"OCULTA_ARANA2",                         ALSO,   hide("ARANA2")},
        {"MUESTRA_TELE_ARANA2",                   ALSO,   showClip("mcTeleArana2")},
        {"MUESTRA_ARANA_CUARTO_ARANA",            ALSO,   show(big)},
        {"MUEVE_ARANA_CUARTO_ARANA_ARANA2",       ALSO,   place(big, "mcGuiaArana2")},
        {"ORIENTA_RIGHT",                         ALSO,   turn(RIGHT, big).hold(10)},
        {"OCULTA_CURRENT_CHARACTER",              THEN,   hide(hero)},
        {"ARANA_CUARTO_ARANA_GPLAY_ATACA_ARANA2", ALSO,   play(big, "AtacaArana2").hold(25)},
    });
    // Only the branch without a trampoline ends here; the other starts FREE_ARANA_2 and is done.
    // At its beginning this flow locks the input but sets InventoryBlocked to false, so that the
    // whistle can be reached in the flow that follows.
    endsLost(room, {.screen = "Arana2", .thread = "mcTeleArana2", .hasBothDown = true});

    room.ground();
    room.hero();
    room.person(big, "mcArana");

    room.thing("TRAMPOLIN_ESC", "mcTrampolinEsc");
    // The reverse of laying it down: item, picture and flag change together. The second spider's
    // flow looks only at DEJO_TRAMPOLIN_SUELO, so if the flag stayed up she would bounce off a
    // trampoline that is no longer there.
    room.onClick({
        {"CAMINAR_TARGET",            START, walkToClicked(BACK)},
        {"ESTIRA_MANO_ESPALDA",       THEN,  stopAt(hero, "EstiraManoEspalda")},
        {"OCULTA_TRAMPOLIN_ESC",      THEN,  hide("TRAMPOLIN_ESC")},
        {"GANA_TRAMPOLIN",            ALSO,  gain("TRAMPOLIN")},
        {"DROP_DEJO_TRAMPOLIN_SUELO", ALSO,  dropFlag("DEJO_TRAMPOLIN_SUELO")},
        {"CHAR_BACK",                 ALSO,  turn(BACK)},
    });

    // Scenery and not a thing, because the glue, unlike the trampoline, cannot be picked up again
    // once it is poured.
    room.scenery("PEGAMENTO_ESC", "mcPegamentoEsc");
    room.scenery("ARANA1", "mcArana1");
    room.scenery("ARANA2", "mcArana2");

    room.thing("OBJETO_ARANA", "mcObjetoArana");
    // The bait and the arrow vanish in the same step in which the first spider's flow starts. The
    // bait comes back only through endsLost, while the arrow also comes back with the victory.
    room.onClick({
        {"CAMINAR_OBJETO",                    START, walkTo("mcGuiaObjeto", RIGHT)},
        {"SHOW_MAP_CUARTO_ARANA",             THEN,  markOnMap("CUARTO_ARANA")},
        {"CHAR_GSTOP_AGACHA_PERFIL",          ALSO,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"GANA_VELA",                         THEN,  gain("VELA")},
        {"GANA_PEGAMENTO",                    ALSO,  gain("PEGAMENTO")},
        {"OCULTA_OBJETO_ARANA",               ALSO,  hide("OBJETO_ARANA")},
        {"OCULTA_FLECHA_ARRIBA_CUARTO_ARANA", ALSO,  hide("FLECHA_ARRIBA_CUARTO_ARANA")},
        {"ORIENTA_RIGHT",                     ALSO,  turn(RIGHT)},
        {"FREE_FLOW_START_FREE_ARANA_1",      THEN,  startBeside(sequences, "DELAY_CUARTO_ARANA_FREE_ARANA_1")},
    });

    room.scenery("AUX_PEGAMENTO_ARANA", "mcAuxPegamentoArana");
    // The puddle appears when he has finished pouring, and the flag goes up last. Nothing in this
    // room drops DEJO_PEGAMENTO_SUELO or returns the bucket, so one pouring serves for all later
    // tries.
    room.onDrop("BALDE_PEGAMENTO", {
        {"CAMINAR_OBJETO",               START, walkTo("mcGuiaObjeto", RIGHT)},
        {"PIERDE_BALDE_PEGAMENTO",       THEN,  lose("BALDE_PEGAMENTO")},
        {"CHAR_GPLAY_HECHA_PEGAMENTO",   ALSO,  play(hero, "HechaPegamento")},
        {"MUESTRA_PEGAMENTO_ESC",        THEN,  show("PEGAMENTO_ESC")},
        {"OCULTA_EQUIS_ARANA_PEGAMENTO", ALSO,  hideClip("mcEquisArana_Pegamento")},
        {"CHAR_GSTOP_HECHA_PEGAMENTO2",  ALSO,  stopAt(hero, "HechaPegamento2").hold(7)},
        {"ORIENTA_RIGHT",                THEN,  turn(RIGHT)},
        {"ADD_DEJO_PEGAMENTO_SUELO",     ALSO,  setFlag("DEJO_PEGAMENTO_SUELO")},
    });

    room.scenery("AUX_TRAMPOLIN_ARANA", "mcAuxTrampolinArana");
    // Refused while USO_PARAGUAS is set, that is, from the opening of the umbrella until a loss.
    // The second spider's flow leaves the inventory open, so without this test he could still push
    // the trampoline under her at the last moment. TRAMPOLIN_ESC is hidden when he walks to it and
    // serves only as a position until then.
    room.onDrop("TRAMPOLIN", {
        {"DECIDE_UTILIZAR_PARAGUAS", START,  when("HAVE@USO_PARAGUAS", NADA).otherwise(NOP)},
        {NOP,                        CALLED, nop()},
        {"CAMINAR_TRAMPOLIN_ESC",    THEN,   walkToItem("TRAMPOLIN_ESC", BACK)},
        {"PIERDE_TRAMPOLIN",         THEN,   lose("TRAMPOLIN")},
        {"ESTIRA_MANO_ESPALDA",      ALSO,   stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"MUESTRA_TRAMPOLIN_ESC",    THEN,   show("TRAMPOLIN_ESC")},
        {"START_TRAMPOLIN",          ALSO,   sound("trampolin")},
        {"CHAR_BACK",                ALSO,   turn(BACK)},
        {"ADD_DEJO_TRAMPOLIN_SUELO", ALSO,   setFlag("DEJO_TRAMPOLIN_SUELO")},
    });

    // It calls the winner, here and in the theatre.
    room.thing("SILBATO", "mcSIlbato", "arana.silbato");
    room.onClick();
    // Here it needs two flags, UTILIZAR_SILBATO for the moment and GANADOR_PREPARADO for the
    // winner. With only the second, MSJ_PANEL_3 tells him that it is the wrong time; without it,
    // MSJ_PANEL_2 comes at any time. On success the first step ends FREE_ARANA_2, or that flow
    // would go on to the third spider, and his whistling waits for this step by name. In
    // CUARTO_GALLINA it needs UTILIZAR_PEGAMENTO and ENTREGO_PEGAMENTO, else nothing happens.
    room.onUse({
        {"DECIDE_CUARTO_ARANA",     START_INV, when("IN_SCENE@CUARTO_ARANA", "DECIDE_UTILIZAR_SILBATO").when("IN_SCENE@CUARTO_GALLINA", "DECIDE_UTILIZAR_PEGAMENTO").otherwise(NADA)},
        {"DECIDE_UTILIZAR_SILBATO", CALLED,    when("HAVE@UTILIZAR_SILBATO;HAVE@GANADOR_PREPARADO", NOP).when("DONTHAVE@UTILIZAR_SILBATO;HAVE@GANADOR_PREPARADO", "MSJ_PANEL_3").otherwise("MSJ_PANEL_2")},
        {"MSJ_PANEL_2",             CALLED,    remark("arana.nadie_contesta").margin(20)},
        {"MSJ_PANEL_3",             CALLED,    remark("arana.cuando_aterriza").margin(20)},

        {NOP,                                  CALLED,                       nop()},
        {"FREE_FLOW_END_FREE_ARANA_2",         THEN,                         endBeside(sequences, "DELAY_CUARTO_ARANA_FREE_ARANA_2")},
        {"DROP_UTILIZAR_SILBATO",              ALSO,                         dropFlag("UTILIZAR_SILBATO")},
        {"CHAR_GPLAY_UTILIZA_SILBATO",         "FREE_FLOW_END_FREE_ARANA_2", play(hero, "UtilizaSilbato")},
        {"ORIENTA_RIGHT",                      THEN,                         turn(RIGHT)},
        {"ARANA2_GPLAY_CAE_BOLA_BOLICHE",      ALSO,                         play("ARANA2", "CaeBolaBoliche").hold(40)},
        {"MOUSE_ENABLED",                      THEN,                         freeInput()},
        {"ADD_DERROTO_ARANA",                  ALSO,                         setFlag("DERROTO_ARANA")},
        {"SHOW_X_CUARTO_ARANA",                ALSO,                         crossOnMap("CUARTO_ARANA")},
        {"OCULTA_EQUIS_ARANA_TRAMPOLIN",       ALSO,                         hideClip("mcEquisArana_Trampolin")},
        {"DUMMY_3",                            ALSO,                         nop()},
        {"START_LASER_DESVANECE2",             THEN,                         sound("laser_desvanece2")},
        {"APAGA_ARANA1",                       ALSO,                         fadeOut("ARANA1", 20)},
        {"APAGA_ARANA2",                       ALSO,                         fadeOut("ARANA2", 20)},
        {"APAGA_TELE_ARANA1",                  ALSO,                         fadeClip("mcTeleArana1")},
        {"APAGA_TELE_ARANA2",                  ALSO,                         fadeClip("mcTeleArana2")},
        {"APAGA_PEGAMENTO_ESC",                ALSO,                         fadeOut("PEGAMENTO_ESC", 20).hold(10)},
        {"OCULTA_ARANA1",                      THEN,                         hide("ARANA1")},
        {"OCULTA_ARANA2",                      ALSO,                         hide("ARANA2")},
        {"OCULTA_TELE_ARANA2",                 ALSO,                         hideClip("mcTeleArana2")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_ARANA", ALSO,                         show("FLECHA_ARRIBA_CUARTO_ARANA")},
        {"OCULTA_PEGAMENTO_ESC",               ALSO,                         hide("PEGAMENTO_ESC").hold(10)},
        {"DELAY_GANA_ARANA",                   THEN,                         queue("DELAY_CUARTO_DESPUES_ARANA", "DELAY_CUARTO_DESPUES_ARANA_GANA_ARANA")},

        {"DECIDE_UTILIZAR_PEGAMENTO",         CALLED, when("HAVE@UTILIZAR_PEGAMENTO;HAVE@ENTREGO_PEGAMENTO", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                           CALLED, launch()},
        {"MOUSE_DISABLED",                    THEN,   lockInput()},
        {"START_SILBATO",                     ALSO,   sound("silbato")},
        {"GALLINA_ESC_GPLAY_HECHA_PEGAMENTO", ALSO,   play("GALLINA_ESC", "HechaPegamento")},
        {"ADD_USO_PEGAMENTO",                 ALSO,   setFlag("USO_PEGAMENTO")},
        {"SHOW_X_CUARTO_GALLINA",             ALSO,   crossOnMap("CUARTO_GALLINA")},
    });

    room.linkButton("BOTON_ARANA", "mcBotonArana")->AlwaysForward = true;
    room.exit(BACK, "CUARTO_CABRA");

    // Clips such as mcGuiaArana1 only lend their position to place, walkTo and enter and must not
    // be seen. Trampoline, glue, threads and icon stay hidden until a step above shows them.
    room.hideClips({"mcTrampolinEsc", "mcPegamentoEsc", "mcGuiaObjeto", "mcGuiaPegamento", "mcGuiaArana2", "mcGuiaArana1", "mcGuiaAranaGolpe", "mcGuiaAtacaArana3", "mcTeleArana2", "mcTeleArana1", "mcIconArana"});
    // The spiders come before glue and trampoline, so that ARANA1 is seen on the puddle she sticks
    // to and ARANA2 on the trampoline she lands on.
    room.frontToBack("RULE_ARANA2", {"ARANA2", "ARANA1", "OBJETO_ARANA", "PEGAMENTO_ESC", "TRAMPOLIN_ESC", "FLECHA_ARRIBA_CUARTO_ARANA"});
}
