#pragma once

class Task;

// Clips that fill the screen, and the button that skips the opening.
namespace Engine {

void ShowScreen(Task* task);
void HideTaskScreen();
void BeginIntro();
void EndIntro();
void OnSkipIntroClick();

}  // namespace Engine
