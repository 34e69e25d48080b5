/*
 * Builds one block of a dialogue and puts its choices on the panel. Options are added first, each
 * followed by its remarks; showOptions() then fills the clips that the shared DialogAdmin holds,
 * and hideOptions() clears them. conditionalNext() works out which block a condition leads to,
 * with an empty name for none.
 */
#include "engine/talk/Block.h"

#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"

namespace {

constexpr int spentOption = 5;  // the frame of a choice that can't be taken again

// The place counts what is on the panel, the index counts the block's options. If option 2 is held
// back, option 3 stands at place 2 and reads "2. ", but its button is set up with index 3.
void showOption(int place, int index, const DialogOption& option) {
    BlockAdmin& runner = *Engine::DialogAdmin;
    Clip *clip = runner.OptionClips.at(place), *button = runner.OptionButtons.at(place);
    if (!clip) return;
    clip->setVisible(true);
    show(button);
    // A used once-only choice stays in view on its own frame, but loses its listeners.
    const bool spent = option.OnlyOnce && option.Used;
    clip->gotoAndStop(spent ? spentOption : 1);
    if (Clip* text = clip->child("txtOpcion")) text->setText(std::to_string(place) + ". " + option.Text);
    if (spent)
        Engine::RemoveOptionListeners(clip, button);
    else
        Engine::InitOptionButton(clip, runner.OptionFrame1, runner.OptionFrame2, index);
}

}  // namespace

// "LAST_OPTION" is a marker and not the name of a block, so it sets the flag and leaves NextBlock
// empty.
Block::Block(std::string_view name, std::string_view speaker, std::string_view next, std::string_view type,
             std::string_view mainStartExpression, std::string_view mainEndExpression,
             std::string_view mainStartPosition, std::string_view speakerEndPosition)
    : Name(name),
      Speaker(speaker),
      NextBlock(next == "LAST_OPTION" ? "" : next),
      lastOptionMarker(next == "LAST_OPTION"),
      BlockType(type),
      MainStartExpression(mainStartExpression),
      MainEndExpression(mainEndExpression),
      MainStartPosition(mainStartPosition),
      SpeakerEndPosition(speakerEndPosition) {}

DialogOption* Block::AddOptionBlock(std::string_view text, std::string_view next, bool once) {
    // The block owns the option; the pointer returned is for filling in its further fields.
    Options.add(std::make_shared<DialogOption>(this, text, next, once));
    return Options[Options.count()].get();
}

void Block::AddRemark(std::string_view text) {
    // A remark goes to the option added last, so the order of calls matters. Before the first
    // option it is dropped.
    if (!Options.empty()) Options[Options.count()]->Remarks.add(std::string(text));
}

void Block::computeTalkDelay() {
    // A block without text keeps the delay it has.
    if (!Text.empty()) TalkDelay = Engine::GetReadingDelay(Text);
}

// Without a target, the condition is "FLAG@BLOCK".
std::string Block::conditionalNext(std::string_view condition, std::string_view target) const {
    if (condition.empty()) return {};
    // With a target, the whole condition goes to CheckConditions(). Without one, "KEY@ROOM" gives
    // "ROOM" while the flag KEY is set, and a condition without "@" gives an empty name.
    if (!target.empty()) return Engine::CheckConditions(condition) ? std::string(target) : "";
    const size_t at = condition.find('@');
    const bool holds = at != condition.npos && Engine::HasFlag(condition.substr(0, at));
    return holds ? std::string(condition.substr(at + 1)) : "";
}

// Places that no option fills are left as they were, so hideOptions() has to clear a fuller panel
// first.
void Block::showOptions() {
    BlockAdmin& runner = *Engine::DialogAdmin;
    runner.showWindow(true);
    runner.LastOptionBlock = this;
    int place = 0;
    for (int index = 1; index <= Options.count(); ++index) {
        const DialogOption& option = *Options[index];
        if (!Engine::CheckConditions(option.ShowCondition)) continue;
        // An option beyond the last clip is logged and left out; those before it stay.
        if (++place <= runner.OptionClips.count())
            showOption(place, index, option);
        else
            Main::Log(
                "SE INTENTO COLOCAR MAS DE 3 OPCIONES EN EL PANEL DE DIALOGO, SOLO PUEDEN HABER 3 .. REVISE "
                "EL SHOWCONDITION");
    }
    OptionsShowed = true;
}

void Block::hideOptions() {
    BlockAdmin& runner = *Engine::DialogAdmin;
    runner.showWindow(false);
    // Goes through all clips and buttons, however many were filled. LastOptionBlock is left in
    // place.
    for (Clip* clip : runner.OptionClips) hide(clip);
    for (Clip* button : runner.OptionButtons) hide(button);
    OptionsShowed = false;
}
