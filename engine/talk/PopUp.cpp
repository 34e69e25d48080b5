/*
 * Puts words into one of two pop-ups, sizes and paints it, has placePopUp find its place, and
 * records the result in Engine's variables. ShowPopUp does this in a fixed order: the refusals
 * first, then look and anchor, then text and size, and the place last, because placing needs the
 * final size. The recorded source also works as a lock: while it is PANEL, other kinds can neither
 * replace nor hide the pop-up through ShowPopUp and HidePopUp. RestorePopUps builds the pop-ups
 * again from the recorded values alone, without measuring or placing anew.
 */
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/PopUpCodes.h"
#include "engine/talk/PopUpLayout.h"

// All that is said or named over the scene is shown by one of two pop-ups.

namespace {

constexpr double normalSize = 15;
constexpr double padding = 20;     // around the text, both sides together
constexpr double goodShape = 2.5;  // width to height

// One of the pop-ups, with what is remembered of it
struct PopUp {
    Clip* clip;
    // The width from which a bubble's text starts. It is a copy, while the references below write
    // through to Engine's state.
    double textWidth;
    std::string& source;
    // Kept apart from the clip's own visibility, so that RestorePopUps can apply it again.
    bool& visible;
    double &x, &y, &width, &height;
    std::string& style;
    bool &rounded, &shadow;
    std::string& text;
    double& fontSize;
};

PopUp popUpOf(bool second) {
    namespace E = Engine;
    if (second)
        return {Main::child("mcPopUp2"), E::PopUp2TextWidth,  E::LastPopUpSourceFreeFlow, E::mcPopUp2_visible,
                E::mcPopUp2_x,           E::mcPopUp2_y,       E::mcPopUp2_width,          E::mcPopUp2_height,
                E::mcPopUp2_fondo,       E::mcPopUp2_rounded, E::mcPopUp2_shadow,         E::mcPopUp2_texto,
                E::mcPopUp2_font_size};
    return {Main::child("mcPopUp"), E::PopUpTextWidth,  E::LastPopUpSource, E::mcPopUp_visible,
            E::mcPopUp_x,           E::mcPopUp_y,       E::mcPopUp_width,   E::mcPopUp_height,
            E::mcPopUp_fondo,       E::mcPopUp_rounded, E::mcPopUp_shadow,  E::mcPopUp_texto,
            E::mcPopUp_font_size};
}

// Null outside a dialogue and between its lines, so callers must test it.
const Block* currentLine() { return Engine::DialogAdmin ? Engine::DialogAdmin->curBlock : nullptr; }

struct AnchorOwner {
    Clip* graph = nullptr;
    const Item* item = nullptr;
};

// The picture is sought beside the anchor, under the same parent, or is the anchor itself; the
// item is the one to which the picture's parent belongs. The anchor must not be null.
AnchorOwner ownerOf(Clip* anchor) {
    Clip* clip = anchor->parent();
    Clip* graph = clip ? clip->find("mcGraph") : nullptr;
    if (!graph && anchor->name() == "mcGraph") graph = anchor;
    return {graph, graph ? itemOf(graph->parent()) : nullptr};
}

// The nearest setting that somebody has made
bool avoidsSpeaker(std::string_view kind, const Task* task, const Item* speaker) {
    // Once this holds a value, even false, later owners aren't asked. A line that says false
    // therefore beats a speaker that says true.
    std::optional<bool> choice;
    const auto ask = [&choice](const auto* owner) {
        if (!choice && owner) choice = owner->AdjustPanelPosition;
    };
    if (kind == TALK) {
        ask(currentLine());
        ask(Engine::DialogTask);
        ask(speaker);
        ask(Engine::DialogAdmin.get());
        return choice.value_or(Main::dialogOptionDefault);
    } else if (kind == PANEL) {
        ask(task);
        ask(speaker);
    }
    // Captions ask nobody and so end up with false.
    return choice.value_or(false);
}

bool takesGoodShape(std::string_view kind, const Task* task, const Item* speaker) {
    if (speaker && !speaker->AdjustPanelWidth) return true;
    const Block* line = currentLine();
    // A remark without a task, or a speaker's words without a current line, take the good shape;
    // otherwise the setting there decides. What is left takes it only when no item speaks.
    if (kind == PANEL) return !task || task->AdjustPanelWidth;
    if (kind == TALK && speaker) return !line || line->AdjustPanelWidth;
    return !speaker;
}

struct Look {
    bool shadow = true;  // light letters with a dark rim and no bubble
    double fontSize = normalSize, margin = 0;
    double deltaX = 0, deltaY = 0;
};

// An inventory label, or anything shown with neither task nor dialogue, keeps the default look.
// During a dialogue its task comes before the given one for size and margin, and the current line
// before both: with 18 in the dialogue's task and nothing in the line the size is 18, with nothing
// in either it is 15.
Look lookOf(std::string_view kind, const Task* task) {
    Look look;
    if (task) look.deltaX = task->DeltaX, look.deltaY = task->DeltaY;
    const Task* dialogue = Engine::DialogTask;
    const Task* source = kind == INVENTORY_LABEL ? nullptr : task ? task : dialogue;
    if (!source) return look;
    look.shadow = source->SingleLine.value_or(false);
    const Task* settings = dialogue ? dialogue : source;
    look.fontSize = settings->FontSize.value_or(normalSize);
    look.margin = settings->PanelMargin.value_or(0);
    if (const Block* line = dialogue ? currentLine() : nullptr) {
        look.fontSize = line->FontSize.value_or(look.fontSize);
        look.margin = line->PanelMargin.value_or(look.margin);
        // Unlike size and margin, the offsets have no unset state here, so the line's values
        // replace the task's even when they are 0.
        look.deltaX = line->DeltaX;
        look.deltaY = line->DeltaY;
    }
    return look;
}

// A speaker's words stand in his mcPanel, unless the line or the task wants them above him.
struct Anchor {
    Clip* clip = nullptr;
    // True when the pop-up is to stand inside the clip's area, false when above the clip.
    bool isPanel = false;
};

Anchor findPanel(Clip* clip, std::string_view kind, const Task* task) {
    Anchor anchor{clip};
    const bool taskWantsPanel = task && task->UsePanelAnchor;
    // The clip itself comes last and overwrites an earlier hit, so a panel inside it wins over one
    // beside it.
    if (taskWantsPanel)
        for (const Clip* holder : {clip->parent(), clip})
            if (Clip* panel = childOf(holder, "mcPanel")) anchor.clip = panel;
    const Block* line = kind == TALK ? currentLine() : nullptr;
    if (line && line->UsePanelAnchor)
        if (Clip* panel = childOf(anchor.clip->parent(), "mcPanel")) anchor = {panel, true};
    // ShowPanel may hand over an mcPanel as anchor. A task that doesn't want it there goes up to
    // the parent, so that the pop-up stands above the whole figure.
    if (task && anchor.clip->name() == "mcPanel") {
        anchor.isPanel = taskWantsPanel;
        if (!taskWantsPanel) anchor.clip = anchor.clip->parent();
    }
    anchor.isPanel = anchor.isPanel || (task && task->ForcePanelAnchor);
    return anchor;
}

// Hides the bars after sizing them. Callers paint afterwards; the other way round, a bar shown by
// painting would be hidden again.
void setBars(const Clip* popUp, const Clip& field) {
    for (const std::string_view name : {"mcBarFondo", "mcBarFondo2"}) {
        Clip* bar = popUp->child(name);
        if (!bar) continue;
        bar->setWidth(field.width() + padding);
        bar->setHeight(field.height() + padding);
        bar->setVisible(false);
    }
}

// Widens by 1 at a time, because the height drops in jumps as lines vanish. A field of 100 by 60
// aims at 150, but if it is only 40 high at a width of 130 it stops there, since 100 is then
// enough. Without the test for growth, a line that can't get wider would keep the loop going for
// ever.
void widen(Clip& field) {
    while (field.width() < goodShape * field.height()) {
        const double before = field.width();
        field.setTextWidth(before + 1);
        if (field.width() <= before) return;  // a single line is as wide as its text
    }
}

// No wider than its lines need: then they are about equally long, and seldom is the last one a single word.
void balance(Clip& field) {
    // Narrows by 1 as long as the height stays the same. The step that adds a line or splits a
    // word is taken back, and the last test ends the loop when the field no longer shrinks.
    const double height = field.height();
    for (double width = field.width(); width > 1; width = field.width()) {
        field.setTextWidth(width - 1);
        if (field.height() > height || field.textSplitsWord()) return field.setTextWidth(width);
        if (field.width() >= width) return;
    }
}

void write(const PopUp& popUp, Clip& field, const Look& look, bool goodWidth) {
    field.setTextWrap(!look.shadow, !look.shadow);
    field.setTextWidth(look.shadow ? 10 : popUp.textWidth);
    field.setText(popUp.text);
    field.setTextSize(look.fontSize);
    if (goodWidth) widen(field);
    if (!look.shadow) {
        // The margin tells only where the extra width saves a line, because balance takes back
        // whatever the lines don't need.
        field.setTextWidth(field.width() + look.margin);
        balance(field);
    }
    setBars(popUp.clip, field);
}

void paint(const PopUp& popUp, bool second) {
    call(popUp.clip, "stylePopup", {popUp.style, popUp.rounded, popUp.shadow, second});
}

// A flag set in the task decides even when it is false. The anchor is the one findPanel has
// chosen, not the one first handed in.
bool isRounded(std::string_view kind, const Task* task, const Clip* anchor) {
    if (task && task->PopupFlag) return *task->PopupFlag;
    if (task && task->ItemCharacter) return true;
    return kind == TALK || (anchor->name() == "mcGraph" && kind != ITEM_LABEL);
}

}  // namespace

// True doesn't mean that something is shown: empty words, a missing anchor or a locked scene give
// true as well. Only a panel that keeps its place gives false.
bool Engine::ShowPopUp(std::string_view text, Clip* anchor, std::string_view kind, std::string_view style,
                       Task* task, std::optional<bool> rounded, bool second, std::string_view alignment) {
    const std::string words = Engine::ExpandText(text, task).text();
    const PopUp popUp = popUpOf(second);
    Clip* field = childOf(popUp.clip, "txtPopUp");
    if (words.empty() || !field) return true;
    // The free friends' task comes from the engine, so ShowPanel has to store it before it calls
    // this.
    if (second) task = Engine::PanelTaskFreeFlow;
    if (!anchor) {
        Main::Log("ShowPopUp .. el movie debe existir");
        return true;
    }
    if (popUp.source == PANEL && kind != PANEL) return false;
    if (kind == ITEM_LABEL && sceneIsLocked()) return true;
    // A caption or a line leaves pop-up 1 for the remark, but a panel there stays, since SHOWPOPUP
    // can't hide a PANEL.
    if (kind == PANEL) HidePopUp(SHOWPOPUP);

    const AnchorOwner speaker = ownerOf(anchor);
    // A character's caption is anchored to mcRoll, else to mcCabeza, else to the anchor given. The
    // speaker has to be found before this, because ownerOf searches around the original anchor.
    if (kind != TALK && kind != PANEL && speaker.item && speaker.item->IsCharacter) {
        const Clip* character = speaker.item->mc;
        if (Clip* head = character->child("mcCabeza")) anchor = head;
        if (Clip* area = character->child("mcRoll")) anchor = area;
    }
    const Look look = lookOf(kind, task);
    const Anchor place = findPanel(anchor, kind, task);
    popUp.source = kind;
    popUp.text = words;
    popUp.style = style;
    popUp.shadow = look.shadow;
    popUp.fontSize = look.fontSize;
    popUp.rounded = rounded.value_or(isRounded(kind, task, place.clip));
    write(popUp, *field, look, takesGoodShape(kind, task, speaker.item));
    paint(popUp, second);
    placePopUp(popUp.clip, {.kind = kind,
                            .style = style,
                            .task = task,
                            .line = kind == TALK ? currentLine() : nullptr,
                            .anchor = place.clip,
                            .anchored = place.isPanel,
                            .alignment = alignment,
                            .speaker = speaker.item,
                            .graph = speaker.graph,
                            .avoidsSpeaker = avoidsSpeaker(kind, task, speaker.item),
                            .deltaX = look.deltaX,
                            .deltaY = look.deltaY});

    popUp.clip->setVisible(popUp.visible = true);
    // The place is the clip's but the size is the text field's, because RestorePopUps gives the
    // width back to the field to get the same line breaks.
    popUp.x = popUp.clip->x();
    popUp.y = popUp.clip->y();
    popUp.width = field->width();
    popUp.height = field->height();
    if (!second) Inventario::LabelFromDragHit = false;
    return true;
}

// The panel's task isn't finished here. If it still runs, ProcessPanelTimers finds the source
// emptied and finishes it.
bool Engine::HidePopUp(std::string_view kind, bool second) {
    if (popUpOf(second).source == PANEL && kind != PANEL) return false;
    // Beyond its time the count no longer makes ProcessPanelTimers act.
    if (kind == PANEL && second) Engine::curDelayTextoFreeFlow = Engine::curDelayFreeFlow + 1;
    if (kind == PANEL && !second) Engine::curDelayTexto = Engine::curDelay + 1;
    HidePopUps(second);
    return true;
}

// Hides even a panel, without asking. Emptying the source lifts the lock, so that other kinds can
// be shown again.
void Engine::HidePopUps(bool second) {
    const PopUp popUp = popUpOf(second);
    hide(popUp.clip);
    popUp.source.clear();
    popUp.visible = false;
}

void Engine::RestorePopUps() {
    for (const bool second : {false, true}) {
        const PopUp popUp = popUpOf(second);
        Clip* field = childOf(popUp.clip, "txtPopUp");
        if (!field) continue;
        popUp.clip->setVisible(popUp.visible);
        if (!popUp.visible) continue;
        Main::Log("LoadPopup=");
        field->setTextWrap(!popUp.shadow, !popUp.shadow);
        // The recorded width already holds the outcome of widen and balance, so neither runs
        // again, and with the recorded place no anchor is needed.
        field->setTextWidth(popUp.width);
        field->setText(popUp.text);
        field->setTextSize(popUp.fontSize);
        setBars(popUp.clip, *field);
        paint(popUp, second);
        popUp.clip->setPosition(popUp.x, popUp.y);
    }
}

Rect Engine::GetVisibleRect(const Clip* clip) { return clip->bounds(nullptr); }

void Engine::InitPopUpText(Clip* popUp) {
    hide(popUp);
    Clip* field = childOf(popUp, "txtPopUp");
    if (!field) return;
    // widen and balance read the size back after each change, which needs a field that grows with
    // its text.
    field->setTextGrows(true);
    field->setTextWrap(true, true);
}
