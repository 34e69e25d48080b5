/*
 * Puts masks on clips, sets the faces of characters, and lets a flow jump to a friend of another
 * item. Masks are kept twice, on the clip and as a pair in Engine's lists, and both are changed
 * together. A face is stored on the items as well as applied to the visible character.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/UpperCase.h"

// Masks, faces, and the jump to a friend of another item.

namespace {

// Saved games put the pairs back, so each masked clip has one.
void forgetMask(const Clip* clip) {
    // Numbers start at 1, and less means that there is no pair. Entry n of one list belongs to
    // entry n of the other, so both must lose the same number.
    const int number = Engine::FindMaskIndex(clip);
    if (number < 1) return;
    Engine::MaskedMovies.removeAt(number);
    Engine::MaskMovies.removeAt(number);
}

void setMask(Clip* clip, Clip* mask) {
    if (!mask) return;
    clip->setMask(mask);
    // The old pair goes before the new one is added, so a second mask replaces the first.
    forgetMask(clip);
    Engine::MaskedMovies.add(clip);
    Engine::MaskMovies.add(mask);
}

void setNormalFace(Item& item, const std::string& face, bool locked) {
    // An empty LockedExpresion means no lock, which is how UNLOCK clears it.
    item.LockedExpresion = locked ? face : "";
    item.NormalExpresion = face;
    item.mc->set(mark::Expresion, face);
}

}  // namespace

void Task::PerformMask() {
    Clip* clip = FindClip(val.text());
    if (!clip) {
        Main::Log("ERROR!!!! .... No se encontró el movie: " + val.text() + " " + std::string(32, '!'));
    } else if (SubType == START) {
        setMask(clip, FindClip(MovieName));
    } else if (SubType == END && clip->mask()) {
        forgetMask(clip);
        clip->setMask(nullptr);
    }
    Finish();
}

void Task::PerformExpression() {
    // The name is written back into the task, so a later run finds it already filled.
    if (CharacterMovieName.empty() && ItemCharacter && ItemCharacter->mc)
        CharacterMovieName = ItemCharacter->mc->name();
    const std::string name = Engine::ExpandText(CharacterMovieName, this).text();
    const bool locks = SubType == LOCK;
    if (SubType == UNLOCK) Expresion = "Normal";
    if (locks || SubType == UNLOCK)
        for (::Item* item : Engine::Items)  // he has a clip in each room
            if (item->mc && item->mc->name() == name)
                setNormalFace(*item, locks ? val.text() : "Normal", locks);

    ::Item* shown = ItemCharacter;
    if (!shown && !name.empty()) shown = Engine::curScene->itemByClipName(name);
    // A named character without a clip here gets no face now, though the loop above has already
    // stored a locked one.
    if (shown || name.empty()) ApplyExpression({}, false, shown);
    Finish();
}

void Task::PerformJumpFlow() {
    TargetItemName = upperCase(TargetItemName);
    TargetFlowName = upperCase(TargetFlowName);
    const ::Item* item = Engine::FindItem(TargetItemName, this);
    ::Friend* next = item ? item->FindFriend(TargetFlowName) : nullptr;
    if (!next)
        Main::Log("FATAL ERROR .....No se encontró el Flujo: " + TargetFlowName +
                  " del item: " + TargetItemName);
    // Read before the flow is ended, and passed on so that the next friend runs in the same mode.
    const bool free = Flow->FreeFlow;
    Finish();
    Engine::FinishFriend(Flow);
    // The old flow has ended by now even if the friend was not found.
    if (!next) return;
    next->DragItem = Flow->DragItem;
    next->TargetItem = Flow->TargetItem;
    Engine::InitTasks(next, StartTaskName, nullptr, free);
}
