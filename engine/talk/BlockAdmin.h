#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"
#include "engine/talk/Block.h"

class Task;

// Runs dialogues, block by block. There is one, Engine::DialogAdmin; a TALK task gives it the first block's
// name.
class BlockAdmin : public stage::Object {
  public:
    explicit BlockAdmin(Clip* window);

    Block* AddBlock(std::unique_ptr<Block> block) { return Blocks.add(std::move(block)); }
    int blockIndex(std::string_view name) const;  // 0: no such block
    void RunDialog();                             // once a frame
    void tickTimers();
    void nextBlock(std::string_view target = {});
    void endDialog();  // when it has come to its end; QuitDialog breaks it off
    void QuitDialog();
    void showWindow(bool shown);

    ClipRef DialogWindow;
    Numbered<ClipRef> OptionClips, OptionButtons;
    Registry<Block> Blocks;
    std::string BlockName;  // empty while no dialogue runs
    int curBlockIndex = 0;
    Block* curBlock = nullptr;
    bool Started = false;
    bool swNextBlock = false;
    int DialogTimerCurrentType = 0;  // 0 before the line, 1 the line, 2 after it
    bool DialogWindowVisible = false;
    ClipRef MainMovie;
    Block* LastOptionBlock = nullptr;
    int prevBlock = 0;
    int OptionFrame1 = 1, OptionFrame2 = 2;
    std::string State = "D";
    std::optional<bool> AdjustPanelPosition;  // of bubbles that have no setting; unset: as Main says

  private:
    void finishLine(Task& task);
};
