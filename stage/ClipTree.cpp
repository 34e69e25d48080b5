/*
 * Keeps the tree of clips: each parent holds references to its children in order, and each child
 * points back to its parent. insert and takeOut do the joining and parting, and carry the child's
 * busy and runningOn sums up to all parents. Changes of order leave the sums alone but may make
 * the stage's list of playing clips stale.
 */
#include <algorithm>

#include "stage/ClipState.h"
#include "stage/StageState.h"

namespace stage {

Clip* Clip::parent() const { return state_->parent; }

bool Clip::onStage() const { return state_->stage && state_->isUnder(state_->stage->root); }

// A clip counts as under itself, which is how addChildAt refuses to put a clip into itself.
bool Clip::State::isUnder(const Clip* other) const {
    const Clip* at = clip;
    while (at && at != other) at = of(*at).parent;
    return at != nullptr;
}

int Clip::childCount() const { return int(state_->children.size()); }

Clip* Clip::childAt(int index) const {
    return index >= 0 && index < childCount() ? state_->children[size_t(index)].get() : nullptr;
}

Clip* Clip::child(std::string_view name) const {
    for (const Ref<Clip>& child : state_->children) {
        if (child->name() == name) return child;
    }
    return nullptr;
}

// The check of the parent guarantees that the loop below finds the child.
int Clip::indexOf(const Clip* child) const {
    if (!child || child->state_->parent != this) return -1;
    int index = 0;
    while (state_->children[size_t(index)].get() != child) ++index;
    return index;
}

void Clip::addChild(Clip* child) { addChildAt(child, childCount()); }

void Clip::addChildAt(Clip* child, int index) {
    // A clip can't stand inside itself.
    if (!child || state_->isUnder(child)) return;
    // Within the same parent only the order changes, so the child keeps its track.
    if (child->state_->parent == this) return setChildIndex(child, index);
    // The old parent may hold the last reference, and removing the child would end it.
    const Ref<Clip> keep(child);
    if (child->state_->parent) child->state_->parent->removeChild(child);
    state_->insert(child, std::clamp(index, 0, childCount()));
}

void Clip::removeChild(Clip* child) {
    const int index = indexOf(child);
    if (index >= 0) state_->takeOut(index);
}

void Clip::setChildIndex(Clip* child, int index) {
    const int from = indexOf(child), to = std::clamp(index, 0, std::max(0, childCount() - 1));
    if (from < 0 || from == to) return;
    const auto at = state_->children.begin();
    if (from < to) {
        // With A B C D, moving from 0 to 2 gives B C A D. The other branch, moving from 3 to 1,
        // gives A D B C.
        std::rotate(at + from, at + from + 1, at + to + 1);
    } else {
        std::rotate(at + to, at + from, at + from + 1);
    }
    if (child->state_->busy && state_->stage) state_->stage->playingStale = true;
    child->state_->changed();
}

void Clip::swapChildren(Clip* a, Clip* b) {
    const int first = indexOf(a), second = indexOf(b);
    if (first < 0 || second < 0 || first == second) return;
    std::swap(state_->children[size_t(first)], state_->children[size_t(second)]);
    if (state_->busy && state_->stage) state_->stage->playingStale = true;
    state_->changed();
}

void Clip::bringToTop() {
    if (state_->parent) state_->parent->setChildIndex(this, state_->parent->childCount() - 1);
}

// The child must have no parent, and the index must lie from 0 to the number of children.
void Clip::State::insert(Clip* child, int index) {
    State& its = of(*child);
    children.insert(children.begin() + index, Ref<Clip>(child));
    its.parent = clip;
    countBusy(its.busy);
    countRunningOn(its.runningOn);
    its.changed();
}

// The caller decides how long the clip still lives.
Ref<Clip> Clip::State::takeOut(int index) {
    Ref<Clip> child = children[size_t(index)];
    State& its = of(*child);
    its.changed();
    // Only the parents' sums shrink. The child keeps its own, so insert can add it again.
    countBusy(-its.busy);
    countRunningOn(-its.runningOn);
    children.erase(children.begin() + index);
    its.parent = nullptr;
    // If code puts the clip back later, the timeline no longer moves it or takes it out.
    its.track = noTrack;
    return child;
}

void Clip::State::countBusy(int change) {
    if (change == 0) return;
    // A clip's sum includes all below it, so the change goes to this clip and on up to the top.
    for (State* at = this; at; at = at->parent ? &of(*at->parent) : nullptr) at->busy += change;
    if (stage) stage->playingStale = true;
}

void Clip::State::countRunningOn(int change) {
    if (change == 0) return;
    for (State* at = this; at; at = at->parent ? &of(*at->parent) : nullptr) at->runningOn += change;
    if (stage) stage->playingStale = true;
}

}  // namespace stage
