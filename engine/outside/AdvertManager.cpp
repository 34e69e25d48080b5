/*
 * Leads an interstitial from its request to the moment the game goes on, and passes banners and
 * rewarded videos to the library. A request starts a timer and loads the advert; the library then
 * answers through the events given to it in Init. A received advert goes to onAdReady, which shows
 * it or lets the flow do so later through ShowAd. Refusal, failure, timeout and dismissal destroy
 * the advert and resume the game. Apart from supported, the methods that use the library don't
 * test it for null, so supported must have been true before.
 */
#include "engine/outside/AdvertManager.h"

#include <utility>

#include "engine/outside/Adverts.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

void log(const std::string& line) { Main::Log("[Adverts] " + line); }

// Only the pointer is kept, so the text must outlive the library's events, as a string literal
// does.
std::function<void()> logging(const char* line) {
    return [line] { log(line); };
}

}  // namespace

bool AdvertManager::supported() const {
    // A library other than the configured one counts as none. Without any library the second
    // message below is logged instead.
    if (library_ && library_->name() != configuration::advertLibrary) {
        log("The library " + std::string(library_->name()) + " is not supported.");
        return false;
    }
    if (library_ && library_->supported()) return true;
    log("Adverts are not supported on this platform.");
    return false;
}

void AdvertManager::Init() {
    // The mark is set before the library is called, so further calls return at once. A failure
    // takes it back, and a later call tries again.
    if (std::exchange(initialized_, true)) return;
    log("Initialising adverts.");
    const std::string fault = library_->init(configuration::advertAppId, Main::TestVersion, events());
    if (fault.empty()) return log("Version " + library_->version());
    initialized_ = false;
    // Callers read ShowAds after Init to learn of a failure. The game has been resumed by then
    // through IMA_HandleAdsError, so they must not resume it themselves.
    Main::ShowAds = false;
    log(fault);
    IMA_HandleAdsError();
}

AdvertLibrary::Events AdvertManager::events() {
    // The handlers hold this manager's address, so it must stay in place as long as the library
    // can send events. The entries have to keep the order in which Events declares them.
    return {
        .received = [this](bool interstitial, const std::string& size) { onReceivedAd(interstitial, size); },
        .failed = [this](const std::string& reason) { onFailedToReceiveAd(reason); },
        .presented = logging("Screen Presented."),
        .dismissed = [this] { onScreenDismissed(); },
        .leftApplication = logging("Leave Application."),
        .videoOpened = logging("Rewarded video opened."),
        .videoClosed = logging("Rewarded video closed."),
        .videoStarted = logging("Rewarded video started."),
        .rewarded =
            [](double amount, const std::string& type) {
                log("Reward amount " + stage::numberText(amount) + " won for type " + type);
            },
    };
}

void AdvertManager::preloadInterstitial() {
    log("Preoading interstitial..");
    // A mark left from an earlier timeout would make onReceivedAd throw the new advert away.
    Engine::AdTimedOut = false;
    Engine::StartAdTimer();
    const std::string fault = library_->loadInterstitial(configuration::interstitialId);
    if (fault.empty()) return log("Waiting for interstitial to preload.");
    // The game is resumed right here, so the timer must not end the same wait a second time.
    Engine::StopAdTimer();
    log("Can't load right now- did you wait for the old interstitial to finish?");
    library_->destroy();
    IMA_HandleAdsError();
}

void AdvertManager::ShowAd() {
    log("ShowAd....");
    if (!isStartingUp()) ShowAdBackGround_IMA_SDK();
    // The cover is already up in play, and it is IMA_ResumeGame that takes it away, whether the
    // advert is closed or fails.
    showPendingInterstitial();
}

void AdvertManager::showPendingInterstitial() {
    if (library_->interstitialReady()) {
        log("Showing preloaded interstitial.");
        // On success the game stays halted until onScreenDismissed. Both other ways fall through
        // to the end, which resumes it.
        if (library_->showInterstitial()) return;
        Main::Log("Anuncio falló");
    } else {
        log("The interstitial is not yet preloaded!");
    }
    library_->destroy();
    IMA_HandleAdsError();
}

void AdvertManager::onAdTimeout() {
    log("Se alcanzo el timeout para recibir anuncios");
    // The mark tells onReceivedAd that this wait has been given up, should the advert still
    // arrive.
    Engine::AdTimedOut = true;
    library_->destroy();
    Engine::StopAdTimer();
    IMA_HandleAdsError();
}

// One that comes too late is not shown: the game has gone on long ago.
void AdvertManager::onReceivedAd(bool interstitial, const std::string& dimensions) {
    Engine::StopAdTimer();
    log(std::string("Received ad:") + (interstitial ? "true" : "false") + ":" + dimensions);
    // The timeout has resumed the game already, so the late advert is only destroyed.
    if (Engine::AdTimedOut) return library_->destroy();
    onAdReady(*this);
}

void AdvertManager::onFailedToReceiveAd(const std::string& reason) {
    log("ERROR receiving ad, reason: '" + reason + "'");
    library_->destroy();
    Engine::StopAdTimer();
    IMA_HandleAdsError();
}

void AdvertManager::onScreenDismissed() {
    log("Screen Dismissed.!!!!");
    // A shown interstitial is used up; the next one needs a new request.
    library_->destroy();
    Engine::IMA_ResumeGame();
}

// Banners and videos

void AdvertManager::destroyAd() {
    log("Destroying ad.");
    library_->destroy();
    log("->ad destroyed");
}

void AdvertManager::showBanner(AdvertLibrary::Banner banner, const std::string& name) {
    log("->display " + name + (banner == AdvertLibrary::Banner::Smart ? "." : "..."));
    library_->showBanner(banner);
    log("Requested show " + name + ".");
}

void AdvertManager::refreshAd() {
    log("Refreshing banner ad.");
    library_->refreshBanner();
}

void AdvertManager::toggleVisibility() {
    // The flip is undone when the library reports a fault: from true it tries false, and goes back
    // to true if that fails. So adVisible_ keeps to what the library accepted.
    adVisible_ = !adVisible_;
    log("Toggle visibility.");
    if (library_->setBannerVisible(adVisible_).empty()) return;
    log("cant change visibility - do you have an ad loaded?");
    adVisible_ = !adVisible_;
}

// Videos use neither the timer nor the resuming of the game; their events are only logged.
void AdvertManager::loadVideo(bool showWhenLoaded) {
    log(showWhenLoaded ? "Loading rewarded video.." : "Preloading rewarded video..");
    if (!library_->loadVideo("your rewarded video ad unit id here", showWhenLoaded).empty())
        return log("Can't load right now- did you wait for the old rewarded video to finish?");
    log(showWhenLoaded ? "Waiting for rewarded video to auto-show"
                       : "Waiting for rewarded video to preload.");
}

void AdvertManager::showPendingRewardedVideo() {
    if (!library_->videoReady()) return log("The rewarded video is not yet preloaded!");
    log("Showing preloaded rewarded video.");
    library_->showVideo();
    log("Waiting for rewarded video display...");
}
