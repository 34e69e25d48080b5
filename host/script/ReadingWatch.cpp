/*
 * Checks once a frame whether the words on the stage could be read. look hands each of the two
 * speech bubbles to watch, which counts for how many frames it covers something or points at the
 * wrong face, and endBubble turns the counts into faults once the words change or the bubble goes.
 * On every twelfth frame findCutTexts also walks through the visible clips. The faults meet in
 * report, and finish has to come last, as it closes the bubbles that are still open.
 */
#include "host/script/ReadingWatch.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Speech.h"
#include "stage/TextLayout.h"

namespace {

constexpr double padding = 10;        // of a bubble around its words
constexpr int passing = 10;           // frames for which somebody may walk behind a bubble
constexpr double tolerated = 0.1;     // of a face: its hair
constexpr int betweenFullLooks = 12;  // frames

double areaOf(const Rect& rect) { return std::max(0.0, rect.width) * std::max(0.0, rect.height); }

// Where the two don't meet, the width or height comes out negative, and areaOf makes nothing of
// it. From 0 to 100 and from 80 to 200 share a width of 20.
double shared(const Rect& a, const Rect& b) {
    const double left = std::max(a.left(), b.left()), top = std::max(a.top(), b.top());
    return areaOf({left, top, std::min(a.right(), b.right()) - left, std::min(a.bottom(), b.bottom()) - top});
}

Rect bubbleAround(const stage::Clip& text) {
    const Rect words = Engine::GetVisibleRect(&text);
    return {words.x - padding, words.y - padding, words.width + 2 * padding, words.height + 2 * padding};
}

bool isOnStage(const Rect& box) {
    return box.left() >= 0 && box.top() >= 0 && box.right() <= stage::Stage::width &&
           box.bottom() <= stage::Stage::height;
}

bool endsInOneWord(const stage::Clip& text) {
    const stage::TextLayout layout = stage::layOut(Main::_stage->movie(), text.text(), text.textStyle());
    if (layout.lines < 2) return false;
    const auto inLastLine =
        std::count_if(layout.glyphs.begin(), layout.glyphs.end(),
                      [&](const stage::PlacedGlyph& one) { return one.line == layout.lines - 1; });
    // Without a space rfind gives npos, and adding 1 wraps it to 0, so the whole text is the last
    // word. If that word has five characters, five glyphs in the last line mean that it stands
    // alone there, and more that it has company.
    const size_t lastSpace = text.text().rfind(' ');
    const int lastWord = stage::characterCount(std::string_view(text.text()).substr(lastSpace + 1));
    return inLastLine <= lastWord && lastWord <= 6;
}

// Nothing for a point inside, which clamping leaves in place. From a rect that ends at 10, 10 to
// the point 13, 14 it is 5.
double distance(const Rect& rect, Point point) {
    return std::hypot(std::clamp(point.x, rect.left(), rect.right()) - point.x,
                      std::clamp(point.y, rect.top(), rect.bottom()) - point.y);
}

// To this face than to that of whoever speaks?
bool tipIsNearer(const stage::Clip& popUp, const Rect& face) {
    const SpeechBubble& said = Speech::bubble(popUp.name() == "mcPopUp2");
    const stage::Clip* tip = popUp.child("mcPunta");
    const Rect own = Speech::faceOf(said.speaker), drawn = tip ? Engine::GetVisibleRect(tip) : Rect{};
    if (own.width <= 0 || drawn.empty()) return false;
    // The tip ends at the point of its drawn box that is nearest to what it aims at.
    const Point end{std::clamp(said.aim.x, drawn.left(), drawn.right()),
                    std::clamp(said.aim.y, drawn.top(), drawn.bottom())};
    // For the speaker's own face both distances are equal, so he isn't taken for somebody else.
    return distance(face, end) < distance(own, end);
}

}  // namespace

void ReadingWatch::report(const std::string& words, const std::string& fault) {
    const std::string line = fault + ": " + words;
    // Only a new line is told, and finish counts these lines, not how often they came up.
    if (told_.insert(line).second) tell_(line);
}

void ReadingWatch::endBubble(Bubble& bubble) {
    // Ten frames in all are let pass, in a row or not, and the eleventh makes a fault.
    for (const auto& [fault, frames] : bubble.faults)
        if (frames > passing) report(bubble.words, bubble.scene + ": " + fault);
    // Empty words tell watch that the next ones are new.
    bubble = {};
}

void ReadingWatch::watch(Bubble& bubble, const stage::Clip* popUp, bool speaks, const std::string& words) {
    const stage::Clip* text = isShown(popUp) && speaks ? popUp->child("txtPopUp") : nullptr;
    if (!text || bubble.words != words) endBubble(bubble);
    const Scene* scene = Engine::curScene;
    if (!text || !scene) return;
    const Rect box = bubbleAround(*text);
    if (bubble.words.empty()) {
        bubble.words = words;
        bubble.scene = scene->Name;
        if (!isOnStage(box)) report(words, scene->Name + ": leaves the stage");
        if (endsInOneWord(*text)) report(words, scene->Name + ": ends in a line of one word");
    }
    for (const Item* item : scene->Items) {
        if (!isShown(item->mc) || item->Scene != scene) continue;
        const Rect face = Speech::faceOf(item->mc);
        // A face of 40 by 50 may lose 200 of its 2000 before the frame counts.
        if (face.width > 0 && shared(face, box) > tolerated * areaOf(face))
            ++bubble.faults["hides " + item->ID];
        if (face.width > 0 && tipIsNearer(*popUp, face)) ++bubble.faults["points at " + item->ID];
    }
    const stage::Clip* other = Main::child(popUp->name() == "mcPopUp" ? "mcPopUp2" : "mcPopUp");
    if (isShown(other) && shared(bubbleAround(*other->child("txtPopUp")), box) > 0)
        ++bubble.faults["hides the other bubble"];
    for (const std::string_view name : {"mcTimer", "mcTimer2"})
        if (const Clip* timer = Main::child(name);
            isShown(timer) && shared(Engine::GetVisibleRect(timer), box) > 0)
            ++bubble.faults["hides the countdown"];
}

void ReadingWatch::findCutTexts(const stage::Clip& clip) {
    // A hidden clip hides its children, so the whole branch is left out.
    if (!clip.visible()) return;
    if (clip.kind() == stage::Clip::Kind::Text) {
        const stage::TextStyle& field = clip.textStyle();
        constexpr double rounding = 0.5;
        if (clip.textWidth() > field.width + rounding || clip.textHeight() > field.height + rounding)
            report(clip.text(), "doesn't fit " + clip.parent()->name() + "." + clip.name());
        if (clip.textSplitsWord())
            report(clip.text(), "splits a word in " + clip.parent()->name() + "." + clip.name());
    }
    for (int i = 0; i < clip.childCount(); ++i) findCutTexts(*clip.childAt(i));
}

int ReadingWatch::finish() {
    endBubble(first_);
    endBubble(second_);
    return int(told_.size());
}

void ReadingWatch::look() {
    const auto speaks = [](const std::string& source) { return source == TALK || source == PANEL; };
    watch(first_, Main::child("mcPopUp"), speaks(Engine::LastPopUpSource), Engine::mcPopUp_texto);
    watch(second_, Main::child("mcPopUp2"), speaks(Engine::LastPopUpSourceFreeFlow), Engine::mcPopUp2_texto);
    if (++frame_ % betweenFullLooks == 0 && Main::Root) findCutTexts(*Main::Root);
}
