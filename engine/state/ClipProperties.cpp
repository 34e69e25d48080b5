/*
 * Answers typed questions about clips from the properties stored on them, and writes those that
 * tasks change. The readers share isOn and valueOf, where a null clip becomes false or null.
 */
#include "engine/state/ClipProperties.h"

#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"

namespace {

bool isOn(const Clip* clip, std::string_view name) { return clip && clip->get(name).flag(); }

template <class T>
T* valueOf(const Clip* clip, std::string_view name) {
    return clip ? clip->get(name).as<T>() : nullptr;
}

}  // namespace

Task* taskOf(const Clip* clip) { return valueOf<Task>(clip, property::Task); }
void setTask(Clip* clip, Task* task) {
    if (clip) clip->set(property::Task, task);
}

Item* itemOf(const Clip* clip) { return valueOf<Item>(clip, property::Parent); }
Scene* sceneOf(const Clip* clip) { return valueOf<Scene>(clip, property::Scene); }

bool isPlaying(const Clip* clip) { return isOn(clip, property::IsPlaying); }
// This does not start or stop the clip; setRunning does that and then comes here, so that property
// and movement agree.
void setPlaying(Clip* clip, bool playing) {
    if (!clip) return;
    clip->set(property::IsPlaying, playing);
    clip->setRunsOn(playing);  // a flow may wait for it in a room that nobody sees
}

void setRunning(Clip* clip, bool runs) {
    if (runs)
        clip->play();
    else
        clip->stop();
    setPlaying(clip, runs);
}

bool isMoving(const Clip* clip) { return isOn(clip, property::IsMoving); }
void setMoving(Clip* clip, bool moving) {
    if (clip) clip->set(property::IsMoving, moving);
}
