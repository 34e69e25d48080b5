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
        more().text = std::make_unique<Text>();
        extras->text->style = timeline->def->text;
        extras->text->text = timeline->def->text.text;
    }
}

Clip::State::~State() {
    for (const Ref<Clip>& child : children) of(*child).parent = nullptr;
    if (extras && extras->mask) --of(*extras->mask).masks;
    if (!stage) return;
    if (before) before->after = after;
    if (after) after->before = before;
    if (stage->clips == this) stage->clips = after;
    std::erase(stage->frameListeners, clip);
    if (extras && extras->drawn) {
        std::erase(stage->drawn, extras->drawn.get());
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
    stage = nullptr;
    timeline = nullptr;
    shape = nullptr;
    masks = busy = 0;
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

Value Clip::get(std::string_view name) const {
    for (const auto& [key, value] : properties()) {
        if (key == name) return value;
    }
    return child(name);
}

bool Clip::has(std::string_view name) const {
    return std::ranges::any_of(properties(), [&](const auto& property) { return property.first == name; });
}

void Clip::set(std::string_view name, Value value) {
    auto& properties = state_->more().properties;
    for (auto& [key, old] : properties) {
        // The old value dies last: it may hold the last hold on a clip, this one included.
        if (key == name) return std::swap(old, value);
    }
    properties.emplace_back(name, std::move(value));
}

void Clip::removeProperty(std::string_view name) {
    if (!state_->extras) return;
    auto& properties = state_->extras->properties;
    const auto found = std::ranges::find_if(properties, [&](const auto& one) { return one.first == name; });
    if (found == properties.end()) return;
    const Value last = std::move(found->second);
    properties.erase(found);
}

Clip* Clip::find(std::string_view name) const {
    for (const auto& [key, value] : properties()) {
        if (key == name) return value.clip();
    }
    return child(name);
}

void Clip::listen(EventType type, const void* key, Listener listener) {
    State::Extras& extras = state_->more();
    auto shared = std::make_shared<Listener>(std::move(listener));
    for (State::Heard& heard : extras.heard) {
        if (heard.type == type && heard.key == key) return std::swap(heard.listener, shared);
    }
    extras.heard.push_back({type, key, std::move(shared), ++extras.lastNumber});
    if ((type != EventType::EnterFrame && type != EventType::ExitFrame) || !state_->stage) return;
    auto& listeners = state_->stage->frameListeners;
    if (std::ranges::find(listeners, this) == listeners.end()) listeners.push_back(this);
}

void Clip::unlisten(EventType type, const void* key) {
    if (!state_->extras) return;
    auto& heard = state_->extras->heard;
    const auto found = std::ranges::find_if(
        heard, [&](const State::Heard& one) { return one.type == type && one.key == key; });
    if (found == heard.end()) return;
    const auto last = std::move(found->listener);
    heard.erase(found);
}

void Clip::State::hear(Event& event) {
    if (!extras || extras->heard.empty()) return;
    const Ref<Clip> keep(clip);
    event.current = clip;
    const uint32_t newest = extras->heard.back().number;
    for (uint32_t last = 0; last < newest && !event.stopped;) {
        const auto next =
            std::ranges::find_if(extras->heard, [&](const Heard& one) { return one.number > last; });
        if (next == extras->heard.end() || next->number > newest) return;
        last = next->number;
        if (next->type != event.type) continue;
        const auto listener = next->listener;  // it may take itself away
        (*listener)(event);
    }
}

}  // namespace stage
