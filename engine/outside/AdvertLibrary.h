#pragma once

#include <functional>
#include <string>
#include <string_view>

// A phone's extension for adverts, as far as the game uses it. Its events come between frames, one at a time.
class AdvertLibrary {
  public:
    struct Events {
        std::function<void(bool interstitial, const std::string& dimensions)> received;
        std::function<void(const std::string& reason)> failed;
        std::function<void()> presented, dismissed, leftApplication;
        std::function<void()> videoOpened, videoClosed, videoStarted;
        std::function<void(double amount, const std::string& type)> rewarded;
    };
    enum class Banner { Smart, TopLeft, TopRight, BottomCenter };

    virtual ~AdvertLibrary() = default;
    virtual std::string_view name() const = 0;  // the configuration's, or there are no adverts
    virtual bool supported() const = 0;         // on this device
    virtual std::string version() const = 0;

    // These give what went wrong, or nothing.
    [[nodiscard]] virtual std::string init(std::string_view appId, bool testDevice, Events events) = 0;
    [[nodiscard]] virtual std::string loadInterstitial(std::string_view unitId) = 0;
    [[nodiscard]] virtual std::string loadVideo(std::string_view unitId, bool showWhenLoaded) = 0;
    [[nodiscard]] virtual std::string setBannerVisible(bool visible) = 0;

    virtual bool interstitialReady() const = 0;
    virtual bool showInterstitial() = 0;  // false: it failed
    virtual bool videoReady() const = 0;
    virtual void showVideo() = 0;
    virtual void showBanner(Banner banner) = 0;
    virtual void refreshBanner() = 0;
    virtual void destroy() = 0;  // the present advert
};
