/*
 * Keeps a clip's words, style and measures, and lends a pen for drawing into a clip. Setters that
 * touch the layout only mark it stale through textChanged. Getters of style and measures go
 * through laidOutText, so several changes in a row cost one layout at the next reading. Glow and
 * selection leave the layout as it is and only report a change. On a clip without text the setters
 * do nothing and the getters give defaults.
 */
#include "stage/ClipState.h"
#include "stage/StageState.h"

namespace stage {

// Without a stage there is no movie to lay out with, so the text stays stale and the last layout
// is handed out.
Clip::State::Text* Clip::State::laidOutText() const {
    Text* text = this->text();
    if (!text || !text->stale || !stage) return text;
    text->stale = false;
    TextStyle& style = text->style;
    text->layout = layOut(stage->movie, text->text, style);
    if (text->grows) {
        style.height = text->layout.height;
        if (!style.wrap && style.width != text->layout.width) {
            // What was centred in the old width starts at the left edge of the new.
            style.width = text->layout.width;
            // Lines are placed by the style's width, so the new width needs a second pass.
            text->layout = layOut(stage->movie, text->text, style);
        }
    } else if (text->atEnd) {
        // A new layout doesn't know the old scroll position, so the end is sought again each time.
        text->layout.scroll(text->layout.lastScroll(style.height), style.height);
    }
    return text;
}

// Needs a clip with text; the callers check that first.
void Clip::State::textChanged() {
    text()->stale = true;
    changed();
}

const std::string& Clip::text() const {
    static const std::string none;
    const State::Text* text = state_->text();
    return text ? text->text : none;
}

void Clip::setText(std::string_view words) {
    State::Text* text = state_->text();
    // The same words again keep the selection and the layout.
    if (!text || text->text == words) return;
    text->text = words;
    text->selected = false;
    state_->textChanged();
}

const TextStyle& Clip::textStyle() const {
    static const TextStyle none;
    const State::Text* text = state_->laidOutText();
    return text ? text->style : none;
}

void Clip::setTextStyle(const TextStyle& style) {
    State::Text* text = state_->text();
    if (!text) return;
    text->style = style;
    // The words live in Text::text; a copy in the style would go out of date.
    text->style.text.clear();
    state_->textChanged();
}

void Clip::setTextWidth(double width) {
    State::Text* text = state_->text();
    if (!text || text->style.width == width) return;
    text->style.width = width;
    state_->textChanged();
}

void Clip::setTextSize(double size) {
    State::Text* text = state_->text();
    if (!text || text->style.size == size) return;
    text->style.size = size;
    state_->textChanged();
}

void Clip::setTextWrap(bool wrap, bool multiline) {
    State::Text* text = state_->text();
    if (!text) return;
    text->style.wrap = wrap;
    text->style.multiline = multiline;
    state_->textChanged();
}

void Clip::setTextGrows(bool grows) {
    State::Text* text = state_->text();
    if (!text || text->grows == grows) return;
    text->grows = grows;
    state_->textChanged();
}

void Clip::setTextGlow(double width, Colour colour) {
    State::Text* text = state_->text();
    if (!text || (text->glowWidth == width && text->glow == colour)) return;
    text->glowWidth = width;
    text->glow = colour;
    state_->changed();
}

double Clip::textWidth() const {
    const State::Text* text = state_->laidOutText();
    return text ? text->layout.width : 0;
}

double Clip::textHeight() const {
    const State::Text* text = state_->laidOutText();
    return text ? text->layout.height : 0;
}

bool Clip::textSplitsWord() const {
    const State::Text* text = state_->laidOutText();
    return text && text->layout.splitsWord;
}

void Clip::scrollToEnd() {
    State::Text* text = state_->text();
    if (!text || text->atEnd) return;
    // The flag stays on, so words set later are scrolled to their end too.
    text->atEnd = true;
    state_->textChanged();
}

void Clip::selectText() {
    State::Text* text = state_->text();
    if (!text || text->selected) return;
    text->selected = true;
    state_->changed();
}

// The first call gives the clip its drawing, later calls a pen for the same one. The pen holds
// references into it and mustn't outlive it.
Pen Clip::pen() {
    auto& drawn = state_->more().drawn;
    if (!drawn) {
        auto* stage = state_->stage;
        if (stage && !stage->spareDrawn.empty()) {
            drawn = std::move(stage->spareDrawn.back());
            stage->spareDrawn.pop_back();
        } else {
            drawn = std::make_unique<State::Drawn>();
        }
        // The stage gets a bare pointer; the clip stays the owner.
        if (stage) stage->drawn.push_back(drawn.get());
    }
    return Pen(drawn->shape, drawn->version);
}

}  // namespace stage
