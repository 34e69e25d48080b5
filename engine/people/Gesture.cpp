/*
 * Counts frames while active, plays the clip round once, stops it on frame 1 and draws a new wait.
 */
#include "engine/people/Gesture.h"

#include <cmath>

#include "engine/state/Random.h"
#include "engine/talk/Voice.h"

// The numbers that callers give have no effect: all gestures wait alike.
void Gesture::Start(Clip* clip, int, int) {
    State = ACTIVE;
    mc = clip;
    newWait();
}

void Gesture::Stop() { State = IDLE; }

void Gesture::newWait() {
    // With the defaults 20 and 0 this gives 20 + floor(0 + 1) = 21 frames.
    WaitFrames = MinWaitFrames + int(std::floor(Random::next() * MaxWaitFrames + 1));
    CurFrames = 0;
}

void Gesture::Process() {
    if (!mc || State != ACTIVE) return;
    if (CurFrames == WaitFrames) mc->gotoAndPlay(1);
    if (CurFrames == WaitFrames + 1) {
        if (mc->frame() != 1) return;  // still on its way round
        mc->gotoAndStop(1);
        if (IsBrazo) {
            ++Parent->CurSincroBrazoCounter;
            Parent->CurBrazoCounter = 0;
        }
        // The flag is read before the next line may set it, so the arm that completes the count
        // still gets one more wait.
        if (!IsBrazo || !Parent->InSincroBrazo) newWait();
        if (IsBrazo && Parent->CurSincroBrazoCounter >= Parent->SincroBrazoCounter)
            Parent->InSincroBrazo = true;
    }
    ++CurFrames;
}
