/*
 * Connects the dialogue window with the runner: it prepares the three option clips, turns a click
 * into a choice and shows or hides the button that leaves the dialogue. InitDialogOptions attaches
 * the listeners, and a click reads the clip's OptionIndex and goes to ChooseDialogOption, which
 * ends the dialogue, says a remark or moves the runner on. With touch a separate button takes the
 * clicks, otherwise the option clip itself does.
 */
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"

// The dialogue window: the choices and the button that leaves a dialogue.

namespace {

constexpr char optionButton = 0;  // its address is the key under which all choices listen

// The part of a choice that takes the clicks
Clip* sensitivePart(Clip* option) { return Engine::TouchMode ? option->find("mcButton") : option; }

}  // namespace

void Engine::ProcessDialog() {
    if (Engine::DialogAdmin) Engine::DialogAdmin->RunDialog();
}

void Engine::InitDialogOptionFrames() {
    Engine::DialogAdmin->OptionFrame1 = 3;
    Engine::DialogAdmin->OptionFrame2 = 4;
}

// The button that leaves the dialogue is there for Spanish, and once for all other languages.
void Engine::ShowDialogQuitButtons(bool locked) {
    // Engine::QuitDialog reads this too, so a locked dialogue can't be left even if the call comes
    // from elsewhere.
    Engine::DialogsLocked = locked;
    const Clip* window = Engine::DialogWindow;
    hide(childOf(window, "btnQuitDialogEnglish"));
    hide(childOf(window, "btnQuitDialogSpanish"));
    show(childOf(window, "mcDialogHelp"), !locked);
    if (locked) return;
    // "Spanish" finds btnQuitDialogSpanish; a language without a button of its own, say "Aleman",
    // falls back to the English one.
    Clip* own = childOf(window, "btnQuitDialog" + Main::Language);
    show(own ? own : childOf(window, "btnQuitDialogEnglish"));
}

void Engine::InitOptionButton(Clip* option, int overFrame, int outFrame, int optionIndex) {
    option->set("OverFrame", overFrame);
    option->set("OutFrame", outFrame);
    option->set("OptionIndex", optionIndex);
    Clip* button = sensitivePart(option);
    if (!button) return;
    button->setHandCursor(true);
    button->setChildrenTakeMouse(false);
    // The index is read at the click, not captured, so an option clip can be given another choice
    // without a new listener.
    button->listen(stage::EventType::Click, &optionButton,
                   [option](stage::Event&) { ChooseDialogOption(int(option->get("OptionIndex").number())); });
}

void Engine::RemoveOptionListeners(Clip* option, Clip* button) {
    // Has to pick the same clip as sensitivePart did, or the listener would stay on.
    Clip* sensitive = Engine::TouchMode ? button : option;
    if (!sensitive) return;
    sensitive->unlisten(stage::EventType::Click, &optionButton);
    sensitive->setHandCursor(false);
}

void Engine::ChooseDialogOption(int optionIndex) {
    BlockAdmin& runner = *Engine::DialogAdmin;
    Block* page = Engine::DialogTask ? runner.curBlock : nullptr;
    // Clicks count only while a page is shown; an index without a choice gives null and is
    // ignored.
    const auto option = page && page->OptionsShowed ? page->Options.at(optionIndex) : nullptr;
    if (!option) return;
    // Kept before the page is left, because nextBlock copies it into a following block that has no
    // text.
    page->MessageSelected = option->Text;
    if (option->OnlyOnce) option->Used = true;
    if (!option->FlagName.empty()) AddFlag(option->FlagName);
    if (option->EndsDialog || page->EndsDialog) {
        page->hideOptions();
        return runner.endDialog();
    }
    std::string target = page->conditionalNext(option->NextCondition, option->NextIfCondition);
    if (target.empty()) target = option->NextBlock;
    // The page stays open here, so the player can choose again after the remark.
    if (target.empty()) return option->sayNextRemark();
    page->hideOptions();
    runner.nextBlock(target);
}

void Engine::QuitDialog() {
    if (!DialogsLocked && DialogTask && DialogAdmin) DialogAdmin->QuitDialog();
}

void Engine::HideDialogOptions() {
    for (std::string_view name : {"mcArrowUp", "mcArrowDown", "mcOption1", "mcOption2", "mcOption3"})
        hide(childOf(DialogWindow, name));
}

void Engine::InitDialogOptions() {
    const Clip* window = Engine::DialogWindow;
    constexpr double moveUp[] = {5, 20, 35};  // without touch the choices lie closer together
    for (int number = 1; number <= 3; ++number) {
        const std::string name = "mcOption" + std::to_string(number);
        Clip *option = childOf(window, name), *button = childOf(window, name + "Button");
        if (!option || !button) continue;
        // Must be set before InitOptionButton, which finds the clickable part through mcButton in
        // touch mode.
        option->set("mcButton", button);
        InitOptionButton(option, 3, 4);
        button->setAlpha(0);
        button->setVisible(false);
        if (Engine::TouchMode) {
            option->setMouse(false);
            option->setVisible(false);
        } else {
            // The shift is relative to the present place, so a second call would move the choices
            // up again.
            option->setY(option->y() - moveUp[number - 1]);
        }
    }
    if (Engine::DialogAdmin) Engine::DialogAdmin->showWindow(false);
}
