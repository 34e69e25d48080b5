/*
 * Opens the hint flow from the tip button and fills the tip screen from TipsEngine->curTip. A yes
 * spends a tip, moves to the page "ShowTip" and fills that page in turn.
 */
#include "clips/TipScreen.h"

#include "clips/Buttons.h"
#include "engine/screens/Tips.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

void showTip(const Clip& screen) {
    const std::string& tip = Engine::TipsEngine->curTip;
    // curTip may hold the marker noMoreTips instead of a hint; it is never shown as text but turns
    // on "mcNoMore".
    const bool noMore = tip == Tips::noMoreTips;
    if (Clip* text = screen.child("txtTip")) text->setText(noMore ? "" : tip);
    show(screen.child("mcNoMore"), noMore);
}

void giveTip(Clip& screen) {
    Engine::TipsEngine->spend();
    (void)screen.gotoAndStop("ShowTip");
    // Comes after the change of frame, so that the text and the notice are looked up on the new
    // page.
    showTip(screen);
}

void Init(Clip& screen) {
    if (!Engine::TipsEngine) return;
    Engine::TipsEngine->Init();
    onClick(screen.child("btnSi"), [&screen] { giveTip(screen); });
    showTip(screen);
    closeEndsTask(screen);
}

}  // namespace

void TipScreen::button(Clip& button) {
    for (const std::string_view name : {"btnShowTipSpanish", "btnShowTipEnglish"})
        onClick(button.child(name), [] {
            if (Engine::TipsEngine) Engine::TipsEngine->runTipFlow();
        });
}

void TipScreen::firstFrame(Clip& screen) {
    offer(screen, "Init", Init);
    screen.stop();
}
