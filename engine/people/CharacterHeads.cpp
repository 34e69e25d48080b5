#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"

// A character's head shows his mood. The timeline of the body makes new heads as it goes, so this is done in
// every frame.

namespace {

// Some poses go on by themselves, in a clip of their own: the head lies in there, with a face that only a
// locked one replaces.
Clip* headInLoop(const Clip& figure) {
    for (int i = 0; i < figure.childCount(); ++i)
        if (Clip* head = figure.childAt(i)->child("mcCabeza")) return head;
    return nullptr;
}

void showFace(const Item& item) {
    Clip* head = item.mc->child("mcCabeza");
    if (!head && !item.LockedExpresion.empty()) head = headInLoop(*item.mc);
    if (!head) return;
    const std::string face =
        item.LockedExpresion.empty() ? item.mc->get(mark::Expresion).text() : item.LockedExpresion;
    const int frame = head->labelFrame(face);
    if (frame && (head->frame() != frame || head->playing())) head->gotoAndStop(frame);
}

void showFaces(const Scene& scene, bool all) {
    for (const MovieCharacter* character : Engine::MovieCharacters) {
        if (!all && character->CurrentScene != &scene) continue;
        const Item* item = itemOf(childOf(scene.Movie, character->MovieName));
        if (item && item->mc) showFace(*item);
    }
}

}  // namespace

void EngineWalk::RefreshCharacterHeads() {
    const Scene *scene = Engine::curScene, *previous = Engine::PrevScene;
    if (scene && !Engine::DialogTask) showFaces(*scene, false);
    if (previous && previous != scene && previous->Movie && previous->Movie->alpha() > 0)
        showFaces(*previous, true);
}
