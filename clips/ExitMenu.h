#pragma once

#include "engine/state/Types.h"

// The menu over everything, "mcExit": pause, save, exit and the options. It shows controls, writes settings
// and raises requests; the engine opens and closes it, and saves the game. Before the game runs it shows
// less.
class ExitMenu {
  public:
    static void firstFrame(Clip& menu);

    // The engine calls these by their names.
    static void openMenu(Clip& menu);  // before the game runs
    static void addMenuHandlers(Clip& menu);
    static void removeMenuHandlers(Clip& menu);
    static void showMenuButtons(Clip& menu, const Value& shown);

    static void showOptionControls(Clip& menu, bool shown);
    static void setLabelsLanguage(Clip& menu);  // the player has chosen another language
    static void turnMusicOn(Clip& menu);        // after the question about it

  private:
    static void Init(Clip& menu);
    static void addOptionHandlers(Clip& menu);
};
