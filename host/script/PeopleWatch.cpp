/*
 * Follows from frame to frame whether the items of the running scene can be seen, and notes a
 * fault when one shows up or vanishes for only a few frames. For each item it keeps the first and
 * last frame of its latest run of being seen. These runs also feed back into the judgement:
 * someone seen in the last frame is still seen by less than his face. The frame is counted first,
 * so the watch must look exactly once a frame.
 */
#include "host/script/PeopleWatch.h"

#include <algorithm>

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Speech.h"

namespace {

// Goes down through nested clips. The set holds addresses within the movie, so the movie's shapes
// must stay where they are.
void addShapes(const stage::Movie& movie, const stage::ClipDef& clip, std::set<const stage::Shape*>& shapes) {
    for (const stage::Track& track : clip.tracks) {
        if (track.makes == stage::Track::Makes::Shape)
            shapes.insert(&movie.shapes[track.index]);
        else
            addShapes(movie, movie.clips[track.index], shapes);
    }
}

}  // namespace

const PeopleWatch::Shapes& PeopleWatch::shapesOf(const std::string& className) {
    // The entry is made before the search, so a class without a clip keeps an empty set and isn't
    // searched for again.
    const auto [known, isNew] = shapes_.try_emplace(className);
    const stage::ClipDef* clip = isNew ? movie_.find(className) : nullptr;
    if (clip) addShapes(movie_, *clip, known->second);
    return known->second;
}

// By his face. Until he is gone, anything that he is drawn with will do: he may turn his back.
bool PeopleWatch::isSeen(const Item& who) {
    const Rect stage{0, 0, stage::Stage::width, stage::Stage::height};
    if (Speech::faceOf(who.mc).meets(stage)) return true;
    const auto sight = sights_.find(&who);
    // Without a sight in the last frame only the face counts: in frame 10 the last sight must be
    // from frame 9.
    if (sight == sights_.end() || sight->second.last < frame_ - 1) return false;
    const Shapes& own = shapesOf(who.mc->className());
    const stage::Drawing& drawing = Main::_stage->draw();
    return std::any_of(drawing.begin(), drawing.end(), [&](const stage::DrawItem& item) {
        // This test comes first, as it also keeps out items without a shape, whose bounds can't be
        // read.
        if (!own.contains(item.shape) || item.alpha <= 0) return false;
        const Rect box = item.matrix.apply(item.shape->bounds);
        // Flat boxes don't count: 70 by 20 is taken for a shadow, 60 by 20 is not.
        const bool isShadow = box.width > 3 * box.height;
        return !isShadow && box.meets(stage);
    });
}

void PeopleWatch::look(const Item& who) {
    constexpr int moment = 3;
    const auto tell = [&](const char* what, int frames) {
        // Only the first fault is kept; later ones often follow from it.
        if (frames <= moment && fault_.empty())
            fault_ = who.ID + what + " for a moment, frames: " + std::to_string(frames);
    };
    const auto sight = sights_.find(&who);
    // The frames missed in between: last seen in 7 and now in 10 gives 2. Zero also stands for
    // someone who has not been seen yet.
    const int unseen = sight == sights_.end() ? 0 : frame_ - sight->second.last - 1;
    if (!isSeen(who)) {
        // Told once, in the first frame without him. A run from 5 to 7 lasted 3 frames, which
        // still is a moment. The sight stays, to measure the gap if he comes back.
        if (sight != sights_.end() && unseen == 0)
            tell(" shows up", sight->second.last - sight->second.first + 1);
    } else if (sight != sights_.end() && unseen == 0) {
        sight->second.last = frame_;
    } else {
        if (unseen > 0) tell(" vanishes", unseen);
        sights_[&who] = {frame_, frame_};
    }
}

void PeopleWatch::look() {
    ++frame_;
    const Scene* scene = Engine::GameState == Engine::STATE_RUNNING ? Engine::curScene : nullptr;
    const std::string room = scene ? scene->Name : "";
    // In another room the runs start afresh, so that a change of scene doesn't count as vanishing.
    if (room != room_) sights_.clear();
    room_ = room;
    if (!scene) return;
    for (const Item* who : scene->Items)
        if (who->mc) look(*who);
}
