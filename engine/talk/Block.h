#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/flow/TaskCodes.h"
#include "engine/state/Registry.h"
#include "engine/state/Types.h"
#include "engine/talk/DialogOption.h"
#include "engine/talk/TranslatedText.h"

class Voice;

// One step of a dialogue: a spoken line ("B"), a page of choices ("O"), or a silent step ("A"). Room scripts
// make it, give it texts and choices, and hand it to BlockAdmin::AddBlock.
class Block : public stage::Object, public TranslatedText {
  public:
    Block(std::string_view name, std::string_view speaker, std::string_view next, std::string_view type,
          std::string_view mainStartExpression = {}, std::string_view mainEndExpression = {},
          std::string_view mainStartPosition = {}, std::string_view speakerEndPosition = {});

    DialogOption* AddOptionBlock(std::string_view text, std::string_view next, bool once = false);
    void AddRemark(std::string_view text);  // to the last choice
    void computeTalkDelay();
    std::string conditionalNext(std::string_view condition, std::string_view target) const;
    void showOptions();
    void hideOptions();

    int Index = 0;  // number in BlockAdmin::Blocks
    std::string Name;
    std::string Speaker;  // CURRENT_CHARACTER_ALIAS, an item or a clip path
    std::string NextBlock;
    bool lastOptionMarker = false;  // next comes the page of choices shown last
    std::string BlockType;
    std::string MainStartExpression, MainEndExpression, MainStartPosition, SpeakerEndPosition;

    bool EndsDialog = false;
    std::string StartAction, EndAction;  // tasks of the dialogue's friend
    std::string FlagName;
    bool ClickSkips = true, NoSkip = false;
    int InitialDelay = 0;    // frames
    int AditionalDelay = 5;  // frames after the line
    std::string VoiceID;
    std::string NextCondition, NextIfCondition, RedirectCondition, RedirectBlock;
    std::string SpeakerStartFrame, SpeakerEndFrame, SpeakerStartExpression, SpeakerEndExpression;
    bool LockDialogAtStart = false, UnlockDialogAtEnd = false;
    bool closeAfter = false;
    bool SkipEndsFlow = false;
    Numbered<std::shared_ptr<DialogOption>> Options;

    // The speech bubble
    double DeltaX = 0, DeltaY = 0;
    std::optional<double> PanelMargin, FontSize;
    std::string ArrowSide{DEFAULT};
    std::optional<bool> AdjustPanelPosition;  // unset: the runner's
    bool AdjustPanelWidth = true, UsePanelAnchor = true;
    std::string PanelAligment;

    // While it plays
    int TalkDelay = 0, curTalkDelay = 0, curInitialDelay = 0, curAditionalDelay = 0;
    bool OptionsShowed = false;
    bool EmptyMessage = false;    // it says the chosen option's text
    std::string MessageSelected;  // that text
    bool Used = false;
    ::Voice* Voice = nullptr;
    double lastVoicePosition = -1;
    int voiceStallFrames = 0;
};
