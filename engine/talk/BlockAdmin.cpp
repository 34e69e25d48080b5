/*
 * Plays the dialogue of Engine::DialogTask, at most one step a frame. RunDialog finds the block
 * that BlockName names, waits out its initial delay and opens it with startLine or showOptions.
 * DialogTimerCurrentType tells tickTimers which of the block's counters to move, and finishLine
 * closes the words, waits for the pause and the voice, and lets nextBlock choose the successor.
 * nextBlock changes just the name and the index, so curBlock is still the old block until the next
 * RunDialog. An empty BlockName stops both RunDialog and tickTimers.
 */
#include "engine/talk/BlockAdmin.h"

#include <algorithm>
#include <utility>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipPath.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/Voice.h"

namespace {

// Phases of a spoken line, kept in DialogTimerCurrentType; tickTimers moves just the counter that
// belongs to the present one.
enum Timer { BeforeLine, Line, AfterLine };

bool isFree(const Task& task) { return task.Flow->FreeFlow; }

void resetCounters(Block& block) { block.curInitialDelay = block.curTalkDelay = block.curAditionalDelay = 0; }

void enter(Block& block) {
    resetCounters(block);
    block.computeTalkDelay();
    block.OptionsShowed = false;
}

void showNamedFace(const Item* item, const Clip* clip, const std::string& label) {
    if (!showFace(item, clip, label))
        Main::Log("El movie:" + clip->name() + " no tiene la expresion:" + label);
}

// The expression's name comes from the scene's current character, though the face is changed on
// main. Without a scene or such a character the face stays as it is.
void showNormalFace(const Item* main, const Clip* clip) {
    const Item* hero = Engine::curScene ? Engine::curScene->CurCharacterItem : nullptr;
    if (hero) showNamedFace(main, clip, hero->NormalExpresion);
}

void stand(Item* item, std::string_view direction) {
    if (!item || direction.empty() || !Engine::curScene) return;
    Engine::curScene->StandCharacter(direction, item);
    refreshCostume(TALK, item);
}

// People turn and change their faces, things go to a frame.
void strikePose(Item* item, const std::string& frame, const std::string& face) {
    if (!item || !item->mc) return;
    // A thing has no face to change, so its expression is ignored and an empty frame leaves it as
    // it stands.
    if (!item->IsCharacter) {
        if (!frame.empty()) (void)item->mc->gotoAndStop(frame);
        return;
    }
    if (!frame.empty()) Engine::curScene->StandCharacter(frame, item);
    if (!face.empty()) (void)showFace(item, item->mc, face);
    refreshCostume(TALK, item);
}

// A remark on a choice that leads nowhere gives way to the next words.
void hideRemark() {
    if (Engine::LastPopUpSource == PANEL && !Engine::PanelTask) Engine::HidePopUp(PANEL);
}

// A bare {clip} leaves forced true, even when the clip is null; the fallbacks to the body's
// graphic pass false.
struct LineAnchor {
    Clip* clip = nullptr;
    bool forced = true;  // the words stand in it, not above it
};

LineAnchor anchorOfHero(const Task& task, Clip* hero) {
    // A clip that the task names wins over the hero's own mcPanel, whatever UsePanelAnchor says.
    if (!task.DialogMovie.empty()) return {ClipPath::find(Engine::curScene->Movie, task.DialogMovie)};
    Clip* panel = task.UsePanelAnchor ? childOf(hero, "mcPanel") : nullptr;
    if (panel) return {panel};
    return {hero ? hero->find("mcGraph") : nullptr, false};
}

// A Speaker that is no item is read as a clip path in the scene, after text expansion and with
// dots turned into slashes.
LineAnchor anchorOf(Block& line, const Item* speaker) {
    if (!speaker) {
        line.UsePanelAnchor = true;
        const std::string path = Engine::DotsToSlashes(Engine::ExpandText(line.Speaker).text());
        return {ClipPath::find(Engine::curScene->Movie, path)};
    }
    Clip* panel = line.UsePanelAnchor ? childOf(speaker->mc, "mcPanel") : nullptr;
    if (panel) return {panel};
    Clip* graph = speaker->mc ? speaker->mc->find("mcGraph") : nullptr;
    return {graph ? graph : speaker->mc.get(), false};
}

// The line's own setting comes first, then the task's. After those, the hero's item goes before
// its character, while for others the character goes before the item: with "L" on the item and "R"
// on the character, the hero gets "L" and anybody else "R".
std::string_view alignmentOf(const Block& line, const Task& task, const Item* speaker, bool isHero) {
    if (!line.PanelAligment.empty()) return line.PanelAligment;
    if (!task.PanelAligment.empty() || !speaker) return task.PanelAligment;
    const MovieCharacter* character = speaker->MovieCharacter;
    if (!character) return speaker->PanelAligment;
    const std::string& first = isHero ? speaker->PanelAligment : character->PanelAligment;
    if (!first.empty()) return first;
    return isHero ? character->PanelAligment : speaker->PanelAligment;
}

void say(Block& line, Task& task, Item* speaker, Item* main) {
    const bool isHero = line.Speaker == CURRENT_CHARACTER_ALIAS;
    const LineAnchor anchor =
        isHero ? anchorOfHero(task, Engine::DialogAdmin->MainMovie) : anchorOf(line, speaker);
    // Without DialogFlag no bubble appears, but startLine goes on, so poses and timers run as they
    // do for visible words.
    if (!task.DialogFlag) return;
    task.ForcePanelAnchor = anchor.forced;
    hideRemark();
    // For the hero speaker is null, as startLine doesn't look the alias up; an item that turns out
    // to be main gets the same style.
    const std::string_view style = isHero || (speaker && speaker == main) ? "A" : "";
    Engine::ShowPopUp(line.Text, anchor.clip, TALK, style, nullptr, {}, isFree(task),
                      alignmentOf(line, task, isHero ? main : speaker, isHero));
}

void startLine(Block& line, Task& task) {
    BlockAdmin& runner = *Engine::DialogAdmin;
    Item* main = itemOf(runner.MainMovie);
    if (!line.StartAction.empty()) task.Flow->StartTaskByName(line.StartAction);
    if (line.Speaker == CURRENT_CHARACTER_ALIAS) {
        say(line, task, nullptr, main);
    } else {
        Item* speaker = Engine::FindItem(line.Speaker);
        line.Voice = task.UseVoice && speaker ? speaker->Voice : nullptr;
        if (line.Voice) {
            line.Voice->Start();
            // A block without a VoiceID is spoken under its own name.
            line.Voice->Speak(line.VoiceID.empty() ? line.Name : line.VoiceID, 0);
        }
        say(line, task, speaker, main);
        strikePose(speaker, line.SpeakerStartFrame, line.SpeakerStartExpression);
    }
    stand(main, line.MainStartPosition);
    if (line.MainStartExpression.empty())
        showNormalFace(main, runner.MainMovie);
    else
        (void)showFace(main, runner.MainMovie, line.MainStartExpression);
    refreshCostume(TALK, main);
    // From here tickTimers counts curTalkDelay, and curInitialDelay is left alone.
    runner.DialogTimerCurrentType = Line;
}

// The words have been read. With a voice they stay until it ends, too.
void endLine(Block& line, const Task& task) {
    BlockAdmin& runner = *Engine::DialogAdmin;
    // A voiced line keeps its bubble here; voiceIsDone hides it once the voice is through.
    if (!line.Voice) Engine::HidePopUp(TALK, isFree(task));
    Item* main = itemOf(runner.MainMovie);
    Item* speaker = Engine::FindItem(line.Speaker);
    strikePose(speaker, line.SpeakerEndFrame, line.SpeakerEndExpression);
    stand(speaker, line.SpeakerEndPosition);
    if (line.MainEndExpression.empty()) {
        showNormalFace(main, runner.MainMovie);
    } else if (runner.MainMovie) {
        runner.MainMovie->set(property::Expresion, line.MainEndExpression);
        showNamedFace(main, runner.MainMovie, line.MainEndExpression);
    }
    refreshCostume(TALK, main);
}

// False while the voice still speaks. A recording that has got stuck is cut short.
bool voiceIsDone(Block& line, const Task& task) {
    constexpr int patienceFrames = 25;
    Voice* voice = line.Voice;
    if (!voice) return true;
    if (voice->CurDialog && voice->SoundChannel) {
        const double position = voice->SoundChannel->position();
        // Counts calls in a row that find the same position. The first call compares with -1 and
        // so starts at 0; the line is given up when the 26th repeat makes the count exceed 25.
        // finishLine asks only after the additional delay, so a halt before that isn't counted.
        line.voiceStallFrames = position == line.lastVoicePosition ? line.voiceStallFrames + 1 : 0;
        line.lastVoicePosition = position;
        if (line.voiceStallFrames <= patienceFrames) return false;
    }
    if (voice->CurDialog) voice->QuitDialog();
    // If the voice still holds its dialogue after QuitDialog, the line stays and asks again on a
    // later frame.
    if (voice->CurDialog) return false;
    Engine::HidePopUp(TALK, isFree(task));
    voice->Stop();
    return true;
}

}  // namespace

BlockAdmin::BlockAdmin(Clip* window) : DialogWindow(window) {
    for (const std::string number : {"1", "2", "3"}) {
        hide(childOf(window, "txtCharacter" + number));
        Clip* option = childOf(window, "mcOption" + number);
        // Skipping a missing option skips its button too, so that the two lists keep the same
        // numbering.
        if (!option) continue;
        hide(option->child("mcCheck"));
        hide(option);
        OptionClips.add(option);
        OptionButtons.add(childOf(window, "mcOption" + number + "Button"));
    }
}

// Numbers start at 1, so 0 can stand for an unknown name; callers pass it to Blocks.at and test
// for null.
int BlockAdmin::blockIndex(std::string_view name) const {
    const Block* block = Blocks.first([name](const Block& one) { return one.Name == name; });
    return block ? block->Index : 0;
}

void BlockAdmin::showWindow(bool shown) {
    if (DialogWindow) DialogWindow->setVisible(shown);
    DialogWindowVisible = shown;
}

void BlockAdmin::tickTimers() {
    if (!Started || BlockName.empty() || !curBlock) return;
    // The limit also pulls back a counter that has gone past it: with a limit of 10, 11 becomes
    // min(12, 10) = 10. RunDialog meets this on pages of choices.
    const auto count = [](int& counter, int limit) { counter = std::min(counter + 1, limit); };
    if (DialogTimerCurrentType == BeforeLine) count(curBlock->curInitialDelay, curBlock->InitialDelay);
    if (DialogTimerCurrentType == Line) count(curBlock->curTalkDelay, curBlock->TalkDelay);
    if (DialogTimerCurrentType == AfterLine) count(curBlock->curAditionalDelay, curBlock->AditionalDelay);
}

void BlockAdmin::RunDialog() {
    Task* task = Engine::DialogTask;
    if (BlockName.empty() || !task) return;
    curBlockIndex = blockIndex(BlockName);
    curBlock = Blocks.at(curBlockIndex);
    if (!curBlock) {
        Main::Log("No se encontro el bloque de dialogo: " + BlockName + " se cancelará la tarea");
        endDialog();
        return Engine::StopAllTasks();
    }
    Block& block = *curBlock;
    // Tested on every frame, before the block is entered. A redirection on arrival leaves
    // swNextBlock and Started untouched, so the target is entered properly on the next frame.
    const std::string redirected = block.conditionalNext(block.RedirectCondition, block.RedirectBlock);
    if (!redirected.empty()) {
        BlockName = redirected;
        return;
    }

    const bool isNew = !std::exchange(Started, true);
    // The exchange stands first so that swNextBlock is cleared even when the dialogue is new;
    // otherwise the block would be entered a second time on the next frame.
    if (std::exchange(swNextBlock, false) || isNew) {
        DialogTimerCurrentType = BeforeLine;
        enter(block);
    }
    if (block.LockDialogAtStart) Engine::ShowDialogQuitButtons(true);

    // Equality marks the moment to open the block; a delay of 0 opens it on the frame that enters
    // it. The increment moves the counter past that moment, so that a spoken line isn't started
    // again.
    if (block.curInitialDelay == block.InitialDelay) {
        ++block.curInitialDelay;
        if (block.BlockType == "B") startLine(block, *task);
        // A page stays in the BeforeLine phase, so tickTimers brings its counter back to
        // InitialDelay and this branch is reached again. OptionsShowed keeps the page from being
        // shown anew each time.
        if (block.BlockType == "O" && !block.OptionsShowed) block.showOptions();
        return;
    }
    if (block.curInitialDelay < block.InitialDelay)
        return Main::Log("Salimos del Enterframe esperando que el timer haga lo suyo");
    if (block.BlockType == "B" && block.curTalkDelay >= block.TalkDelay) finishLine(*task);
}

void BlockAdmin::finishLine(Task& task) {
    Block& line = *curBlock;
    // Called on each frame once the talk delay is over, but endLine must run once, so the change
    // of phase guards it.
    if (DialogTimerCurrentType == Line) {
        DialogTimerCurrentType = AfterLine;
        endLine(line, task);
    }
    // The pause is tested first, so the voice isn't asked, and can't be cut short, before the
    // pause has passed.
    if (line.curAditionalDelay < line.AditionalDelay || !voiceIsDone(line, task)) return;

    // Must come before the test for isLast, which reads the new BlockName. The reference to line
    // stays good, as curBlock isn't changed here.
    nextBlock();
    if (line.UnlockDialogAtEnd) Engine::ShowDialogQuitButtons(false);
    if (!line.EndAction.empty()) task.Flow->StartTaskByName(line.EndAction);
    if (!line.FlagName.empty()) Engine::AddFlag(line.FlagName);
    const bool isLast = line.closeAfter || line.EndsDialog || BlockName.empty();
    // EndAction may have put another task in DialogTask; that one must not be ended in place of
    // this.
    if (isLast && Engine::DialogTask == &task) endDialog();
}

// The target counts only for a page of choices. Other blocks try their condition first, then the
// last page if lastOptionMarker is set, and then NextBlock.
void BlockAdmin::nextBlock(std::string_view target) {
    Block& left = *curBlock;
    left.Used = true;
    if (left.NextBlock == "FIN_JUEGO") return;  // it stays until the game ends
    resetCounters(left);
    prevBlock = curBlockIndex;
    if (left.BlockType == "O") {
        BlockName = target;
    } else {
        BlockName = left.conditionalNext(left.NextCondition, left.NextIfCondition);
        const bool toOptions = left.lastOptionMarker && LastOptionBlock;
        if (BlockName.empty()) BlockName = toOptions ? LastOptionBlock->Name : left.NextBlock;
    }
    curBlockIndex = blockIndex(BlockName);
    swNextBlock = true;
    Block* next = Blocks.at(curBlockIndex);
    if (!next) return;
    if (left.BlockType == "O" && (next->Text.empty() || next->EmptyMessage)) {
        // The mark stays on the block, so that a later visit after another choice replaces the
        // text, which is no longer empty by then.
        next->EmptyMessage = true;  // it says what the player has chosen
        next->Text = left.MessageSelected;
    }
    // A block may be visited again; without this its voice would inherit the stall count of the
    // last visit.
    next->lastVoicePosition = -1;
    next->voiceStallFrames = 0;
}

void BlockAdmin::endDialog() {
    // Cleared before the task finishes, so that the runner is already idle when Finish is called.
    BlockName.clear();
    showWindow(false);
    hideRemark();
    if (Task* task = Engine::DialogTask) task->Finish();
}

void BlockAdmin::QuitDialog() {
    Task* task = Engine::DialogTask;
    if (!task) return;
    BlockName.clear();
    // Breaking off before a block has been found ends the flow as well.
    const bool endsFlow = !curBlock || curBlock->SkipEndsFlow;
    if (curBlock) {
        if (curBlock->Voice && curBlock->Voice->CurDialog) curBlock->Voice->QuitDialog();
        resetCounters(*curBlock);
        curBlock->OptionsShowed = false;
    }
    showWindow(false);
    hideRemark();
    // The words may still be up, since the dialogue can be broken off before endLine or
    // voiceIsDone hides them.
    Engine::HidePopUp(TALK, isFree(*task));

    const Scene* scene = Engine::curScene;
    const Item* hero = scene ? scene->CurCharacterItem : nullptr;
    if (hero) (void)wearFace(hero, hero->mc, hero->NormalExpresion);
    Engine::AddFlag(DIALOG_CANCELED);
    task->Finish();
    if (endsFlow) Engine::FinishFriend(task->Flow);  // last, for a queued friend may start at once
}
