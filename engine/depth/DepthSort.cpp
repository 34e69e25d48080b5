/*
 * Works out on which side of the things in the room a character stands, then reorders the children
 * of the scene's clip. SortDepths picks the way: the scene's own sort, a sort by rules with
 * buckets of characters between the items, or a sort by items for one character at a time, who is
 * handed over in Engine::CurWalkingMovie. The sort by items resets the decisions, makes new ones,
 * moves clips by the SortType they left, and lets the enabled rules involved run last.
 */
#include <algorithm>

#include "engine/depth/SortRule.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Puts the things that a character touches before or behind him. Order among the children of the scene clip
// is depth: later ones are nearer.

namespace {

// The character whose turn it is, by the block under his feet
struct Feet {
    Clip* block = nullptr;
    // The bounds of the block within the room when sorting by items; findBucket puts the
    // character's GraphRect here instead.
    Rect rect;
};

bool touches(const Item& item, const Feet& feet) {
    const Rect& graph = *item.GraphRect;
    // The rectangles turn away distant items cheaply; whether he really touches one is decided by
    // the picture against the block.
    if (feet.rect.left() > graph.right() || feet.rect.right() < graph.left() ||
        feet.rect.bottom() < graph.top())
        return false;
    const Clip* picture = item.mc ? item.mc->find("mcGraph") : nullptr;
    return picture && feet.block && picture->hits(*feet.block);
}

// FRONT: he stands in front of the item, BACK: behind it.
std::string_view findSortType(Item& item, const Feet& feet, bool forced) {
    // The order is the priority: the switches for the character beat the settings of the item. The
    // result is told from his side, so an item that is always forward gives BACK.
    if (Engine::CharacterAlwaysForward) return FRONT;
    if (Engine::CharacterAlwaysBackward) return BACK;
    if (item.AlwaysForward) return BACK;
    if (item.AlwaysBackward) return FRONT;
    if (!item.GraphRect) {
        Main::Log("El item: " + item.ID + " tiene RectMovieRef=undefined .... GETSORTTYPE");
        return DEFAULT;
    }
    item.HitGraph = touches(item, feet);
    // An item he does not touch stays undecided and keeps its depth, unless a strict rule forces
    // an answer.
    if (!item.HitGraph && !forced) return DEFAULT;
    if (!item.HaveRule) return item.HitsFront(feet.block) ? FRONT : BACK;
    // An item may have another one tested in its place, but the result is stored on the item
    // itself.
    const Item& tested = item.ItemTableObject ? *item.ItemTableObject : item;
    return tested.IsInFront(feet.block, feet.rect) ? FRONT : BACK;
}

void decide(Item& item, const Feet& feet, bool forced) {
    item.SortType = findSortType(item, feet, forced);
    // Keeps the loop in decideAll from asking again. A second, unforced look would turn the forced
    // answer for an untouched item back into DEFAULT.
    item.SortValidated = true;
}

void resetDecisions(const Clip& character) {
    for (Item* item : Engine::curScene->ProcessItems) {
        item->SortType = DEFAULT;
        // Hidden items and the character's own entry count as settled from the start, so decideAll
        // passes over them.
        item->SortValidated = !isShown(item->mc) || item->mc->name() == character.name();
    }
}

// Gives the rules that hold a decided item; nothing when no item at all was decided.
std::optional<std::vector<SortRule*>> decideAll(const Feet& feet) {
    std::vector<SortRule*> rules;
    bool any = false;
    for (Item* item : Engine::curScene->ProcessItems) {
        if (item->SortValidated) continue;
        decide(*item, feet, false);
        if (item->SortType == DEFAULT) continue;
        any = true;
        SortRule* rule = item->HaveRule ? Engine::curScene->sortRuleByName(item->RuleName) : nullptr;
        if (!rule || std::find(rules.begin(), rules.end(), rule) != rules.end()) continue;
        rules.push_back(rule);
        if (!rule->Strict) continue;
        // A strict rule needs an answer for all its items. If he touches only the second of three,
        // the first and third are now decided by position alone.
        for (Item* other : rule->Items)
            if (other->SortType == DEFAULT) decide(*other, feet, true);
    }
    // An empty list is not the same as nothing: items without a rule may have been decided, and
    // moveItems still has to run for them.
    if (!any) return {};
    return rules;
}

void log(int place, const Item& item, std::string_view what) {
    if (!Engine::LogVisibilityOn) return;
    Main::Log("El item " + std::to_string(place) + " " + item.ID + std::string(what));
}

// First he rises above all that he stands in front of, then the rest rises above him: so one pass is enough.
void moveItems(Clip* character) {
    Clip* room = Engine::curScene->Movie;
    const Numbered<Item*>& items = Engine::curScene->ProcessItems;
    for (int place = 1; place <= items.count(); ++place) {
        const Item& item = *items[place];
        // With the item at 8 and the character at 3, the swap puts him at 8 and the item at 3. He
        // only ever rises in this loop, so items already below him stay there.
        if (item.SortType != FRONT || room->indexOf(item.mc) <= room->indexOf(character)) continue;
        room->swapChildren(item.mc, character);
        log(place, item, " se manda detras del personaje");
    }
    for (int place = 1; place <= items.count(); ++place) {
        const Item& item = *items[place];
        if (item.SortType != BACK || room->indexOf(item.mc) >= room->indexOf(character)) continue;
        item.mc->bringToTop();
        log(place, item, " se cambia delante del personaje");
    }
}

// The place in front of the front-most item that the character stands in front of
size_t findBucket(const SortRule& rule, const Item& character) {
    // There is one bucket more than there are items. Bucket 0 lies before item 1, bucket 1 between
    // items 1 and 2, and the last one behind them all.
    const size_t last = rule.Buckets.size() - 1;
    if (character.AlwaysForward) return 0;
    if (character.AlwaysBackward || !character.GraphRect) return last;
    const Feet feet{character.mc->find("mcBlock"), *character.GraphRect};
    for (size_t i = 0; i < last; ++i) {
        // Buckets count from 0 and items from 1, so bucket i belongs before item i + 1. If he is
        // behind item 1 but in front of item 2, the answer is 1.
        Item& item = *rule.Items[int(i) + 1];
        item.HitGraph = item.GraphRect && touches(item, feet);
        // Items he does not touch are asked only when the rule says so; otherwise they can't hold
        // him.
        if ((item.HitGraph || rule.ProcessAllItems) && item.IsInFront(feet.block, feet.rect)) return i;
    }
    return last;
}

// Last item first, so that the rule's order holds
void raiseItems(const SortRule& rule, bool Item::*which) {
    for (int number = rule.Items.count(); number >= 1; --number)
        if (isShown(rule.Items[number]->mc) && rule.Items[number]->*which)
            rule.Items[number]->mc->bringToTop();
}

// Builds the order from the back by lifting one thing after another to the top. With two items the
// sequence is bucket 2, item 2, bucket 1, item 1, bucket 0, between the items that are always
// backward and those always forward.
void sortByRule(SortRule& rule) {
    Clip* room = Engine::curScene->Movie;
    raiseItems(rule, &Item::AlwaysBackward);
    for (int number = rule.Items.count(); number >= 1; --number) {
        rule.Buckets[size_t(number)].Process(room, number);
        const Item* item = rule.Items[number];
        // The items with a fixed place are left to the two calls of raiseItems; lifting them here
        // would spoil that place.
        if (!item->AlwaysForward && !item->AlwaysBackward) item->mc->bringToTop();
    }
    rule.Buckets[0].Process(room, 0);
    raiseItems(rule, &Item::AlwaysForward);
}

std::vector<const Item*> itemsOfSortType(std::string_view type) {
    Main::Log("SortType=" + std::string(type));
    std::vector<const Item*> found;
    for (const Item* item : Engine::curScene->Items)
        if (item->mc && item->SortType == type) found.push_back(item);
    const Clip* room = Engine::curScene->Movie;
    std::stable_sort(found.begin(), found.end(), [room](const Item* a, const Item* b) {
        // A higher index is nearer, so the list starts with the front-most item.
        return room->indexOf(a->mc) > room->indexOf(b->mc);
    });
    return found;
}

void logItems(std::string_view heading, std::string_view type) {
    const std::string line(32, '-');
    const auto items = itemsOfSortType(type);
    if (items.empty()) return;
    Main::Log(heading);
    Main::Log(line);
    for (const Item* item : items)
        Main::Log(" IterItem.ID= " + item->ID +
                  " Depth=" + std::to_string(Engine::curScene->Movie->indexOf(item->mc)));
    Main::Log(line);
}

}  // namespace

void Engine::SortDepths() {
    Scene* scene = Engine::curScene;
    if (Engine::VisibilityDisabled || !scene || !scene->Movie) return;
    Engine::MultiCharacterMode = scene->nVisibleChars > 1 && scene->MultiCharacterSort;
    if (scene->MultiCharacterSort) {
        if (scene->UseSceneSort) return scene->sortCharacters();
        return SortDepthsBySortRules();
    }
    if (Engine::WalkingMovieCharacters.empty()) {
        // Nobody walks, so the scene's main character is sorted where he stands.
        Engine::CurWalkingMovie = scene->Personaje;
        return SortDepthsByItems();
    }
    for (const MovieCharacter* walker : Engine::WalkingMovieCharacters) {
        // SortDepthsByItems and the log read the character from here, so it is set anew before
        // each call.
        Engine::CurWalkingMovie = walker->CurMovie;
        SortDepthsByItems();
    }
}

void Engine::SortDepthsByItems() {
    Clip* character = Engine::CurWalkingMovie;
    Clip* room = Engine::curScene->Movie;
    if (!character || character->parent() != room) return;  // somebody may still walk in another room
    Feet feet{character->find("mcBlock"), {}};
    // Without a block under his feet there is nothing to test with, and the depths stay as they
    // are.
    if (!feet.block) return;
    feet.rect = feet.block->bounds(room);

    resetDecisions(*character);
    const auto rules = decideAll(feet);
    if (!rules) return;
    moveItems(character);
    LogVisibility("DESPUES DE SWAPDEPTHS POR SORTYPE");
    // Comes after moveItems, so that the rules have the last word on the order of their items.
    for (SortRule* rule : *rules)
        if (rule->Enabled) rule->Process();
    LogVisibility("DESPUES SORT RULE Depths de los items y del personaje");
}

void Engine::SortDepthsBySortRules() {
    const Scene& scene = *Engine::curScene;
    // Empties what the last sort left before the characters are shared out again.
    for (SortRule* rule : scene.SortRules) rule->Reset();
    for (Item* character : scene.SortCharacters) {
        if (!isShown(character->mc)) continue;
        // findBucket reads GraphRect, so it has to be up to date first.
        character->UpdateGraphRect();
        for (SortRule* rule : scene.SortRules)
            rule->Buckets[findBucket(*rule, *character)].addItem(character);
    }
    // Each rule lifts its items to the top in turn, so those of a later rule end up before those
    // of an earlier one.
    for (SortRule* rule : scene.SortRules) sortByRule(*rule);
}

void Engine::LogVisibility(std::string_view title) {
    if (!Engine::LogVisibilityOn) return;
    const std::string line(32, '-');
    Main::Log(line);
    Main::Log("---------------LOG DE VISIBILIDAD-----------------");
    Main::Log(title);
    Main::Log("CurWalkingMovie.getDepth()=" +
              std::to_string(Engine::curScene->Movie->indexOf(Engine::CurWalkingMovie)));
    Main::Log(line);
    // The heading tells where the items are and the type where he is: items behind him are the
    // ones with FRONT.
    logItems("DETRAS", FRONT);
    logItems("DELANTE", BACK);
}
