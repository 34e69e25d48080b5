/*
 * Runs a face made of separate clips: a track moves the mouth while a recording plays, and
 * gestures drive eyes, arms and an extra clip. The paths come first, then Start, after which
 * Process moves everything once a frame; without Start it only notes the sound's position. Speak
 * picks a track by id and starts sound and gestures. Sound and track end separately: the end of
 * the sound stops the mouth and the arms but leaves CurDialog set, while QuitDialog ends both at
 * once.
 */
#include "engine/talk/Voice.h"

#include "engine/flow/Task.h"
#include "engine/people/Gesture.h"
#include "engine/state/ClipPath.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Dialog.h"

namespace {

Clip* findOnFirstFrame(const std::string& path) {
    Clip* clip = ClipPath::find(Main::Root, path);
    if (clip) clip->gotoAndStop(1);
    return clip;
}

// The figure's clip may come later than its voice: it is looked for until there is a mouth.
void findMovies(Voice& voice) {
    // The mouth decides: once it is found, no other clip is looked for again.
    if (voice.movBoca) return;
    const auto find = [&voice](ClipRef& clip, const std::string& path) {
        if (clip) return;
        clip = ClipPath::find(Main::Root, path);
        // While a track is current the clip keeps its frame, so a late arrival isn't reset in the
        // middle of a speech.
        if (clip && !voice.CurDialog) clip->gotoAndStop(1);
    };
    find(voice.movBoca, voice.movBoca_Target);
    if (!voice.movOjos) {
        voice.movOjos = ClipPath::find(Main::Root, voice.movOjos_Target);
        if (voice.movOjos) voice.GestoOjo->Start(voice.movOjos, 10, 70);
    }
    if (voice.AnimateArms) {
        find(voice.movBDer, voice.movBDer_Target);
        find(voice.movBIzq, voice.movBIzq_Target);
    }
    find(voice.movAux, voice.movAux_Target);
}

// The eyes are left out, so blinking goes on after the words end.
void stopGestures(Voice& voice) {
    if (voice.AnimateArms) {
        voice.GestoBDer->Stop();
        voice.GestoBIzq->Stop();
    }
    voice.GestoAux->Stop();
}

void letGoOfSound(Voice& voice) {
    voice.PlayingSound = false;
    voice.objSound_Ready = false;
    if (!voice.SoundChannel) return;
    voice.SoundLastPosition = 1000 * voice.SoundChannel->position();
    // Without this, a channel that has been let go could still end a later speech.
    voice.SoundChannel->onEnd = nullptr;
    voice.SoundChannel = nullptr;
}

// The recording is over; the track ends by itself, after its delay.
void endSpeech(Voice& voice) {
    letGoOfSound(voice);
    if (voice.CurDialog) voice.CurDialog->stopMouth();
    voice.CurSound.clear();
    stopGestures(voice);
}

// startMs is in milliseconds, but PlaySound is given seconds: 1500 becomes 1.5. Without a channel
// no onEnd would ever come, so the speech is ended here at once.
void play(Voice& voice, double startMs) {
    voice.SoundChannel = Engine::PlaySound(voice.CurIDSound, 1, false, startMs / 1000, true);
    voice.PlayingSound = voice.SoundChannel;
    if (voice.SoundChannel)
        voice.SoundChannel->onEnd = [&voice] { endSpeech(voice); };
    else
        endSpeech(voice);
}

// Now and then both arms move together.
void joinArms(Voice& voice) {
    // An arm without a clip doesn't count as resting, so a figure that lacks one never gets past
    // the test below.
    const auto rests = [](const Gesture* arm) { return arm->mc && arm->mc->frame() == 1; };
    if (!voice.CurDialog || !voice.InSincroBrazo || !rests(voice.GestoBDer) || !rests(voice.GestoBIzq))
        return;
    if (++voice.CurBrazoCounter < voice.WaitBrazoCounter) {
        ++voice.CurBrazoCounter;
        return;
    }
    voice.InSincroBrazo = false;
    voice.CurSincroBrazoCounter = -2;
    voice.CurBrazoCounter = 0;
    for (Gesture* arm : {voice.GestoBDer, voice.GestoBIzq}) arm->CurFrames = arm->WaitFrames;
}

}  // namespace

Voice::Voice()
    : GestoOjo(Engine::Gestures.make(this, false)),
      GestoBDer(Engine::Gestures.make(this, true)),
      GestoBIzq(Engine::Gestures.make(this, true)),
      GestoAux(Engine::Gestures.make(this, false)) {}

void Voice::SetMovies(std::string_view eyesPath, std::string_view mouthPath, std::string_view rightArmPath,
                      std::string_view leftArmPath, std::string_view extraPath) {
    movOjos_Target = eyesPath;
    movBoca_Target = mouthPath;
    movBDer_Target = rightArmPath;
    movBIzq_Target = leftArmPath;
    movAux_Target = extraPath;
    // The eyes are not in this list, and their frame is left alone. The clips found here are not
    // kept; findMovies looks them up again.
    for (const std::string* path : {&movBoca_Target, &movBDer_Target, &movBIzq_Target, &movAux_Target})
        findOnFirstFrame(*path);
    if (AutoStart) Start();
}

void Voice::AddDialog(std::string_view id, Numbered<double> points, bool expression) {
    ::Dialog* track = Engine::Dialogs.make(id, std::move(points), expression);
    track->Parent = this;
    Dialogs.add(track);
}

void Voice::Start() {
    findMovies(*this);
    State = RUNNING;
    GestoOjo->Start(movOjos, 10, 70);
}

void Voice::Stop() {
    State = STOPPED;
    GestoOjo->Stop();
}

void Voice::Speak(std::string_view id, int delayFrames) {
    CurSound = id;
    CurDialog = getDialog(id);
    if (!CurDialog) {  // whoever waits for it goes on
        Main::Log("WARNING!!: No existe el dialogo: " + CurSound);
        endSpeech(*this);
        if (Task) Task->Finish();
        return;
    }
    CurDialog->State = ::Dialog::SPEAKING;
    CurDialog->Delay = delayFrames;
    CurDialog->CurDelay = 0;
    CurBrazoCounter = CurSincroBrazoCounter = 0;
    CurDialog->Start();
    if (CurDialog->Expression) {
        if (AnimateArms) {
            GestoBDer->Start(movBDer, 20, 80);
            GestoBIzq->Start(movBIzq, 25, 70);
        }
        GestoAux->Start(movAux, 40, 40);
    }
    objSound_Ready = true;
    // The next Process leaves the track alone once, and steps it from then on.
    swFrameDelay = true;
    // Without audio the mouth and the arms stop at once, but the track stays current and Process
    // goes on stepping it.
    if (!Engine::AudioDetected) return endSpeech(*this);
    CurIDSound = CurSound + ".mp3";
    play(*this, 0);
}

void Voice::QuitDialog() {
    if (!CurDialog) return;
    if (SoundChannel) SoundChannel->stop();
    letGoOfSound(*this);
    CurDialog->stopMouth();
    CurDialog->State = ::Dialog::FINISHED;
    CurSound.clear();
    CurDialog = nullptr;
    // By now the track is FINISHED and no longer current, for whatever the finished task sets off.
    if (Task) Task->Finish();
    stopGestures(*this);
}

void Voice::Pause() {
    if (movBoca) movBoca->stop();
    if (!SoundChannel) return;
    // Cleared before the stop, so that a pause can't pass for the end of the recording.
    // CurSoundPosition keeps the value of the last Process, and Restart plays from there.
    SoundChannel->onEnd = nullptr;
    SoundChannel->stop();
    SoundChannel = nullptr;
}

void Voice::Restart() {
    if (movBoca) movBoca->play();
    play(*this, CurSoundPosition);
}

void Voice::Process() {
    // Comes before the State check, so the position is followed in a stopped voice too.
    if (PlayingSound && SoundChannel) CurSoundPosition = 1000 * SoundChannel->position();
    if (State != RUNNING) return;
    findMovies(*this);
    if (CurDialog && !std::exchange(swFrameDelay, false)) CurDialog->Process();
    GestoOjo->Process();
    if (AnimateArms) {
        GestoBDer->Process();
        GestoBIzq->Process();
    }
    GestoAux->Process();
    joinArms(*this);
}

::Dialog* Voice::getDialog(std::string_view id) const {
    for (::Dialog* track : Dialogs)
        if (track->ID == id) return track;
    return nullptr;
}

bool Voice::dialogFinished(std::string_view id) const { return dialogState(id) == ::Dialog::FINISHED; }

int Voice::dialogState(std::string_view id) const {
    const ::Dialog* track = getDialog(id);
    // An unknown id counts as finished, so nobody waits for a track that isn't there.
    return track ? track->State : int(::Dialog::FINISHED);
}

void Voice::setDialogState(std::string_view id, int state) {
    if (::Dialog* track = getDialog(id)) track->State = state;
}
