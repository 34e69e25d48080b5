#pragma once

#include "engine/state/Types.h"

class Task;

// Bubbles and captions. Pop-up 1 serves the main friend, pop-up 2 (`second`) the free friends. Here they get
// their words and their size, in PopUpLayout their place; clips/PopUp paints them, and Speech tells it where
// the tip points. How long a remark stays is the matter of Panels, a dialogue's line that of BlockAdmin.
namespace Engine {

void InitPopUpText(Clip* popUp);
bool ShowPopUp(std::string_view text, Clip* anchor, std::string_view kind, std::string_view style = {},
               Task* task = nullptr, std::optional<bool> rounded = {}, bool second = false,
               std::string_view alignment = {});                  // false: a panel stays
bool HidePopUp(std::string_view kind = {}, bool second = false);  // false: a panel stays
void HidePopUps(bool second = false);
void RestorePopUps();                   // as a saved game has recorded them
Rect GetVisibleRect(const Clip* clip);  // on the stage

}  // namespace Engine
