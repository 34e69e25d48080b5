/*
 * Puts the head inside a person's clip on the frame whose label is the wanted face. wearFace
 * stores the face in the figure and shows it; showFace stores nothing, so a refresh can bring the
 * stored face back. RefreshCharacterHeads does that for the scenes in view.
 */
#include "engine/people/Faces.h"

#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"

namespace {

// Some poses go on by themselves, in a clip of their own: the head lies in there, with a face that only a
// locked one replaces.
Clip* headInLoop(const Clip& figure) {
    for (int i = 0; i < figure.childCount(); ++i)
        if (Clip* head = figure.childAt(i)->child("mcCabeza")) return head;
    return nullptr;
}

bool isLocked(const Item* item) { return item && !item->LockedExpresion.empty(); }

void showWornFaces(const Scene& scene, bool all) {
    for (const MovieCharacter* character : Engine::MovieCharacters) {
        if (!all && character->CurrentScene != &scene) continue;
        const Item* item = itemOf(childOf(scene.Movie, character->MovieName));
        if (item && item->mc) showWornFace(*item);
    }
}

}  // namespace

bool showFace(const Item* item, const Clip* figure, std::string_view face) {
    Clip* head = childOf(figure, "mcCabeza");
    if (!head && figure && isLocked(item)) head = headInLoop(*figure);
    // No head, or a head of one frame, has no face to choose, so this counts as success.
    if (!head || head->frameCount() == 1) return true;
    const int frame = head->labelFrame(isLocked(item) ? std::string_view(item->LockedExpresion) : face);
    // An unknown label leaves the head as it is and gives false; a head already stopped there is
    // not set again.
    if (frame && (head->frame() != frame || head->playing())) head->gotoAndStop(frame);
    return frame;
}

bool wearFace(const Item* item, Clip* figure, std::string_view face) {
    if (figure) figure->set(property::Expresion, face);
    return showFace(item, figure, face);
}

void showWornFace(const Item& item) { showFace(&item, item.mc, item.mc->get(property::Expresion).text()); }

void Engine::RefreshCharacterHeads() {
    const Scene *scene = Engine::curScene, *previous = Engine::PrevScene;
    if (scene && !Engine::DialogTask) showWornFaces(*scene, false);
    // While the old scene can still be seen, its figures are refreshed whatever scene their
    // records name.
    if (previous && previous != scene && previous->Movie && previous->Movie->alpha() > 0)
        showWornFaces(*previous, true);
}
