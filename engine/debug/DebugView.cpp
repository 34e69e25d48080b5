/*
 * Remembers whether the debug map is on; the two curtains are visible only while it is off.
 */
#include "engine/debug/DebugView.h"

#include "engine/state/Main.h"

void DebugView::setShowDebugMap(bool on) {
    shown = on;
    for (const std::string_view curtain : {"mcFondoNegro", "mcCortina"})
        if (Clip* clip = Main::child(curtain)) clip->setVisible(!on);
}
