/*
 * Lets whoever speaks move his mouth while the words are being read, and turns the bubble's tip
 * towards his face. Once per call of Process, follow finds the speaker of each pop-up, starts or
 * stops the speaking parts of his figure, and sends a new aim when the face has moved enough. What
 * it remembers from the last call tells it when speaker or words have changed. The same search for
 * a head also gives faceOf its answer, by which the layout keeps bubbles off faces.
 */
#include "engine/talk/Speech.h"

#include <algorithm>
#include <cmath>

#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"

namespace {

// The frame label that marks a part as able to speak.
constexpr std::string_view speaks = "Habla";
constexpr int silentFrames = 30;  // at the end of a line, for reading it to the end

// Tries the alias of the current character, then an item of that name, and last a path within the
// scene. Null when no dialogue line is current.
Clip* speakerOfLine() {
    const BlockAdmin* runner = Engine::DialogAdmin.get();
    const Block* line = runner && Engine::DialogTask ? runner->curBlock : nullptr;
    if (!line) return nullptr;
    if (line->Speaker == CURRENT_CHARACTER_ALIAS) return runner->MainMovie;
    if (const Item* item = Engine::FindItem(line->Speaker)) return item->mc;
    const std::string path = Engine::DotsToSlashes(Engine::ExpandText(line->Speaker).text());
    return ClipPath::find(Engine::curScene ? Engine::curScene->Movie.get() : nullptr, path);
}

// The parts of a figure that speak are named after their drawing: "tobal#side.mouth speaking".
std::string_view drawingOf(const Clip& clip) {
    // Takes what stands before the "#", here "tobal", from the first part found, the clip itself
    // before its children. Empty when no part fits.
    const std::string_view name = clip.className();
    if (const size_t end = name.find('#'); end != name.npos && clip.hasLabel(speaks))
        return name.substr(0, end);
    for (int i = 0; i < clip.childCount(); ++i)
        if (const std::string_view found = drawingOf(*clip.childAt(i)); !found.empty()) return found;
    return {};
}

// Does somebody speak in the clip who isn't drawn so?
bool hasOther(const Clip& clip, std::string_view drawing) {
    const std::string_view name = clip.className();
    // Both tests before it are those drawingOf makes first, so it returns this clip's own drawing
    // and not a child's.
    if (clip.hasLabel(speaks) && name.find('#') != name.npos && drawingOf(clip) != drawing) return true;
    for (int i = 0; i < clip.childCount(); ++i)
        if (hasOther(*clip.childAt(i), drawing)) return true;
    return false;
}

// Where somebody is seen. In many a struggle the hero is drawn inside another one's clip.
struct Figure {
    Clip* clip = nullptr;
    std::string_view only, but;  // drawings
    // With neither name set every part belongs to the figure. A part without a drawing passes
    // "but" and fails "only".
    bool has(const Clip& part) const {
        if (only.empty() && but.empty()) return true;
        const std::string_view drawing = drawingOf(part);
        return only.empty() ? drawing != but : drawing == only;
    }
};

Figure figureOf(Clip* who) {
    const Scene* scene = Engine::curScene;
    const Clip* hero = scene ? scene->Personaje : nullptr;
    if (!who || !hero) return {who, {}, {}};
    const std::string_view drawing = drawingOf(*hero);
    // The hero's drawing is left out only if somebody else speaks in the clip too. When all its
    // speaking parts are drawn as the hero, they count as this figure's own.
    if (who != hero) return {who, {}, hasOther(*who, drawing) ? drawing : std::string_view()};
    if (hero->visible()) return {who, {}, {}};
    // A hidden hero is sought by his drawing all over the scene; without a drawing there is no
    // figure, and the null clip must be tested for.
    return drawing.empty() ? Figure{} : Figure{scene->Movie, drawing, {}};
}

// Also the parts of parts: a head in a figure, a mouth in a head
template <class Do>
void eachSpeaking(const Figure& figure, Clip& clip, Do act) {
    for (int i = 0; i < clip.childCount(); ++i) {
        Clip& part = *clip.childAt(i);
        if (part.kind() != Clip::Kind::Clip || !part.visible()) continue;
        const bool canSpeak = part.hasLabel(speaks);
        // A speaking part that belongs to somebody else is left out with all that is in it, while
        // parts that can't speak are still searched.
        if (canSpeak && !figure.has(part)) continue;
        if (canSpeak) act(part);
        eachSpeaking(figure, part, act);
    }
}

void speak(const Figure& figure) {
    eachSpeaking(figure, *figure.clip, [](Clip& part) {
        // Only a part that stands still is started. Sending a playing one back to the label in
        // each frame would freeze the mouth.
        if (!part.playing()) (void)part.gotoAndPlay(speaks);
    });
}

void fallSilent(const Figure& figure) {
    eachSpeaking(figure, *figure.clip, [](Clip& part) {
        if (part.frame() > 1) part.gotoAndStop(1);
    });
}

// At each level mcCabeza comes first, even when it can't speak itself; after that the first
// visible part that speaks, searched depth first.
const Clip* headIn(const Figure& figure, const Clip& clip) {
    const Clip* own = clip.child("mcCabeza");  // also an area, for a head that is drawn in parts
    if (isShown(own) && figure.has(*own)) return own;
    for (int i = 0; i < clip.childCount(); ++i) {
        const Clip& part = *clip.childAt(i);
        if (part.kind() != Clip::Kind::Clip || !part.visible()) continue;
        if (part.hasLabel(speaks) && figure.has(part)) return &part;
        if (const Clip* found = headIn(figure, part)) return found;
    }
    return nullptr;
}

// The point of the face that lies next to the bubble, not far from its middle: somebody else may stand close.
Point aimAt(const Rect& face, Point bubble) {
    // A face 100 wide that begins at 200 is aimed at between 240 and 260, while upright nearly the
    // whole height is open.
    const double aside = 0.4 * face.width, upright = 0.05 * face.height;
    return {std::clamp(bubble.x, face.left() + aside, face.right() - aside),
            std::clamp(bubble.y, face.top() + upright, face.bottom() - upright)};
}

}  // namespace

Rect Speech::faceOf(Clip* who) {
    const Figure figure = figureOf(who);
    const Clip* head = figure.clip && figure.clip->visible() ? headIn(figure, *figure.clip) : nullptr;
    if (!head) return {};
    constexpr double aroundMouth = 32;  // when the mouth alone can speak
    const Rect box = Engine::GetVisibleRect(head);
    const bool isMouth = head->name() != "mcCabeza" && head->className().find('#') != std::string::npos;
    if (!isMouth) return box;
    // Guesses the face around a mouth: one at 300, 200 that is 20 wide gives a box from 268, 148.8
    // that is 84 wide and 76.8 high.
    return {box.x - aroundMouth, box.y - 1.6 * aroundMouth, box.width + 2 * aroundMouth, 2.4 * aroundMouth};
}

void Speech::follow(bool second) {
    SpeechBubble& bubble = second ? other : first;
    const Clip* popUp = Main::child(second ? "mcPopUp2" : "mcPopUp");
    const std::string& kind = second ? Engine::LastPopUpSourceFreeFlow : Engine::LastPopUpSource;
    const std::string& words = second ? Engine::mcPopUp2_texto : Engine::mcPopUp_texto;
    const Task* remark = second ? Engine::PanelTaskFreeFlow : Engine::PanelTask;
    Clip* speaker = nullptr;
    if (isShown(popUp) && kind == TALK) speaker = speakerOfLine();
    if (isShown(popUp) && kind == PANEL && remark) speaker = speakerOfPanel(*remark);

    // The former speaker falls silent before he is forgotten, else his mouth would go on moving.
    if (bubble.speaker != speaker)
        if (const Figure before = figureOf(bubble.speaker); before.clip) fallSilent(before);
    // New words from the same speaker also start the count again and clear the aim.
    if (bubble.speaker != speaker || bubble.words != words) bubble = {speaker, words, 0, {}};
    const Figure figure = figureOf(speaker);
    if (!figure.clip) return;
    // Twelve characters at the middle reading speed last 67 frames, so the mouth moves for 37 of
    // them.
    if (++bubble.frames <= Engine::GetReadingDelay(words) - silentFrames)
        speak(figure);
    else
        fallSilent(figure);

    const Rect face = faceOf(speaker);
    const Clip* text = childOf(popUp, "txtPopUp");
    if (face.width <= 0 || !text) return;
    const Point aim = aimAt(face, Engine::GetVisibleRect(text).centre());
    // Moves of less than 3 are passed over, so the tip doesn't tremble with each nod. The aim kept
    // is the last one sent, so small moves add up until they count.
    if (std::hypot(aim.x - bubble.aim.x, aim.y - bubble.aim.y) < 3) return;
    bubble.aim = aim;
    call(popUp, "pointAt", {aim.x, aim.y, second ? Engine::mcPopUp2_fondo : Engine::mcPopUp_fondo});
}

void Speech::Process() {
    for (const bool second : {false, true}) follow(second);
}
