/*
 * Raises the clip "mcNoGuardado" and hides it at a click or after eight seconds; without that clip
 * nothing happens.
 */
#include "clips/SaveNotice.h"

#include "clips/Buttons.h"
#include "engine/state/Main.h"
#include "host/Host.h"

namespace {

constexpr double secondsShown = 8;

}  // namespace

void SaveNotice::show() {
    const ClipRef notice(Main::child("mcNoGuardado"));
    if (!notice) return;
    notice->setVisible(true);
    notice->bringToTop();
    onClick(notice, [clip = notice.get()] { clip->setVisible(false); });
    // The timer carries the ClipRef itself, while the handler on the clip makes do with a plain
    // pointer.
    if (Main::host) Main::host->after(secondsShown, [notice] { notice->setVisible(false); });
}
