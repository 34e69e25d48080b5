#pragma once

// The clock of the autosave measures play since the last save.

bool savesByItself();                // the player wants it, and there is a place for saved games
void saveWhenDue();                  // once a frame of play
void tellSaved();                    // by a small sign, which goes by itself
void postponeAutoSave(int seconds);  // so that it doesn't interrupt right after an advert
