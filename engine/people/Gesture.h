#pragma once

#include "engine/state/Types.h"

class Voice;

// A clip of a talking figure that moves now and then: eyes, an arm. No room has one yet.
class Gesture : public stage::Object {
  public:
    static constexpr int ACTIVE = 100, IDLE = 101;

    explicit Gesture(Voice* voice, bool isArm = true) : Parent(voice), IsBrazo(isArm) {}
    void Start(Clip* clip, int minWaitFrames, int maxWaitFrames);
    void Stop();
    void Process();
    void newWait();

    int Index = 0;  // number in Engine::Gestures
    Voice* Parent;
    bool IsBrazo;
    ClipRef mc;
    int State = IDLE;
    int MinWaitFrames = 20, MaxWaitFrames = 0;
    int WaitFrames = 0, CurFrames = 0;
};
