#pragma once

#include <string_view>

class AdvertManager;

// How the game goes on around an advert: before the title, and in play. The manager speaks to the phone.

void showPreloaderAdvert();  // or goes on without one
bool isStartingUp();         // until the title
void onAdReady(AdvertManager& manager);
void IMA_HandleAdsError();
std::string_view adChannelForLanguage(std::string_view language);

// The cover behind an advert
void ShowAdBackGround_IMA_SDK();
void HideAdBackGround_IMA_SDK();

namespace Engine {

void IMA_RequestMidRollAd();
void ShowInterstitialAd();
void IMA_ResumeGame();  // it has been closed, or none came

void StartAdTimer();  // how long the game waits for one
void StopAdTimer();

}  // namespace Engine
