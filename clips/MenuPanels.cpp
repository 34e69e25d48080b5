/*
 * Wires the two dialogs, which close by hiding themselves. A yes to music also goes to ExitMenu,
 * with the dialog's parent as the menu.
 */
#include "clips/MenuPanels.h"

#include "clips/Buttons.h"
#include "clips/ExitMenu.h"
#include "engine/state/Main.h"

void MusicQuestion::firstFrame(Clip& question) {
    onClick(question.child("mcActivate"), [&question] {
        Main::Log("CONFIRMACION DE MUSICA AMBIENTAL - ACTIVAR!!!!");
        question.setVisible(false);
        // The menu's controls are looked up in this parent, so the dialog must be its direct
        // child.
        if (question.parent()) ExitMenu::turnMusicOn(*question.parent());
    });
    onClick(question.child("mcNoActivate"), [&question] {
        Main::Log("CONFIRMACION DE MUSICA AMBIENTAL - NO ACTIVAR!!!!");
        question.setVisible(false);
    });
}

void InstructionsPanel::firstFrame(Clip& panel) {
    letMouseThrough(panel.child("mcCerrar"));
    onClick(panel.child("mcBotonCerrar"), [&panel] { panel.setVisible(false); });
}
