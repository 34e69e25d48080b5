#pragma once

#include <SDL_keycode.h>

// The stage's code of a key (see stage/Event.h), or 0 for keys that the game doesn't know.
int stageKey(SDL_Keycode key);
