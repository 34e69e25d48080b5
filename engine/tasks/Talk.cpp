/*
 * Shows what is said and written: bubbles, dialogues, a typed page and new hover texts. Bubbles go
 * to Engine::ShowPanel, and a dialogue is handed over through Engine::DialogAdmin, so both tasks
 * usually wait for others to finish them. The typed page runs by itself, one step per frame, with
 * its progress kept in counters of the task. The functions that run when a task is made copy its
 * value into the fields which the later steps read.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/LineGroup.h"
#include "engine/tasks/TaskType.h"

// Bubbles, dialogues, typed pages and hover texts.

namespace {

void closePanelOf(const Friend& flow) {
    if (flow.FreeFlow)
        Engine::ClosePanelFreeFlow(false);
    else
        Engine::ClosePanel(false);
}

// Overwrites the task's expression, position and text with the group's next variant. If there is
// no group or no variant, the fields keep what they had.
void takeNextLine(Task& task) {
    LineGroup* group = Engine::FindLineGroup(task.GestureName);
    const LineVariant* line = group ? group->NextVariant() : nullptr;
    if (!line) return;
    task.Expresion = line->Expresion;
    task.Position = line->Position;
    task.Text = line->Text;
}

void PerformSay(Task& task) {
    if (task.SubType == CANCEL) closePanelOf(*task.Flow);
    if (task.SubType == CANCEL_MAIN) Engine::ClosePanel(false);
    if (task.SubType == CANCEL_FREE) Engine::ClosePanelFreeFlow(false);
    if (task.SubType == CANCEL || task.SubType == CANCEL_MAIN || task.SubType == CANCEL_FREE)
        return task.Finish();

    // Has to come before the stance and the expression, since the line may bring its own.
    if (!task.GestureName.empty()) takeNextLine(task);
    Scene* scene = task.ItemCharacter ? task.ItemCharacter->Scene : Engine::curScene;
    // A named speaker is posed in his own scene, which need not be the one being shown.
    if (!task.Position.empty() && scene) scene->StandCharacter(task.Position, task.ItemCharacter);
    task.ApplyExpression();
    if (!task.ItemCharacter && !task.Item.isSet()) task.Item = CURRENT_CHARACTER;  // from its next start on
    Engine::ShowPanel(&task);
    if (task.SubType == ASYNC) task.Finish();
}

// Hands the dialogue's first block to the runner, which finishes the task when the dialogue is over.
void PerformTalk(Task& task) {
    const bool second = task.Flow->FreeFlow;
    // The main flow and the free flow each have a panel of their own; only the one on this flow's
    // side is ended before the dialogue opens.
    if (Task* panel = second ? Engine::PanelTaskFreeFlow : Engine::PanelTask) panel->Finish();
    if (isShown(Main::child(second ? "mcPopUp2" : "mcPopUp"))) {
        Main::Log(second ? "1.HidePopUp desde PerformTalk" : "2.HidePopUp desde PerformTalk");
        Engine::HidePopUp(PANEL, second);
    }
    (second ? Engine::PanelTaskFreeFlow : Engine::PanelTask) = nullptr;  // it has ended with its words
    Engine::RemoveFlag(DIALOG_CANCELED);
    Engine::ShowDialogQuitButtons(task.DialogLocked);
    Engine::DialogTask = &task;
    task.ApplyExpression();
    if (Main::_stage) Main::_stage->showPointer(true);
    Engine::DialogAdmin->MainMovie = Engine::curScene->Personaje;
    Engine::DialogAdmin->BlockName = task.BlockName;
    // Reset last, when the block's name and the speaker's clip are in place for the runner.
    Engine::DialogAdmin->Started = false;
}

void endTalk(Task&) {
    if (Engine::DialogAdmin) {
        hide(Engine::DialogAdmin->DialogWindow);
        Engine::DialogAdmin->DialogWindowVisible = false;
    }
    Engine::HideDialogOptions();
    if (Main::_stage) Main::_stage->showPointer(true);
    Engine::DialogTask = nullptr;
}

void takeWords(Task& task) {
    task.Duration = numberOr0(task.SubType);
    task.Text = task.val.text();
    task.Messages = {task.Text};
    task.UnblockMouseOnStart = true;
}

void takeBlockName(Task& task) { task.BlockName = task.val.text(); }

// ---- What no room uses yet ----

void PerformTypewriter(Task& task) {
    Clip* sheet = Main::child("mcXFiles");
    if (!sheet) return task.Finish();
    sheet->setAlpha(0);
    sheet->setVisible(true);
    if (Clip* text = sheet->child("txtTexto1")) text->setText("");
    // -1 stands for a page not yet shown: StepTypewriter then makes it visible and lets one pause
    // pass before the first letter.
    task.curCharXFiles = -1;
    task.CharXFileCurDelay = task.TextoXFilesCurDelay = 0;
    task.State = Task::PerFrame;
}

// A character as a reader counts them. Texts are UTF-8.
std::string_view letterAt(std::string_view text, int position) {
    // In UTF-8 the bytes after a letter's first look like 10xxxxxx, so everything else starts a
    // letter. In "añb" position 1 begins at byte 1 and takes two bytes; a position past the end
    // gives an empty view, by which StepTypewriter knows that the text is complete.
    const auto startsLetter = [&](size_t at) { return (uint8_t(text[at]) & 0xC0) != 0x80; };
    size_t from = 0;
    while (from < text.size() && (!startsLetter(from) || position-- > 0)) ++from;
    size_t to = from;
    while (to < text.size() && (to == from || !startsLetter(to))) ++to;
    return text.substr(from, to - from);
}

// Types the text letter by letter, lets it stand, and fades it out.
void StepTypewriter(Task& task) {
    Clip* page = Main::child("mcXFiles");
    Clip* field = childOf(page, "txtTexto1");
    if (!field) return task.Finish();
    if (task.curCharXFiles == -1) page->setAlpha(1);
    if (task.curCharXFiles == -1 || !letterAt(task.TypewriterText, task.curCharXFiles).empty()) {
        // The count goes up after the comparison, so a delay of 2 lets two frames pass and types
        // in the third.
        if (task.CharXFileCurDelay++ < task.CharXFileDelay) return;
        if (task.curCharXFiles >= 0)
            field->setText(field->text() + std::string(letterAt(task.TypewriterText, task.curCharXFiles)));
        ++task.curCharXFiles;
        task.CharXFileCurDelay = task.TextoXFilesCurDelay = 0;
    } else if (task.TextoXFilesCurDelay < task.TypewriterHold) {
        ++task.TextoXFilesCurDelay;
    } else if (page->alpha() > 1e-6 && task.DeltaAlpha > 0) {
        // DeltaAlpha is in percent: 10 takes away 0.1 per frame, ten frames in all. At 0 or less
        // the branch is skipped and the page vanishes at once, since it would never fade out.
        page->setAlpha(page->alpha() - task.DeltaAlpha / 100);
    } else {
        page->setAlpha(0);
        task.Finish();
    }
}

void takePage(Task& task) {
    task.TypewriterText = task.val.text();
    task.Messages = {task.TypewriterText};
    task.TypewriterHold = 40;
    task.DeltaAlpha = 10;
}

void endTypewriter(Task&) { hide(Main::child("mcXFiles")); }

// Another friend of the clicked item gets a new hover text.
void PerformFlowMessage(Task& task) {
    const Item* target = task.Flow->TargetItem;
    Friend* other = target ? target->FindFriend(task.FlowNameValue) : nullptr;
    if (other && task.SubType == SET_MESSAGE) {
        // Each of the flow's messages is replaced by the same text; the caption is refreshed
        // because one of them may be showing.
        for (std::string& message : other->Messages) message = task.FlowMessageValue;
        Engine::RefreshCaption();
    }
    task.Finish();
}

}  // namespace

const TaskTypes talkTasks = {
    {.code = PANEL, .start = PerformSay, .made = takeWords, .words = &Task::Text, .turnsByItself = true},
    {.code = TALK, .start = PerformTalk, .end = endTalk, .made = takeBlockName},
    // No room uses these yet.
    {.code = XFILESTEXT,
     .start = PerformTypewriter,
     .step = StepTypewriter,
     .end = endTypewriter,
     .made = takePage,
     .words = &Task::TypewriterText},
    {.code = FLOW_MESSAGE, .start = PerformFlowMessage},
};
