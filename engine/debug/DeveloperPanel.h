#pragma once

// What the developer's buttons do. app/TestPanel makes them, in the test version only.
void startDeveloperPanel();  // finds them by their names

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
