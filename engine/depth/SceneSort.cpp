/*
 * Merges a room's visible characters with the items of its main rule into one front-to-back list,
 * then moves their clips to the top of the room in that order. AddSortRule and
 * collectSortCharacters supply the two inputs, so they have to run before sortCharacters. That one
 * sorts the characters by nearness, refreshes their rectangles and hands them to a Sequence.
 * Neither list is reordered in the merge: it only decides between which items each character
 * stands.
 */
#include <algorithm>

#include "engine/depth/SortRule.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// The depth order of rooms with several people: all of them, and the items of the room's main rule, stand on
// top of everything else in one sequence.

namespace {

void logOrder(const std::string& text) {
    if (Engine::LogVisibilityOn) Main::Log(text);
}

Clip* blockOf(const Item& character) { return character.mc->find("mcBlock"); }

// AlwaysForward comes first and AlwaysBackward last, whatever their y; with both set, forward
// wins. Within a rank the larger y is nearer, so y 300 goes before y 200. Reading mc unchecked
// relies on collectSortCharacters, which takes only items with a clip.
bool isNearer(const Item* a, const Item* b) {
    const auto rank = [](const Item* item) { return item->AlwaysForward ? 0 : item->AlwaysBackward ? 2 : 1; };
    return rank(a) != rank(b) ? rank(a) < rank(b) : a->mc->y() > b->mc->y();
}

bool standsInFront(const Item& character, const Item& item) {
    if (character.AlwaysForward || character.AlwaysBackward) return character.AlwaysForward;
    return item.IsInFront(blockOf(character), character.GraphRect.value_or(Rect{}));
}

// The final true leaves the slanted line out of IsInFront, so blocks and rectangles alone decide
// here.
bool isCovered(const Item& character, const Item& item) {
    const Clip* graph = isShown(item.mc) && !item.AlwaysBackward ? item.mc->find("mcGraph") : nullptr;
    Clip* block = blockOf(character);
    return graph && block && graph->hits(*block) &&
           !item.IsInFront(block, character.GraphRect.value_or(Rect{}), true);
}

// The new order, front-most first
class Sequence {
  public:
    Sequence(const SortRule* rule, const Numbered<Item*>& characters)
        : rule_(rule), waiting_(characters.begin(), characters.end()) {
        for (int number = 1; rule && number <= rule->Items.count(); ++number)
            if (isShown(rule->Items[number]->mc)) number = addItem(number);
        while (!waiting_.empty()) addCharacter();
    }
    const std::vector<Clip*>& clips() const { return clips_; }

  private:
    // The item, after those who stand in front of it. Gives the number of the item that was added last.
    int addItem(int number) {
        const Item& item = *rule_->Items[number];
        // Only the front-most waiting character is tested: if he stays behind the item, so do
        // those after him. An AlwaysForward item lets nobody in before it, an AlwaysBackward one
        // lets in all who still wait.
        while (!waiting_.empty() && !item.AlwaysForward) {
            const Item& character = *waiting_.front();
            if (!item.AlwaysBackward && !standsInFront(character, item)) {
                logOrder(item.ID + " está delante del caracter " + character.ID);
                break;
            }
            // With number 2 and cover 4, items 2 and 3 are added here and item 4 after the loop.
            // The character keeps waiting, and the constructor goes on with item 5.
            if (const int cover = item.AlwaysBackward ? 0 : findCover(character, number)) {
                while (number < cover) add(*rule_->Items[number++]);
                break;
            }
            logOrder("1..." + item.ID + " está detrás del caracter " + character.ID);
            addCharacter();
        }
        add(*rule_->Items[number]);
        return number;
    }

    // An item further back that covers him all the same: then he stands behind that one.
    int findCover(const Item& character, int number) const {
        if (!rule_->FixCharacterOverlap) return 0;
        logOrder("El caracter " + character.ID + " podria estar delante del item " +
                 rule_->Items[number]->ID);
        // The search runs from the back, so he ends up behind the furthest item that covers him,
        // and so behind the nearer ones too.
        for (int cover = rule_->Items.count(); cover > number; --cover) {
            if (!isCovered(character, *rule_->Items[cover])) continue;
            logOrder("Se corrige con este item que esta al frente del caracter:" + rule_->Items[cover]->ID);
            return cover;
        }
        return 0;
    }

    void add(const Item& item) { clips_.push_back(item.mc); }
    void addCharacter() {
        add(*waiting_.front());
        waiting_.erase(waiting_.begin());
    }

    const SortRule* rule_;
    std::vector<Item*> waiting_;
    std::vector<Clip*> clips_;
};

}  // namespace

SortRule* Scene::AddSortRule(std::string_view name) {
    SortRule* rule = Engine::SortRules.make(name, this);
    SortRules.add(rule);
    // sortCharacters merges this rule alone, so the rule that a room adds first matters.
    if (!MainSortRule) MainSortRule = rule;
    return rule;
}

SortRule* Scene::sortRuleByName(std::string_view name) const {
    for (SortRule* rule : SortRules)
        if (rule->Name == name) return rule;
    return nullptr;
}

void Scene::collectSortCharacters() {
    for (Item* item : Items) {
        if (!item->mc || (!item->IsCharacter && !item->SortAsCharacter)) continue;
        SortCharacters.add(item);
        // blockOf looks for mcBlock by name, so an item without one lends its whole graph.
        if (!item->mc->find("mcBlock")) item->mc->set("mcBlock", item->mc->find("mcGraph"));
    }
}

void Scene::sortCharacters() {
    std::stable_sort(SortCharacters.begin(), SortCharacters.end(), isNearer);
    VisibleSorted.clear();
    logOrder("El orden de los caracteres es:");
    logOrder(std::string(37, '-'));
    for (Item* character : SortCharacters) {
        if (!isShown(character->mc)) continue;
        // The Sequence below reads GraphRect, so it has to be fresh by then.
        character->UpdateGraphRect();
        VisibleSorted.add(character);
        logOrder("Visibles SortCharacters[" + std::to_string(VisibleSorted.count()) +
                 "].ID=" + character->ID);
    }
    logOrder(std::string(37, '-'));

    const Sequence sequence(MainSortRule, VisibleSorted);
    // Of 10 children, three sorted clips get places 9, 8 and 7. Working from the top down leaves
    // the places already given undisturbed, and a clip with another parent uses up none.
    int depth = Movie->childCount();
    for (Clip* clip : sequence.clips())
        if (clip->parent() == Movie) Movie->setChildIndex(clip, --depth);
}
