#pragma once

#include "engine/state/Types.h"

// The title with its pages, each a frame of "mcPresentation". What the player chooses goes to the engine as
// ContinueGame or NewGameChosen; then the shell begins the game.
class Presentation {
  public:
    static void Init(Clip& title);  // the main menu
    static void confirmationPage(Clip& title);
    static void instructionsPage(Clip& title);
    static void languagePage(Clip& title);
    static void incompatiblePage(Clip& title);
};
