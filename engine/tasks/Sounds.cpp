/*
 * Plays a flow's sound and stops sounds by name. A SYNC task waits until its channel reports the
 * end through onEnd, or until WatchSound finds it standing still; an ASYNC one finishes at once
 * while its sound plays on. The task and its channel are tied by SoundChannel and by an onEnd that
 * refers to the task, so a channel is freed of that callback before it is let go. PauseSound and
 * ResumeSound use the same tie.
 */
#include "engine/flow/Task.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// Sounds that a flow starts, waits for and stops.

namespace {

constexpr int stuckFrames = 50;  // so long may a sound stand still

void listen(Task& task) {
    if (task.SoundChannel) task.SoundChannel->onEnd = [&task] { task.OnSoundComplete(); };
}

void play(Task& task, int loops, double start = 0) {
    if (task.SoundChannel) task.SoundChannel->onEnd = nullptr;  // the one before plays out by itself
    task.SoundChannel = Engine::PlaySound(task.SoundName, loops, false, start, true);
    listen(task);
}

// False, and the task is finished, when it cannot play.
bool start(Task& task) {
    Engine::SoundTask = &task;
    play(task, task.Loops);
    task.PlayingSoundID = task.SoundName;
    task.PlayingSound = task.SoundChannel;
    if (!task.PlayingSound) Main::Log("CRITICAL ERROR: No se pudo lanzar el sonido: " + task.SoundName);
    return task.PlayingSound;
}

// The channel is taken from the task and loses its onEnd before it stops, so stopping cannot lead
// into OnSoundComplete and finish a task that is only paused.
void silence(Task& task) {
    if (const auto channel = std::exchange(task.SoundChannel, nullptr)) {
        channel->onEnd = nullptr;
        channel->stop();
    }
}

void stopSound(const std::string& name) {
    bool found = false;
    for (Task* task : Engine::SoundHolders) {
        if (!task->PlayingSound || !task->SoundChannel || task->SoundName != name) continue;
        silence(*task);
        task->PlayingSound = false;
        task->Finish();
        found = true;
    }
    Scene* scene = Engine::curScene;
    // The room's music is stopped only if no task was playing a sound of that name.
    if (!found && Engine::PlayingSceneMusic && scene && scene->AmbientalSound == name)
        scene->stopAmbientSound();
}

// Without sound the task is over at once, after the time that others count on.
void passOver(Task& task) {
    // With a PostDelay of 5 and a SoundDelay of 20 the task still waits 25 frames at its end.
    if (task.SoundDelay > 0) task.WaitFramesAtEnd = task.PostDelay + task.SoundDelay;
    task.Finish();
}

void PerformSound(Task& task) {
    if (!Engine::AudioDetected) return passOver(task);
    if (task.StopAllSounds.value_or(false)) Engine::StopAllSounds();
    task.StuckSoundFrames = 0;
    // Not a position a sound can have, so one that is still at 0 isn't counted as stuck at the
    // first look.
    task.LastSoundPosition = -1;
    if (task.SubType == STOP) stopSound(task.SoundName);
    const bool plays = (task.SubType == ASYNC || task.SubType == SYNC) && start(task);
    if (!plays || task.SubType == ASYNC) task.Finish();
}

void watchSound(Task& task) {
    if (task.SubType == SYNC) task.WatchSound();
}

}  // namespace

void Task::OnSoundComplete() {
    PlayingSound = false;
    SoundChannel = nullptr;
    if (SubType == SYNC && State != Finished) Finish();
}

void Task::PauseSound() {
    if (SoundChannel) PlayingSoundPosition = SoundChannel->position();
    silence(*this);
}

// A sound played once goes on from where it paused; a looping one begins again with its full
// number of loops.
void Task::ResumeSound() {
    if (Loops == 1)
        play(*this, 1, PlayingSoundPosition);
    else
        play(*this, Loops);
}

// Ends the wait for a sound that no longer moves.
void Task::WatchSound() {
    if (State != Running) return;
    if (SoundChannel) {
        const double position = SoundChannel->position();
        StuckSoundFrames = position == LastSoundPosition ? StuckSoundFrames + 1 : 0;
        LastSoundPosition = position;
        // The count starts at 0 with each new position, so the 51st unchanged look in a row ends
        // the wait.
        if (StuckSoundFrames <= stuckFrames) return;
        silence(*this);
    }
    Main::Log("Terminamos sonido asincrono: " + ID + "  a la fuerza");
    PlayingSound = false;
    Finish();
}

const TaskTypes soundTasks = {
    {.code = SOUND,
     .start = PerformSound,
     .watch = watchSound,
     .made = [](Task& task) { Engine::SoundHolders.add(&task); }},
};
