/*
 * Keeps the engine's marks on clips as named values and gives them back with their types. Reading
 * goes through isOn and marked, which answer false or null for a null clip, so callers need not
 * look first.
 */
#include "engine/state/ClipMarks.h"

#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"

namespace {

bool isOn(const Clip* clip, std::string_view name) { return clip && clip->get(name).flag(); }

template <class T>
T* marked(const Clip* clip, std::string_view name) {
    return clip ? clip->get(name).as<T>() : nullptr;
}

}  // namespace

Task* taskOf(const Clip* clip) { return marked<Task>(clip, mark::Task); }
void setTask(Clip* clip, Task* task) {
    if (clip) clip->set(mark::Task, task);
}

Item* itemOf(const Clip* clip) { return marked<Item>(clip, mark::Parent); }
Scene* sceneOf(const Clip* clip) { return marked<Scene>(clip, mark::Scene); }

bool isPlaying(const Clip* clip) { return isOn(clip, mark::IsPlaying); }
void setPlaying(Clip* clip, bool playing) {
    if (!clip) return;
    clip->set(mark::IsPlaying, playing);
    clip->setRunsOn(playing);  // a flow may wait for it in a room that nobody sees
}

void setRunning(Clip* clip, bool runs) {
    if (runs)
        clip->play();
    else
        clip->stop();
    // isPlaying reads the mark and not the clip's real movement, so both have to change together
    // here.
    setPlaying(clip, runs);
}

bool isMoving(const Clip* clip) { return isOn(clip, mark::IsMoving); }
void setMoving(Clip* clip, bool moving) {
    if (clip) clip->set(mark::IsMoving, moving);
}
