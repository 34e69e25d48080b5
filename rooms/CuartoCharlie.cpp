/*
 * Builds the board puzzle from lists of named tasks that the functions add to one Room. Dropping
 * the rubber and then the pencil on a side sets its BORRO_SI and COLOCO_NO flags, and the
 * question's flow reads the COLOCO_NO pair to choose between Charlie's fall and a lost game. A
 * loss, by the ring or by the pencil, ends in hug, which clears the four flags. goOn and onDrop
 * don't say which flow or item they extend: it is the one opened last, so the order of the calls
 * matters.
 */
#include "roomkit/Room.h"

// Charlie's playroom. He sits in the lamp, and the ring on the floor is his. The board answers what the hero asks
// him, and it says YES on both sides until somebody corrects it.

namespace {

constexpr std::string_view muneco = "MUNECO_CUARTO_CHARLIE";

// The sides of the board: the way to it and the way back, how clips, flags and the word there call them, and what tells
// the names of their tasks apart.
struct Side {
    std::string_view inwards, outwards;
    // again ends the task names, CAMINAR for left and CAMINAR_2 for right, which keeps them apart
    // where both sides go into one flow. word carries a number too: 1Izq gives the clip
    // mcValor1Izq and, in write, the label V1IzqNo.
    std::string clip, flag, word, again;

    std::string erased() const { return "BORRO_SI_" + flag; }
    std::string written() const { return "COLOCO_NO_" + flag; }
    // The YES is rubbed out and no NO stands there yet. It takes both flags to tell, as write
    // leaves the erased flag set.
    std::string blank() const { return "HAVE@" + erased() + ";DONTHAVE@" + written(); }
    std::string dropZone() const { return "AUX_SI_" + flag; }
    std::string wordClip() const { return "mcTablero.mcGraph.mcValor" + word; }
};
const Side left{RIGHT, LEFT, "Izq", "IZQ", "1Izq", ""};
const Side right{LEFT, RIGHT, "Der", "DER", "2Der", "_2"};

// Whoever comes in has to pass the ring.
void entrance(Room& room) {
    // ENTRO_CHARLIE_IZQ brings him in at the left arrow and is dropped at once, so the next entry
    // is from the right unless it is set anew. The doll's hide waits for DUMMY_2 by name; with
    // THEN it would depend on A_CUARTO_CHARLIE_2, which is passed over when he comes from the
    // left.
    room.flow("DELAY_CUARTO_CHARLIE_INTRO", {
        {"DUMMY_2",                      START,     nop()},
        {"DECIDE_ENTRO_CHARLIE_IZQ",     THEN,      when("HAVE@ENTRO_CHARLIE_IZQ", "DUMMY_4").otherwise("A_CUARTO_CHARLIE_2")},
        {"DUMMY_4",                      CALLED,    nop()},
        {"DROP_ENTRO_CHARLIE_IZQ",       THEN,      dropFlag("ENTRO_CHARLIE_IZQ")},
        {"A_CUARTO_CHARLIE",             ALSO,      enter("CUARTO_CHARLIE", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"A_CUARTO_CHARLIE_2",           CALLED,    enter("CUARTO_CHARLIE", LEFT, "mcFlechaDerecha.mcTarget")},
        {"OCULTA_MUNECO_CUARTO_CHARLIE", "DUMMY_2", hide(muneco)},
        {"ADD_ACTIVA_CHECKZONE_CHARLIE", ALSO,      setFlag("ACTIVA_CHECKZONE_CHARLIE")},
    });
}

void wayToRala(Room& room) {
    // Queued by the last row of gameVanishes. The down arrow starts out hidden through hideClips,
    // so it has to be shown as well as faded in.
    room.flow("DELAY_CUARTO_CHARLIE_MUESTRA_RALA", {
        {"DUMMY_2",                                START, nop()},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_CHARLIE",    THEN,  show("FLECHA_ABAJO_CUARTO_CHARLIE")},
        {"ENCIENDE_FLECHA_ABAJO_CUARTO_CHARLIE",   ALSO,  fadeIn("FLECHA_ABAJO_CUARTO_CHARLIE", 10)},
        {"OCULTA_FLECHA_DERECHA_CUARTO_CHARLIE",   ALSO,  hide("FLECHA_DERECHA_CUARTO_CHARLIE")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_CHARLIE", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_CHARLIE")},
    });
}

// Charlie comes up to the hero and hugs him. Then all is as it was, with YES on both sides.
void hug(Room& room, const Side& side, std::string_view loss) {
    const std::string& again = side.again;
    room.goOn({
        {"CAMINAR" + again,                             THEN, walkUpTo("mcTobal", "mcGuiaAtacaMuneco", "mcMuneco")},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA1" + again, THEN, play(muneco, "Abraza1")},
        {"OCULTA_CURRENT_CHARACTER" + again,            THEN, hide(hero)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA2" + again, ALSO, play(muneco, "Abraza2").hold(20)},
        {"REINICIA_JUEGO" + again,                      THEN, nop()},
        {"SCREEN_PERDISTE" + again,                     THEN, gameOver(loss)},
    });
    // The side is known by its address, so callers have to pass left itself: a copy would compare
    // unequal and lose this row.
    if (&side == &left) room.goOn({{"MUESTRA_ICON_CHARLIE", ALSO, showClip("Main.Root.mcCuartoCharlie.mcIconCharlie")}});
    // Undoes what the puzzle changes: the four flags, both words, the board's label and the drop
    // areas, of which write hides one for each NO. Both sides are reset whichever he lost on;
    // side.clip just picks where he stands again, mcGuiaStartIzq for left. New puzzle state needs
    // a row here, or it outlives a lost game. The music waits for SCREEN_PERDISTE by name, not for
    // the row above it.
    room.goOn({
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO" + again, ALSO,                                place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_MUNECO_RIGHT" + again,                     ALSO,                                turn(RIGHT, muneco)},
        {"OCULTA_MUNECO_CUARTO_CHARLIE" + again,             ALSO,                                hide(muneco)},
        {"LIBERA_EXPRESION" + again,                         ALSO,                                freeFace()},
        {"MUESTRA_CURRENT_CHARACTER" + again,                ALSO,                                show(hero)},
        {"A_CUARTO_CHARLIE" + again,                         ALSO,                                enter("CUARTO_CHARLIE", FRONT, "mcGuiaStart" + side.clip)},
        {"ADD_ACTIVA_CHECKZONE_CHARLIE" + again,             ALSO,                                setFlag("ACTIVA_CHECKZONE_CHARLIE")},
        {"MUESTRA_AUX_SI_DER" + again,                       ALSO,                                show("AUX_SI_DER")},
        {"MUESTRA_AUX_SI_IZQ" + again,                       ALSO,                                show("AUX_SI_IZQ")},
        {"MUESTRA_AUX_TABLERO" + again,                      ALSO,                                show("AUX_TABLERO")},
        {"TABLERO_GSTOP_NORMAL" + again,                     ALSO,                                stopAt("TABLERO", "Normal")},
        {"GSTOP_TABLERO_NORMAL_DER" + again,                 ALSO,                                stopClipAt(right.wordClip(), "Normal")},
        {"GSTOP_TABLERO_NORMAL_IZQ" + again,                 ALSO,                                stopClipAt(left.wordClip(), "Normal")},
        {"DROP_COLOCO_NO_DER" + again,                       ALSO,                                dropFlag("COLOCO_NO_DER")},
        {"DROP_BORRO_SI_DER" + again,                        ALSO,                                dropFlag("BORRO_SI_DER")},
        {"DROP_COLOCO_NO_IZQ" + again,                       ALSO,                                dropFlag("COLOCO_NO_IZQ")},
        {"DROP_BORRO_SI_IZQ" + again,                        ALSO,                                dropFlag("BORRO_SI_IZQ")},
        {"REACTIVA_SONIDO" + again,                          WaitsFor("SCREEN_PERDISTE" + again), resumeMusic()},
    });
}

// The hero stepped into the ring.
void caughtInTheRing(Room& room) {
    // Zone A leads to DUMMY, the left version, and zone B to DUMMY_2, the right one. In neither
    // zone he gets the left version, so the catch still ends in a hug.
    room.flow("DELAY_ATRAPA_CHARLIE", {
        {NOP,                       START, nop()},
        {"SHOW_MAP_CUARTO_CHARLIE", THEN,  markOnMap("CUARTO_CHARLIE")},
        {"DECIDE_ZONE",             ALSO,  when("HIT_CHAR@mcZonaA", "DUMMY").when("HIT_CHAR@mcZonaB", "DUMMY_2").otherwise("DUMMY")},
    });
    // Both versions go into the one flow, but they begin with a CALLED task, so just the chosen
    // one runs. Those first names come from again, DUMMY and DUMMY_2, and have to match the
    // targets of DECIDE_ZONE.
    for (const Side* side : {&left, &right}) {
        const std::string& again = side->again;
        room.goOn({
            {"DUMMY" + again,                                   CALLED, nop()},
            {"MUESTRA_MUNECO_CUARTO_CHARLIE" + again,           THEN,   show(muneco)},
            {"ORIENTA_MUNECO" + again,                          ALSO,   turn(side->outwards, muneco)},
            {"MUNECO_CUARTO_CHARLIE_GPLAY_BAJA_MUNECO" + again, ALSO,   play(muneco, "BajaMuneco")},
            {"ORIENTA_TOBAL" + again,                           THEN,   turn(side->inwards)},
            {"START_CARTOON_SORPRENDE" + again,                 ALSO,   sound("cartoon_sorprende")},
            {"EXPRESION_ASUSTADO" + again,                      ALSO,   lockFace("Asustado").hold(10)},
        });
        hug(room, *side, "Charlie");
    }
    room.dangerZone("CHECKZONE_CHARLIE", "mcDangerZone", "DELAY_ATRAPA_CHARLIE");
}

// The pencil said yes.
void attacked(Room& room, const Side& side) {
    // The name ends in side.outwards, and fallsOnYes puts together the same name to queue it, so
    // the two must change together. The hero's fright has been played there already, so this goes
    // straight to Charlie coming down.
    room.flow("DELAY_CUARTO_CHARLIE_CAR_MIRANDO_" + std::string(side.outwards), {
        {NOP,                                       START, nop()},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE",           THEN,  show(muneco)},
        {"ORIENTA_MUNECO",                          ALSO,  turn(side.outwards, muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_BAJA_MUNECO", ALSO,  play(muneco, "BajaMuneco").hold(10)},
    });
    hug(room, side, "Charlie2");
}

// What the pencil does once he has asked, as tasks of the question's flow
struct Answers {
    // Names of CALLED tasks. The drops that queue the question turn him back while a side is
    // blank, so a side without NO still says YES: onlyRightNo means a YES on the left.
    std::string_view twoNo, onlyRightNo, onlyLeftNo, noNo;
};

// joint is the task that DECIDE_ZONE jumps to. What he picks in the talk changes nothing, as the
// flags alone choose the outcome. Both NOs are tested first, because with both flags held the
// single tests would match too.
void layPencilAndAsk(Room& room, const Side& side, std::string_view joint, const Answers& then) {
    const std::string& again = side.again;
    room.goOn({
        {joint,                                      CALLED, nop()},
        {"CAMINAR_COLOCA_LAPIZ" + again,             THEN,   walkTo("mcGuiaColocaLapiz" + side.clip, side.inwards)},
        {"CHAR_GPLAY_COLOCO_LAPIZ1" + again,         THEN,   play(hero, "ColocoLapiz1")},
        {"TABLERO_GSTOP_MUESTRA_LAPIZ" + again,      THEN,   stopAt("TABLERO", "MuestraLapiz" + side.clip)},
        {"CHAR_GPLAY_COLOCO_LAPIZ2" + again,         ALSO,   play(hero, "ColocoLapiz2")},
        {"ORIENTA_TOBAL" + again,                    THEN,   turn(side.inwards).hold(7)},
        {"MSJ_PREGUNTEMOSLE" + again,                THEN,   remark("charlie.preguntemosle_algo").margin(20).hold(5)},
        {"DECISION_MUNECO_CUARTO_CHARLIE_1" + again, THEN,   talk("DECISION_MUNECO_CUARTO_CHARLIE_1").hold(5)},
        {"DECIDE_COLOCO_NO" + again,                 THEN,   when("HAVE@COLOCO_NO_DER;HAVE@COLOCO_NO_IZQ", then.twoNo).when("HAVE@COLOCO_NO_DER", then.onlyRightNo).when("HAVE@COLOCO_NO_IZQ", then.onlyLeftNo).otherwise(then.noNo)},
    });
}

// Begins with THEN and so follows the caller's last row, PIERDE_LAPIZ or DUMMY_5. Both callers
// show MUNECO_ESC along with the final hide, so that piece of scenery takes over from the person.
void charlieFalls(Room& room, const Side& side) {
    const std::string& again = side.again;
    room.goOn({
        {"TABLERO_GPLAY_EXPLOTA_LAPIZ" + again,              THEN, play("TABLERO", "ExplotaLapiz").hold(10)},
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO" + again, THEN, place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_MUNECO" + again,                           ALSO, turn(LEFT, muneco)},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE" + again,            ALSO, show(muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_CAE_MUNECO" + again,   ALSO, play(muneco, "CaeMuneco")},
        {"OCULTA_MUNECO_CUARTO_CHARLIE" + again,             THEN, hide(muneco)},
    });
}

// What fades is also hidden afterwards. mcLineasCharlie is not declared as an item of this room,
// so its fade is spelled out as a tween on the clip, from 100 to 0 in 10 frames, where the others
// use fadeOut with an item name. AUX_TABLERO is missing here because both callers have hidden it
// before.
void gameVanishes(Room& room, const Side& side) {
    const std::string& again = side.again;
    room.goOn({
        {"START_LASER_DESVANECE2" + again,            THEN, sound("laser_desvanece2")},
        {"APAGA_LINEAS_CHARLIE" + again,              ALSO, Deed(MOVIE, ALPHA_TWEEN, 100).with(&Task::MovieName, "mcLineasCharlie").with(&Task::AlphaFrom, 100).with(&Task::AlphaTo, 0).with(&Task::Frames, 10)},
        {"APAGA_MUNECO_ESC" + again,                  ALSO, fadeOut("MUNECO_ESC", 10)},
        {"APAGA_TABLERO" + again,                     ALSO, fadeOut("TABLERO", 10)},
        {"OCULTA_MUNECO_ESC" + again,                 THEN, hide("MUNECO_ESC")},
        {"OCULTA_TABLERO" + again,                    ALSO, hide("TABLERO")},
        {"OCULTA_LINEAS_CHARLIE" + again,             ALSO, hideClip("mcLineasCharlie")},
        {"OCULTA_AUX_SI_DER" + again,                 ALSO, hide("AUX_SI_DER")},
        {"OCULTA_AUX_SI_IZQ" + again,                 ALSO, hide("AUX_SI_IZQ")},
        {"DELAY_CUARTO_CHARLIE_MUESTRA_RALA" + again, ALSO, queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_MUESTRA_RALA")},
    });
}

// The pencil has so many frames to stand up, falls on a YES, and Charlie comes. `fall` is the board's label for it.
void fallsOnYes(Room& room, const Side& side, const std::string& joint, const std::string& fall, int frames = 0) {
    room.goOn({
        {joint,                              CALLED, nop()},
        {"TABLERO_GSTOP_CAE_" + joint,       THEN,   stopAt("TABLERO", fall).hold(frames)},
        {"GSTOP_TABLERO_" + joint,           THEN,   stopClipAt("mcTablero.mcGraph.mc" + fall, "Detiene").hold(5)},
        {"START_CARTOON_SORPRENDE_" + joint, THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_" + joint,      ALSO,   lockFace("Asustado").hold(10)},
        {"DELAY_CAR_MIRANDO_" + joint,       THEN,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_CAR_MIRANDO_" + std::string(side.outwards))},
    });
}

// He lays the pencil on the board and asks. With two NOs Charlie has no answer; else the pencil falls on a YES: the only
// one, or the near one.
void question(Room& room) {
    // All that question adds goes into this one flow, so the DUMMY numbers below must stay unique.
    // Zone A or no zone takes the left branch at DUMMY_2, zone B the right one at DUMMY_3.
    room.flow("DELAY_CUARTO_CHARLIE_LAPIZ_TABLERO", {
        {NOP,                       START, nop()},
        {"SHOW_MAP_CUARTO_CHARLIE", THEN,  markOnMap("CUARTO_CHARLIE")},
        {"DECIDE_ZONE",             ALSO,  when("HIT_CHAR@mcZonaA", "DUMMY_2").when("HIT_CHAR@mcZonaB", "DUMMY_3").otherwise("DUMMY_2")},
    });

    // With NO on the right alone he gets DUMMY_7, and the pencil falls on the left YES, CaeSiIzq.
    // With NO on the left alone it is DUMMY_6 and CaeSiDer. With no NO, DUMMY_10 takes the near
    // YES, the left one. DUMMY_8 is the win.
    layPencilAndAsk(room, left, "DUMMY_2", {.twoNo = "DUMMY_8", .onlyRightNo = "DUMMY_7", .onlyLeftNo = "DUMMY_6", .noNo = "DUMMY_10"});
    room.goOn({
        {"DUMMY_8",      CALLED, nop()},
        {"PIERDE_LAPIZ", THEN,   lose("LAPIZ")},
    });
    charlieFalls(room, left);
    // sideExit reads DERROTO_CHARLIE to change his walk to the arrows. The ring's flag and
    // AUX_TABLERO are dealt with before gameVanishes, so the board area takes no further pencil
    // while things fade.
    room.goOn({
        {"MUESTRA_MUNECO_ESC",              ALSO, show("MUNECO_ESC").hold(10)},
        {"MSJ_PANEL",                       THEN, remark("charlie.cortocircuito").margin(20)},
        {"ADD_DERROTO_CHARLIE",             THEN, setFlag("DERROTO_CHARLIE")},
        {"SHOW_X_CUARTO_CHARLIE",           ALSO, crossOnMap("CUARTO_CHARLIE")},
        {"ADD_DESACTIVA_CHECKZONE_CHARLIE", ALSO, setFlag("DESACTIVA_CHECKZONE_CHARLIE")},
        {"OCULTA_AUX_TABLERO",              ALSO, hide("AUX_TABLERO").hold(10)},
    });
    gameVanishes(room, left);
    fallsOnYes(room, left, "DUMMY_7", "CaeSiIzq");
    fallsOnYes(room, left, "DUMMY_6", "CaeSiDer", 10);
    fallsOnYes(room, left, "DUMMY_10", "CaeSiIzq");

    // From the right he keeps the pencil.
    layPencilAndAsk(room, right, "DUMMY_3", {.twoNo = "DUMMY_5", .onlyRightNo = "DUMMY_4", .onlyLeftNo = "DUMMY_9", .noNo = "DUMMY_11"});
    room.goOn({{"DUMMY_5", CALLED, nop()}});
    charlieFalls(room, right);
    room.goOn({
        {"MUESTRA_MUNECO_ESC_2",              ALSO, show("MUNECO_ESC")},
        {"ADD_DERROTO_CHARLIE_2",             ALSO, setFlag("DERROTO_CHARLIE")},
        {"ADD_DESACTIVA_CHECKZONE_CHARLIE_2", ALSO, setFlag("DESACTIVA_CHECKZONE_CHARLIE")},
        {"OCULTA_AUX_TABLERO_2",              ALSO, hide("AUX_TABLERO").hold(15)},
    });
    gameVanishes(room, right);
    fallsOnYes(room, right, "DUMMY_4", "CaeSiIzq2", 8);
    fallsOnYes(room, right, "DUMMY_9", "CaeSiDer2");
    fallsOnYes(room, right, "DUMMY_11", "CaeSiDer2");
}

void erase(Room& room, const Side& side) {
    // The written flag is asked first because the erased one stays set under a NO; the other way
    // round he would say it is rubbed out already. With neither flag the YES still stands and he
    // rubs it out, by BorraSiIzq on the left. The flag is set last, after the 48 frames of
    // rubbing.
    room.onDrop("BORRADOR", {
        {NOP,                           START,  nop()},
        {"DECIDE_COLOCO_NO",            THEN,   when("HAVE@" + side.written(), "MSJ_PANEL").when("HAVE@" + side.erased(), "MSJ_PANEL_2").otherwise("CAMINAR_UTILIZA_LAPIZ")},
        {"MSJ_PANEL_2",                 CALLED, remark("charlie.ya_esta_borrado")},
        {"MSJ_PANEL",                   CALLED, remark("charlie.ya_no_hace_falta")},
        {"CAMINAR_UTILIZA_LAPIZ",       CALLED, walkTo("mcGuiaUtilizaLapiz" + side.clip, side.inwards)},
        {"GPLAY_TABLERO",               THEN,   playClip(side.wordClip(), "BorraSi" + side.clip)},
        {"CHAR_GSTOP_UTILIZA_BORRADOR", ALSO,   stopAt(hero, "UtilizaBorrador").hold(48)},
        {"ORIENTA_TOBAL",               THEN,   turn(side.inwards)},
        {"ADD_BORRO_SI",                THEN,   setFlag(side.erased())},
    });
}

// While the other side is blank, that one comes first.
void write(Room& room, const Side& side, const Side& other, std::string_view firstTheOther) {
    // A NO already there gets a remark, and a rubbed-out side gets its NO. If this side still says
    // YES, the other one decides: blank, he is sent there first; otherwise the pencil asks the
    // question. So YES on the left and NO on the right leads to the question, and the pencil falls
    // on the left. The drop area goes once the NO stands, until hug brings it back.
    room.onDrop("LAPIZ", {
        {NOP,                        START,  nop()},
        {"DECIDE_BORRO_SI",          THEN,   when("HAVE@" + side.written(), "MSJ_PANEL_2").when("HAVE@" + side.erased(), "CAMINAR_UTILIZA_LAPIZ").otherwise("DECIDE_BORRO_OTRO_SI")},
        {"MSJ_PANEL_2",              CALLED, remark("charlie.ya_no_hace_falta")},
        {"DECIDE_BORRO_OTRO_SI",     CALLED, when(other.blank(), "MSJ_PANEL").otherwise("DELAY_LAPIZ_TABLERO")},
        {"MSJ_PANEL",                CALLED, remark(firstTheOther).margin(20)},
        {"DELAY_LAPIZ_TABLERO",      CALLED, queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_LAPIZ_TABLERO")},
        {"CAMINAR_UTILIZA_LAPIZ",    CALLED, walkTo("mcGuiaUtilizaLapiz" + side.clip, side.inwards)},
        {"GPLAY_TABLERO",            THEN,   playClip(side.wordClip(), "V" + side.word + "No")},
        {"CHAR_GSTOP_UTILIZA_LAPIZ", ALSO,   stopAt(hero, "UtilizaLapiz").hold(24)},
        {"ORIENTA_TOBAL",            THEN,   turn(side.inwards)},
        {"ADD_COLOCO_NO",            THEN,   setFlag(side.written())},
        {"OCULTA_AUX_SI",            ALSO,   hide(side.dropZone())},
    });
}

// Until Charlie is beaten he has to walk to the arrow, round the ring.
void sideExit(Room& room, std::string_view facing, std::string_view scene, std::string_view entry) {
    room.arrow(facing);
    // One of the two walks runs, so the map mark waits for anyOf; a THEN would wait for CAMINAR2,
    // which is passed over until Charlie is beaten. CAMINAR has Teleport off, so he can't skip the
    // floor with the ring on it.
    room.onClick({
        {"DECIDE_DERROTO_CHARLIE",         START,                     when("HAVE@DERROTO_CHARLIE", "CAMINAR2").otherwise("CAMINAR")},
        {"CAMINAR",                        CALLED,                    walkToClicked(facing).with(&Task::Teleport, false)},
        {"CAMINAR2",                       CALLED,                    walkToClicked(facing)},
        {"SHOW_MAP_" + std::string(scene), anyOf("CAMINAR;CAMINAR2"), markOnMap(scene)},
        {"A_" + std::string(scene),        ALSO,                      enter(scene, facing, entry)},
    });
}

// He doesn't mind which question it is.
void BuildDialogsCharlie(Room& room) {
    // The name has to match the one layPencilAndAsk gives to talk. The three choices end the
    // dialogue alike, and no flag records which it was.
    room.choice("DECISION_MUNECO_CUARTO_CHARLIE_1", {
        {"charlie.opcion_odias",    "PERDIO_1"},
        {"charlie.opcion_atacar",   "PERDIO_2"},
        {"charlie.opcion_vengarte", "PERDIO_3"},
    });
    room.dialogue("Normal", {
        {"PERDIO_1", hero, "", end().margin(40)},
        {"PERDIO_2", hero, "", end().margin(40)},
        {"PERDIO_3", hero, "", end().margin(40)},
    });
}

}  // namespace

void SF_CuartoCharlieTasks() {
    Room room("CUARTO_CHARLIE");
    room.scene().MultiCharacterSort = true;
    room.startKit({
        {NOP,                                   START, nop()},
        {"GANA_LAPIZ",                          THEN,  gain("LAPIZ")},
        {"GANA_BORRADOR",                       ALSO,  gain("BORRADOR")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_PIZZA",  ALSO,  show("FLECHA_ARRIBA_CUARTO_PIZZA")},
        {"OCULTA_PIZZA_CUARTO_PIZZA",           ALSO,  hide("PIZZA_CUARTO_PIZZA")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_PIZZA", ALSO,  show("FLECHA_DERECHA_CUARTO_PIZZA")},
        {"DELAY_INTRO",                         ALSO,  queueIntro("CUARTO_CHARLIE")},
    });
    room.sequences();
    // These functions open flows of their own, so none of them may be called while another is
    // still adding rows with goOn.
    wayToRala(room);
    entrance(room);
    caughtInTheRing(room);
    question(room);
    attacked(room, left);
    attacked(room, right);
    room.ground();
    room.hero();

    room.person(muneco, "mcMuneco")->AlwaysWalkable = true;
    room.scenery("TABLERO", "mcTablero");
    // erase and write attach to the area declared just before them, so their calls have to stay
    // between this one and the next scenery.
    room.scenery(left.dropZone(), "mcAuxSiIzq");
    erase(room, left);
    write(room, left, right, "charlie.buena_idea_izquierda");
    room.scenery(right.dropZone(), "mcAuxSiDer");
    write(room, right, left, "charlie.buena_idea_derecha");
    erase(room, right);

    room.scenery("AUX_TABLERO", "mcAuxTablero");
    // The pencil dropped on the board but not on a word. If a side is rubbed out and still empty
    // he gets a remark; with a YES or a NO on both, he asks the question.
    room.onDrop("LAPIZ", {
        {"DECIDE_BORRO_SI_DER", START,  when(right.blank(), "MSJ_PANEL").when(left.blank(), "MSJ_PANEL").otherwise("DELAY_LAPIZ_TABLERO")},
        {"DELAY_LAPIZ_TABLERO", CALLED, queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_LAPIZ_TABLERO")},
        {"MSJ_PANEL",           CALLED, remark("charlie.buena_idea_derecha").margin(20)},
    });

    room.scenery("MUNECO_ESC", "mcMunecoEsc")->AlwaysWalkable = true;
    room.linkButton("BOTON_CHARLIE", "mcBotonCharlie")->AlwaysForward = true;

    sideExit(room, LEFT, "CUARTO_PREVIO_CHARLIE", "mcFlechaDerecha.mcTarget");
    sideExit(room, RIGHT, "CUARTO_DESPUES_CHARLIE", "mcFlechaIzquierda.mcTarget");
    room.arrow(FRONT);
    room.onClick({
        {"CAMINAR",     START, walkToClicked(FRONT)},
        {"DELAY_INTRO", THEN,  queueIntro("CUARTO_RALA")},
    });

    // The guides and zones are marks for walking, placing and the HIT_CHAR tests. mcMunecoEsc,
    // mcFlechaAbajo and mcIconCharlie are pictures that the flows above show when their time
    // comes.
    room.hideClips({"mcGuiaStartMuneco", "mcDangerZone", "mcGuiaColocaLapizIzq", "mcGuiaColocaLapizDer", "mcZonaB", "mcZonaA", "mcGuiaStartIzq", "mcGuiaStartDer", "mcGuiaUtilizaLapizDer", "mcGuiaUtilizaLapizIzq", "mcMunecoEsc", "mcFlechaAbajo", "mcIconCharlie"});
    // The word areas come before AUX_TABLERO, and that before the board, so a tool dropped on a
    // word meets that side's list and not the general one.
    room.frontToBack("RULE_AUX_SI_IZQ", {"AUX_SI_IZQ", "AUX_SI_DER", "AUX_TABLERO", "MUNECO_ESC", "TABLERO", "FLECHA_DERECHA_CUARTO_CHARLIE", "FLECHA_IZQUIERDA_CUARTO_CHARLIE"});
    BuildDialogsCharlie(room);
}
