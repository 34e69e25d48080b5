/*
 * Builds a puzzle room in which props dropped on the floor set flags, and handing over the ball
 * reads those flags to choose an outcome. settingUp() registers the drops that place the doctor,
 * stool, trampoline and mattress. The ball handlers then queue the flow made by jump(), which ends
 * in a hint, one of two lost games or the win. The win runs through DIALOGO_BASKET_7 from
 * InitDialogsBasket(), and one line of that dialogue calls back into the flow to hand out the
 * rewards. Both lost games return the props they used and drop the matching flags, so the puzzle
 * can be set up again.
 */
#include "roomkit/Room.h"

// The school gym. The television doctor dreams of a dunk: a stool, a trampoline, something soft to land on, and a
// ball with air in it make it come true.

namespace {

// One name serves as item id, as target of the animation steps and as speaker in the dialogue, so
// all three have to stay the same string.
constexpr std::string_view doctor = "DOCTOR_HOUSE_BASKET";

// Counterpart of unblockBase(). Both ways out of the jump from the stool block the doctor's base
// again, which undoes the unblocking done when he climbed up.
Deed blockBase(std::string_view item) { return Deed(ITEM, BLOCK_BASE).with(&Task::ItemName, item); }
// Used when the doctor has climbed the stool, in the drop of ASIENTO. Each unblocking needs a
// later blockBase() on the same item, or the base stays open after the doctor has left the stool.
Deed unblockBase(std::string_view item) { return Deed(ITEM, UNBLOCK_BASE).with(&Task::ItemName, item); }

// Who hands him the ball finds out what is missing.
void jump(Room& room) {
    // Without INFLO_PELOTA the flow ends at the remark, because the next row is CALLED and waits
    // for a jump. Then the stool and trampoline flags pick one of four ways: both go to DUMMY_3,
    // the trampoline alone to DUMMY_2, the stool alone to DIALOGO_BASKET_3, and neither to
    // DIALOGO_BASKET_2. The last two only talk and change no state, so the player keeps the ball.
    // The mattress is tested later, in the middle of the jump from the stool: with COLOCO_COLCHON
    // set it goes to DUMMY_5 and wins, otherwise to DUMMY_6 and loses.
    room.flow("DELAY_CUARTO_BASKET_ENTREGA_PELOTA", {
        {NOP,                       START,  nop()},
        {"DECIDE_INFLO_PELOTA",     THEN,   when("HAVE@INFLO_PELOTA", "DUMMY_4").otherwise("MSJ_PANEL")},
        {"MSJ_PANEL",               CALLED, remark("basket.le_falta_aire").margin(20)},
        {"DUMMY_4",                 CALLED, nop()},
        {"DECIDE_COLOCO_TRAMPOLIN", THEN,   when("HAVE@COLOCO_BANCA;HAVE@COLOCO_TRAMPOLIN", "DUMMY_3").when("DONTHAVE@COLOCO_BANCA;HAVE@COLOCO_TRAMPOLIN", "DUMMY_2").when("HAVE@COLOCO_BANCA;DONTHAVE@COLOCO_TRAMPOLIN", "DIALOGO_BASKET_3").otherwise("DIALOGO_BASKET_2")},

        // From the stool he reaches the basket.
        {"DUMMY_3",                                CALLED, nop()},
        {"CAMINAR_ENTREGA_PELOTA_2",               THEN,   walkTo("mcGuiaEntregaPelota2", RIGHT)},
        {"CHAR_GSTOP_MIRA_ARRIBA",                 THEN,   stopAt(hero, "MiraArriba")},
        {"DIALOGO_BASKET_6",                       ALSO,   talk("DIALOGO_BASKET_6")},
        {"PIERDE_PELOTA_2",                        THEN,   lose("PELOTA")},
        {"MOUSE_DISABLED_2",                       ALSO,   lockInput()},
        {"CHAR_GSTOP_EMPINA_PERFIL",               ALSO,   stopAt(hero, "EmpinaPerfil")},
        {"DOCTOR_HOUSE_BASKET_GPLAY_SUBE_BANCA2",  ALSO,   play(doctor, "SubeBanca2")},
        {"ORIENTA_RIGHT_2",                        THEN,   turn(RIGHT)},
        {"GANA_BASTON_2",                          ALSO,   gain("BASTON").hold(7)},
        {"DOCTOR_HOUSE_BASKET_GSTOP_VOLTEA_BANCA", THEN,   stopAt(doctor, "VolteaBanca").hold(10)},
        {"DOCTOR_HOUSE_BASKET_ALWAYS_FORWARD_4",   THEN,   keepInFront(doctor)},
        {"DOCTOR_HOUSE_BASKET_GPLAY_SALTA_DOCTOR", ALSO,   play(doctor, "SaltaDoctor")},
        {"DOCTOR_HOUSE_BASKET_ALWAYS_FORWARD_2",   THEN,   keepInFront(doctor, false)},
        {"OCULTA_CANASTA",                         ALSO,   hideClip("mcCanasta")},
        {"DOCTOR_HOUSE_BASKET_GPLAY_ENCESTA",      ALSO,   play(doctor, "Encesta")},
        {"DECIDE_COLOCO_COLCHON",                  THEN,   when("HAVE@COLOCO_COLCHON", "DUMMY_5").otherwise("DUMMY_6")},

        // Onto the mattress
        {"DUMMY_5",                              CALLED, nop()},
        {"OCULTA_COLCHON_BASKET_2",              THEN,   hide("COLCHON_BASKET")},
        {"DOCTOR_HOUSE_BASKET_GPLAY_CAE_PARADO", ALSO,   play(doctor, "CaeParado")},
        {"CAMINAR_DEVUELVE_BASTON",              ALSO,   walkTo("mcGuiaDevuelveBaston", RIGHT)},

        {"DOCTOR_HOUSE_BASKET_GSTOP_NORMAL2", "CAMINAR_DEVUELVE_BASTON;DOCTOR_HOUSE_BASKET_GPLAY_CAE_PARADO", stopAt(doctor, "Normal2").hold(5)},

        {"CHAR_GSTOP_ESTIRA_MANO_PERFIL_2",           THEN, stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"DOCTOR_HOUSE_BASKET_GPLAY_DEVUELVE_BASTON", THEN, play(doctor, "DevuelveBaston")},
        {"PIERDE_BASTON_3",                           THEN, lose("BASTON")},
        {"ORIENTA_RIGHT_3",                           ALSO, turn(RIGHT).hold(5)},
        {"DIALOGO_BASKET_7",                          THEN, talk("DIALOGO_BASKET_7")},
        {"MOUSE_ENABLED_3",                           THEN, freeInput()},
        {"BLOCK_BASE_DOCTOR_HOUSE_BASKET_2",          ALSO, blockBase(doctor)},
        {"OCULTA_DOCTOR_HOUSE_BASKET_3",              ALSO, hide(doctor)},
        {"MUESTRA_COLCHON_BASKET",                    ALSO, show("COLCHON_BASKET")},
        {"MUESTRA_CANASTA_2",                         ALSO, showClip("mcCanasta")},
        {"COLCHON_BASKET_GSTOP_NORMAL2",              ALSO, stopAt("COLCHON_BASKET", "Normal2")},
        {"EXPRESION_ALEGRE_2",                        ALSO, lockFace("Alegre", "COLCHON_BASKET")},

        // The dialogue calls this.
        {"DUMMY_GANA_HOUSE",              CALLED, nop()},
        {"GANA_CEREBRO",                  THEN,   gain("CEREBRO")},
        {"GANA_LANZADOR_PELOTA",          ALSO,   gain("LANZADOR_PELOTA")},
        {"GANA_CONTROL_LANZADOR",         ALSO,   gain("CONTROL_LANZADOR")},
        {"GANA_PAPEL",                    ALSO,   gain("PAPEL")},
        {"GANA_SILBATO",                  ALSO,   gain("SILBATO")},
        {"GANA_BOLA_BOLICHE",             ALSO,   gain("BOLA_BOLICHE")},
        {"OCULTA_EQUIS_BASKET_TRAMPOLIN", ALSO,   hideClip("mcEquisBasket_Trampolin")},

        {"ENABLE_EVENTS_ASIENTO_BASKET", "DIALOGO_BASKET_7", enable("ASIENTO_BASKET")},
        {"OCULTA_AUX_BASKET_OBJETOS",    ALSO,               hide("AUX_BASKET_OBJETOS")},
        {"OCULTA_AUX_PELOTA_2",          ALSO,               hide("AUX_PELOTA").hold(10)},
        {"DUMMY_ANUNCIO",                THEN,               nop()},
        {"REQUEST_AD",                   THEN,               Deed(REQUEST_AD)},
        {"DECIDE_ADS_RETURNED",          THEN,               when("HAVE@ADS_RETURNED", "MUESTRA_ANUNCIO").otherwise(NADA)},
        {"MUESTRA_ANUNCIO",              CALLED,             Deed(SHOW_AD)},

        // Without the mattress
        {"DUMMY_6",                                CALLED,              nop()},
        {"DOCTOR_HOUSE_BASKET_GPLAY_CAE_PIERDE2",  THEN,                play(doctor, "CaePierde2")},
        {"START_CARTOON_SORPRENDE_2",              THEN,                sound("cartoon_sorprende")},
        {"EXPRESION_ASOMBRADO_2",                  ALSO,                lockFace("Asombrado")},
        {"DOCTOR_HOUSE_BASKET_GPLAY_CAE_PIERDE22", ALSO,                play(doctor, "CaePierde22").hold(25)},
        {"REINICIA_JUEGO_2",                       THEN,                nop()},
        {"SCREEN_PERDISTE_2",                      THEN,                gameOver("Basket2")},
        {"OCULTA_AUX_PELOTA",                      ALSO,                hide("AUX_PELOTA")},
        {"BLOCK_BASE_DOCTOR_HOUSE_BASKET",         ALSO,                blockBase(doctor)},
        {"MOUSE_ENABLED_2",                        ALSO,                freeInput()},
        {"LIBERA_EXPRESION_2",                     ALSO,                freeFace()},
        {"DOCTOR_HOUSE_BASKET_GSTOP_NORMAL_2",     ALSO,                stopAt(doctor, "Normal")},
        {"MUESTRA_CANASTA",                        ALSO,                showClip("mcCanasta")},
        {"A_CUARTO_BASKET_2",                      ALSO,                enter("CUARTO_BASKET", FRONT, "mcGuiaStart")},
        {"OCULTA_TRAMPOLIN_BASKET_2",              ALSO,                hide("TRAMPOLIN_BASKET")},
        {"OCULTA_ASIENTO_BASKET_2",                ALSO,                hide("ASIENTO_BASKET")},
        {"GANA_PELOTA_2",                          ALSO,                gain("PELOTA")},
        {"GANA_TRAMPOLIN_2",                       ALSO,                gain("TRAMPOLIN")},
        {"DECIDE_COLOCO_BANCAX",                   ALSO,                when("HAVE@COLOCO_BANCA", "GANA_ASIENTO_2").otherwise(NADA)},
        {"GANA_ASIENTO_2",                         CALLED,              gain("ASIENTO")},
        {"PIERDE_BASTON_2",                        "REINICIA_JUEGO_2",  lose("BASTON")},
        {"PELOTA_INFLADO",                         ALSO,                picture("PELOTA", "Inflado")},
        {"CAMBIA_INFO_PELOTA",                     ALSO,                caption("PELOTA", "basket.pelota")},
        {"DROP_COLOCO_BANCA_2",                    ALSO,                dropFlag("COLOCO_BANCA")},
        {"DROP_COLOCO_TRAMPOLIN_2",                ALSO,                dropFlag("COLOCO_TRAMPOLIN")},
        {"REACTIVA_SONIDO_2",                      "SCREEN_PERDISTE_2", resumeMusic()},

        // From the floor he doesn't.
        {"DUMMY_2",                                  CALLED,            nop()},
        {"CAMINAR_ENTREGA_PELOTA",                   THEN,              walkTo("mcGuiaEntregaPelota", RIGHT)},
        {"DOCTOR_HOUSE_BASKET_GSTOP_VOLTEA",         THEN,              stopAt(doctor, "Voltea").hold(7)},
        {"DIALOGO_BASKET_4",                         THEN,              talk("DIALOGO_BASKET_4")},
        {"PIERDE_PELOTA",                            THEN,              lose("PELOTA")},
        {"MOUSE_DISABLED",                           ALSO,              lockInput()},
        {"CHAR_GSTOP_ESTIRA_MANO_PERFIL",            ALSO,              stopAt(hero, "EstiraManoPerfil")},
        {"DOCTOR_HOUSE_BASKET_GPLAY_ENTREGA_PELOTA", ALSO,              play(doctor, "EntregaPelota")},
        {"ORIENTA_RIGHT",                            THEN,              turn(RIGHT)},
        {"GANA_BASTON",                              ALSO,              gain("BASTON")},
        {"DOCTOR_HOUSE_BASKET_ALWAYS_FORWARD",       ALSO,              keepInFront(doctor)},
        {"DOCTOR_HOUSE_BASKET_GSTOP_VOLTEA_PELOTA",  ALSO,              stopAt(doctor, "VolteaPelota").hold(10)},
        {"DOCTOR_HOUSE_BASKET_GPLAY_CAE_DOCTOR1",    THEN,              play(doctor, "CaeDoctor1")},
        {"START_CARTOON_SORPRENDE",                  THEN,              sound("cartoon_sorprende")},
        {"EXPRESION_ASOMBRADO",                      ALSO,              lockFace("Asombrado")},
        {"DOCTOR_HOUSE_BASKET_GPLAY_CAE_DOCTOR12",   ALSO,              play(doctor, "CaeDoctor12")},
        {"DOCTOR_HOUSE_BASKET_ALWAYS_FORWARD_3",     THEN,              keepInFront(doctor, false).hold(25)},
        {"REINICIA_JUEGO",                           THEN,              nop()},
        {"SCREEN_PERDISTE",                          THEN,              gameOver("Basket1")},
        {"MOUSE_ENABLED",                            ALSO,              freeInput()},
        {"LIBERA_EXPRESION",                         ALSO,              freeFace()},
        {"DOCTOR_HOUSE_BASKET_GSTOP_NORMAL",         ALSO,              stopAt(doctor, "Normal")},
        {"A_CUARTO_BASKET",                          ALSO,              enter("CUARTO_BASKET", FRONT, "mcGuiaStart")},
        {"OCULTA_TRAMPOLIN_BASKET",                  ALSO,              hide("TRAMPOLIN_BASKET")},
        {"OCULTA_ASIENTO_BASKET",                    ALSO,              hide("ASIENTO_BASKET")},
        {"OCULTA_COLCHON_BASKET",                    ALSO,              hide("COLCHON_BASKET")},
        {"GANA_PELOTA",                              ALSO,              gain("PELOTA")},
        {"GANA_TRAMPOLIN",                           ALSO,              gain("TRAMPOLIN")},
        {"DECIDE_COLOCO_COLCHONX",                   ALSO,              when("HAVE@COLOCO_COLCHON", "GANA_COLCHON").otherwise(NADA)},
        {"GANA_COLCHON",                             CALLED,            gain("COLCHON")},
        {"DECIDE_COLOCO_BANCA",                      "REINICIA_JUEGO",  when("HAVE@COLOCO_BANCA", "GANA_ASIENTO").otherwise(NADA)},
        {"GANA_ASIENTO",                             CALLED,            gain("ASIENTO")},
        {"PIERDE_BASTON",                            "REINICIA_JUEGO",  lose("BASTON")},
        {"PELOTA_INFLADO_2",                         ALSO,              picture("PELOTA", "Inflado")},
        {"CAMBIA_INFO_PELOTA_2",                     ALSO,              caption("PELOTA", "basket.pelota")},
        {"DROP_COLOCO_BANCA",                        ALSO,              dropFlag("COLOCO_BANCA")},
        {"DROP_COLOCO_COLCHON",                      ALSO,              dropFlag("COLOCO_COLCHON")},
        {"DROP_COLOCO_TRAMPOLIN",                    ALSO,              dropFlag("COLOCO_TRAMPOLIN")},
        {"REACTIVA_SONIDO",                          "SCREEN_PERDISTE", resumeMusic()},

        {"DIALOGO_BASKET_3", CALLED, talk("DIALOGO_BASKET_3")},
        {"DIALOGO_BASKET_2", CALLED, talk("DIALOGO_BASKET_2")},
    });
}

// Registers the drops that build the set-up, all on the one target AUX_BASKET_OBJETOS. Each
// follows the same pattern: walk to the spot, lose the inventory item, show its counterpart in the
// room and set a COLOCO_ flag. The flags are what the jump reads later, so showing a prop without
// setting its flag would leave it without effect. The mattress can go down at any time, while the
// stool and the trampoline need the doctor first.
void settingUp(Room& room) {
    // The onDrop() calls below name the dropped item but no target, so they belong to the item
    // declared here. Another declaration put between them would take over the handlers that follow
    // it. The clip is not in the hideClips() list, unlike the props it receives, and the win hides
    // it once DIALOGO_BASKET_7 is through.
    room.scenery("AUX_BASKET_OBJETOS", "mcAuxBasketObjetos");
    // COLOCO_DOCTOR opens the way for the stool and the trampoline. Neither lost game drops it or
    // hides the doctor, so after a loss he is still in place and only the props have to be put
    // down again.
    room.onDrop("DOCTOR_INV", {
        {NOP,                             START, nop()},
        {"CAMINAR_DOCTOR_HOUSE_BASKET",   THEN,  walkToItem(doctor, LEFT)},
        {"PIERDE_DOCTOR_INV",             THEN,  lose("DOCTOR_INV")},
        {"CHAR_GSTOP_ESTIRA_MANO_PERFIL", ALSO,  stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"MUESTRA_DOCTOR_HOUSE_BASKET",   THEN,  show(doctor)},
        {"ORIENTA_LEFT",                  ALSO,  turn(LEFT).hold(5)},
        {"ADD_COLOCO_DOCTOR",             THEN,  setFlag("COLOCO_DOCTOR")},
        {"DIALOGO_BASKET_1",              ALSO,  talk("DIALOGO_BASKET_1")},
    });
    // Without the doctor this goes to NADA and the stool stays in the inventory, with no remark.
    // Once it is down, clicks on it are disabled so that it cannot be picked up from under him.
    // After he has climbed up, his base is unblocked and AUX_PELOTA is shown, and from then on
    // that is the place that takes the ball. The flag is set before the talk and the climb.
    room.onDrop("ASIENTO", {
        {NOP,                                    START,  nop()},
        {"DECIDE_COLOCO_DOCTOR",                 THEN,   when("HAVE@COLOCO_DOCTOR", "CAMINAR_ASIENTO_BASKET").otherwise(NADA)},
        {"CAMINAR_ASIENTO_BASKET",               CALLED, walkToItem("ASIENTO_BASKET", RIGHT)},
        {"PIERDE_ASIENTO",                       THEN,   lose("ASIENTO")},
        {"CHAR_GSTOP_ESTIRA_MANO_PERFIL",        ALSO,   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"MUESTRA_ASIENTO_BASKET",               THEN,   show("ASIENTO_BASKET")},
        {"START_GOLPE_MADERA",                   ALSO,   sound("golpe_madera")},
        {"DISABLE_EVENTS_ASIENTO_BASKET",        ALSO,   disable("ASIENTO_BASKET")},
        {"ORIENTA_RIGHT",                        ALSO,   turn(RIGHT)},
        {"ADD_COLOCO_BANCA",                     ALSO,   setFlag("COLOCO_BANCA").hold(7)},
        {"DOCTOR_HOUSE_BASKET_GSTOP_VOLTEA",     THEN,   stopAt(doctor, "Voltea").hold(7)},
        {"DIALOGO_BASKET_5",                     THEN,   talk("DIALOGO_BASKET_5")},
        {"DOCTOR_HOUSE_BASKET_GPLAY_SUBE_BANCA", THEN,   play(doctor, "SubeBanca")},
        {"FREE_BASE_DOCTOR_HOUSE_BASKET",        THEN,   unblockBase(doctor)},
        {"MUESTRA_AUX_PELOTA",                   ALSO,   show("AUX_PELOTA")},
    });
    // An early try gets a remark here, where the stool gives none. The two CALLED rows are
    // alternatives: the remark ends its branch, and the walk carries on through the THEN and ALSO
    // rows below it. The trampoline can be taken back by a click, which drops COLOCO_TRAMPOLIN
    // again.
    room.onDrop("TRAMPOLIN", {
        {NOP,                             START,  nop()},
        {"DECIDE_COLOCO_DOCTOR",          THEN,   when("HAVE@COLOCO_DOCTOR", "CAMINAR_TRAMPOLIN_BASKET").otherwise("MSJ_PANEL")},
        {"MSJ_PANEL",                     CALLED, remark("basket.nadie_quiere_saltar")},
        {"CAMINAR_TRAMPOLIN_BASKET",      CALLED, walkToItem("TRAMPOLIN_BASKET", LEFT)},
        {"PIERDE_TRAMPOLIN",              THEN,   lose("TRAMPOLIN")},
        {"CHAR_GSTOP_ESTIRA_MANO_PERFIL", ALSO,   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"MUESTRA_TRAMPOLIN_BASKET",      THEN,   show("TRAMPOLIN_BASKET")},
        {"START_TRAMPOLIN",               ALSO,   sound("trampolin")},
        {"ORIENTA_LEFT",                  ALSO,   turn(LEFT)},
        {"ADD_COLOCO_TRAMPOLIN",          ALSO,   setFlag("COLOCO_TRAMPOLIN")},
    });
    // No condition guards this drop, so the mattress may be laid before the doctor is there.
    // COLOCO_COLCHON decides the jump from the stool, but the fall from the floor happens with or
    // without it. That second case returns the mattress to the inventory and drops the flag.
    room.onDrop("COLCHON", {
        {NOP,                           START, nop()},
        {"CAMINAR_COLCHON_BASKET",      THEN,  walkToItem("COLCHON_BASKET", RIGHT)},
        {"PIERDE_COLCHON",              THEN,  lose("COLCHON")},
        {"CHAR_GSTOP_AGACHA_PERFIL",    ALSO,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"MUESTRA_COLCHON_BASKET",      THEN,  show("COLCHON_BASKET")},
        {"START_TELA",                  ALSO,  sound("tela")},
        {"OCULTA_EQUIS_BASKET_COLCHON", ALSO,  hideClip("mcEquisBasket_Colchon")},
        {"ORIENTA_RIGHT",               ALSO,  turn(RIGHT)},
        {"ADD_COLOCO_COLCHON",          ALSO,  setFlag("COLOCO_COLCHON")},
    });
}

// Holds the spoken lines that the flows start by id through talk(). Most ids are a single line
// closed by end(), while DIALOGO_BASKET_7 chains eight lines with next() until the last one ends
// it. The steps that wait for DIALOGO_BASKET_7 use the id of its first line, so renaming that line
// means changing the flow too.
void InitDialogsBasket(Room& room) {
    // DIALOGO_BASKET_4 and DIALOGO_BASKET_6 say the same text but are placed differently, one for
    // the hero standing by the doctor on the floor and one for the stool. In the long dialogue the
    // hero's lines sit at -80 and the doctor's at 500, so each speaker keeps his side, except for
    // the closing line at -50. DIALOGO_BASKET_7_6 starts DUMMY_GANA_HOUSE, so the rewards arrive
    // during the talk and not after it. That string has to match the row name in the flow exactly.
    room.dialogue("Normal", {
        {"DIALOGO_BASKET_1", hero, "basket.espere_mi_senal",  end().at(80, 0)},
        {"DIALOGO_BASKET_2", hero, "basket.desde_el_suelo",   end().margin(40)},
        {"DIALOGO_BASKET_3", hero, "basket.desde_el_banco",   end().margin(40).at(-50, 0)},
        {"DIALOGO_BASKET_4", hero, "basket.rebote_y_clavela", end().margin(40).at(-50, -40)},
        {"DIALOGO_BASKET_5", hero, "basket.subase_al_banco",  end().margin(20).at(0, -20)},
        {"DIALOGO_BASKET_6", hero, "basket.rebote_y_clavela", end().margin(60).at(100, 150)},

        {"DIALOGO_BASKET_7",   hero,   "basket.que_clavada",            next().at(-80, 0)},
        {"DIALOGO_BASKET_7_2", doctor, "basket.felicidad_aguda",        next().at(500, -30)},
        {"DIALOGO_BASKET_7_3", hero,   "basket.en_forma_de_objeto",     next().at(-80, 0)},
        {"DIALOGO_BASKET_7_4", doctor, "basket.curioso_sintoma",        next().at(500, -30)},
        {"DIALOGO_BASKET_7_5", doctor, "basket.cinco_cosas",            next().at(500, -30)},
        {"DIALOGO_BASKET_7_6", hero,   "basket.hasta_un_cerebro_sirve", next().at(-80, 0).starts("DUMMY_GANA_HOUSE")},
        {"DIALOGO_BASKET_7_7", doctor, "basket.en_camara_lenta",        next().at(500, -30)},
        {"DIALOGO_BASKET_7_8", hero,   "basket.gracias",                end().at(-50, 0)},
    });
}

}  // namespace

// Declares the room in order, with each item followed at once by its own handlers. The flows refer
// to items and dialogues by name, and several of those are declared further down.
void SF_CuartoBasketTasks() {
    Room room("CUARTO_BASKET");
    // Gives the five things that the drops in this room consume, along with the brush, the palette
    // and the pump. Having PELOTA is not the same as having it inflated: the jump tests the flag
    // INFLO_PELOTA, which this kit does not set. A kit without that flag leads to the remark about
    // air when the ball is handed over.
    room.startKit({
        {NOP,                   START, nop()},
        {"GANA_PINCEL",         THEN,  gain("PINCEL")},
        {"GANA_PALETA_COLORES", ALSO,  gain("PALETA_COLORES")},
        {"GANA_TRAMPOLIN",      ALSO,  gain("TRAMPOLIN")},
        {"GANA_INFLADOR",       ALSO,  gain("INFLADOR")},
        {"GANA_PELOTA",         ALSO,  gain("PELOTA")},
        {"GANA_COLCHON",        ALSO,  gain("COLCHON")},
        {"GANA_ASIENTO",        ALSO,  gain("ASIENTO")},
        {"GANA_DOCTOR_HOUSE",   ALSO,  gain("DOCTOR_INV")},
    });
    room.sequences();
    // The normal way in places the hero at the target of the left arrow, facing right. Both lost
    // games enter the same room at mcGuiaStart instead, facing front.
    room.flow("DELAY_CUARTO_BASKET_INTRO", {
        {NOP,               START, nop()},
        {"A_CUARTO_BASKET", THEN,  enter("CUARTO_BASKET", RIGHT, "mcFlechaIzquierda.mcTarget")},
    });
    // The two losing branches must undo just what led to them. A fall from the stool returns ball,
    // trampoline and stool, and has no mattress to give back, since a mattress would have meant
    // the win. A fall from the floor checks the mattress flag and returns it if it was laid. In
    // both, rows that follow a CALLED row name REINICIA_JUEGO or REINICIA_JUEGO_2 as their trigger
    // again, because ALSO would tie them to the optional gift above. INFLO_PELOTA is not dropped,
    // so the ball gets its Inflado picture back.
    jump(room);
    room.ground();
    room.hero();

    // During the good landing this item is hidden while the doctor's clip plays CaeParado. It
    // comes back stopped at Normal2 once the doctor himself is hidden, and is named again in the
    // call that sets the Alegre face.
    room.scenery("COLCHON_BASKET", "mcColchonBasket");
    settingUp(room);

    // The win hides him after the last line of the dialogue. Before that, his step Normal2 names
    // two triggers, the hero's walk to mcGuiaDevuelveBaston and the landing, because the cane can
    // change hands only when both are done.
    room.scenery(doctor, "mcDoctorHouseBasket");
    // This takes the ball only as long as the stool is not down. With COLOCO_BANCA set it goes to
    // NADA, and the drop on AUX_PELOTA does the same job for the doctor up on the stool. Both
    // queue the same flow, which works out the outcome by itself.
    room.onDrop("PELOTA", {
        {NOP,                    START,  nop()},
        {"DECIDE_COLOCO_BANCA",  THEN,   when("HAVE@COLOCO_BANCA", NADA).otherwise("DELAY_ENTREGA_PELOTA")},
        {"DELAY_ENTREGA_PELOTA", CALLED, queue("DELAY_CUARTO_BASKET", "DELAY_CUARTO_BASKET_ENTREGA_PELOTA")},
    });

    // The hero holds the cane only during the jump. He gains it as the ball leaves him, and every
    // ending takes it away again: the win when he hands it back, the two lost games in their
    // reset.
    room.thing("BASTON", "mcBaston", "basket.baston");
    room.onClick();

    // Hidden at first and shown when the doctor has climbed the stool. It is hidden again by the
    // loss from the stool and after the winning dialogue. The fall from the floor need not touch
    // it, because that branch is reached only without the stool.
    room.scenery("AUX_PELOTA", "mcAuxPelota");
    // No check of the stool is needed, since this target appears only after COLOCO_BANCA has been
    // set. The flow still tests the air in the ball and the trampoline, so a drop here can end in
    // a remark or in DIALOGO_BASKET_3.
    room.onDrop("PELOTA", {
        {NOP,                    START, nop()},
        {"DELAY_ENTREGA_PELOTA", THEN,  queue("DELAY_CUARTO_BASKET", "DELAY_CUARTO_BASKET_ENTREGA_PELOTA")},
    });

    room.thing("IMAN", "mcIman");
    room.pickUp(LEFT, "AgachaPerfil", "basket.iman");

    // The same stool exists under two names: ASIENTO in the inventory and ASIENTO_BASKET in the
    // room. Placing it swaps the first for the second, and taking it back does the reverse.
    room.thing("ASIENTO_BASKET", "mcAsientoBasket");
    // Placing the stool disables these clicks, and the winning flow enables them once
    // DIALOGO_BASKET_7 is through. So the stool can be taken along after the dunk, but not while
    // the doctor needs it.
    room.onClick({
        {"CAMINAR",               START, walkToClicked(BACK)},
        {"ESTIRA_ESPALDA",        THEN,  stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"GANA_ASIENTO",          THEN,  gain("ASIENTO")},
        {"OCULTA_ASIENTO_BASKET", ALSO,  hide("ASIENTO_BASKET")},
        {"CHAR_BACK",             ALSO,  turn(BACK)},
    });

    room.thing("TRAMPOLIN_BASKET", "mcTrampolinBasket");
    // Clicks stay enabled here, so the trampoline can be lifted before the jump. The flag has to
    // go with it: if COLOCO_TRAMPOLIN stayed set, the next hand-over of the ball would play a jump
    // with no trampoline on the floor.
    room.onClick({
        {"CAMINAR",                 START, walkToClicked(LEFT)},
        {"ESTIRA_PERFIL",           THEN,  stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"GANA_TRAMPOLIN",          THEN,  gain("TRAMPOLIN")},
        {"OCULTA_TRAMPOLIN_BASKET", ALSO,  hide("TRAMPOLIN_BASKET")},
        {"DROP_COLOCO_TRAMPOLIN",   ALSO,  dropFlag("COLOCO_TRAMPOLIN")},
        {"CHAR_LEFT",               ALSO,  turn(LEFT)},
    });

    // The sheet is one of the rewards given by DUMMY_GANA_HOUSE, and its use starts from the
    // inventory.
    room.thing("PAPEL", "mcPapel", "basket.papel");
    room.onClick();
    // The first row guards the second: SCREEN_HOJA_MONO is CALLED, so it opens only through
    // unlessBusy(), which keeps a second use from starting it while it is still busy.
    room.onUse({
        {"DECIDE_",          START_INV, unlessBusy("SCREEN_HOJA_MONO")},
        {"SCREEN_HOJA_MONO", CALLED,    screen("mcScreen", "ClaveMono")},
    });

    room.linkButton("BOTON_BASKET", "mcBotonBasket");
    room.exit(LEFT, "CUARTO_DESPUES_YANDERE", {.facing = FRONT});

    // Two kinds of clips are hidden here. The props, the doctor and the ball target wait for a
    // show() step, and the mcGuia clips only give positions to walkTo() and enter(). A new prop
    // that is placed by a drop belongs in this list too, or it would be visible from the start.
    room.hideClips({"mcAsientoBasket", "mcTrampolinBasket", "mcColchonBasket", "mcDoctorHouseBasket", "mcGuiaEntregaPelota", "mcGuiaStart", "mcAuxPelota", "mcGuiaEntregaPelota2", "mcGuiaDevuelveBaston"});
    // The trampoline stands before the doctor in this order, and the stool and the mattress behind
    // him. The jump overrides it for a while with keepInFront(), and both branches switch that off
    // again before they end, so that this order holds once more.
    room.frontToBack("RULE_TRAMPOLIN_BASKET", {"TRAMPOLIN_BASKET", doctor, "ASIENTO_BASKET", "COLCHON_BASKET", "FLECHA_IZQUIERDA_CUARTO_BASKET"});
    InitDialogsBasket(room);
}
