/*
 * Makes and ends clips, and keeps what code hangs on them: a name, properties and listeners. Each
 * Clip is a shell around one State, which links itself into its stage's list when made and out of
 * it when destroyed, unless letGo() has cut it from the stage before. Rarely needed data sits in
 * Extras, which more() creates on first use, so readers check for null first. listen() and
 * unlisten() edit the very list that hear() walks, and the numbering of the listeners keeps that
 * walk sound.
 */
#include "stage/Clip.h"

#include <algorithm>

#include "stage/ClipState.h"
#include "stage/StageState.h"

namespace stage {

namespace {

const std::string noText;

}  // namespace

Clip::State::State(Stage::State& itsStage, const Timeline* itsTimeline, const Shape* itsShape)
    : stage(&itsStage), timeline(itsTimeline), shape(itsShape), name(&noText) {
    after = stage->clips;
    if (after) after->before = this;
    stage->clips = this;
    if (shape) kind = Kind::Shape;
    if (!timeline) return;
    if (timeline->def->kind == ClipDef::Kind::Button) {
        kind = Kind::Button;
        playing = childrenTakeMouse = false;
        hand = true;
    } else if (timeline->def->kind == ClipDef::Kind::Text) {
        kind = Kind::Text;
        more().text = std::make_unique<Text>(timeline->def->text);
    }
}

Clip::State::~State() {
    // A child held by another Ref outlives this clip, and its parent pointer is a plain one that
    // would dangle.
    for (const Ref<Clip>& child : children) of(*child).parent = nullptr;
    // Goes through setMask() while the stage is still known, so that both the mask's own count and
    // masksInUse come down again.
    if (extras && extras->mask) setMask(nullptr);
    if (!stage) return;
    if (before) before->after = after;
    if (after) after->before = before;
    if (stage->clips == this) stage->clips = after;
    std::erase(stage->frameListeners, clip);
    if (extras && extras->drawn) {
        std::erase(stage->drawn, extras->drawn.get());
        // The record moves on to spareDrawn instead of dying. Its version keeps counting up, so
        // the emptied shape differs from whatever was last painted from it.
        extras->drawn->shape = {};
        ++extras->drawn->version;
        stage->spareDrawn.push_back(std::move(extras->drawn));
    }
}

Ref<Clip> Clip::State::make(Stage::State& stage, const Timeline* timeline, const Shape* shape) {
    return new Clip(std::make_unique<State>(stage, timeline, shape));
}

void Clip::State::letGo() {
    for (const Ref<Clip>& child : children) of(*child).parent = nullptr;
    children.clear();
    // With no stage the destructor returns early and leaves the stage's lists alone.
    stage = nullptr;
    timeline = nullptr;
    shape = nullptr;
    masks = busy = 0;
    // A name kept outside Extras may belong to something that ends with the stage.
    if (!extras || extras->name.empty()) name = &noText;
    if (!extras) return;
    extras->mask = nullptr;
    extras->heard.clear();
    extras->properties.clear();
}

Clip::State::Extras& Clip::State::more() {
    if (!extras) extras = std::make_unique<Extras>();
    return *extras;
}

Clip::Clip(std::unique_ptr<State> state) : state_(std::move(state)) { state_->clip = this; }

Clip::~Clip() = default;

Clip::Kind Clip::kind() const { return state_->kind; }

const std::string& Clip::name() const { return *state_->name; }

void Clip::setName(std::string name) {
    State::Extras& extras = state_->more();
    extras.name = std::move(name);
    state_->name = &extras.name;
}

const std::string& Clip::className() const { return state_->timeline ? state_->timeline->def->name : noText; }

Stage& Clip::stage() const { return state_->stage->front; }

const std::vector<std::pair<std::string, Value>>& Clip::properties() const {
    static const std::vector<std::pair<std::string, Value>> none;
    return state_->extras ? state_->extras->properties : none;
}

std::pair<std::string, Value>* Clip::State::property(std::string_view wanted) const {
    if (!extras) return nullptr;
    for (auto& one : extras->properties) {
        if (one.first == wanted) return &one;
    }
    return nullptr;
}

Value Clip::get(std::string_view name) const {
    const auto* property = state_->property(name);
    // A property hides a child of the same name even when its value is unset.
    return property ? property->second : Value(child(name));
}

bool Clip::has(std::string_view name) const { return state_->property(name); }

void Clip::set(std::string_view name, Value value) {
    // An old value dies last: it may be the last to hold a clip, this one included.
    if (auto* property = state_->property(name)) return std::swap(property->second, value);
    state_->more().properties.emplace_back(name, std::move(value));
}

Clip* Clip::find(std::string_view name) const {
    const auto* property = state_->property(name);
    return property ? property->second.clip() : child(name);
}

Clip::State::Heard* Clip::State::heard(EventType type, const void* listenersKey) const {
    if (!extras) return nullptr;
    for (Heard& one : extras->heard) {
        if (one.type == type && one.key == listenersKey) return &one;
    }
    return nullptr;
}

void Clip::listen(EventType type, const void* key, Listener listener) {
    auto shared = std::make_shared<Listener>(std::move(listener));
    // The newcomer takes over the old one's place and number. The old function dies only on
    // return, when the list is already in order.
    if (State::Heard* old = state_->heard(type, key)) return std::swap(old->listener, shared);
    State::Extras& extras = state_->more();
    extras.heard.push_back({type, key, std::move(shared), ++extras.lastNumber});
    if ((type != EventType::EnterFrame && type != EventType::ExitFrame) || !state_->stage) return;
    auto& listeners = state_->stage->frameListeners;
    // One entry per clip is enough, however many frame listeners it has. unlisten() leaves the
    // entry; the destructor removes it.
    if (std::find(listeners.begin(), listeners.end(), this) == listeners.end()) listeners.push_back(this);
}

void Clip::unlisten(EventType type, const void* key) {
    State::Heard* old = state_->heard(type, key);
    if (!old) return;
    // Kept until the end of the method, so that whatever dies with the listener finds the entry
    // already erased.
    const auto last = std::move(old->listener);
    auto& all = state_->extras->heard;
    all.erase(all.begin() + (old - all.data()));
}

// Walks by number, not by index or iterator, since a listener may change the list. Numbers only
// grow along it, so the first one above `last` is next. With 1, 2 and 3 listed, if 2 removes 3 and
// adds 4, the search finds 4, which exceeds `newest` (3), and the round ends.
void Clip::State::hear(Event& event) {
    if (!extras || extras->heard.empty()) return;
    // A listener may drop the last other Ref to this clip.
    const Ref<Clip> keep(clip);
    event.current = clip;
    const uint32_t newest = extras->heard.back().number;
    for (uint32_t last = 0; last < newest && !event.stopped;) {
        const auto next = std::find_if(extras->heard.begin(), extras->heard.end(),
                                       [&](const Heard& one) { return one.number > last; });
        if (next == extras->heard.end() || next->number > newest) return;
        last = next->number;
        if (next->type != event.type) continue;
        const auto listener = next->listener;  // it may take itself away
        (*listener)(event);
    }
}

}  // namespace stage
