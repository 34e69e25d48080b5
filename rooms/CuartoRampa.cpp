/*
 * Sets up a puzzle whose state lives in flags. The ramp (DEJO_RAMPA) and the rain (HUECO_LLUVIA)
 * have to be arranged from the ground, the magnet (COLOCO_IMAN) from above, once the balloon has
 * set ESTA_ARRIBA. A click on the bicycle then reads those three flags and plays either the rescue
 * or one of three falls. A fall, or a grab at the boy himself, queues a flow built by lost(),
 * which hands the items back and clears the flags for another try.
 */
#include "roomkit/Room.h"

// A roof with a big ramp, and Carlitos on his bicycle at its upper end. He gets down well with a small ramp
// to jump from, without the metal ball on the way, and with water to fall into. Behind a wall lies dynamite.

namespace {

void magnetAndCostume(Room& room) {
    // Works only from above; from the ground it ends at the remark and the magnet is kept. The
    // ball inside the big ramp is hidden just as the post plays ImanAtrae, so that it is not seen
    // in both places. COLOCO_IMAN is set after that clip, and lost() uses it to know whether the
    // magnet must be handed back.
    room.flow("DELAY_CUARTO_RAMPA_PONE_IMAN", {
        {"DECIDE_ESTA_ARRIBA",           START,  when("HAVE@ESTA_ARRIBA", NOP).otherwise("MSJ_PANEL")},
        {NOP,                            CALLED, nop()},
        {"PIERDE_IMAN",                  THEN,   lose("IMAN")},
        {"POSTE_BOLA_GSTOP_COLOCA_IMAN", ALSO,   stopAt("POSTE_BOLA", "ColocaIman").hold(10)},
        {"OCULTA_BOLA_METAL",            THEN,   hideClip("mcRampaGrande.mcGraph.mcBolaMetal")},
        {"POSTE_BOLA_GPLAY_IMAN_ATRAE",  ALSO,   play("POSTE_BOLA", "ImanAtrae")},
        {"ADD_COLOCO_IMAN",              THEN,   setFlag("COLOCO_IMAN")},
        {"MSJ_PANEL",                    CALLED, remark("rampa.iman_muy_alto")},
    });
    // The axe is used up, and the costume stays the same item with a new picture and caption.
    // TRAJE_COMPLETO is what the rain dance asks for. lost() does not touch it, so the costume
    // stays complete after a failed ride.
    room.flow("DELAY_CUARTO_RAMPA_COMBINA_TRAJE_HACHA", {
        {NOP,                          START, nop()},
        {"PIERDE_HACHA",               THEN,  lose("HACHA")},
        {"TRAJE_INDIO_TRAJE_COMPLETO", ALSO,  picture("TRAJE_INDIO", "TrajeCompleto")},
        {"CAMBIA_INFO_TRAJE_INDIO",    ALSO,  caption("TRAJE_INDIO", "rampa.traje_completo")},
        {"ADD_TRAJE_COMPLETO",         ALSO,  setFlag("TRAJE_COMPLETO")},
    });
}

// All is as it was before he went up, but for the weather.
void lost(Room& room, std::string_view flow, std::string_view gameOverLabel) {
    // The balloon is handed back without a test, since both ways of losing start from above, where
    // it has already been spent. Ramp and magnet are tested first, or he would gain one he still
    // carries. With the magnet placed but no ramp, say, he gets IMAN and COLOCO_IMAN is dropped,
    // while RAMPA is left alone. The magnet's test is tied to REINICIA_JUEGO by name, so it runs
    // whatever the ramp's test decides. HIZO_HUECO and HUECO_LLUVIA stay set, which is why grenade
    // and costume are not returned.
    room.flow(flow, {
        {NOP,                                     START,             nop()},
        {"REINICIA_JUEGO",                        THEN,              nop()},
        {"SCREEN_PERDISTE",                       THEN,              gameOver(gameOverLabel)},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_RAMPA", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_RAMPA")},
        {"MUESTRA_CURRENT_CHARACTER",             ALSO,              show(hero)},
        {"RAMPA_GRANDE_GSTOP_NORMAL",             ALSO,              stopAt("RAMPA_GRANDE", "Normal")},
        {"MUESTRA_AUX_BICICLETA_NINO",            ALSO,              show("AUX_BICICLETA_NINO")},
        {"A_CUARTO_RAMPA",                        ALSO,              enter("CUARTO_RAMPA", FRONT, "mcGuiaStart")},
        {"GANA_GLOBO",                            ALSO,              gain("GLOBO")},
        {"MOUSE_ENABLED",                         ALSO,              freeInput()},
        {"DROP_ESTA_ARRIBA",                      ALSO,              dropFlag("ESTA_ARRIBA")},
        {"DECIDE_DEJO_RAMPA",                     ALSO,              when("HAVE@DEJO_RAMPA", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                               CALLED,            nop()},
        {"GANA_RAMPA",                            THEN,              gain("RAMPA")},
        {"OCULTA_RAMPA_ESC",                      ALSO,              hide("RAMPA_ESC")},
        {"DROP_DEJO_RAMPA",                       ALSO,              dropFlag("DEJO_RAMPA")},
        {"DECIDE_COLOCO_IMAN",                    "REINICIA_JUEGO",  when("HAVE@COLOCO_IMAN", "DUMMY_3").otherwise(NADA)},
        {"DUMMY_3",                               CALLED,            nop()},
        {"GANA_IMAN",                             THEN,              gain("IMAN")},
        {"POSTE_BOLA_GSTOP_NORMAL",               ALSO,              stopAt("POSTE_BOLA", "Normal")},
        {"DROP_COLOCO_IMAN",                      ALSO,              dropFlag("COLOCO_IMAN")},
        {"MUESTRA_BOLA_METAL",                    ALSO,              showClip("mcRampaGrande.mcGraph.mcBolaMetal")},
        {"REACTIVA_SONIDO",                       "SCREEN_PERDISTE", resumeMusic()},
    });
}

// Gives the click to whichever item was declared last, so it must be called right after the
// bicycle's thing().
void ride(Room& room) {
    // The tests go in the order of the ride, and the first that fits decides. Without the small
    // ramp it is DUMMY_3, even if the magnet is missing too; with the ramp but no magnet, DUMMY_2;
    // with both but no rain, DUMMY_4, which plays PierdeBicicleta3 and then GolpePiso. With all
    // three, DUMMY_5 plays the same PierdeBicicleta3 but goes on to CaeAgua. The three falls end
    // in the same reset flow. The rescue frees the input itself, as it does not pass through
    // lost(), and its fading wall uncovers the dynamite.
    room.onClick({
        {"DECIDE_ESTA_ARRIBA", START,  when("HAVE@ESTA_ARRIBA", NOP).otherwise("MSJ_PANEL")},
        {NOP,                  CALLED, nop()},
        {"DECIDE_DEJO_RAMPA",  THEN,   when("DONTHAVE@DEJO_RAMPA", "DUMMY_3").when("DONTHAVE@COLOCO_IMAN", "DUMMY_2").when("DONTHAVE@HUECO_LLUVIA", "DUMMY_4").otherwise("DUMMY_5")},

        // Saved
        {"DUMMY_5",                                CALLED, nop()},
        {"RAMPA_GRANDE_GPLAY_PIERDE_BICICLETA3_2", THEN,   play("RAMPA_GRANDE", "PierdeBicicleta3")},
        {"RAMPA_GRANDE_GPLAY_CAE_AGUA",            THEN,   play("RAMPA_GRANDE", "CaeAgua")},
        {"RAMPA_GRANDE_GSTOP_NINO_SOLO",           THEN,   stopAt("RAMPA_GRANDE", "NinoSolo")},
        {"MUESTRA_CURRENT_CHARACTER",              ALSO,   show(hero)},
        {"MUEVE_CURRENT_CHARACTER_SALE_AGUA",      ALSO,   place(hero, "mcGuiaSaleAgua")},
        {"ORIENTA_LEFT",                           ALSO,   turn(LEFT).hold(7)},
        {"START_LASER_DESVANECE2",                 THEN,   sound("laser_desvanece2")},
        {"ENABLE_EVENTS_DINAMITA",                 ALSO,   enable("DINAMITA")},
        {"APAGA_PARED_RAMPA",                      ALSO,   fadeOut("PARED_RAMPA", 20)},
        {"OCULTA_PARED_RAMPA",                     THEN,   hide("PARED_RAMPA").hold(7)},
        {"CHAR_GSTOP_ESTIRA_MANO_PERFIL",          THEN,   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"RAMPA_GRANDE_GSTOP_RAMPA_NORMAL",        THEN,   stopAt("RAMPA_GRANDE", "RampaNormal")},
        {"GANA_NINO_INV",                          ALSO,   gain("NINO_INV")},
        {"ORIENTA_LEFT_2",                         ALSO,   turn(LEFT)},
        {"ADD_GANO_RAMPA_NINO",                    ALSO,   setFlag("GANO_RAMPA_NINO")},
        {"MOUSE_ENABLED",                          ALSO,   freeInput()},
        {"OCULTA_BICICLETA",                       ALSO,   hide("BICICLETA")},
        {"OCULTA_NINO",                            ALSO,   hide("NINO")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_RAMPA",  ALSO,   show("FLECHA_IZQUIERDA_CUARTO_RAMPA")},
        {"COMENTA_CARLITOS",                       ALSO,   remark("rampa.a_salvo")},

        // No water, a ball on the way, nothing to jump from
        {"DUMMY_4",                              CALLED, nop()},
        {"RAMPA_GRANDE_GPLAY_PIERDE_BICICLETA3", THEN,   play("RAMPA_GRANDE", "PierdeBicicleta3")},
        {"RAMPA_GRANDE_GPLAY_GOLPE_PISO",        THEN,   play("RAMPA_GRANDE", "GolpePiso").hold(30)},
        {"DELAY_PIERDE_BICICLETA_3",             THEN,   queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_PIERDE_BICICLETA")},
        {"DUMMY_2",                              CALLED, nop()},
        {"RAMPA_GRANDE_GPLAY_PIERDE_BICICLETA2", THEN,   play("RAMPA_GRANDE", "PierdeBicicleta2").hold(30)},
        {"DELAY_PIERDE_BICICLETA",               THEN,   queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_PIERDE_BICICLETA")},
        {"DUMMY_3",                              CALLED, nop()},
        {"RAMPA_GRANDE_GPLAY_PIERDE_BICICLETA1", THEN,   play("RAMPA_GRANDE", "PierdeBicicleta1").hold(30)},
        {"DELAY_PIERDE_BICICLETA_2",             THEN,   queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_PIERDE_BICICLETA")},

        {"MSJ_PANEL", CALLED, remark("rampa.muy_alto")},
    });
}

// From up on the ramp, where his own clip is hidden
Deed remarkFromAbove(std::string_view text) {
    // Used for what he refuses to do while up there: dancing, throwing the grenade and setting
    // down the small ramp. The "too high" remarks are spoken from the ground and use remark()
    // directly.
    return remark(text).with(&Task::MovieName, "mcGuiaPanelTobal").with(&Task::PanelKind, "A");
}

}  // namespace

void SF_CuartoRampaTasks() {
    Room room("CUARTO_RAMPA");
    room.startKit({
        {NOP,                START, nop()},
        {"GANA_TRAJE_INDIO", THEN,  gain("TRAJE_INDIO")},
        {"GANA_IMAN",        ALSO,  gain("IMAN")},
        {"GANA_GRANADA",     ALSO,  gain("GRANADA")},
        {"GANA_HACHA",       ALSO,  gain("HACHA")},
        {"GANA_GLOBO",       ALSO,  gain("GLOBO")},
        {"GANA_RAMPA",       ALSO,  gain("RAMPA")},
    });
    room.sequences();
    magnetAndCostume(room);
    // The two flows reset the room alike and differ only in the game-over label. The first is
    // queued when he grabs the boy, the second when the ride on the bicycle fails.
    lost(room, "DELAY_CUARTO_RAMPA_PIERDE_BEBE", "Rampa");
    lost(room, "DELAY_CUARTO_RAMPA_PIERDE_BICICLETA", "Rampa2");
    // The semicolon joins two conditions that must both hold. A click over mcTerreno2 does nothing
    // until GANO_RAMPA_NINO is set; after that, or anywhere else on the ground, he walks to the
    // mouse.
    room.ground({
        {"DECIDE_TERRENO_RAMPA", START,  when("DONTHAVE@GANO_RAMPA_NINO;MOUSE_OVER_MOVIE@mcTerreno2", NADA).otherwise("CAMINAR")},
        {"CAMINAR",              CALLED, Deed(WALK, MOUSE)},
    });
    room.hero();

    room.scenery("PARED_RAMPA", "mcParedRampa");
    room.scenery("NUBE", "mcNube");

    room.thing("GLOBO", "mcGlobo", "cosas.globo");
    room.onClick();
    // In another room the balloon is just picked up for dragging. Here it lifts him: his own clip
    // is hidden while the ramp's SubeTobal plays, and ESTA_ARRIBA is set only when that clip is
    // done. The left arrow is hidden so that he can't leave from up there. What this flow hides,
    // locks or takes away, lost() has to show, free or give back, so a new row here probably needs
    // its counterpart there.
    room.onUse({
        {"DECIDE_CUARTO_RAMPA",                  START_INV, when("IN_SCENE@CUARTO_RAMPA", NOP).otherwise("DELIVER")},
        {NOP,                                    CALLED,    nop()},
        {"CAMINAR_UTILIZA_GLOBO",                THEN,      walkTo("mcGuiaUtilizaGlobo", LEFT)},
        {"PIERDE_GLOBO",                         THEN,      lose("GLOBO")},
        {"OCULTA_CURRENT_CHARACTER",             ALSO,      hide(hero)},
        {"RAMPA_GRANDE_GPLAY_SUBE_TOBAL",        ALSO,      play("RAMPA_GRANDE", "SubeTobal")},
        {"MOUSE_DISABLED",                       THEN,      Deed(INPUT_LOCK, DISABLED).with(&Task::WalkBlocked, true)},
        {"OCULTA_AUX_BICICLETA_NINO",            ALSO,      hide("AUX_BICICLETA_NINO")},
        {"ADD_ESTA_ARRIBA",                      ALSO,      setFlag("ESTA_ARRIBA")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_RAMPA", ALSO,      hide("FLECHA_IZQUIERDA_CUARTO_RAMPA")},
        {"DELIVER",                              CALLED,    Deed(START_DRAG)},
    });

    room.thing("GRANADA", "mcGranada", "rampa.granada");
    room.onClick();

    // Present from the start but hidden. The drop on AUX_RAMPA shows it, and lost() hides it
    // again.
    room.scenery("RAMPA_ESC", "mcRampaEsc");
    room.scenery("POSTE_BOLA", "mcPosteBola")->ItemTable = "RAMPA_GRANDE";
    // This one clip plays the climb, the ride, the falls and the rescue, so the hero's own clip
    // stays hidden until it is done.
    room.scenery("RAMPA_GRANDE", "mcRampaGrande");

    room.scenery("AUX_NUBE", "mcAuxNube");
    // The tests run from place to weather to costume. From above he refuses. Without HIZO_HUECO
    // the cloud is to blame, and without TRAJE_COMPLETO his empty hands are; in all three cases he
    // keeps the costume. With a hole in the cloud but no axe, for instance, he reaches
    // MSJ_PANEL_2. Only the dance uses the costume up, and HUECO_LLUVIA follows once the rain has
    // played.
    room.onDrop("TRAJE_INDIO", {
        {NOP,                      START,  nop()},
        {"DECIDE_ESTA_ARRIBA",     THEN,   when("HAVE@ESTA_ARRIBA", "MSJ_PANEL_3").otherwise("DECIDE_TRAJE_COMPLETO")},
        {"MSJ_PANEL_3",            CALLED, remarkFromAbove("rampa.bailar_abajo")},
        {"DECIDE_TRAJE_COMPLETO",  CALLED, when("DONTHAVE@HIZO_HUECO", "MSJ_PANEL").when("DONTHAVE@TRAJE_COMPLETO", "MSJ_PANEL_2").otherwise("DUMMY_2")},
        {"DUMMY_2",                CALLED, nop()},
        {"CAMINAR_DANZA_TOBAL",    THEN,   walkTo("mcGuiaDanzaTobal", RIGHT)},
        {"PIERDE_TRAJE_INDIO",     THEN,   lose("TRAJE_INDIO")},
        {"CHAR_GSTOP_DANZA_INDIO", ALSO,   stopAt(hero, "DanzaIndio").hold(10)},
        {"NUBE_GPLAY_LLUVIA",      THEN,   play("NUBE", "Lluvia").hold(10)},
        {"ORIENTA_RIGHT",          THEN,   turn(RIGHT)},
        {"ADD_HUECO_LLUVIA",       ALSO,   setFlag("HUECO_LLUVIA")},
        {"MSJ_PANEL_2",            CALLED, remark("rampa.manos_vacias").at(0, -20)},
        {"MSJ_PANEL",              CALLED, remark("rampa.nube_tacana").at(0, -20).margin(40)},
    });

    room.scenery("AUX_GRANADA", "mcAuxGranada");
    // The explosion only prepares the rain: HIZO_HUECO lets the dance go ahead, while the ride
    // itself looks at HUECO_LLUVIA. The flag is set after the cloud's clip, so a dance before that
    // still gets the remark about the cloud.
    room.onDrop("GRANADA", {
        {NOP,                          START,  nop()},
        {"DECIDE_ESTA_ARRIBA",         THEN,   when("HAVE@ESTA_ARRIBA", "MSJ_PANEL").otherwise("CAMINAR_LANZA_GRANADA")},
        {"MSJ_PANEL",                  CALLED, remarkFromAbove("rampa.pies_en_el_suelo")},
        {"CAMINAR_LANZA_GRANADA",      CALLED, walkTo("mcGuiaLanzaGranada", RIGHT)},
        {"PIERDE_GRANADA",             THEN,   lose("GRANADA")},
        {"CHAR_GPLAY_LANZA_GRANADA",   ALSO,   play(hero, "LanzaGranada").hold(7)},
        {"ORIENTA_RIGHT",              THEN,   turn(RIGHT)},
        {"OCULTA_XGRANADA",            ALSO,   hideClip("mcXGranada")},
        {"NUBE_GPLAY_EXPLOTA_GRANADA", ALSO,   play("NUBE", "ExplotaGranada")},
        {"ADD_HIZO_HUECO",             THEN,   setFlag("HIZO_HUECO")},
    });

    room.scenery("AUX_POSTE", "mcAuxPoste");
    // The post and the ball (AUX_BOLA_RAMPA, further down) are two targets for the same act. Both
    // queue one flow, which also holds the test for being up, so nothing is checked here.
    room.onDrop("IMAN", {{"DELAY_PONE_IMAN", START, queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_PONE_IMAN")}});

    // Hidden while he is up on the ramp and shown again by lost(). After the rescue it stays
    // hidden.
    room.scenery("AUX_BICICLETA_NINO", "mcAuxBicicletaNino");

    room.thing("BICICLETA", "mcBicicleta")->ItemTable = "RAMPA_GRANDE";
    ride(room);

    room.thing("NINO", "mcNino", "cosas.carlitos")->ItemTable = "RAMPA_GRANDE";
    // Grabbing the boy loses in both cases; only the clip differs. The double condition must come
    // first: with ESTA_ARRIBA tested alone before it, AgarraBebe2 would not be reached when the
    // small ramp is in place.
    room.onClick({
        {"DECIDE_ESTA_ARRIBA",              START,  when("HAVE@ESTA_ARRIBA;HAVE@DEJO_RAMPA", "DUMMY_3").when("HAVE@ESTA_ARRIBA", NOP).otherwise("MSJ_PANEL")},
        {"DUMMY_3",                         CALLED, nop()},
        {"RAMPA_GRANDE_GPLAY_AGARRA_BEBE2", THEN,   play("RAMPA_GRANDE", "AgarraBebe2").hold(30)},
        {"DELAY_PIERDE_BEBE",               THEN,   queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_PIERDE_BEBE")},
        {NOP,                               CALLED, nop()},
        {"RAMPA_GRANDE_GPLAY_AGARRA_BEBE",  THEN,   play("RAMPA_GRANDE", "AgarraBebe").hold(30)},
        {"DELAY_PIERDE_BEBE_2",             THEN,   queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_PIERDE_BEBE")},
        {"MSJ_PANEL",                       CALLED, remark("rampa.muy_alto")},
    });

    room.scenery("AUX_RAMPA", "mcAuxRampa");
    // He walks to RAMPA_ESC while it is still hidden, so its clip also marks the spot. The item
    // leaves his hands at the start of the pose, and the ramp appears after the hold, with the
    // sound of wood. DEJO_RAMPA is read by the ride, by the click on the boy and by lost().
    room.onDrop("RAMPA", {
        {"DUMMY_2",                        START,  nop()},
        {"DECIDE_ESTA_ABAJO",              THEN,   when("HAVE@ESTA_ARRIBA", "MSJ_PANEL").otherwise(NOP)},
        {NOP,                              CALLED, nop()},
        {"CAMINAR_RAMPA_ESC",              THEN,   walkToItem("RAMPA_ESC", BACK)},
        {"PIERDE_RAMPA",                   THEN,   lose("RAMPA")},
        {"CHAR_GSTOP_ESTIRA_MANO_ESPALDA", ALSO,   stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"MUESTRA_RAMPA_ESC",              THEN,   show("RAMPA_ESC")},
        {"START_GOLPE_MADERA",             ALSO,   sound("golpe_madera")},
        {"ORIENTA_BACK",                   ALSO,   turn(BACK)},
        {"ADD_DEJO_RAMPA",                 ALSO,   setFlag("DEJO_RAMPA")},
        {"MSJ_PANEL",                      CALLED, remarkFromAbove("rampa.pies_en_el_suelo")},
    });

    // The boy as a carried item, gained at the end of the rescue in the same group that hides NINO
    // and the bicycle.
    room.thing("NINO_INV", "mcNinoInv", "cosas.carlitos");
    room.onClick();

    room.thing("DINAMITA", "mcDinamita");
    room.pickUp(LEFT, "AgachaPerfil", "rampa.dinamita");
    // The match must already be lit, or he only makes a remark. Nothing is used up: FOSFORO is not
    // lost, and the dynamite stays the same item with another picture and caption, marked by
    // PRENDI_DINAMITA.
    room.onDrop("FOSFORO", {
        {"DECIDE_PRENDIO_FOSFORO", START_INV, when("HAVE@PRENDIO_FOSFORO", NOP).otherwise("PANEL_FALTA")},
        {"PANEL_FALTA",            CALLED,    remark("rampa.palillo")},
        {NOP,                      CALLED,    nop()},
        {"DINAMITA_PRENDIDA",      THEN,      picture("DINAMITA", "Prendida")},
        {"CAMBIA_INFO_DINAMITA",   ALSO,      caption("DINAMITA", "rampa.dinamita_encendida")},
        {"ADD_PRENDI_DINAMITA",    ALSO,      setFlag("PRENDI_DINAMITA")},
    });

    room.scenery("AUX_BOLA_RAMPA", "mcAuxBolaRampa");
    room.onDrop("IMAN", {{"DELAY_PONE_IMAN", START, queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_PONE_IMAN")}});

    room.exit(LEFT, "CUARTO_SKATE", {.facing = BACK});

    // Most of these are markers for walking, placing and panels, or areas for the mouse.
    // mcRampaEsc is a real prop that is shown later.
    room.hideClips({"mcTerreno2", "mcTerreno", "mcGuiaLanzaGranada", "mcGuiaDanzaTobal", "mcGuiaUtilizaGlobo", "mcRampaEsc",
                    "mcGuiaStart", "mcGuiaSaleAgua", "mcGuiaPanelTobal"});
    // The wall stands before DINAMITA in the list, so it covers the dynamite until the rescue
    // fades it out. Both the boy and the bicycle come ahead of the big ramp, and the cloud lies
    // behind them all.
    room.frontToBack("PARED_RAMPA", {"FLECHA_IZQUIERDA_CUARTO_RAMPA", "POSTE_BOLA", "NINO", "BICICLETA", "RAMPA_GRANDE", "RAMPA_ESC",
                                     "PARED_RAMPA", "DINAMITA", "NUBE"});
}
