#pragma once

// The developer's buttons, which only the test version shows.
namespace Engine {

void SetFrameRate(double rate);
void OnFps1Click();
void OnAbortFlowClick();
void OnFastTestingClick();
void OnNormalTestingClick();
void StartDelayFastTesting();
void OnFastPanelClick();
void OnNormalPanelClick();
void OnPauseGameClick();
void OnShowMapClick();
void OnShowVisClick();
void OnShowActionsClick();

}  // namespace Engine
