/*
 * Drives Parvu through a fixed chain of stages, each recorded in a flag: CONVERSO_PARVU after the
 * first talk, GOLPEO_PARVU after the sneaker, RECUPERO_MEMORIA once TARJETA has been handed back,
 * DERROTO_PARVU after the kiss. Clicks and drops on him read these flags to choose their branch.
 * The last flag lets the card work on the belt, which yields MALETA, and opening that yields
 * LIBRO. Dialogues and flows call each other by step name, so a renamed step has to be changed in
 * both.
 */
#include "roomkit/Room.h"

// The baggage hall of a very small airport. Its one employee has the card that starts the belt, and a break. A sneaker
// takes his memory, a kiss the rest of him; then the suitcase comes out, with a book in it.

namespace {

// These are item names, used by the flows and, for Parvu and the boyfriend, as speakers in the
// dialogues. walkTo needs the clip names instead, such as mcParvu or mcNovio.
constexpr std::string_view parvu = "PARVU_CUARTO_PARVU";
constexpr std::string_view girl = "NOVIA_CUARTO_PARVU";
constexpr std::string_view boyfriend = "NOVIO_CUARTO_PARVU";
constexpr std::string_view belt = "BANDA_TRANSPORTADORA";

// The numbers in the names do not give the order of play. On the usual path it is 5 and 6 at the
// first talk, 1 and 2 after the sneaker, 2_5a onwards before the kiss, then 3 and 4.
// DIALOGO_PARVU_7 answers a sneaker thrown too early, and DIALOGO_PARVU_8 a click between the
// first talk and the sneaker.
void InitDialogs(Room& room) {
    // A conversation stops at end(), whatever the next name looks like: DIALOGO_PARVU_2 finishes
    // at 2_4i, and 2_5a must be started by its own talk(). Several lines reach into Parvu's click
    // flow. 2_3 plays SacaSensor2, whose following step gains TARJETA; 2_4d frees the face that
    // the sneaker locked; 2_6 locks it at Normal through its end action; 6_2 puts the sensor away.
    // CONVERSO_PARVU is set by the last line of DIALOGO_PARVU_6, not by a step in a flow.
    room.dialogue("Normal", {
        {"DIALOGO_PARVU_1",   hero,  "parvu.que_tal_la_cabeza",      next().at(-50, 20)},
        {"DIALOGO_PARVU_1_2", parvu, "parvu.quien_es_parvu",         next().at(50, 0)},
        {"DIALOGO_PARVU_1_3", hero,  "parvu.parvu_es_usted",         next().at(-50, 20)},
        {"DIALOGO_PARVU_1_4", parvu, "parvu.encantado_de_conocerme", next().at(50, 0)},
        {"DIALOGO_PARVU_1_5", hero,  "parvu.le_preste_una_tarjeta",  next().at(-150, 0).margin(200)},
        {"DIALOGO_PARVU_1_6", parvu, "parvu.no_me_suena",            next().at(50, 0).margin(40)},
        {"DIALOGO_PARVU_1_7", hero,  "parvu.mire_en_el_bolsillo",    end().at(-50, 0).margin(40)},

        {"DIALOGO_PARVU_2",    parvu, "parvu.medio_sandwich",      next().at(50, 0)},
        {"DIALOGO_PARVU_2_2",  hero,  "parvu.la_tarjeta_es_mia",   next().at(-80, 0).margin(80)},
        {"DIALOGO_PARVU_2_3",  parvu, "parvu.joven_generoso",      next().at(50, 0).faces("Normal", "Alegre").starts("PARVU_CUARTO_PARVU_GPLAY_SACA_SENSOR2")},
        {"DIALOGO_PARVU_2_4",  hero,  "parvu.asi_da_gusto",        next().at(-80, 0).margin(100).faces("Alegre", "Alegre")},
        {"DIALOGO_PARVU_2_4b", parvu, "parvu.empiezo_a_recordar",  next().faces("Asombrado", "Asombrado")},
        {"DIALOGO_PARVU_2_4c", hero,  "parvu.recordar_que",        next().at(-80, 40).margin(100).faces("Asustado", "Asustado")},
        {"DIALOGO_PARVU_2_4d", parvu, "parvu.lo_recuerdo_todo",    next().margin(100).faces("Asustado", "Asustado").starts("EXPRESION_NORMAL_PARVU")},
        {"DIALOGO_PARVU_2_4e", hero,  "parvu.todo_todo",           next().at(-80, 40).faces("Asustado", "Asustado")},
        {"DIALOGO_PARVU_2_4f", parvu, "parvu.esperas_mi_descanso", next().at(0, -80).margin(150).unhurried()},
        {"DIALOGO_PARVU_2_4g", hero,  "parvu.eso_es_todo",         next().at(0, 40)},
        {"DIALOGO_PARVU_2_4h", parvu, "parvu.que_mas",             next().unhurried()},
        {"DIALOGO_PARVU_2_4i", hero,  "parvu.me_encanta_esperar",  end().margin(80).faces("Alegre", "Normal")},

        {"DIALOGO_PARVU_2_5a", hero,  "parvu.una_chica_linda",           next().at(-80, 0).margin(100).faces("Alegre", "Alegre")},
        {"DIALOGO_PARVU_2_5",  parvu, "parvu.hasta_trabajaria",          next().at(50, 0).faces("Malevolo", "Malevolo")},
        {"DIALOGO_PARVU_2_6",  hero,  "parvu.quiere_un_beso",            next().at(-130, 0).margin(150).faces("Malevolo", "Malevolo").with(&Block::EndAction, "EXPRESION_ALEGRE")},
        {"DIALOGO_PARVU_2_7",  parvu, "parvu.me_mientes",                next().at(50, 0).faces("Malevolo", "Malevolo")},
        {"DIALOGO_PARVU_2_8",  hero,  "parvu.se_le_va_el_avion",         next().at(-80, 0).margin(80).faces("Malevolo", "Malevolo")},
        {"DIALOGO_PARVU_2_9",  parvu, "parvu.soy_irresistible",          next().at(50, 0).margin(80).faces("Malevolo", "Malevolo")},
        {"DIALOGO_PARVU_2_10", hero,  "parvu.antes_de_que_vuele",        next().at(-50, 0).faces("Malevolo", "Malevolo")},
        {"DIALOGO_PARVU_2_11", parvu, "parvu.el_descanso_puede_esperar", end().at(50, 0).faces("Malevolo", "Normal")},

        {"DIALOGO_PARVU_3", boyfriend, "parvu.besas_a_mi_novia", end().at(20, -100)},

        {"DIALOGO_PARVU_4", hero, "parvu.dulce_venganza", end().faces("Alegre", "Normal")},

        {"DIALOGO_PARVU_8", hero, "parvu.medidas_mas_duras", end().margin(80)},

        {"DIALOGO_PARVU_5",    hero,  "parvu.habla_espanol",        next().at(-50, 0)},
        {"DIALOGO_PARVU_5_2",  parvu, "parvu.siete_idiomas",        next().at(50, 0).margin(40)},
        {"DIALOGO_PARVU_5_3",  hero,  "parvu.tengo_un_problema",    next().at(-80, 0).margin(100)},
        {"DIALOGO_PARVU_5_4",  parvu, "parvu.cual_es",              next().at(50, 0)},
        {"DIALOGO_PARVU_5_5",  hero,  "parvu.necesito_mi_maleta",   next().at(-80, 0).margin(80)},
        {"DIALOGO_PARVU_5_6",  parvu, "parvu.es_un_martes",         next().at(50, 0)},
        {"DIALOGO_PARVU_5_7",  hero,  "parvu.banda_apagada",        next().at(-80, 0).margin(80)},
        {"DIALOGO_PARVU_5_8",  parvu, "parvu.mirame_a_mi",          next().at(50, 0).margin(120)},
        {"DIALOGO_PARVU_5_9",  hero,  "parvu.seis_horas",           next().at(-100, 0).margin(150).faces("Amargo", "Amargo")},
        {"DIALOGO_PARVU_5_10", parvu, "parvu.hace_falta_un_sensor", next().at(50, 0).margin(150).faces("Amargo", "Normal")},
        {"DIALOGO_PARVU_5_11", hero,  "parvu.de_donde_lo_saco",     next().at(-80, 0).margin(40)},
        {"DIALOGO_PARVU_5_12", parvu, "parvu.lo_tengo_yo",          end().at(50, 0).margin(150).faces("Normal", "Alegre")},

        {"DIALOGO_PARVU_6",    hero,  "parvu.menos_mal",            next().at(-50, 0).margin(40).faces("Alegre", "Alegre")},
        {"DIALOGO_PARVU_6_2",  parvu, "parvu.estoy_en_mi_descanso", next().at(50, 0).margin(150).faces("Amargo", "Amargo").starts("PARVU_CUARTO_PARVU_GPLAY_GUARDA_SENSOR")},
        {"DIALOGO_PARVU_6_3",  hero,  "parvu.otras_seis",           next().at(-150, 0).margin(200).faces("Amargo", "Amargo")},
        {"DIALOGO_PARVU_6_4",  parvu, "parvu.ya_tienes_practica",   next().at(50, 0).margin(80).faces("Amargo", "Amargo")},
        {"DIALOGO_PARVU_6_5",  hero,  "parvu.un_solo_paso",         next().at(-80, 0).margin(80)},
        {"DIALOGO_PARVU_6_6",  parvu, "parvu.empleado_del_mes",     next().at(50, 0).margin(100).faces("Normal", "Amargo")},
        {"DIALOGO_PARVU_6_7",  hero,  "parvu.voy_a_quejarme",       next().at(-80, 0).margin(40).faces("Amargo", "Amargo")},
        {"DIALOGO_PARVU_6_8",  parvu, "parvu.ventanilla_de_quejas", next().at(50, 0).margin(150).faces("Amargo", "Amargo")},
        {"DIALOGO_PARVU_6_9",  hero,  "parvu.me_llamo_tobal",       next().at(-80, 0).margin(50).faces("Amargo", "Amargo")},
        {"DIALOGO_PARVU_6_10", parvu, "parvu.una_siesta",           next().at(50, 0).margin(50).faces("Amargo", "Amargo")},
        {"DIALOGO_PARVU_6_11", hero,  "parvu.somos_enemigos",       end().at(-80, 0).margin(20).faces("Amargo", "Normal").flag("CONVERSO_PARVU")},

        {"DIALOGO_PARVU_7", hero, "parvu.todavia_no_me_hizo_nada", end().margin(20).at(150, 110)},
    });
}

}  // namespace

void SF_CuartoParvuTasks() {
    Room room("CUARTO_PARVU");
    room.scene().ProximityPercent = 50;
    // The hero is not alone on this floor: the kiss scene also sends Parvu, the girl and the
    // boyfriend about with walkTo.
    room.scene().MultiCharacterSort = true;
    // The kit holds the sneaker for Parvu and the book, and queues this room's intro so that
    // everyone gets placed. It sets none of the stage flags, so Parvu starts at his first talk.
    room.startKit({
        {NOP,              START, nop()},
        {"GANA_ZAPATILLA", THEN,  gain("ZAPATILLA")},
        {"GANA_LIBRO",     ALSO,  gain("LIBRO")},
        {"DELAY_INTRO",    ALSO,  queueIntro("CUARTO_PARVU")},
    });

    room.sequences();
    // Until Parvu is beaten, each run of the intro puts the three others back at their start
    // guides and turns Parvu to the right, undoing whatever a talk left behind. The decision tests
    // DERROTO_PARVU, despite its name. With that flag set it ends in NADA, because by then Parvu
    // has been hidden and the couple have moved; placing them again would bring back the old
    // scene.
    room.flow("DELAY_CUARTO_PARVU_INTRO", {
        {NOP,                                    START,  nop()},
        {"A_CUARTO_PARVU",                       THEN,   enter("CUARTO_PARVU", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"DECIDE_GANO_MALETA",                   ALSO,   when("HAVE@DERROTO_PARVU", NADA).otherwise("DUMMY_2")},
        {"DUMMY_2",                              CALLED, nop()},
        {"MUEVE_NOVIO_CUARTO_PARVU_START_NOVIO", THEN,   place(boyfriend, "mcGuiaStartNovio")},
        {"MUEVE_NOVIA_CUARTO_PARVU_START_NOVIA", ALSO,   place(girl, "mcGuiaStartNovia")},
        {"MUEVE_PARVU_CUARTO_PARVU_START_PARVU", ALSO,   place(parvu, "mcGuiaStartParvu")},
        {"ORIENTA_RIGHT",                        ALSO,   turn(RIGHT, parvu)},
    });

    room.ground();
    room.hero();

    // Parvu speaks in the dialogues but is registered as a thing, since he also takes clicks and
    // dropped items.
    room.thing(parvu, "mcParvu", "parvu.parvu");
    // The flags are never dropped here, so the tests must go from the latest stage to the
    // earliest. After the sneaker, for instance, both CONVERSO_PARVU and GOLPEO_PARVU are set;
    // testing CONVERSO_PARVU first would play DIALOGO_PARVU_8 again and the card could never be
    // had. With no flag set, the choice falls to NOP, the head of the first talk. SacaSensor names
    // DIALOGO_PARVU_1 as its link because a CALLED step stands between them. RECUPERO_MEMORIA and
    // DERROTO_PARVU are each set last, after their scene has played out.
    room.onClick({
        {"DECIDE_CONVERSO_PARVU", START, when("HAVE@RECUPERO_MEMORIA", "DUMMY_3").when("HAVE@GOLPEO_PARVU", "DUMMY_2").when("HAVE@CONVERSO_PARVU", "DIALOGO_PARVU_8").otherwise(NOP)},

        // He has lost his memory: the card is Tobal's, isn't it?
        {"DUMMY_2",                              CALLED,            nop()},
        {"CAMINAR_CONVERSA_PARVU_2",             THEN,              walkTo("mcGuiaConversaParvu", RIGHT)},
        {"ORIENTA_LEFT_3",                       THEN,              turn(LEFT, parvu)},
        {"DIALOGO_PARVU_1",                      ALSO,              talk("DIALOGO_PARVU_1")},
        {"EXPRESION_NORMAL_PARVU",               CALLED,            freeFace(parvu)},
        {"PARVU_CUARTO_PARVU_GPLAY_SACA_SENSOR", "DIALOGO_PARVU_1", play(parvu, "SacaSensor")},
        {"LIBERA_EXPRESION",                     THEN,              freeFace()},
        {"DIALOGO_PARVU_2",                      ALSO,              talk("DIALOGO_PARVU_2")},
        {"ADD_RECUPERO_MEMORIA",                 THEN,              setFlag("RECUPERO_MEMORIA")},

        // He has found it again: a kiss will cost him more than that.
        {"DUMMY_3",                                CALLED, nop()},
        {"CAMINAR_CONVERSA_PARVU_X",               THEN,   walkTo("mcGuiaConversaParvu", RIGHT)},
        {"ORIENTA_LEFT_X",                         THEN,   turn(LEFT, parvu)},
        {"DIALOGO_PARVU_2_5a",                     ALSO,   talk("DIALOGO_PARVU_2_5a")},
        {"CAMINAR_PARVU_BESA_NOVIA",               THEN,   walkTo("mcGuiaBesaNovia", LEFT, "mcParvu")},
        {"ORIENTA_BACK",                           THEN,   turn(BACK).hold(10)},
        {"PARVU_CUARTO_PARVU_GPLAY_PARVU_BESA",    THEN,   play(parvu, "ParvuBesa")},
        {"NOVIA_CUARTO_PARVU_GPLAY_VOLTEA",        THEN,   play(girl, "Voltea").hold(10)},
        {"CAMINAR_NOVIO_GOLPEA_PARVU",             THEN,   walkTo("mcGuiaGolpeaParvu", RIGHT, "mcNovio").hold(10)},
        {"DIALOGO_PARVU_3",                        THEN,   talk("DIALOGO_PARVU_3")},
        {"NOVIO_CUARTO_PARVU_GPLAY_GOLPEA_PARVU1", THEN,   play(boyfriend, "GolpeaParvu1")},
        {"OCULTA_PARVU_CUARTO_PARVU",              THEN,   hide(parvu)},
        {"NOVIO_CUARTO_PARVU_GSTOP_GOLPEA_PARVU2", ALSO,   stopAt(boyfriend, "GolpeaParvu2").hold(10)},
        {"NOVIO_CUARTO_PARVU_GPLAY_GOLPEA_PARVU3", THEN,   play(boyfriend, "GolpeaParvu3")},
        {"ORIENTA_RIGHT_2",                        THEN,   turn(RIGHT, boyfriend)},
        {"GPLAY_ESCALERA_ELECTRICA_SUBE_ESCALERA", ALSO,   playClip("mcEscaleraElectrica", "SubeEscalera")},
        {"GSTOP_ESCALERA_ELECTRICA_NORMAL",        THEN,   stopClipAt("mcEscaleraElectrica", "Normal").hold(15)},
        {"ORIENTA_LEFT_5",                         THEN,   turn(LEFT, girl)},
        {"CAMINAR_NOVIO_START_NOVIO",              ALSO,   walkTo("mcGuiaStartNovio", LEFT, "mcNovio")},
        {"CAMINAR_NOVIA_SALE_NOVIA",               ALSO,   walkTo("mcGuiaSaleNovia", LEFT, "mcNovia")},
        {"DIALOGO_PARVU_4",                        THEN,   talk("DIALOGO_PARVU_4")},
        {"ADD_DERROTO_PARVU",                      THEN,   setFlag("DERROTO_PARVU")},

        // The dialogues call these.
        {"EXPRESION_ALEGRE",                      CALLED, lockFace("Normal", parvu)},
        {"PARVU_CUARTO_PARVU_GPLAY_SACA_SENSOR2", CALLED, play(parvu, "SacaSensor2")},
        {"GANA_TARJETA",                          THEN,   gain("TARJETA")},
        {"ORIENTA_LEFT_4",                        ALSO,   turn(LEFT, parvu)},

        // Nobody is as stubborn as he is.
        {"DIALOGO_PARVU_8",                         CALLED, talk("DIALOGO_PARVU_8")},
        {NOP,                                       CALLED, nop()},
        {"CAMINAR_CONVERSA_PARVU",                  THEN,   walkTo("mcGuiaConversaParvu", RIGHT)},
        {"ORIENTA_LEFT",                            THEN,   turn(LEFT, parvu)},
        {"DIALOGO_PARVU_5",                         ALSO,   talk("DIALOGO_PARVU_5")},
        {"PARVU_CUARTO_PARVU_GPLAY_MUESTRA_SENSOR", THEN,   play(parvu, "MuestraSensor").hold(15)},
        {"DIALOGO_PARVU_6",                         THEN,   talk("DIALOGO_PARVU_6")},
        {"ORIENTA_RIGHT",                           THEN,   turn(RIGHT, parvu)},
        {"PARVU_CUARTO_PARVU_GPLAY_GUARDA_SENSOR",  CALLED, play(parvu, "GuardaSensor")},
        {"ORIENTA_LEFT_2",                          THEN,   turn(LEFT, parvu)},
    });
    // Both items share one flow, which only picks a remark by whether the first talk has taken
    // place. Neither item is lost and no flag is set, so the player can try again at will.
    for (const std::string_view tooHard : {"MARTILLO", "BOLA_BOLICHE"})
        room.onDrop(tooHard, {
            {NOP,                     START,  nop()},
            {"DECIDE_CONVERSO_PARVU", THEN,   when("HAVE@CONVERSO_PARVU", "COMENTA_MAL").otherwise("COMENTA_PORQUE")},
            {"COMENTA_PORQUE",        CALLED, remark("parvu.por_que_haria_eso").at(150, 110)},
            {"COMENTA_MAL",           CALLED, remark("parvu.no_tan_mal")},
        });
    room.onDrop("ZAPATILLA", {
        {NOP,                                         START,                            nop()},
        {"DECIDE_CONVERSO_PARVU",                     THEN,                             when("HAVE@CONVERSO_PARVU", "DUMMY_2").otherwise("DUMMY_3")},
        {"DUMMY_2",                                   CALLED,                           nop()},
        {"CAMINAR_LANZA_ZAPATILLA",                   THEN,                             walkTo("mcGuiaLanzaZapatilla", RIGHT)},
        {"PIERDE_ZAPATILLA",                          THEN,                             lose("ZAPATILLA")},
        {"CHAR_GPLAY_LANZA_ZAPATILLA",                ALSO,                             play(hero, "LanzaZapatilla")},
        {"CHAR_GPLAY_LANZA_ZAPATILLA2",               THEN,                             play(hero, "LanzaZapatilla2")},
        {"PARVU_CUARTO_PARVU_GPLAY_LANZA",            ALSO,                             play(parvu, "Lanza")},
        {"ORIENTA_RIGHT",                             "CHAR_GPLAY_LANZA_ZAPATILLA2",    turn(RIGHT)},
        {"PARVU_CUARTO_PARVU_GPLAY_GOLPEA_ZAPATILLA", "PARVU_CUARTO_PARVU_GPLAY_LANZA", play(parvu, "GolpeaZapatilla")},
        {"ORIENTA_RIGHT_2",                           THEN,                             turn(RIGHT, parvu)},
        {"EXPRESION_ASOMBRADO",                       ALSO,                             lockFace("Asombrado", parvu)},
        {"ADD_GOLPEO_PARVU",                          ALSO,                             setFlag("GOLPEO_PARVU")},
        {"DUMMY_3",                                   CALLED,                           nop()},
        {"DIALOGO_PARVU_7",                           THEN,                             talk("DIALOGO_PARVU_7")},
    });

    // The girl takes no clicks and has no lines, so scenery is enough, even though the kiss scene
    // plays, turns and walks her.
    room.scenery(girl, "mcNovia");
    // The boyfriend is a person, as he speaks DIALOGO_PARVU_3.
    room.person(boyfriend, "mcNovio");
    // The belt is only animated here; the card is dropped on AUX_BANDA instead.
    room.scenery(belt, "mcBandaTransportadora");

    // The suitcase comes into the inventory through the card flow on AUX_BANDA, and its use there
    // is where the book is found.
    room.thing("MALETA", "mcMaleta", "parvu.maleta");
    room.onClick();
    // The choice rests on the flag GANO_LIBRO, not on whether the book is in the inventory.
    // Without it the menu appears: opening runs the steps from NOP on, which swap MALETA for LIBRO
    // and set the flag, while the other option begins a drag. With the flag set there is nothing
    // left to open, so using the suitcase goes straight to dragging.
    room.onUse({
        {"DECIDE_MENU",    START_INV, when("HAVE@GANO_LIBRO", "DELIVER").otherwise("MENU1")},
        {"MENU1",          CALLED,    menu().option("parvu.abrir", NOP).option("parvu.agarrar", DRAG)},
        {NOP,              CALLED,    nop()},
        {"PIERDE_MALETA",  THEN,      lose("MALETA")},
        {"GANA_LIBRO",     ALSO,      gain("LIBRO")},
        {"ADD_GANO_LIBRO", ALSO,      setFlag("GANO_LIBRO")},
        {"DELIVER",        CALLED,    Deed(START_DRAG)},
    });

    // The card is gained in the middle of DIALOGO_PARVU_2, after SacaSensor2, and lost again when
    // it is passed at the belt.
    room.thing("TARJETA", "mcTarjeta", "parvu.tarjeta");
    room.onClick();

    room.thing("LIBRO", "mcLibro", "parvu.libro");
    room.onClick();
    // The decision names MENU1, so that using the book again does not start its menu while that
    // menu is still running. Reading shows the Libro frame of mcScreen and keeps the book.
    room.onUse({
        {"DECIDE_MIRAR", START_INV, unlessBusy("MENU1")},
        {"MENU1",        CALLED,    menu().option("parvu.mirar", "SCREEN_LIBRO").option("parvu.agarrar", DRAG)},
        {"SCREEN_LIBRO", CALLED,    screen("mcScreen", "Libro")},
    });

    // A separate item over its own clip takes the drop, so that the belt itself can stay plain
    // scenery.
    room.scenery("AUX_BANDA", "mcAuxBanda");
    // While DERROTO_PARVU is unset the hero makes a remark and keeps the card, though he may
    // already own it: TARJETA is gained one stage earlier, before the kiss. Once it is set, the
    // card is used up and the belt plays SaleMaleta while the hero walks over to the suitcase. The
    // belt is put at QuitaMaleta as his hand goes out, so the suitcase is gone from the picture
    // when MALETA is gained, and it returns to Normal afterwards.
    room.onDrop("TARJETA", {
        {"DECIDE_DERROTE_PARVU",                    START,  when("HAVE@DERROTO_PARVU", "CAMINAR_BANDA").otherwise("COMENTA_PARVU")},
        {"COMENTA_PARVU",                           CALLED, remark("parvu.con_parvu_cerca_no")},
        {"CAMINAR_BANDA",                           CALLED, walkTo("mcGuiaBanda", RIGHT)},
        {"PIERDE_TARJETA",                          THEN,   lose("TARJETA")},
        {"CHAR_GPLAY_PASA_TARJETA",                 ALSO,   play(hero, "PasaTarjeta")},
        {"ORIENTA_RIGHT_3",                         THEN,   turn(RIGHT)},
        {"CAMINAR_MALETA",                          ALSO,   walkTo("mcGuiaMaleta", BACK)},
        {"BANDA_TRANSPORTADORA_GPLAY_SALE_MALETA",  ALSO,   play(belt, "SaleMaleta")},
        {"BANDA_TRANSPORTADORA_GSTOP_QUITA_MALETA", THEN,   stopAt(belt, "QuitaMaleta")},
        {"CHAR_GSTOP_ESTIRA_MANO_ESPALDA",          ALSO,   stopAt(hero, "EstiraManoEspalda").hold(7)},
        {"GANA_MALETA",                             THEN,   gain("MALETA")},
        {"COMENTA_MALETA",                          ALSO,   remark("parvu.mi_maleta").with(&Task::Expresion, "Alegre").with(&Task::Position, FRONT)},
        {"BANDA_TRANSPORTADORA_GSTOP_NORMAL",       ALSO,   stopAt(belt, "Normal")},
    });

    room.linkButton("BOTON_PARVU", "mcBotonParvu")->AlwaysForward = true;
    // The hero leaves to the left but is to face the front in the next room, so the facing is
    // given explicitly.
    room.exit(LEFT, "CUARTO_PREVIO_CHARLIE", {.facing = FRONT});

    // Each of these guides is a position used by a walkTo or place above. They mark spots on the
    // floor and must not be seen; a new guide belongs in this list too.
    room.hideClips({"mcGuiaStartParvu", "mcGuiaLanzaZapatilla", "mcGuiaStartNovia", "mcGuiaGolpeaParvu", "mcGuiaStartNovio", "mcGuiaBanda", "mcGuiaBesaNovia",
                    "mcGuiaConversaParvu", "mcGuiaSaleNovia", "mcGuiaMaleta"});
    // The left arrow and the belt get a fixed order, arrow first, so that the belt does not cover
    // the way out.
    room.frontToBack("RULE_FLECHA_IZQUIERDA_CUARTO_PARVU", {"FLECHA_IZQUIERDA_CUARTO_PARVU", belt});
    InitDialogs(room);
}
