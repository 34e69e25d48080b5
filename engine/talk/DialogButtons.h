#pragma once

#include "engine/state/Types.h"

// The dialogue window: the choices and the button that leaves a dialogue.
namespace Engine {

void InitDialogOptions();
void InitDialogOptionFrames();
void InitOptionButton(Clip* option, int overFrame, int outFrame, int optionIndex = 0);
void RemoveOptionListeners(Clip* option, Clip* button);
void HideDialogOptions();
void ChooseDialogOption(int optionIndex);
void ShowDialogQuitButtons(bool locked);
void QuitDialog();
void ProcessDialog();  // once a frame

}  // namespace Engine
