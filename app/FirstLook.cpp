/*
 * Plays a small scene without the engine: a hero walking between two x positions, a villain, one
 * line of speech and music. start registers the mark scripts, finds the clips and hooks step to
 * the root's ExitFrame, and from then on step drives the hero. direction_ holds the state: at zero
 * he rests while restsFor_ counts down, otherwise he moves by stepLength a call until rest stops
 * him and turns the next walk round.
 */
#include "app/FirstLook.h"

#include "host/Host.h"

namespace {

constexpr double leftEnd = 280, rightEnd = 700;
constexpr double stepLength = 7;  // units a frame
constexpr int restLength = 40;    // frames

}  // namespace

std::unique_ptr<Game> makeGame(Host& host, const stage::Movie& movie) {
    return std::make_unique<FirstLook>(host, movie);
}

FirstLook::FirstLook(Host& host, const stage::Movie& movie) : stage_(movie, &host) {}

void FirstLook::start() {
    stage_.setFrameRate(25);
    // A walk goes round and round: its last frame leads back to its first.
    stage_.handleMark("rest", [](stage::Clip& clip, const std::string&) { clip.stop(); });
    // The mark's word completes the label, so "Lateral" leads to "Walk_Lateral". If the clip can't
    // go there, it stops instead of running on into other frames.
    stage_.handleMark("walk", [](stage::Clip& clip, const std::string& way) {
        if (!clip.gotoAndPlay("Walk_" + way)) clip.stop();
    });
    stage::Clip* root = stage_.setRoot("mcRoot");
    stage::Clip* hall = root ? root->child("mcCuartoInicio") : nullptr;
    // Without the hall nothing more is set up, neither speech nor steps nor music. A missing hero
    // alone is no obstacle: step then returns at once.
    if (!hall) return;
    hero_ = hall->child("mcTobal");
    stage::Clip* villain = hall->child("mcSnoutix");
    stage::Clip* graph = villain ? villain->child("mcGraph") : nullptr;
    if (graph && !graph->gotoAndStop("Snoutix")) graph->stop();
    say("¡Hola, Tobal! Bienvenido a mi juego.");
    if (hero_) rest();
    root->listen(stage::EventType::ExitFrame, this, [this](stage::Event&) { step(); });
    stage_.playSound("fondo_celda", 0, 9999);
}

void FirstLook::step() {
    if (!hero_) return;
    if (direction_ == 0) {
        // The count falls before the test, so a rest of 40 ends on the 40th call, 1.6 seconds at
        // 25 frames a second.
        if (--restsFor_ <= 0) walk(nextDirection_);
        return;
    }
    hero_->setX(hero_->x() + direction_ * stepLength);
    // Only the end that he walks towards is tested. From 281 a step left gives 274, past 280, and
    // he rests; on the way back he is measured against 700 alone, so being beyond the left end
    // can't stop him again.
    if (direction_ < 0 ? hero_->x() <= leftEnd : hero_->x() >= rightEnd) rest();
}

void FirstLook::walk(int direction) {
    direction_ = direction;
    hero_->setScaleX(-direction);  // from the side he looks left
    if (!hero_->gotoAndPlay("Walk_Lateral")) hero_->stop();
}

void FirstLook::rest() {
    // When start calls this, direction_ is 0 and nextDirection_ keeps its -1, so the first walk
    // goes left. After a walk with -1 the next is 1.
    if (direction_) nextDirection_ = -direction_;
    direction_ = 0;
    restsFor_ = restLength;
    hero_->setScaleX(1);
    if (!hero_->gotoAndStop("Stand_Front")) hero_->stop();
}

void FirstLook::say(const std::string& line) {
    stage::Clip* popUp = stage_.root()->child("mcPopUp");
    stage::Clip* words = popUp ? popUp->child("txtPopUp") : nullptr;
    stage::Clip* bubble = popUp ? popUp->child("mc_globe_mcx") : nullptr;
    if (!words || !bubble) return;
    popUp->gotoAndStop(1);
    popUp->setVisible(true);
    popUp->setPosition(60, 20);
    words->setTextGrows(true);
    words->setText(line);
    stage::Pen pen = bubble->pen();
    pen.clear();
    pen.fill(0xffffccff);
    pen.line(2, 0x190f2bff);
    // Measured after setText, so the bubble fits the line: words 200 wide and 30 high get a box of
    // 220 by 46.
    pen.roundRect(words->x() - 10, words->y() - 8, words->width() + 20, words->textHeight() + 16, 16);
}
