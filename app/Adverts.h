#pragma once

class AdvertManager;

// How the game goes on around an advert: on the first frame of the main timeline, when it starts, and in
// play.
bool isStartingUp();
void initAds(AdvertManager& manager);              // gives the engine its operations
void showPreloaderAdvert(AdvertManager& manager);  // or goes on without one
void IMA_ResumeGame();                             // it has been closed, or none came
void IMA_HandleAdsError();

// The cover behind an advert
void ShowAdBackGround_IMA_SDK();
void HideAdBackGround_IMA_SDK();
