/*
 * Lets him throw brain or net from the gallery at both zombies, and plays the visit in which the
 * two come up and bite him. A drop raises a flag for what was thrown and hands over to a flow of
 * CUARTO_ZOMBIES. PIERDE_AMBOS_ZOMBIES later reads the flag to choose between two endings, and
 * each gives back the thing thrown and drops its flag. The zombies have one name here and another
 * in CUARTO_ZOMBIES, so an ending must move them back and restore them under both.
 */
#include "rooms/BesideZombies.h"

// The gallery above the zombies' dining room, with a hole to feed them through. This is the side from which they can
// be caught. A slingshot lies about.

namespace {

// Their names in this room; in the dining room they are ZOMBIE1_CUARTO_ZOMBIES and
// ZOMBIE2_CUARTO_ZOMBIES. bringToScene and walkTo go by the clips, mcZombie1 and mcZombie2.
constexpr std::string_view zombie1 = "ZOMBIE1_CUARTO_ARRIBA_ZOMBIES";
constexpr std::string_view zombie2 = "ZOMBIE2_CUARTO_ARRIBA_ZOMBIES";

// Ends the visit, after the task `joint`. `again` is behind the names of all tasks of the second ending.
void bothGoHome(Room& room, std::string_view joint, const std::string& again, std::string_view loss) {
    // With "_2" these become REINICIA_JUEGO_2 and SCREEN_PERDISTE_2. Both endings stand in the
    // same flow, so without the suffix their tasks would share names. The callers write such names
    // out by hand when they wait for the screen, so they must use the same suffix.
    const std::string reset = "REINICIA_JUEGO" + again, screen = "SCREEN_PERDISTE" + again;
    // The joint is CALLED, so an ending starts only when the decision names it, and the first
    // ending does not run on into the second.
    room.goOn({
        {joint,                                CALLED, nop()},
        {reset,                                THEN,   nop()},
        {screen,                               THEN,   gameOver(loss)},
        {"MOUSE_ENABLED" + again,              ALSO,   freeInput()},
        {"MUESTRA_FLECHA_ABAJO" + again,       ALSO,   show("FLECHA_ABAJO_CUARTO_ARRIBA_ZOMBIES")},
        {"MUESTRA_FLECHA_DERECHA" + again,     ALSO,   show("FLECHA_DERECHA_CUARTO_ARRIBA_ZOMBIES")},
        {"MUESTRA_FLECHA_IZQUIERDA" + again,   ALSO,   show("FLECHA_IZQUIERDA_CUARTO_ARRIBA_ZOMBIES")},
        {"MUESTRA_CURRENT_CHARACTER" + again,  ALSO,   show(hero)},
        {"LIBERA_EXPRESION" + again,           ALSO,   freeFace()},
        {"OCULTA_ZOMBIES_ESC02" + again,       ALSO,   hide("ZOMBIES_ESC02")},
        {"ZOMBIES_ESC02_GSTOP_NORMAL" + again, ALSO,   stopAt("ZOMBIES_ESC02", "Normal")},
    });
    // The suffix also serves to tell the endings apart, as only the net's has one. A further
    // ending would need a test of its own here.
    if (!again.empty()) room.goOn({{"RED_ESC_GSTOP_NORMAL", ALSO, stopAt("RED_ESC", "Normal")}});  // it has missed them
    // First they are placed under their names in this room, then brought to CUARTO_ZOMBIES, and
    // there placed, turned and shown under their other names. Last he enters again at mcGuiaStart,
    // away from the hole, and the clip hidden at the beginning of the visit returns.
    room.goOn({
        {"MUEVE_ZOMBIE1_START" + again,            ALSO, place(zombie1, "mcGuiaStartZombie1")},
        {"MUEVE_ZOMBIE2_START" + again,            ALSO, place(zombie2, "mcGuiaStartZombie2")},
        {"REUBICA_ZOMBIE1" + again,                ALSO, bringToScene("mcZombie1", "CUARTO_ZOMBIES")},
        {"REUBICA_ZOMBIE2" + again,                ALSO, bringToScene("mcZombie2", "CUARTO_ZOMBIES")},
        {"MUEVE_ZOMBIE1_CUARTO_ZOMBIES" + again,   ALSO, place("ZOMBIE1_CUARTO_ZOMBIES", "mcGuiaStartZombie1")},
        {"MUEVE_ZOMBIE2_CUARTO_ZOMBIES" + again,   ALSO, place("ZOMBIE2_CUARTO_ZOMBIES", "mcGuiaStartZombie2")},
        {"ORIENTA_LEFT" + again,                   ALSO, turn(LEFT, "ZOMBIE1_CUARTO_ZOMBIES")},
        {"ORIENTA_RIGHT" + again,                  ALSO, turn(RIGHT, "ZOMBIE2_CUARTO_ZOMBIES")},
        {"MUESTRA_ZOMBIE1_CUARTO_ZOMBIES" + again, ALSO, show("ZOMBIE1_CUARTO_ZOMBIES")},
        {"MUESTRA_ZOMBIE2_CUARTO_ZOMBIES" + again, ALSO, show("ZOMBIE2_CUARTO_ZOMBIES")},
        {"A_CUARTO_ARRIBA_ZOMBIES_2" + again,      ALSO, enter("CUARTO_ARRIBA_ZOMBIES", FRONT, "mcGuiaStart")},
        {"MUESTRA_EQUIS_CEREBRO" + again,          ALSO, showClip("mcEquisArribaZombies_Cerebro")},
    });
}

void bothComeUp(Room& room) {
    // The arrows are hidden from his entry until an ending shows them, so he cannot walk off while
    // the two approach. They walk at the same time; then both are hidden and the single picture
    // ZOMBIES_ESC02 takes their place for the joint bite. The last task decides by
    // LANZA_CEREBRO_ARRIBA alone: set, it was the brain, and not set, it counts as the net.
    room.flow("DELAY_CUARTO_ARRIBA_ZOMBIES_PIERDE_AMBOS_ZOMBIES", {
        {NOP,                                             START, nop()},
        {"A_CUARTO_ARRIBA_ZOMBIES",                       THEN,  enter("CUARTO_ARRIBA_ZOMBIES", FRONT, "mcGuiaLanzaCerebro")},
        {"OCULTA_FLECHA_ABAJO_CUARTO_ARRIBA_ZOMBIES",     ALSO,  hide("FLECHA_ABAJO_CUARTO_ARRIBA_ZOMBIES")},
        {"OCULTA_FLECHA_DERECHA_CUARTO_ARRIBA_ZOMBIES",   ALSO,  hide("FLECHA_DERECHA_CUARTO_ARRIBA_ZOMBIES")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_ARRIBA_ZOMBIES", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_ARRIBA_ZOMBIES")},
        {"OCULTA_EQUIS_CEREBRO",                          ALSO,  hideClip("mcEquisArribaZombies_Cerebro")},  // their wigs are in it
        {"DUMMY_4",                                       ALSO,  nop().hold(10)},

        {"REUBICA_ZOMBIE1_3",                    THEN, bringToScene("mcZombie1", "CUARTO_ARRIBA_ZOMBIES")},
        {"REUBICA_ZOMBIE2_3",                    ALSO, bringToScene("mcZombie2", "CUARTO_ARRIBA_ZOMBIES")},
        {"ORIENTA_RIGHT_3",                      ALSO, turn(RIGHT, zombie1)},
        {"START_CARTOON_SORPRENDE",              ALSO, sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                   ALSO, lockFace("Asustado")},
        {"CAMINAR_ZOMBIE1_ATACA_ZOMBIE1",        ALSO, walkTo("mcGuiaAtacaZombie1", RIGHT, "mcZombie1")},
        {"CAMINAR_ZOMBIE2_ATACA_ZOMBIE2",        ALSO, walkTo("mcGuiaAtacaZombie2", LEFT, "mcZombie2")},
        {"OCULTA_ZOMBIE1_CUARTO_ARRIBA_ZOMBIES", THEN, hide(zombie1)},
        {"OCULTA_ZOMBIE2_CUARTO_ARRIBA_ZOMBIES", ALSO, hide(zombie2)},
        {"MUESTRA_ZOMBIES_ESC02",                ALSO, show("ZOMBIES_ESC02")},
        {"DUMMY_5",                              ALSO, nop().hold(15)},
        {"OCULTA_CURRENT_CHARACTER",             THEN, hide(hero)},
        {"ZOMBIES_ESC02_GPLAY_ATACA_ZOMBIES",    ALSO, play("ZOMBIES_ESC02", "AtacaZombies").hold(30)},
        {"DECIDE_LANZA_CEREBRO_ARRIBA",          THEN, when("HAVE@LANZA_CEREBRO_ARRIBA", "DUMMY_2").otherwise("DUMMY_3")},
    });
    bothGoHome(room, "DUMMY_2", "", "Zombies2");
    // The brain was lost at the throw and returns here. Its flag must fall, because a later throw
    // of the net would otherwise find LANZA_CEREBRO_ARRIBA still up, end as if the brain had been
    // thrown, and give back the brain instead of the net.
    room.goOn({
        {"GANA_CEREBRO",              ALSO,              gain("CEREBRO")},
        {"DROP_LANZA_CEREBRO_ARRIBA", ALSO,              dropFlag("LANZA_CEREBRO_ARRIBA")},
        {"REACTIVA_SONIDO",           "SCREEN_PERDISTE", resumeMusic()},
    });
    bothGoHome(room, "DUMMY_3", "_2", "Zombie3");
    // The net and its flag, restored in the same way. The music waits for SCREEN_PERDISTE_2, the
    // screen of this ending; the bare name would tie it to the other one, which does not run in
    // this case.
    room.goOn({
        {"GANA_RED",              ALSO,                gain("RED")},
        {"DROP_LANZA_RED_ARRIBA", ALSO,                dropFlag("LANZA_RED_ARRIBA")},
        {"REACTIVA_SONIDO_2",     "SCREEN_PERDISTE_2", resumeMusic()},
    });
}

}  // namespace

void SF_CuartoArribaZombiesTasks() {
    Room room("CUARTO_ARRIBA_ZOMBIES");
    room.scene().MultiCharacterSort = true;
    room.startKit({
        {NOP,                       START, nop()},
        {"GANA_RED",                THEN,  gain("RED")},
        {"GANA_RECIPIENTE_CEREBRO", ALSO,  gain("RECIPIENTE_CEREBRO")},
        {"GANA_HONDA",              ALSO,  gain("HONDA")},
        {"GANA_BALLESTA",           ALSO,  gain("BALLESTA")},
        {"GANA_CAJA_FOSFORO",       ALSO,  gain("CAJA_FOSFORO")},
        {"GANA_FOSFORO",            ALSO,  gain("FOSFORO")},
        {"GANA_DINAMITA",           ALSO,  gain("DINAMITA")},
        {"GANA_CINTURON",           ALSO,  gain("CINTURON")},
    });
    room.sequences();
    // Has nothing to prepare, because the zombies are brought into this room by the flow of their
    // visit and not on entering.
    room.flow("DELAY_CUARTO_ARRIBA_ZOMBIES_INTRO", {{NOP, START, nop()}});
    bothComeUp(room);
    room.ground();
    room.hero();

    room.scenery(zombie1, "mcZombie1");
    room.scenery(zombie2, "mcZombie2");

    room.scenery("AUX_CEREBRO_ARRIBA", "mcAuxCerebroArriba");
    // The flag waits for the walk by name, because the loss of the brain stands between them and
    // starts together with the walk. The dining room's flow is queued along with the flag, so he
    // has reached the hole before anything is thrown.
    room.onDrop("CEREBRO", {
        {NOP,                        START,                   nop()},
        {"SHOW_MAP_CUARTO_ZOMBIES",  THEN,                    markOnMap("CUARTO_ZOMBIES")},
        {"CAMINAR_LANZA_CEREBRO",    ALSO,                    walkTo("mcGuiaLanzaCerebro", FRONT)},
        {"PIERDE_CEREBRO",           ALSO,                    lose("CEREBRO")},
        {"ADD_LANZA_CEREBRO_ARRIBA", "CAMINAR_LANZA_CEREBRO", setFlag("LANZA_CEREBRO_ARRIBA")},
        {"DELAY_LANZA_CEREBRO",      ALSO,                    queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_CEREBRO")},
    });
    // Here the net is kept until the walk is over, so a plain THEN is enough and flag and handing
    // over follow together.
    room.onDrop("RED", {
        {NOP,                       START, nop()},
        {"SHOW_MAP_CUARTO_ZOMBIES", THEN,  markOnMap("CUARTO_ZOMBIES")},
        {"CAMINAR_LANZA_CEREBRO",   ALSO,  walkTo("mcGuiaLanzaCerebro", FRONT)},
        {"PIERDE_RED",              THEN,  lose("RED")},
        {"ADD_LANZA_RED_ARRIBA",    ALSO,  setFlag("LANZA_RED_ARRIBA")},
        {"DELAY_LANZA_RED",         ALSO,  queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_RED")},
    });
    room.scenery("ZOMBIES_ESC02", "mcZombiesEsc02");

    room.thing("HONDA", "mcHonda");
    room.pickUp(LEFT, "AgachaPerfil", "arriba_zombies.honda");
    // Only burning dynamite can be loaded: without PRENDI_DINAMITA a remark comes and nothing
    // changes. Otherwise the dynamite leaves the inventory, and the slingshot's picture, caption
    // and CARGUE_HONDA change in one go. Keep these three together, or what he sees no longer fits
    // what the flag says.
    room.onDrop("DINAMITA", {
        {"DECIDE_PRENDI_DINAMITA", START_INV, when("HAVE@PRENDI_DINAMITA", NOP).otherwise("PANEL_FALTA")},
        {"PANEL_FALTA",            CALLED,    remark("arriba_zombies.falta_chispa")},
        {NOP,                      CALLED,    nop()},
        {"PIERDE_DINAMITA",        THEN,      lose("DINAMITA")},
        {"HONDA_DINAMITA",         ALSO,      picture("HONDA", "Dinamita")},
        {"CAMBIA_INFO_HONDA",      ALSO,      caption("HONDA", "arriba_zombies.honda_dinamita")},
        {"ADD_CARGUE_HONDA",       ALSO,      setFlag("CARGUE_HONDA")},
    });

    room.linkButton("BOTON_ARRIBA_ZOMBIES", "mcBotonArribaZombies")->AlwaysForward = true;
    doorToZombies(room, FRONT, "ENTRO_ARRIBA");
    room.exitIntoIntro(BACK, "CUARTO_CONEJO");
    room.exit(LEFT, "CUARTO_DESPUES_CHARLIE");
    room.exit(RIGHT, "CUARTO_DUMMY1", {.onMap = true});

    // The mcGuia clips only mark positions for place, walkTo and enter. ZOMBIES_ESC02 stays hidden
    // until it replaces the two walking zombies for the bite.
    room.hideClips({"mcGuiaStart", "mcZombiesEsc02", "mcGuiaLanzaCerebro", "mcGuiaStartZombie2", "mcGuiaStartZombie1",
                    "mcGuiaAtacaZombie1", "mcGuiaAtacaZombie2", "mcIconConejo"});
    // The picture of the bite lies over the side arrows but under the one leading down. During the
    // bite itself all three are hidden, so the order counts only outside it.
    room.frontToBack("RULE_FLECHA_ABAJO_CUARTO_ARRIBA_ZOMBIES", {"FLECHA_ABAJO_CUARTO_ARRIBA_ZOMBIES", "ZOMBIES_ESC02", "FLECHA_DERECHA_CUARTO_ARRIBA_ZOMBIES", "FLECHA_IZQUIERDA_CUARTO_ARRIBA_ZOMBIES"});
}
