/*
 * Moves clips along their timelines. jump checks the wanted frame, sets whether the clip plays,
 * and lets arrive put the children of that frame in place. arrive takes out children whose track
 * has ended, lets the staying ones follow their keys, and makes those whose track begins, which
 * start in turn and so fill themselves. Clips with a script on the new frame are queued on the
 * stage and run only when the frame is complete.
 */
#include <algorithm>
#include <cmath>

#include "stage/ClipState.h"
#include "stage/StageState.h"

namespace stage {

namespace {

// The movie keeps its numbers as floats. Code reads 340.2 again where the author wrote it.
double tidy(float number, double steps) { return std::round(double(number) * steps) / steps; }

}  // namespace

// A clip that hasn't arrived anywhere yet has 0 here, and code sees 1.
int Clip::frame() const { return std::max<int>(1, state_->frame); }

int Clip::frameCount() const { return state_->timeline ? state_->timeline->frames() : 1; }

const std::vector<Label>& Clip::labels() const {
    static const std::vector<Label> none;
    return state_->timeline ? state_->timeline->def->labels : none;
}

bool Clip::hasLabel(std::string_view label) const { return labelFrame(label) > 0; }

// Gives 0 for an unknown label, which jump refuses because frames count from 1. Of two labels with
// the same name the first one counts.
int Clip::labelFrame(std::string_view label) const {
    for (const Label& one : labels()) {
        if (one.name == label) return one.frame;
    }
    return 0;
}

bool Clip::gotoAndStop(std::string_view label) { return state_->jump(labelFrame(label), false); }
bool Clip::gotoAndPlay(std::string_view label) { return state_->jump(labelFrame(label), true); }
bool Clip::gotoAndStop(int frame) { return state_->jump(frame, false); }
bool Clip::gotoAndPlay(int frame) { return state_->jump(frame, true); }
void Clip::play() { state_->setPlaying(true); }
void Clip::stop() { state_->setPlaying(false); }
bool Clip::playing() const { return state_->playing; }

void Clip::setResting(bool resting) {
    // The new value is stored in any case; only the note to the stage depends on a change and on
    // there being a stage.
    if (std::exchange(state_->resting, resting) == resting || !state_->stage) return;
    state_->stage->playingStale = true;
}

void Clip::setRunsOn(bool runsOn) {
    // Counted only on a real change, or the sums in the parents would drift.
    if (std::exchange(state_->runsOn, runsOn) != runsOn) state_->countRunningOn(runsOn ? 1 : -1);
}

void Clip::State::setPlaying(bool on) {
    if (playing == on) return;
    const bool ran = runs();
    playing = on;
    // What counts is whether runs() has changed: from false to true adds 1, from true to false
    // takes 1 away, otherwise nothing happens.
    countBusy(int(runs()) - int(ran));
}

void Clip::State::start() {
    // setPlaying counts only changes, so a clip that runs from the beginning is counted here.
    if (runs()) countBusy(1);
    arrive(1);
}

bool Clip::State::jump(int next, bool play) {
    if (next < 1 || next > clip->frameCount()) return false;
    // The scripts below may jump this clip again, and then theirs is the last word.
    setPlaying(play);
    // Going to the frame where the clip already stands changes only whether it plays; its script
    // doesn't run again.
    if (next == frame || !stage) return true;
    // A script may take this clip out, and this reference may then be the last one.
    const Ref<Clip> keep(clip);
    // Arrivals that an outer call has queued are set aside, so that only those of this jump run
    // now. They are put back afterwards.
    auto outer = std::exchange(stage->arrivals, {});
    arrive(next);
    stage->runArrivals(clip);
    stage->arrivals = std::move(outer);
    return true;
}

void Clip::State::arrive(int next) {
    const int old = std::exchange(frame, uint16_t(next));
    // Indexed by the frame number itself, without taking off 1.
    arrived = timeline && timeline->scripted[size_t(next)];
    // Queued before the children are made, so a parent stands ahead of its new children in the
    // list.
    if (arrived) stage->arrivals.emplace_back(clip);
    if (!timeline || timeline->spans.empty()) return;

    bool looksNew = false;
    std::vector<Ref<Clip>> gone;  // they end after the frame is complete
    // The index moves on only past a child that stays, because takeOut closes the gap. Children
    // without a track were added by code and are left alone.
    for (size_t i = 0; i < children.size();) {
        State& child = of(*children[i]);
        if (child.track != noTrack && !timeline->spans[child.track].covers(next)) {
            gone.push_back(takeOut(int(i)));
            continue;
        }
        if (child.track != noTrack) looksNew |= child.follow(timeline->def->tracks[child.track], next, false);
        ++i;
    }
    // A child that the old frame had too isn't made again, also when code has taken it out since.
    for (size_t i = 0; i < timeline->spans.size(); ++i) {
        const Timeline::Span& span = timeline->spans[i];
        // For a track over frames 5 to 9, a jump from 3 to 7 makes the child, and one from 6 to 8
        // makes nothing.
        if (!span.covers(next) || span.covers(old)) continue;
        const Track& made = timeline->def->tracks[i];
        const bool drawing = made.makes == Track::Makes::Shape;
        if (made.index >= (drawing ? stage->movie.shapes.size() : stage->movie.clips.size())) continue;
        const Ref<Clip> child =
            make(*stage, drawing ? nullptr : stage->timelineOf(stage->movie.clips[made.index]),
                 drawing ? &stage->movie.shapes[made.index] : nullptr);
        State& its = of(*child);
        its.name = &made.name;
        its.follow(made, next, true);
        // On the first arrival the children come in the order of their tracks, so each goes on
        // top.
        insert(child, old == 0 ? int(children.size()) : placeOf(int(i)));
        its.track = uint16_t(i);
        its.start();
        stage->made = true;
    }
    // Masks are looked up by name among the children, so all of them must be there first.
    if (timeline->masks) maskByTracks();
    if (looksNew) changed();
}

// Code may have moved and added children, so a new one goes next to its neighbour on the timeline.
int Clip::State::placeOf(int newTrack) const {
    // The place is just above the nearest lower track, else that of the nearest higher one, else
    // 0. With tracks 2, 5, 9 standing in this order, a new 6 lands at index 2, and a new 1 at
    // index 0.
    int below = -1, above = -1;
    for (size_t i = 0; i < children.size(); ++i) {
        const int other = of(*children[i]).track;
        if (other == noTrack) continue;
        if (other < newTrack && (below < 0 || other > of(*children[size_t(below)]).track)) below = int(i);
        if (other > newTrack && (above < 0 || other < of(*children[size_t(above)]).track)) above = int(i);
    }
    return below >= 0 ? below + 1 : std::max(above, 0);
}

bool Clip::State::follow(const Track& made, int now, bool fresh) {
    const auto& keys = made.keys;
    if (keys.empty()) return false;
    const auto holds = [&](size_t at) {
        return at < keys.size() && keys[at].frame <= now &&
               (at + 1 == keys.size() || keys[at + 1].frame > now);
    };
    size_t at = key;
    // When the movie simply plays on, the current key or the next one fits; only jumps need the
    // search. With keys at 1, 4 and 10 and now at 7, the search stops at 10 and one step back
    // gives 4. Before the first key, the first is taken.
    if (!holds(at) && !holds(++at)) {
        const auto next =
            std::upper_bound(keys.begin(), keys.end(), now,
                             [](int frameNumber, const Track::Key& one) { return frameNumber < one.frame; });
        at = size_t(std::max<std::ptrdiff_t>(0, next - keys.begin() - 1));
    }
    // The same key means the same pose, except for a new child, which hasn't taken one yet.
    if (at == key && !fresh) return false;
    key = uint16_t(at);
    return pose(keys[at].pose);
}

// Takes over what code hasn't set itself, and tells whether anything really changed.
bool Clip::State::pose(const Pose& pose) {
    bool moved = false;
    const auto take = [&](Own flag, double& mine, double theirs) {
        if ((setByCode & flag) || mine == theirs) return;
        mine = theirs;
        moved = true;
    };
    // As a float, 340.2 is about 340.20001. Times 10000 it rounds to 3402000, and dividing gives
    // 340.2 again.
    take(OwnX, x, tidy(pose.x, 1e4));
    take(OwnY, y, tidy(pose.y, 1e4));
    take(OwnScaleX, scaleX, tidy(pose.scaleX, 1e6));
    take(OwnScaleY, scaleY, tidy(pose.scaleY, 1e6));
    take({}, rotation, tidy(pose.rotation, 1e4));  // no code turns a clip
    take(OwnAlpha, alpha, tidy(pose.alpha, 1e6));
    if (!(setByCode & OwnVisible) && visible != pose.visible) {
        visible = pose.visible;
        moved = true;
    }
    return moved;
}

void Clip::State::maskByTracks() {
    for (const Ref<Clip>& one : children) {
        State& child = of(*one);
        if (child.track == noTrack || (child.setByCode & OwnMask)) continue;
        const std::string& by = timeline->def->tracks[child.track].maskedBy;
        // Without a mask in the track, an older one is taken off. A mask whose clip isn't among
        // the children gives null, which also means none.
        if (!by.empty() || (child.extras && child.extras->mask))
            child.setMask(by.empty() ? nullptr : clip->child(by));
    }
}

}  // namespace stage
