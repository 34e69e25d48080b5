#pragma once

#include <string>
#include <string_view>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class Friend;

struct Tip {
    std::string ID;
    std::string TextSpanish, TextEnglish;
    std::string FlagName, FlagName2;  // the tip is spent once either is set
};

// Hints that the player may ask for, a few a game. This game has none yet.
class Tips {
  public:
    explicit Tips(int maxTips = 3, double refillMinutes = 2);
    void AddTip(Tip tip) { List.add(std::move(tip)); }
    void tick();
    static constexpr std::string_view noMoreTips = "NO_MORE_TIPS";
    std::string nextTipText();
    void Init();   // the tips screen
    void spend();  // the tip that it has chosen; the next one takes its time
    void showTipButton();
    void hideTipButton();
    void showDisabledIcon();
    void hideDisabledIcons();
    void hideProgress();
    void showButton();
    void hideButton();
    void runTipFlow();

    ClipRef TipsScreen, TipButton;
    double ProgressWidth = 0;
    int MaxTips;
    double RefillMinutes;
    int RefillFrames, curRefillFrames;
    int TipsUsed = 0;
    std::string LastTip, curTip;
    int curTipIndex = 0;
    bool TipButtonShown = false;
    bool ProgressHidden = false;
    Numbered<Tip> List;
    Friend* tipsTask = nullptr;  // shows the tips screen
};

namespace Engine {

void AddTip(std::string_view id, std::string_view spanish, std::string_view english, std::string_view flag,
            std::string_view secondFlag = {});
void ProcessTips();  // once a frame

}  // namespace Engine
