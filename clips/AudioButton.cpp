#include "clips/AudioButton.h"

#include "clips/Buttons.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr int on = 1, off = 2;  // frames

bool soundIsOn() { return Main::_stage->volume() == 1; }

void toggleAudio(Clip& button) {
    const bool wasOn = soundIsOn();
    Engine::SetGlobalVolume(wasOn ? 0 : 1);
    button.gotoAndStop(wasOn ? off : on);
}

}  // namespace

void AudioButton::firstFrame(Clip& button) {
    button.gotoAndStop(soundIsOn() ? on : off);
    onClick(&button, [&button] { toggleAudio(button); });
}
