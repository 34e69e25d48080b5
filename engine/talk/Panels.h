#pragma once

#include <string_view>

class Task;

// What people say on behalf of a PANEL task.
namespace Engine {

void ShowPanel(Task* task);
void ClosePanel(bool endFriend);
void ClosePanelFreeFlow(bool endFriend);
int GetReadingDelay(std::string_view text);  // frames
void ProcessPanelTimers();                   // once a frame

}  // namespace Engine

// The clip of whoever says the task's remark; null when nobody does.
Clip* speakerOfPanel(const Task& task);
