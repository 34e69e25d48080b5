#pragma once

#include <functional>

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

// The world stands still for `act` only: nobody sees or hears anything of it.
void duringStandstill(const std::function<void()>& act);

void freezeMovies();  // stops what plays in the scenes, and remembers it for the resume
