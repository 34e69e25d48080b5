/*
 * Goes to the frame of the given label and lets its close button end the task. At "ClaveMono" the
 * hint also goes to the frame numbered by the room's "codeIndex".
 */
#include "clips/LookAtScreen.h"

#include "clips/Buttons.h"
#include "engine/state/Clips.h"
#include "engine/state/Main.h"

void LookAtScreen::firstFrame(Clip& screen) {
    offer(screen, "Init", Init);
    screen.stop();
}

void LookAtScreen::Init(Clip& screen, const Value& label) {
    (void)screen.gotoAndStop(label.text());
    closeEndsTask(screen);
    if (label.text() != "ClaveMono") return;
    const Clip* room = Main::child("mcCuartoPrevioGallina");
    Clip* hint = childOf(screen.child("mcScreenBruja"), "mcSolucionMono");
    if (room && hint) hint->gotoAndStop(int(room->get("codeIndex").number()));
}
