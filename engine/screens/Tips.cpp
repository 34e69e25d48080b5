/*
 * Runs the hints: a button that fills up over time, and a screen that shows the next useful hint.
 * Each frame ProcessTips calls tick, which weighs TipsUsed, curRefillFrames and ProgressHidden and
 * then shows or hides the button. Init chooses the text and the page of the screen; spend counts
 * that same curTip and empties the refill, so Init has to run first. Without both clips tick does
 * nothing.
 */
#include "engine/screens/Tips.h"

#include <cmath>

#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

// At 25 frames a second, the default of 2 minutes gives 25 * 60 * 2 = 3000 frames.
constexpr double framesPerMinute = 25 * 60;

Clip* findOnRoot(const std::string& name) {
    Clip* clip = Main::child(name);
    if (!clip) Main::Log("NO SE HA ENCONTRADO EL MOVIE: " + name);
    return clip;
}

void showProgress(const Clip* button, bool shown) {
    show(childOf(button, "mcProgressTip"), shown);
    show(childOf(button, "mcProgressTipBorder"), shown);
}

void hideButtons(const Clip* button) {
    hide(childOf(button, "btnShowTipSpanish"));
    hide(childOf(button, "btnShowTipEnglish"));
}

}  // namespace

// The refill starts full, so the first tip needs no wait. curRefillFrames can copy RefillFrames
// because the class declares RefillFrames before it.
Tips::Tips(int maxTips, double refillMinutes)
    : TipsScreen(findOnRoot("mcTips")),
      TipButton(findOnRoot("mcTipButton")),
      MaxTips(maxTips),
      RefillMinutes(refillMinutes),
      RefillFrames(int(framesPerMinute * refillMinutes)),
      curRefillFrames(RefillFrames) {
    // Read before tick shortens the bar, since later widths are shares of this one.
    if (const Clip* bar = childOf(TipButton, "mcProgressTip")) ProgressWidth = bar->width();
    if (!TipsScreen || !TipButton) return;
    TipsScreen->gotoAndStop(1);
    hide(TipsScreen);
    showProgress(TipButton, false);
    hideDisabledIcons();
    hideButtons(TipButton);
}

void Tips::tick() {
    if (!TipsScreen || !TipButton) return;
    Clip* bar = TipButton->child("mcProgressTip");
    if (ProgressHidden && isShown(bar)) showProgress(TipButton, false);
    if (TipsUsed > MaxTips || isShown(TipsScreen)) return;
    if (TipsUsed == MaxTips) {
        // One step past the limit, so that the button is hidden just once. With MaxTips 3, the
        // count goes from 3 to 4 here and later ticks return above.
        ++TipsUsed;
        return hideButton();
    }
    // The next tip comes only while the button says that there is none yet.
    if (!isShown(TipButton->child("mcShowTipDisabledSpanish")) &&
        !isShown(TipButton->child("mcShowTipDisabledEnglish")))
        return;
    if (curRefillFrames < RefillFrames) {
        ++curRefillFrames;
        if (!ProgressHidden) showProgress(TipButton, true);
        // ProgressWidth is a double, so the division keeps its fraction: a bar 120 wide at frame
        // 1500 of 3000 becomes 60 wide.
        if (bar) bar->setWidth(std::floor(ProgressWidth * curRefillFrames / RefillFrames));
    }
    const bool refilled = curRefillFrames >= RefillFrames;
    if (TipButtonShown && (Engine::curFlowFriend || !refilled)) return hideTipButton();
    if (!Engine::curFlowFriend && !TipButtonShown && refilled && !ProgressHidden) showTipButton();
}

void Tips::showTipButton() {
    hideButtons(TipButton);
    if (TipsUsed >= MaxTips) return;
    show(childOf(TipButton, "btnShowTip" + Main::Language));
    TipButtonShown = true;
    showProgress(TipButton, false);
    // tick returns early unless such an icon is shown, so without it the button could not be
    // withdrawn when a flow starts.
    showDisabledIcon();
}

void Tips::hideTipButton() {
    hideButtons(TipButton);
    TipButtonShown = false;
}

void Tips::showDisabledIcon() {
    hideDisabledIcons();
    show(childOf(TipButton, "mcShowTipDisabled" + Main::Language));
}

void Tips::hideDisabledIcons() {
    hide(childOf(TipButton, "mcShowTipDisabledSpanish"));
    hide(childOf(TipButton, "mcShowTipDisabledEnglish"));
}

void Tips::hideProgress() {
    ProgressHidden = true;
    hideDisabledIcons();
    hideTipButton();
}

void Tips::showButton() { show(TipButton); }
void Tips::hideButton() { hide(TipButton); }

std::string Tips::nextTipText() {
    for (int number = 1; number <= List.count(); ++number) {
        const Tip& tip = List[number];
        // A tip comes up again until one of its flags is set, which is how curTip can equal
        // LastTip.
        if (Engine::HasFlag(tip.FlagName) || Engine::HasFlag(tip.FlagName2)) continue;
        curTipIndex = number;
        return Main::Language == "Spanish" ? tip.TextSpanish : tip.TextEnglish;
    }
    return std::string(noMoreTips);
}

void Tips::Init() {
    curTip = nextTipText();
    std::string_view page = "ConfirmTip";
    if (curTip == LastTip)
        page = "ShowTip";
    else if (TipsUsed == 0)
        page = "TipIntro";
    else if (curTip == noMoreTips)
        page = "ShowTip";
    if (TipsScreen) (void)TipsScreen->gotoAndStop(page);
}

void Tips::spend() {
    // Reading the last tip again costs nothing and leaves the refill alone.
    if (curTip == noMoreTips || curTip == LastTip) return;
    LastTip = curTip;
    ++TipsUsed;
    curRefillFrames = 0;
}

void Tips::runTipFlow() {
    if (tipsTask && !Engine::curFlowFriend) Engine::InitTasks(tipsTask);
}

void Engine::ProcessTips() {
    if (Engine::TipsEngine) Engine::TipsEngine->tick();
}

void Engine::AddTip(std::string_view id, std::string_view spanish, std::string_view english,
                    std::string_view flag, std::string_view secondFlag) {
    // With no engine, ProcessTips does nothing; the first tip makes one with the default limits.
    if (!TipsEngine) TipsEngine = std::make_shared<Tips>();
    TipsEngine->AddTip({std::string(id), std::string(spanish), std::string(english), std::string(flag),
                        std::string(secondFlag)});
}
