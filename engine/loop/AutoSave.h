#pragma once

// The clock of the autosave measures play since the last save.

bool savesByItself();  // the player wants it, and there is a place for saved games
bool autoSaveIsDue();
void postponeAutoSave(int seconds);  // so that it doesn't interrupt right after an advert
