#pragma once

#include <string>
#include <string_view>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"
#include "stage/Sound.h"

class Dialog;
class Gesture;
class Task;

// A talking face: it blinks, moves its mouth to a recording, and gestures. No room has one yet: who speaks
// moves his mouth through Speech.
class Voice : public stage::Object {
  public:
    static constexpr int STOPPED = 100, RUNNING = 101;

    Voice();  // and its four gestures
    void SetMovies(std::string_view eyesPath, std::string_view mouthPath, std::string_view rightArmPath = {},
                   std::string_view leftArmPath = {}, std::string_view extraPath = {});
    void AddDialog(std::string_view id, Numbered<double> points, bool expression = true);
    void Start();
    void Stop();
    void Speak(std::string_view id, int delayFrames);
    void QuitDialog();  // cuts the line short
    void Pause();
    void Restart();
    void Process();  // once a frame
    ::Dialog* getDialog(std::string_view id) const;
    bool dialogFinished(std::string_view id) const;
    int dialogState(std::string_view id) const;
    void setDialogState(std::string_view id, int state);

    int Index = 0;  // number in Engine::Voices
    int State = STOPPED;
    bool AutoStart = true, CheckMovies = true, AnimateArms = true;
    ClipRef movOjos, movBoca, movBDer, movBIzq, movAux;
    std::string movOjos_Target, movBoca_Target, movBDer_Target, movBIzq_Target, movAux_Target;  // paths
    Gesture *GestoOjo = nullptr, *GestoBDer = nullptr, *GestoBIzq = nullptr, *GestoAux = nullptr;
    Numbered<::Dialog*> Dialogs;
    ::Dialog* CurDialog = nullptr;
    std::string CurSound;
    bool objSound_Ready = false;
    bool swFrameDelay = false;
    stage::Ref<stage::Channel> SoundChannel;
    bool PlayingSound = false;
    std::string CurIDSound;
    double CurSoundPosition = 0, SoundLastPosition = 0;  // milliseconds
    ::Task* Task = nullptr;                              // finished when a track has ended
    int WaitBrazoCounter = 50, CurBrazoCounter = 0;
    int SincroBrazoCounter = 2, CurSincroBrazoCounter = 0;
    bool InSincroBrazo = false;
};
