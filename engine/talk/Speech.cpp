#include "engine/talk/Speech.h"

#include <algorithm>
#include <cmath>

#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Engine.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/PopUpCodes.h"

namespace {

constexpr std::string_view speaks = "Habla";
constexpr int silentFrames = 30;  // at the end of a line, for reading it to the end

Clip* speakerOfLine() {
    const BlockAdmin* runner = Engine::DialogAdmin.get();
    const Block* line = runner && Engine::DialogTask ? runner->curBlock : nullptr;
    if (!line) return nullptr;
    if (line->Speaker == CURRENT_CHARACTER_ALIAS) return runner->MainMovie;
    if (const Item* item = Engine::FindItem(line->Speaker)) return item->mc;
    const std::string path = Engine::DotsToSlashes(Engine::ExpandText(line->Speaker).text());
    return ClipPath::find(Engine::curScene ? Engine::curScene->Movie.get() : nullptr, path);
}

// Also the parts of parts: a head in a figure, a mouth in a head
template <class Do>
void eachSpeaking(Clip& clip, Do act) {
    for (int i = 0; i < clip.childCount(); ++i) {
        Clip& part = *clip.childAt(i);
        if (part.kind() != Clip::Kind::Clip || !part.visible()) continue;
        if (part.hasLabel(speaks)) act(part);
        eachSpeaking(part, act);
    }
}

void speak(Clip& figure) {
    eachSpeaking(figure, [](Clip& part) {
        if (!part.playing()) (void)part.gotoAndPlay(speaks);
    });
}

void fallSilent(Clip& figure) {
    eachSpeaking(figure, [](Clip& part) {
        if (part.frame() > 1) part.gotoAndStop(1);
    });
}

const Clip* headIn(const Clip& figure) {
    for (int i = 0; i < figure.childCount(); ++i) {
        const Clip& part = *figure.childAt(i);
        if (part.kind() != Clip::Kind::Clip || !part.visible()) continue;
        if (part.name() == "mcCabeza" || part.hasLabel(speaks)) return &part;
        if (const Clip* found = headIn(part)) return found;
    }
    return nullptr;
}

// The point of the face, its edge left out, that lies next to the bubble
Point nearest(const Rect& face, Point bubble) {
    const double inset = 0.25 * face.width;
    return {std::clamp(bubble.x, face.left() + inset, face.right() - inset),
            std::clamp(bubble.y, face.top() + 4, face.bottom() - 4)};
}

}  // namespace

Rect Speech::faceOf(const Clip* figure) {
    const Clip* head = figure ? headIn(*figure) : nullptr;
    if (!head) return {};
    constexpr double aroundMouth = 32;  // when the mouth alone can speak
    const Rect box = Engine::GetVisibleRect(head);
    if (head->name() == "mcCabeza" || headIn(*head)) return box;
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

    if (bubble.speaker != speaker && bubble.speaker) fallSilent(*bubble.speaker);
    if (bubble.speaker != speaker || bubble.words != words) bubble = {speaker, words, 0, {}};
    if (!speaker) return;
    if (++bubble.frames <= Engine::GetReadingDelay(words) - silentFrames)
        speak(*speaker);
    else
        fallSilent(*speaker);

    const Rect face = speaker->visible() ? faceOf(speaker) : Rect{};
    const Clip* text = childOf(popUp, "txtPopUp");
    if (face.width <= 0 || !text) return;
    const Point aim = nearest(face, Engine::GetVisibleRect(text).centre());
    if (std::hypot(aim.x - bubble.aim.x, aim.y - bubble.aim.y) < 3) return;
    bubble.aim = aim;
    call(popUp, "pointAt", {aim.x, aim.y, second ? Engine::mcPopUp2_fondo : Engine::mcPopUp_fondo});
}

Clip* Speech::partner() {
    Clip* speaker = Engine::DialogTask ? speakerOfLine() : nullptr;
    return speaker && Engine::curScene && speaker != Engine::curScene->Personaje ? speaker : nullptr;
}

void Speech::Process() {
    for (const bool second : {false, true}) follow(second);
}
