#include "clips/GameOver.h"

#include "clips/Buttons.h"
#include "engine/flow/Task.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "host/Host.h"

namespace {

using Channel = stage::Ref<stage::Channel>;

constexpr char hurried = 0;  // its address is the key under which the screen listens

// Whoever taps the button twice means to try again, not to take the way over which it lay, back to where he
// has just lost: for a moment nothing there takes a tap.
void coverPlaceOf(const Clip& button) {
    constexpr double seconds = 1, fingertip = 40;
    const Rect place = button.bounds(nullptr);
    const ClipRef cover = Main::_stage->createEmpty();
    stage::Pen pen = cover->pen();
    pen.fill(0xffffffff);
    pen.rect(place.x - fingertip, place.y - fingertip, place.width + 2 * fingertip,
             place.height + 2 * fingertip);
    cover->setAlpha(0);
    Main::Root->addChildAt(cover, Main::Root->indexOf(button.parent()));
    Main::host->after(seconds, [cover] {
        if (Clip* parent = cover->parent()) parent->removeChild(cover);
    });
}

void retry(Clip& screen, const Channel& loseSound) {
    if (const Clip* button = screen.child("mcVolverJuegoGameOver")) coverPlaceOf(*button);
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
