/*
 * Stores the debug map switch and hides both curtains while it is on.
 */
#include "engine/core/DebugView.h"

#include "app/Main.h"

void DebugView::setShowDebugMap(bool on) {
    shown = on;
    for (const std::string_view curtain : {"mcFondoNegro", "mcCortina"})
        if (Clip* clip = Main::child(curtain)) clip->setVisible(!on);
}
