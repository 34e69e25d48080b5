/*
 * Runs the button that switches all sound, with frame 1 for on and frame 2 for off. A click turns
 * everything to the opposite of SoundChoice::anyIsOn, so if only one kind of sound is on, the
 * first click silences it.
 */
#include "clips/AudioButton.h"

#include "clips/Buttons.h"
#include "clips/SoundChoice.h"
#include "engine/state/Clips.h"
#include "engine/state/Main.h"

void AudioButton::firstFrame(Clip& button) {
    showState(button);
    onClick(&button, [&button] {
        SoundChoice::turnAll(!SoundChoice::anyIsOn());
        showState(button);
    });
}

void AudioButton::showState(Clip& button) {
    constexpr int on = 1, off = 2;  // frames
    button.gotoAndStop(SoundChoice::anyIsOn() ? on : off);
}

void AudioButton::refresh() {
    // Without the title there is no button to find, and nothing happens.
    if (Clip* button = childOf(Main::child("mcPresentation"), "mcAudio")) showState(*button);
}
