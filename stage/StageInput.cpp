/*
 * Turns the pointer and the keys into events for clips. pick() finds the topmost clip at a point,
 * and chainOf() lists it and its parents up to the root, the way an event then climbs.
 * Stage::State::point() keeps the chain under the pointer in `over`; what differs from the chain
 * before gets the roll events and new button frames. Keys go to the clip with the focus, or to the
 * root when there is none on stage.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "stage/Reach.h"
#include "stage/ShapeHits.h"
#include "stage/StageState.h"

namespace stage {

namespace {

// The topmost clip in `clip` that takes the mouse at a point in its parent's coordinates.
Clip* pick(const Clip::State& clip, Point point) {
    if (!clip.visible || clip.masks || (!clip.takesMouse && !clip.childrenTakeMouse)) return nullptr;
    // From here on `point` is in the clip's own coordinates.
    if (!clip.fromParent(point) || clip.maskedAwayAt(point)) return nullptr;
    if (!clip.childrenTakeMouse) {
        // The clip answers for its whole content, and nothing inside it can be the result.
        return clip.hasSurfaceAt(point, Clip::State::Counts::TakesMouse) ? clip.clip : nullptr;
    }
    // Later children are painted over earlier ones, so the search runs backwards.
    for (size_t i = clip.children.size(); i-- > 0;) {
        const Clip::State& child = Clip::State::of(*clip.children[i]);
        // A drawing is its clip's own surface.
        if (Clip* found = pick(child, point)) {
            // A drawing is never the answer itself. If this clip doesn't take the mouse either,
            // the search goes on with what lies beneath.
            if (child.kind != Clip::Kind::Shape) return found;
            if (clip.takesMouse) return clip.clip;
        }
    }
    if (!clip.takesMouse) return nullptr;
    if (const auto* text = clip.laidOutText()) {
        // Text counts with its whole box, gaps between the letters included.
        if (Rect{0, 0, text->style.width, text->style.height}.contains(point)) return clip.clip;
    }
    if (clip.shape && hitsShape(*clip.shape, point)) return clip.clip;
    return clip.extras && clip.extras->drawn && hitsShape(clip.extras->drawn->shape, point) ? clip.clip
                                                                                            : nullptr;
}

bool asksForHand(const Clip* clip) {
    // A parent's wish for the hand holds for everything inside it.
    for (; clip; clip = clip->parent()) {
        if (Clip::State::of(*clip).hand) return true;
    }
    return false;
}

template <class T>
bool holds(const std::vector<T>& all, const T& one) {
    return std::find(all.begin(), all.end(), one) != all.end();
}

}  // namespace

// The mouse

bool Clip::takesMouse() const { return state_->takesMouse; }
bool Clip::childrenTakeMouse() const { return state_->childrenTakeMouse; }
void Clip::setTakesMouse(bool on) { state_->takesMouse = on; }
void Clip::setChildrenTakeMouse(bool on) { state_->childrenTakeMouse = on; }
void Clip::setHandCursor(bool on) { state_->hand = on; }

Point Stage::pointer() const { return state_->pointer; }
Clip* Stage::clipAt(Point point) const { return pick(Clip::State::of(*state_->root), point); }
Clip* Stage::clipAtPointer() const { return state_->pointerInside ? clipAt(state_->pointer) : nullptr; }
void Stage::showPointer(bool shown) { state_->pointerShown = shown; }
bool Stage::pointerShown() const { return state_->pointerShown; }

bool Stage::handCursor() const { return asksForHand(clipAtPointer()); }

Point meantBy(const Stage& stage, Point finger, double reach) {
    constexpr int directions = 16;
    // A finger already on something that asks for the hand stays where it is.
    if (reach <= 0 || asksForHand(stage.clipAt(finger))) return finger;
    // Three rings from the inside out, so that nearer things win: a reach of 30 tries 10, 20 and
    // 30. In a ring the first of the 16 directions wins, starting on the right.
    for (const double distance : {reach / 3, reach * 2 / 3, reach}) {
        for (int i = 0; i < directions; ++i) {
            const double angle = 2 * std::numbers::pi * i / directions;
            const Point near{finger.x + distance * std::cos(angle), finger.y + distance * std::sin(angle)};
            if (asksForHand(stage.clipAt(near))) return near;
        }
    }
    return finger;
}

void Stage::pointerMoved(Point point) {
    // After pointerLeft() the same point counts as new, since the pointer comes back in.
    if (state_->pointerInside && state_->pointer == point) return;
    state_->pointer = point;
    state_->pointerInside = true;
    state_->point(clipAt(point));
}

void Stage::pointerPressed() {
    state_->pointerInside = true;
    Clip* at = clipAtPointer();
    // A press on nothing belongs to the root, so its listeners hear that too.
    state_->pressed = at ? at : root();
    // Made before anything is told: the buttons' new frames and the listeners may change the tree.
    const auto chain = State::chainOf(state_->pressed);
    state_->showButtons(chain, 3);
    state_->tell(EventType::Press, chain);
}

void Stage::pointerReleased() {
    Clip* at = clipAtPointer();
    const auto chain = State::chainOf(at ? at : root());
    // Cleared before the listeners run, so they find no press under way.
    const Ref<Clip> pressed = std::exchange(state_->pressed, nullptr);
    state_->showButtons(State::chainOf(pressed), 1);
    // After the line above, so that a button still under the pointer ends on frame 2, and one the
    // pointer was dragged away from stays on 1.
    state_->showButtons(state_->over, 2);
    state_->tell(EventType::Release, chain);
    // A click needs press and release on the same clip. Without a press before, `pressed` is null
    // and matches nothing.
    if (pressed == chain.front()) state_->tell(EventType::Click, chain);
}

void Stage::pointerLeft() {
    state_->pointerInside = false;
    state_->point(nullptr);
}

Stage::State::Chain Stage::State::chainOf(Clip* clip) {
    Chain chain;
    // The Refs keep the clips alive while listeners take them off the tree.
    for (; clip; clip = clip->parent()) chain.emplace_back(clip);
    return chain;
}

bool Stage::State::tell(EventType type, const Chain& chain, int key) {
    // The chain must not be empty. One event climbs it, so what a listener sets on it is seen by
    // those further up.
    Event event{.type = type, .target = chain.front(), .point = pointer, .key = key};
    for (const Ref<Clip>& clip : chain) {
        Clip::State::of(*clip).hear(event);
        if (event.stopped) break;
    }
    return event.prevented;
}

// The pointer is now over this clip, or over none.
void Stage::State::point(Clip* at) {
    if (at == (over.empty() ? nullptr : over.front().get())) return;
    // Set before any event goes out, as a listener may cause another change. The rest works on the
    // copies `old` and `now`.
    const Chain old = std::exchange(over, chainOf(at));
    const Chain now = over;
    const auto only = [](const Chain& one, const Chain& other) {
        Chain rest;
        for (const Ref<Clip>& clip : one) {
            if (!holds(other, clip)) rest.push_back(clip);
        }
        return rest;
    };
    const Chain left = only(old, now), entered = only(now, old);
    showButtons(left, 1);
    // Dragging back onto the pressed button shows it pressed again.
    showButtons(entered, pressed && holds(now, pressed) ? 3 : 2);
    // Clips are left from the innermost outwards and entered from the outermost inwards. Each
    // event goes to its one clip and doesn't climb.
    for (const Ref<Clip>& clip : left) tell(EventType::RollOut, {clip});
    for (size_t i = entered.size(); i-- > 0;) tell(EventType::RollOver, {entered[i]});
}

void Stage::State::showButtons(const Chain& chain, int frame) {
    for (const Ref<Clip>& clip : chain) {
        // Frame 1 is for a button at rest, 2 for the pointer over it, 3 for pressed. A button with
        // 2 frames shows its second when pressed.
        if (clip->kind() == Clip::Kind::Button) clip->gotoAndStop(std::min(frame, clip->frameCount()));
    }
}

// The keyboard

bool Stage::keyPressed(int key) {
    // A repeating key is listed once, but KeyDown is told each time.
    if (!keyHeld(key)) state_->keysHeld.push_back(key);
    return state_->tell(EventType::KeyDown, State::chainOf(focus() ? focus() : root()), key);
}

void Stage::keyReleased(int key) {
    // A key that isn't held, such as one releaseKeys() has let go already, gives no second KeyUp.
    if (std::erase(state_->keysHeld, key) == 0) return;
    state_->tell(EventType::KeyUp, State::chainOf(focus() ? focus() : root()), key);
}

void Stage::releaseKeys() {
    // A copy, because keyReleased() takes keys out of the list.
    const auto held = state_->keysHeld;
    for (const int key : held) keyReleased(key);
}

bool Stage::keyHeld(int key) const { return holds(state_->keysHeld, key); }

Clip* Stage::focus() const {
    // A clip off the stage keeps its place here but counts as no focus until it is back.
    return state_->focus && state_->focus->onStage() ? state_->focus.get() : nullptr;
}

void Stage::setFocus(Clip* clip) { state_->focus = clip; }

bool Stage::tell(EventType applicationEvent) {
    return state_->tell(applicationEvent, State::chainOf(root()));
}

}  // namespace stage
