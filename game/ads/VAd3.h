// The game's side of the advert SDK: it passes requests on, and makes events of the answers.
#pragma once
#include "game/ads/VAdInterClosedEvent.h"
#include "game/runtime/Singleton.h"
#include "game/runtime/VBehaviourBase.h"

namespace VelSDK::Ad {
EVENT(VAdInterShowEvent) {  // an interstitial or a video has opened, or could not
    bool IsSuccess{};
    std::string Slot, CustomParams;
    CREATE(IsSuccess, Slot, CustomParams);
};
EVENT(VRewardAdClosed) {
    bool HasReward{};
    std::string Slot, CustomParams;
    CREATE(HasReward, Slot, CustomParams);
};
EVENT(VBannerAdHeightChanged) {  // nobody sends it: the game shows no banners
    int heightInPixels{};
    CREATE(heightInPixels);
};

class VAd3 : public Singleton<VAd3, VBehaviourBase> {
public:
    using BiInfo = Dict<std::string, std::string>;

    bool Init(bool isProduction);  // false the second time; VelAdWrapper::Init has told the SDK of production
    static bool IsInitialized() { return initialized; }
    const std::string& UserId() const { return _userId; }
    void SetUserId(std::string userId);

    static void ShowInterAd(const std::string& slot, const BiInfo& biInfo = {});
    static bool IsInterPlacementEnabled(const std::string& slot);
    static void SetInterPlacementEnabled(const std::string& slot, bool enabled);

    static void ShowRVAd(const std::string& slot, const BiInfo& biInfo = {});
    static bool IsRvPlacementEnabled(const std::string& slot);
    static void SetRvPlacementEnabled(const std::string& slot, bool enabled);
    static bool IsRVReady(const std::string& slot);

    static std::string DumpDebugAdInfo();
    static void ExecuteOnMainThread(Callback<> action) { World::Post(std::move(action)); }  // from any thread

private:
    static inline bool initialized = false;
    std::string _userId;
};
}  // namespace VelSDK::Ad
