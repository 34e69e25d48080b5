/*
 * Keeps lists of the items and characters that have conditional costume parts, for the engine and
 * for each scene, and applies their costumes again when an event comes.
 */
#include "engine/people/Costumes.h"

#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"

// An event tells the costume parts of items and characters to look at their conditions again. Its name only
// says on which occasion.

namespace {

template <class Wearer>
void refresh(Wearer* wearer) {
    if (!wearer->Disfraces.empty()) wearer->ApplyDisfraces();
}

void addOnce(Numbered<Item*>& wearers, Item* item) {
    // The ID decides, not the address: a second item with a known ID is left out.
    for (const Item* known : wearers)
        if (known->ID == item->ID) return;
    wearers.add(item);
}

}  // namespace

void Engine::RegisterAnimatedItem(Item* item) { addOnce(ConditionalItems, item); }
void Scene::RegisterAnimatedItem(Item* item) { addOnce(ConditionalItems, item); }

void Engine::RegisterAnimatedCharacter(MovieCharacter* character) {
    for (const MovieCharacter* known : ConditionalCharacters)
        if (known->MovieName == character->MovieName) return;
    ConditionalCharacters.add(character);
}

void Engine::NotifyEvent(std::string_view, bool force, MovieCharacter* character, Item* item) {
    // A named wearer is refreshed whether his clip plays or not; a character goes before an item.
    if (character) return refresh(character);
    if (item) return refresh(item);
    // Without force, clips that stand still are passed over.
    for (Item* one : ConditionalItems)
        if (one->mc && (force || isPlaying(one->mc) || isPlaying(one->mc->find("mcGraph"))))
            one->ApplyDisfraces();
    // Characters must be visible, even with force.
    for (MovieCharacter* one : ConditionalCharacters)
        if (one->CurMovie && one->CurMovie->visible() && (force || isPlaying(one->CurMovie)))
            one->ApplyDisfraces();
}

void refreshCostume(std::string_view event, Item* item) {
    if (item && item->IsCharacter)
        Engine::NotifyEvent(event, false, item->MovieCharacter);
    else if (item)
        Engine::NotifyEvent(event, false, nullptr, item);
}

void Scene::NotifyEvent(std::string_view, Item* item) {
    if (item) return refresh(item);
    // Unlike the engine's version, this asks for neither a clip nor playing.
    for (Item* one : ConditionalItems) one->ApplyDisfraces();
}
