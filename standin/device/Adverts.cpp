// Adverts that only say that they are ones. Those that are asked for at once come one after the other.
#include "engine/scene/Application.h"
#include "game/platform/VelAdWrapper.h"
#include "standin/device/AdvertScreen.h"
#include "standin/device/Device.h"

using VelAd::VelAdWrapper;

namespace standin {
// Listeners are kept by type. The switches of types and slots share one dictionary: a type has its
// own name as the key, and a slot has the type, a slash and its name.
void Device::AddAdverts() {
    When(Adverts, "init", [this](auto& call) {
        _advertListeners[VelAdWrapper::ADTYPE_INTER] = call[3].Listener();
        _advertListeners[VelAdWrapper::ADTYPE_RV] = call[4].Listener();
    });
    When(Adverts, "setAdTypeEnabled", [this](auto& call) { _advertSwitches[call[0].Text()] = call[1].Flag(); });
    On(Adverts, "isAdTypeEnabled", [this](auto& call) { return _advertSwitches.Get(call[0].Text()); });
    On(Adverts, "getAdInfo", "stand-in");
    AddAdvertType("Interstitial", VelAdWrapper::ADTYPE_INTER);
    AddAdvertType("RewardedVideo", VelAdWrapper::ADTYPE_RV);
}

// Builds the method names from the given name: "RewardedVideo" leads to setRewardedVideoEnabled,
// isRewardedVideoEnabled, hasRewardedVideo and showRewardedVideo. The type is the key for listener
// and switches.
void Device::AddAdvertType(const std::string& name, const std::string& type) {
    auto slot = [type](const NativeCall& call) { return type + "/" + call[0].Text(); };
    auto isReady = [=, this](const NativeCall& call) {
        // Both switches count: with the type on and the slot off, the advert is not ready.
        return hasAdverts && Application::hasNetwork && _advertSwitches.Get(type) && _advertSwitches.Get(slot(call));
    };
    When(Adverts, "set" + name + "Enabled", [=, this](auto& call) { _advertSwitches[slot(call)] = call[1].Flag(); });
    On(Adverts, "is" + name + "Enabled", [=, this](auto& call) { return _advertSwitches.Get(slot(call)); });
    On(Adverts, "has" + name, isReady);
    When(Adverts, "show" + name, [=, this](auto& call) {
        const bool isVideo = type == VelAdWrapper::ADTYPE_RV;
        // Whether an interstitial may come is the game's own decision: its place need not be switched on here.
        const bool opens = advertsOpen && (isVideo ? isReady(call) : hasAdverts && Application::hasNetwork);
        // Whether it opens is settled at the time of the call; a switch or network that changes
        // while it waits in the queue does not alter that.
        _adverts.push_back({_advertListeners.Get(type), call[0], call[1], isVideo, opens});
        // Only an advert that finds the queue empty starts it. Later ones wait until the closing
        // of the one before them calls ShowNextAdvert.
        if (_adverts.Count() == 1) ShowNextAdvert();
    });
}

// Drops the adverts that fail from the front, telling their listeners, and shows the first that
// opens. That one stays at the front while it is on screen, which keeps AddAdvertType from
// starting a second.
void Device::ShowNextAdvert() {
    while (!_adverts.empty() && !_adverts[0].opens) {
        Later(_adverts[0].listener, "onAdOpenFailed", {_adverts[0].slot, _adverts[0].customParams});
        _adverts.erase(_adverts.begin());
    }
    if (_adverts.empty()) return;
    // A copy, because the entry is erased before the listener hears of the closing.
    const Advert advert = _adverts[0];
    auto opened = [advert] { advert.listener->Answer("onAdOpened", {advert.slot, advert.customParams}); };
    auto closed = [this, advert](bool isComplete) {
        // The queue is in order before the listener is told: an advert that it asks for in its
        // answer starts at once when none waits, and otherwise goes to the end.
        _adverts.erase(_adverts.begin());
        ShowNextAdvert();
        // An interstitial brings no reward, nor does a video that was skipped or closed while
        // watchesToTheEnd is off.
        const bool isRewarded = advert.isVideo && isComplete && watchesToTheEnd;
        advert.listener->Answer("onAdClosed", {advert.slot, advert.customParams, isRewarded});
    };
    AdvertScreen::Show(advertSeconds, loose(opened), loose(closed));
}
}  // namespace standin
