#pragma once

// A game starts, or goes on where it was saved, and ends.
namespace Engine {

int StartGameAfterLoading();  // -2: a scene is not ready
void StartGame();
void FinishGame(bool stopSounds = true);

}  // namespace Engine

bool gameRuns();  // or is paused; not while it loads or shows its start button
