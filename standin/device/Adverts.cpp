// Adverts that are over as soon as they have opened.
#include "game/platform/VelAdWrapper.h"
#include "standin/device/Device.h"

using VelAd::VelAdWrapper;

namespace standin {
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

void Device::AddAdvertType(const std::string& name, const std::string& type) {
    auto slot = [type](const NativeCall& call) { return type + "/" + call[0].Text(); };
    auto isReady = [=, this](const NativeCall& call) {
        return hasAdverts && _advertSwitches.Get(type) && _advertSwitches.Get(slot(call));
    };
    When(Adverts, "set" + name + "Enabled", [=, this](auto& call) { _advertSwitches[slot(call)] = call[1].Flag(); });
    On(Adverts, "is" + name + "Enabled", [=, this](auto& call) { return _advertSwitches.Get(slot(call)); });
    On(Adverts, "has" + name, isReady);
    When(Adverts, "show" + name, [=, this](auto& call) {
        auto listener = _advertListeners.Get(type);
        if (!isReady(call)) return Later(listener, "onAdOpenFailed", {call[0], call[1]});
        bool isRewarded = watchesToTheEnd && type == VelAdWrapper::ADTYPE_RV;
        Later(listener, "onAdOpened", {call[0], call[1]});
        Later(listener, "onAdClosed", {call[0], call[1], isRewarded});
    });
}
}  // namespace standin
