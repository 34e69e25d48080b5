/*
 * Holds the data of one choice; Engine::ChooseDialogOption reads it on a click and tries
 * EndsDialog, then the conditional target, then NextBlock, and last the remarks.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/state/Registry.h"
#include "engine/talk/TranslatedText.h"

class Block;

// One choice of an options page.
class DialogOption : public TranslatedText {
  public:
    DialogOption(Block* parent, std::string_view text, std::string_view next, bool onlyOnce);
    void sayNextRemark();

    Block* Parent;
    std::string NextBlock;  // "" leads nowhere: a remark is said
    bool OnlyOnce = false;
    bool Used = false;
    std::string ShowCondition;
    std::string NextCondition, NextIfCondition;
    std::string FlagName;
    bool EndsDialog = false;
    Numbered<std::string> Remarks;
    // The remark said last, counted from 1; 0 before the first
    int curRemark = 0;
};
