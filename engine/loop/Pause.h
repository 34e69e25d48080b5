#pragma once

// The pause freezes the whole world; the resume lets it go on from there.
namespace Engine {

void PauseGame();
void RestartGame();

// What both do
void PauseFlows(bool pause);
void PauseWalking();
void ResumeWalking();
void CloseMenus();

}  // namespace Engine

void freezeMovies();  // stops what plays in the scenes, and remembers it for the resume
