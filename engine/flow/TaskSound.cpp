/*
 * Plays and stops sounds for tasks, and holds other tasks that wait for something outside, such as
 * an ad or a share. PerformSound starts the sound and finishes at once for ASYNC; for SYNC the
 * task stays open until OnSoundComplete, or until WatchSound gives up. SoundChannel links task and
 * sound, and its onEnd must be cleared whenever the task lets go of it.
 */
#include <algorithm>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr int stuckFrames = 50;  // so long may a sound stand still

void listen(Task& task) {
    // The callback holds a reference to the task, so it must not outlive the task.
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

void silence(Task& task) {
    // The field is emptied and the callback removed before the stop, so that stopping cannot pass
    // for a natural end and finish the task.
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
    // The scene's ambient sound is stopped only if no task was playing a sound of that name.
    if (!found && Engine::PlayingSceneMusic && scene && scene->AmbientalSound == name)
        scene->stopAmbientSound();
}

bool hasParent(const Task& task, const std::string& name) {
    const auto holds = [&name](const Texts& parents) {
        return std::find(parents.begin(), parents.end(), name) != parents.end();
    };
    return holds(task.ParentNames) || holds(task.FinishParentNames);
}

}  // namespace

void Task::PerformSound() {
    // Comes before the start below, or the new sound would be silenced too.
    if (StopAllSounds.value_or(false)) Engine::StopAllSounds();
    StuckSoundFrames = 0;
    // -1 is no real position, so the first check does not count as standing still.
    LastSoundPosition = -1;
    if (SubType == STOP) stopSound(SoundName);
    const bool plays = (SubType == ASYNC || SubType == SYNC) && start(*this);
    // A sound that could not start finishes the task too, so a SYNC task does not wait for
    // nothing.
    if (!plays || SubType == ASYNC) Finish();
}

void Task::OnSoundComplete() {
    PlayingSound = false;
    SoundChannel = nullptr;
    // The check of State keeps a finished task from finishing twice.
    if (SubType == SYNC && State != Finished) Finish();
}

void Task::PauseSound() {
    // Must be read before silence, which drops the channel.
    if (SoundChannel) PlayingSoundPosition = SoundChannel->position();
    silence(*this);
}

void Task::ResumeSound() {
    // A single play goes on where it was paused; a looped one begins again at 0.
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
        // The first check at a position sets the count to 0, so the 51st repeat of it makes 51 and
        // ends the wait. Any movement starts the count again. Without a channel the wait ends at
        // once.
        if (StuckSoundFrames <= stuckFrames) return;
        silence(*this);
    }
    Main::Log("Terminamos sonido asincrono: " + ID + "  a la fuerza");
    PlayingSound = false;
    Finish();
}

void Task::PerformRequestAd() {
    Main::Log("Empieza la tarea: PerformRequestAd");
    // Cleared first, so that the return of an earlier ad is not taken for this one.
    Engine::RemoveFlag(ADS_RETURNED);
    if (Main::isMobileApp && Main::ShowAds) {
        // The task stays open and is left in AdWaitTask, where the ad's return can find it.
        Engine::AdWaitTask = this;
        return Engine::IMA_RequestMidRollAd();
    }
    Main::Log(
        "Ha pasado menos de 10 minutos o no está en la página de Brivo games ni tampoco en el IDE... o no se "
        "han activado los anuncios NO  mostramos nada");
    Finish();
}

void Task::PerformShare() {
    if (!Engine::ShareAllowed) return Finish();
    Engine::RemoveFlag(PLAYER_SHARED_GAME);
    // Stays open in the same way while the share window is up.
    Engine::ShareTask = this;
    show(Main::child("mcFacebookShare"));
}

// All that follows it starts at once, whatever else it waits for.
void Task::PerformLauncher() {
    // The launcher is over before the others start. It looks only through its own flow, for tasks
    // that name its ID in either list of parents.
    Finish();
    for (const Task* task : Flow->Tasks)
        if (hasParent(*task, ID)) StartTaskByName(task->ID);
}

void Task::PerformDisguise() {
    Main::Log("Entra a procesar disfraz!!!!!");
    Engine::NotifyEvent("TASK_PERFORM_DISFRAZ", true);
    Finish();
}
