/*
 * Plays the ending as one long flow with two conversations inside it. The flow starts each talk,
 * and the dialogue lines call back into the flow's CALLED rows to change the speaker's pose while
 * he talks. Tobal's part ends with his figure being exchanged for a joint one that walks away;
 * Snoutix's part ends in FINISH_GAME. The room declares no exits and no clicks of its own, so the
 * flow has to reach its last row for the game to finish.
 */
#include "roomkit/Room.h"

// The entrance hall, at last. It is one cut-scene: Tobal finds Rala, says goodbye and carries her out into the
// morning; Snoutix has the last word; the game is won.

namespace {

// Takes over from the hero after the farewell. It is put at mcGuiaTobal in the same group that
// hides the hero, so one figure gives way to the other without a gap.
constexpr std::string_view tobalRala = "TOBAL_RALA_CUARTO_RALA";
constexpr std::string_view snoutix = "SNOUTIX_FINAL_CUARTO_RALA";

void ending(Room& room) {
    room.flow("DELAY_CUARTO_RALA_INTRO", {
        {NOP,                           START,                   nop()},
        {"A_CUARTO_RALA",               THEN,                    enter("CUARTO_RALA")},
        {"ORIENTA_LEFT",                ALSO,                    turn(LEFT)},
        {"PUERTA_FINAL_GPLAY_ABRIR",    ALSO,                    play("PUERTA_FINAL", "Abrir")},
        {"EXPRESION_ALEGRE",            ALSO,                    lockFace("Feliz")},
        {"CHAR_GSTOP_MIRA_RALA",        ALSO,                    stopAt(hero, "MiraRala").hold(20)},
        {"COMENTA_RALA",                THEN,                    remark("rala.rala").unhurried()},
        {"CHAR_GSTOP_RALA_ALEGRE",      ALSO,                    stopAt(hero, "RalaAlegre").hold(20)},
        {"CHAR_GSTOP_EXTIENDE_RALA",    THEN,                    stopAt(hero, "ExtiendeRala").hold(20)},
        {"CHAR_GPLAY_RALA_CORRE",       THEN,                    play(hero, "RalaCorre")},
        {"TOBAL_FINAL_1",               "CHAR_GPLAY_RALA_CORRE", talk("TOBAL_FINAL_1").unhurried()},
        {"CHAR_GSTOP_MIRA_FRENTE_RALA", CALLED,                  stopAt(hero, "MiraFrenteRala")},
        {"CHAR_GSTOP_APUESTA_RALA",     CALLED,                  stopAt(hero, "ApuestaRala")},
        {"CHAR_GSTOP_GANA_RALA",        CALLED,                  stopAt(hero, "GanaRala")},
        {"CHAR_GSTOP_CANTA_RALA",       CALLED,                  stopAt(hero, "CantaRala")},
        {"CHAR_GSTOP_SALUDA_RALA",      CALLED,                  stopAt(hero, "SaludaRala")},

        // Home. The wall hides them, as they go on behind it; then they are seen on the way over the hill.
        {"DUMMY_2",                            "TOBAL_FINAL_1", nop()},
        {"MUEVE_TOBAL_RALA_CUARTO_RALA_TOBAL", THEN,            place(tobalRala, "mcGuiaTobal")},
        {"EXPRESION_FELIZ",                    ALSO,            lockFace("Feliz", tobalRala)},
        {"OCULTA_CURRENT_CHARACTER",           ALSO,            hide(hero)},
        {"CAMINAR_TOBAL_RALA_SALE",            ALSO,            walkTo("mcGuiaSale", LEFT, "mcTobalRala")},
        {"ACTIVA_TOBAL_RALA_MASK_RALA",        ALSO,            mask("mcTobalRala", "mcMaskRala")},

        {"DUMMY_3",                                    "CAMINAR_TOBAL_RALA_SALE", nop().hold(10)},
        {"GPLAY_CAMINO_SE_VAN",                        ALSO,                      playClip("mcPuertaFinal.mcGraph.mcCamino", "SeVan")},
        {"MUESTRA_SNOUTIX_FINAL_CUARTO_RALA",          "DUMMY_3",                 show(snoutix)},
        {"SNOUTIX_FINAL_CUARTO_RALA_GPLAY_BAJA",       ALSO,                      play(snoutix, "Baja").hold(5)},
        {"STOP_FONDO_CELDA",                           THEN,                      Deed(SOUND, STOP).with(&Task::SoundName, "fondo_celda")},
        {"SNOUTIX_FINAL_CUARTO_RALA_GPLAY_APARECE",    ALSO,                      play(snoutix, "Aparece")},
        {"SNOUTIX_FINAL_CUARTO_RALA_GSTOP_SNOUTIX",    THEN,                      stopAt(snoutix, "Snoutix")},
        {"START_SNOUTIX_FINAL_MUSIC",                  THEN,                      music("snoutix_music").hold(8)},
        {"CONVERSA_SNOUTIX_FINAL_4",                   ALSO,                      talk("SNOUTIX_FINAL_CUARTO_RALA_1").with(&Task::AdjustPanelPosition, false).unhurried()},
        {"SNOUTIX_FINAL_CUARTO_RALA_GPLAY_DESAPARECE", THEN,                      play(snoutix, "Desaparece")},
        {"SNOUTIX_FINAL_CUARTO_RALA_GSTOP_NORMAL",     THEN,                      stopAt(snoutix, "Normal")},
        {"DUMMY_4",                                    THEN,                      nop().hold(10)},
        {"FIN_JUEGO",                                  THEN,                      Deed(FINISH_GAME, "", "Ganaste")},

        // His lines call them.
        {"SNOUTIX_FINAL_CUARTO_RALA_GSTOP_DUDA",     CALLED, stopAt(snoutix, "Duda")},
        {"SNOUTIX_FINAL_CUARTO_RALA_GSTOP_ACUSA",    CALLED, stopAt(snoutix, "Acusa")},
        {"SNOUTIX_FINAL_CUARTO_RALA_GSTOP_SOSPECHA", CALLED, stopAt(snoutix, "Sospecha")},
        {"SNOUTIX_FINAL_CUARTO_RALA_GSTOP_MUDA",     CALLED, stopAt(snoutix, "Muda")},
    });
}

void InitDialogsFinalHero(Room& room) {
    constexpr std::string_view tobal = "TOBAL_CUARTO_RALA";
    room.dialogue("Feliz", {
        {"TOBAL_FINAL_1", hero,  "rala.vamos_a_casa",           next()},
        {"TOBAL_FINAL_2", hero,  "rala.el_valor_lo_pusiste_tu", next().starts("CHAR_GSTOP_MIRA_FRENTE_RALA")},
        {"TOBAL_FINAL_3", hero,  "rala.la_ultima_apuesta",      next().starts("CHAR_GSTOP_APUESTA_RALA")},
        {"TOBAL_FINAL_4", tobal, "rala.terminaste_este_juego",  next().margin(100)},
        {"TOBAL_FINAL_5", tobal, "rala.ganamos_los_tres",       next().margin(100).starts("CHAR_GSTOP_GANA_RALA")},
        {"TOBAL_FINAL_6", tobal, "rala.te_espero_en_mi_canal",  next().margin(120).starts("CHAR_GSTOP_CANTA_RALA")},
        {"TOBAL_FINAL_7", tobal, "rala.adios_heroes",           end().margin(40).starts("CHAR_GSTOP_SALUDA_RALA")},
    });
}

void InitDialogsFinalVillain(Room& room) {
    room.dialogue("Normal", {
        {"SNOUTIX_FINAL_CUARTO_RALA_1", snoutix, "rala.otra_victima",      next().margin(150)},
        {"SNOUTIX_FINAL_CUARTO_RALA_2", snoutix, "rala.alguien_lo_ayudo",  next().margin(150).starts("SNOUTIX_FINAL_CUARTO_RALA_GSTOP_DUDA")},
        {"SNOUTIX_FINAL_CUARTO_RALA_3", snoutix, "rala.fuiste_tu",         next().margin(150).starts("SNOUTIX_FINAL_CUARTO_RALA_GSTOP_ACUSA")},
        {"SNOUTIX_FINAL_CUARTO_RALA_4", snoutix, "rala.te_estas_riendo",   next().margin(150).starts("SNOUTIX_FINAL_CUARTO_RALA_GSTOP_SOSPECHA")},
        {"SNOUTIX_FINAL_CUARTO_RALA_5", snoutix, "rala.me_mudo_a_tu_casa", end().margin(150).starts("SNOUTIX_FINAL_CUARTO_RALA_GSTOP_MUDA")},
    });
}

}  // namespace

void SF_CuartoRalaTasks() {
    Room room("CUARTO_RALA");
    // The kit queues the room's intro itself, so starting from here leads straight into the
    // ending. The queued name belongs with the flow DELAY_CUARTO_RALA_INTRO that ending() sets up;
    // keep the two in step.
    room.startKit({
        {NOP,           START, nop()},
        {"GANA_MAPA",   THEN,  gain("MAPA")},
        {"DELAY_INTRO", ALSO,  queueIntro("CUARTO_RALA")},
    });
    room.sequences();
    ending(room);
    room.ground();
    room.hero();

    // No row shows this figure; the flow brings it into view just by placing it at mcGuiaTobal.
    room.person(tobalRala, "mcTobalRala");
    room.person(snoutix, "mcSnoutixFinal");
    room.scenery("PUERTA_FINAL", "mcPuertaFinal");

    // Snoutix is hidden here and shown by the flow after the two have left. The other two clips
    // are not meant to be seen: one marks a position, and one is the shape given to mask().
    room.hideClips({"mcSnoutixFinal", "mcGuiaTobal", "mcMaskRala"});
    InitDialogsFinalHero(room);
    InitDialogsFinalVillain(room);
}
