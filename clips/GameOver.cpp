#include "clips/GameOver.h"

#include "clips/Buttons.h"
#include "engine/flow/Task.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

using Channel = stage::Ref<stage::Channel>;

constexpr char hurried = 0;  // its address is the key under which the screen listens

void retry(Clip& screen, const Channel& loseSound) {
    if (Task* task = taskOf(&screen)) task->Finish();
    if (loseSound) loseSound->stop();
}

void offerRetry(Clip& screen, const Channel& loseSound) {
    screen.set("retry", stage::Function([&screen, loseSound](const stage::List&) {
                   retry(screen, loseSound);
                   return Value();
               }));
}

// Whoever is still tapping plays on: the button waits until he has seen that the game is lost.
void letButtonWait(const Clip& screen) {
    constexpr int comes = 26, calm = 12;  // frames of the button's clip
    Clip* button = screen.child("mcVolverJuegoGameOver");
    if (button && button->frame() > comes - calm && button->frame() < comes)
        button->gotoAndPlay(comes - calm);
}

}  // namespace

void GameOver::firstFrame(Clip& screen) {
    screen.listen(stage::EventType::Press, &hurried, [&screen](stage::Event&) { letButtonWait(screen); });
    offer(screen, "Init", Init);
    offerRetry(screen, nullptr);
    screen.stop();
}

void GameOver::Init(Clip& screen, const Value& label) {
    (void)screen.gotoAndStop(label.text());
    if (Engine::GameState != Engine::STATE_RUNNING) return offerRetry(screen, nullptr);
    Engine::StopAllSounds();
    offerRetry(screen, Engine::PlaySound("Pierde", 1, false, 0, true));
}

void GameOver::retryButton(Clip& button) {
    letMouseThrough(button.child("mcTexto"));
    onClick(button.child("btnCerrarSpanish"), [&button] { call(button.parent(), "retry"); });
}
