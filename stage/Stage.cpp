/*
 * Sets up the stage, makes clips and runs the movie frame by frame. New clips go through begin(),
 * which starts them and runs the scripts of their first frame at once. advance() moves the sounds,
 * tells the enter-frame listeners, moves the playheads and tells the exit-frame listeners. Clips
 * that reach a frame gather in `arrivals`, and runArrivals() runs their scripts after the
 * playheads have moved. The list of playing clips is kept between frames and built anew when
 * `playingStale` is set.
 */
#include "stage/Stage.h"

#include <algorithm>

#include "stage/StageState.h"

namespace stage {

Stage::Stage(const Movie& movie, SoundOutput* output)
    : state_(std::make_unique<State>(*this, movie, output)) {
    state_->root = Clip::State::make(*state_, nullptr, nullptr);
    state_->root->setName("root");
    state_->begin(state_->root);
}

Stage::~Stage() {
    // Comes first, as stop() also drops each sound's `onEnd`, which may hold clips.
    stopSounds();
    // Clips may hold each other in a ring by their properties and listeners.
    std::vector<Ref<Clip>> all;
    // Collected before any is let go: letGo() may free other clips, and the chain of `after`
    // pointers must not change while it is followed.
    for (const Clip::State* clip = state_->clips; clip; clip = clip->after) all.emplace_back(clip->clip);
    for (const Ref<Clip>& clip : all) Clip::State::of(*clip).letGo();
}

const Movie& Stage::movie() const { return state_->movie; }

Clip* Stage::root() const { return state_->root; }

Clip* Stage::setRoot(std::string_view className) {
    const ClipDef* def = movie().find(className);
    // An unknown class leaves the old root in place.
    if (!def) return nullptr;
    state_->root = Clip::State::make(*state_, state_->timelineOf(*def), nullptr);
    state_->root->setName("root");
    // The list of playing clips and the drawing both stem from the old root.
    state_->playingStale = state_->lookStale = true;
    // Comes after the change of root, so the first frame's scripts already find the new one.
    state_->begin(state_->root);
    return state_->root;
}

Ref<Clip> Stage::create(std::string_view className) {
    const ClipDef* def = movie().find(className);
    if (!def) {
        state_->say("No clip class is named " + std::string(className));
        return nullptr;
    }
    const Ref<Clip> clip = Clip::State::make(*state_, state_->timelineOf(*def), nullptr);
    // Named before begin(), whose scripts may ask for the name.
    clip->setName(state_->nextName());
    return state_->begin(clip);
}

Ref<Clip> Stage::createEmpty() {
    const Ref<Clip> clip = Clip::State::make(*state_, nullptr, nullptr);
    clip->setName(state_->nextName());
    return state_->begin(clip);
}

Ref<Clip> Stage::createText(const TextStyle& style) {
    const Ref<Clip> clip = createEmpty();
    Clip::State& its = Clip::State::of(*clip);
    its.kind = Clip::Kind::Text;
    its.extras->text = std::make_unique<Clip::State::Text>(style);
    return clip;
}

std::string Stage::State::nextName() { return "instance" + std::to_string(++namesGiven); }

void Stage::State::say(const std::string& message) const {
    if (front.log) front.log(message);
}

const Timeline* Stage::State::timelineOf(const ClipDef& def) {
    // Makes an empty entry the first time, which is filled below. The key is the definition's
    // address.
    auto& timeline = timelines[&def];
    if (timeline) return timeline.get();
    timeline = std::make_unique<Timeline>();
    timeline->def = &def;
    // Frames count from 1, so 10 frames need 11 places and place 0 stays unused.
    timeline->scripted.resize(size_t(def.frames) + 1);
    for (const Track& track : def.tracks) {
        timeline->spans.push_back({track.first, track.last});
        if (!track.maskedBy.empty()) timeline->masks = true;
    }
    for (const Mark& mark : def.marks) {
        if (mark.frame <= def.frames) timeline->scripted[mark.frame] = true;
    }
    // Scripts given before this timeline existed; onFrame() sees to those that come later.
    for (const auto& [place, script] : scripts) {
        if (place.first == def.name && place.second <= def.frames)
            timeline->scripted[size_t(place.second)] = true;
    }
    return timeline.get();
}

// Frames

void Stage::advance() {
    State& state = *state_;
    // One frame's worth of time: 0.04 seconds at 25 frames a second. Coming first, a sound's end
    // is heard before this frame's events.
    state.advanceSounds(1 / state.frameRate);
    ++state.frameNumber;
    state.tellFrame(EventType::EnterFrame);
    state.movePlayheads();
    state.tellFrame(EventType::ExitFrame);
}

double Stage::frameRate() const { return state_->frameRate; }

void Stage::setFrameRate(double framesPerSecond) {
    // Zero, negative numbers and NaN are ignored, which keeps the division in advance() sound.
    if (framesPerSecond > 0) state_->frameRate = std::clamp(framesPerSecond, 0.01, 1000.0);
}

uint64_t Stage::frameNumber() const { return state_->frameNumber; }

void Stage::handleMark(std::string_view kind, MarkHandler handler) {
    state_->markHandlers.insert_or_assign(std::string(kind),
                                          std::make_shared<MarkHandler>(std::move(handler)));
}

void Stage::onFrame(std::string_view className, int frame, FrameScript script) {
    if (frame < 1) return;
    state_->scripts.insert_or_assign({std::string(className), frame},
                                     std::make_shared<FrameScript>(std::move(script)));
    // Timelines already made have to learn of the new script, as timelineOf() won't look again.
    for (const auto& [def, timeline] : state_->timelines) {
        if (def->name == className && frame <= def->frames) timeline->scripted[size_t(frame)] = true;
    }
}

void Stage::State::tellFrame(EventType type) {
    if (frameListeners.empty()) return;
    // A copy, since a listener may add or remove others. Those it removes from the stage are
    // passed over below.
    const std::vector<Ref<Clip>> listeners(frameListeners.begin(), frameListeners.end());
    for (const Ref<Clip>& clip : listeners) {
        if (!clip->onStage()) continue;
        // A new event for each, so that one listener stopping it doesn't keep it from the next
        // clip.
        Event event{.type = type, .target = clip, .point = pointer};
        Clip::State::of(*clip).hear(event);
    }
}

Ref<Clip> Stage::State::begin(Ref<Clip> clip) {
    // A script or a moving playhead may create a clip while other arrivals wait. They are set
    // aside, so that only what this clip brings runs now.
    auto outer = std::exchange(arrivals, {});
    Clip::State::of(*clip).start();
    runArrivals(clip);
    arrivals = std::move(outer);
    return clip;
}

void Stage::State::orderPlaying(Clip& clip, bool rests) {
    const Clip::State& its = Clip::State::of(clip);
    // Rest is handed down: below a resting clip everything counts as resting.
    rests = rests || its.resting;
    // With these counts at 0 the whole branch is skipped, children included.
    if (its.busy == 0 || (rests && its.runningOn == 0)) return;
    // At rest only a clip that runs on is listed. A parent goes in before its children.
    if (its.runs() && (!rests || its.runsOn)) playing.emplace_back(&clip);
    for (const Ref<Clip>& child : its.children) orderPlaying(*child, rests);
}

void Stage::State::movePlayheads() {
    if (std::exchange(playingStale, false)) {
        playing.clear();
        orderPlaying(*root, false);
    }
    made = false;
    for (const Ref<Clip>& clip : playing) {
        Clip::State& its = Clip::State::of(*clip);
        // Its parent's new frame may be without it.
        if (playingStale && !clip->onStage()) continue;
        // Frame 4 of 10 goes to 5, and frame 10 back to 1.
        its.arrive(its.frame % its.timeline->frames() + 1);
    }
    if (arrivals.empty()) return;
    // Without new clips the arrivals are already in the order of `playing`, which is that of the
    // tree.
    if (made) sortArrivals();
    runArrivals(root);
}

void Stage::State::sortArrivals() {
    std::vector<std::pair<std::vector<int>, Ref<Clip>>> order;  // by the index in each parent, from the root
    for (const Ref<Clip>& clip : arrivals) {
        std::vector<int> place;
        for (const Clip* at = clip; at->parent(); at = at->parent())
            place.push_back(at->parent()->indexOf(at));
        // Gathered from the clip upwards, but compared from the root down.
        std::reverse(place.begin(), place.end());
        order.emplace_back(std::move(place), clip);
    }
    // A shorter place sorts before those that begin with it, so parents run before children: {0},
    // {0, 2}, {1}.
    std::sort(order.begin(), order.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (size_t i = 0; i < order.size(); ++i) arrivals[i] = order[i].second;
}

void Stage::State::runArrivals(const Clip* top) {
    // Taken out first, because the scripts may cause new arrivals.
    const auto all = std::exchange(arrivals, {});
    for (const Ref<Clip>& clip : all) {
        Clip::State& its = Clip::State::of(*clip);
        // A jump has run them already, or the playhead left before they could.
        if (!std::exchange(its.arrived, false)) continue;
        // A clip just created isn't on stage yet, so being under `top` is enough. One that an
        // earlier script took off the tree is left out.
        if (its.isUnder(top) || clip->onStage()) runScripts(*clip);
    }
}

void Stage::State::runScripts(Clip& clip) {
    const Clip::State& its = Clip::State::of(clip);
    const ClipDef& def = *its.timeline->def;
    // Kept, as a handler may move the playhead; the remaining marks and the script are still those
    // of the frame reached.
    const int frame = its.frame;
    for (const Mark& mark : def.marks) {
        if (mark.frame != frame) continue;
        const auto found = markHandlers.find(mark.kind);
        if (found == markHandlers.end()) continue;
        // Holds the handler while it runs, even if it puts another in its own place. The script
        // below is held likewise.
        const auto handler = found->second;
        (*handler)(clip, mark.argument);
    }
    const auto found = scripts.find({def.name, frame});
    if (found == scripts.end()) return;
    const auto script = found->second;
    (*script)(clip);
}

}  // namespace stage
