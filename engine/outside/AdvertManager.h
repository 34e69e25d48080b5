#pragma once

#include <memory>
#include <string>

#include "engine/outside/AdvertLibrary.h"

// Adverts that fill the screen. One is loaded first, for at most 15 seconds, and shown later; when it is
// closed, fails or comes too late, the game goes on.
class AdvertManager {
  public:
    // Without a library, or where it doesn't work, there are no adverts at all.
    explicit AdvertManager(std::unique_ptr<AdvertLibrary> library) : library_(std::move(library)) {}
    bool supported() const;

    void Init();  // once, whatever it is called
    void requestPreloaderAd() { preloadInterstitial(); }
    void requestMidRollAd() { preloadInterstitial(); }
    void ShowAd();
    void onAdTimeout();

    // No part of the game shows these yet.
    void showSmartBanner() { showBanner(AdvertLibrary::Banner::Smart, "smart banner"); }
    void showBannerTopLeft() { showBanner(AdvertLibrary::Banner::TopLeft, "ad top left"); }
    void showBannerTopRight() { showBanner(AdvertLibrary::Banner::TopRight, "ad top right"); }
    void showBannerBottomCenter() { showBanner(AdvertLibrary::Banner::BottomCenter, "ad bottom center"); }
    void refreshAd();
    void toggleVisibility();
    void loadRewardedVideo() { loadVideo(true); }
    void preloadRewardedVideo() { loadVideo(false); }
    void showPendingRewardedVideo();
    void destroyAd();

  private:
    AdvertLibrary::Events events();
    void preloadInterstitial();
    void showPendingInterstitial();
    void onReceivedAd(bool interstitial, const std::string& dimensions);
    void onFailedToReceiveAd(const std::string& reason);
    void onScreenDismissed();
    void showBanner(AdvertLibrary::Banner banner, const std::string& name);
    void loadVideo(bool showWhenLoaded);

    std::unique_ptr<AdvertLibrary> library_;
    bool initialized_ = false;
    bool adVisible_ = true;  // a banner
};
