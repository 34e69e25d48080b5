/*
 * Shows the counter of the loading movie on a stage of its own, driven by
 * Preloader::updateProgress on the clip's first frame. As start writes to Main, the destructor
 * puts the static state back for the game that follows.
 */
#include "app/LoadingScreen.h"

#include "clips/Preloader.h"
#include "engine/state/Main.h"
#include "engine/state/Reset.h"

LoadingScreen::~LoadingScreen() { resetGame(); }

void LoadingScreen::start() {
    Main::host = &host_;
    stage_.onFrame("mcPreloader_1", 1, Preloader::updateProgress);
    if (const auto count = stage_.create("mcPreloader_1")) {
        count->setPosition(400, 400);
        stage_.root()->addChild(count);
    }
}
