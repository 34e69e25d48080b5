/*
 * Shows the frame for the kind of loss and, in a running game, plays the losing sound. The offered
 * "retry" ends the screen's task and stops that sound; Init offers it anew, because it must hold
 * the sound just started.
 */
#include "clips/GameOver.h"

#include "clips/Buttons.h"
#include "engine/flow/Task.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

void offerRetry(Clip& screen, const stage::Ref<stage::Channel>& loseSound) {
    offer(screen, "retry", [&screen, loseSound](const stage::List&) {
        if (Task* task = taskOf(&screen)) task->Finish();
        if (loseSound) loseSound->stop();
    });
}

}  // namespace

void GameOver::firstFrame(Clip& screen) {
    offer(screen, "Init", Init);
    offerRetry(screen, nullptr);
    screen.stop();
}

void GameOver::Init(Clip& screen, const Value& label) {
    (void)screen.gotoAndStop(label.text());
    if (Engine::GameState != Engine::STATE_RUNNING) return offerRetry(screen, nullptr);
    // Has to come first, or it would silence the losing sound too.
    Engine::StopAllSounds();
    offerRetry(screen, Engine::PlaySound("Pierde", 1, false, 0, true));
}

void GameOver::retryButton(Clip& button) {
    letMouseThrough(button.child("mcTexto"));
    onClick(button.child("btnCerrarSpanish"), [&button] { call(button.parent(), "retry"); });
}
