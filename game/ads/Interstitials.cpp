#include "game/ads/Interstitials.h"

#include "game/account/social/VSocialManagerSMS.h"
#include "game/ads/AdvertPatience.h"
#include "game/ads/VAdLogic.h"
#include "game/level/VEraseManager.h"
#include "game/platform/analytics/VTrackingArgs.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/story/VStoryLogic.h"

using VelSDK::Ad::VAd3;

// Moments are stored in ticks of 100 ns since the year 1 in UTC, with a top bit that marks them as local times.
static constexpr int64_t TICKS_A_MILLISECOND = 10'000, LOCAL_TIME_BIT = std::numeric_limits<int64_t>::min();

// One is misspelt, and stays so: players' phones have it in this form.
static constexpr const char* KEY_SWITCH_ROOM_CD_START_TIME = "val.switch.room.cd.time";
static constexpr const char* KEY_REMOVE_AD_DIALOG_SHOW_TIME = "val.remove.ad.dialg.show.time";

static void storeNowAsTicks(const char* key) {
    const int64_t ticks = (StableTime::Now().Utc().Milliseconds() - DateTime().Milliseconds()) * TICKS_A_MILLISECOND;
    Preferences.SetString(key, std::to_string(ticks | LOCAL_TIME_BIT));
}

static std::optional<StableTime> momentStoredAsTicks(const char* key) {
    int64_t stored = 0;
    if (!TryParse(Preferences.GetString(key), stored)) return {};
    const int64_t milliseconds = (stored & ~LOCAL_TIME_BIT) / TICKS_A_MILLISECOND;
    return StableTime(DateTime::FromMilliseconds(DateTime().Milliseconds() + milliseconds).Unix());
}

void Interstitials::UpdateRemoveAdDialogShowTime() { storeNowAsTicks(KEY_REMOVE_AD_DIALOG_SHOW_TIME); }

bool Interstitials::IsInSwitchRoomCdTime() {
    const std::optional<StableTime> start = momentStoredAsTicks(KEY_SWITCH_ROOM_CD_START_TIME);
    const int coolDown = VGameRuntime::GameConfig()->InterstitialAdsChangeRoomCd;
    return start && Clocks::LeftOf(coolDown, *start + coolDown - StableTime::Now()) > 0;
}

bool Interstitials::IsInterstitialEnabled(const std::string& slot) {
    auto refuse = [](const std::string& why) {
        Log::Info("[VAdLogic.IsInterstitialEnabled]: " + why);
        return false;
    };
    auto user = VUserData::Current();
    auto config = VGameRuntime::GameConfig();
    auto stories = VGameRuntime::GetLogic<VStoryLogic>();
    if (stories && stories->HasStoryRunning()) return refuse("a story is running, so we block the interstitial.");
    if (config->PurchaseRemoveAds == 1 && (user->iapData->IsPaidUser() || user->subscriptionData->IsAdFree()))
        return refuse("the user has paid in the game and the purchase-remove-ads mode is on.");
    if (config->ShowAdLevel < 0)
        return refuse(Format("the interstitial is disabled. showAdLevel: {0}", config->ShowAdLevel));
    if (user->GetLevel() < config->ShowAdLevel)
        return refuse(Format("the interstitial is disabled. showAdLevel: {0}, level: {1}", config->ShowAdLevel,
                             user->GetLevel()));
    return slot != VAdLogic::INTERSTITIAL_SLOT_SWITCH_ROOM || !IsInSwitchRoomCdTime();
}

void Interstitials::UpdateInterPlacementState(const std::string& interType) {
    if (IsInterstitialEnabled(interType) && !VAd3::IsInterPlacementEnabled(interType))
        VAd3::SetInterPlacementEnabled(interType, true);
}

// The slots of the weekly challenge end alike.
static bool isAfterLevel(const std::string& slot) {
    return slot.ends_with(VAdLogic::INTERSTITIAL_SLOT_LEVEL_FAILED) ||
           slot.ends_with(VAdLogic::INTERSTITIAL_SLOT_LEVEL_COMPLETE);
}

// The pause is as long as an absence must be to end in an advert.
bool Interstitials::IsPauseAfterLevels() const {
    const int pause = VGameRuntime::GameConfig()->InterstitialAdsBackstageCd;
    return _lastAfterALevel && Clock::realTime - *_lastAfterALevel < pause;
}

Interstitials::SHOW_AD_RESULT Interstitials::ShowInterstitial(const std::string& slot) try {
    constexpr int LEAST_SECONDS_BETWEEN = 2;
    const PhoneTime now = PhoneTime::Now();
    if (now - _lastTimeCallShowAd < LEAST_SECONDS_BETWEEN) return SAR_TOO_SOON;
    _lastTimeCallShowAd = now;
    if (!VAd3::IsInitialized() || !IsInterstitialEnabled(slot)) {
        Log::Info("[VAdLogic.ShowInterstitial]: interstitial is not enabled");
        return SAR_CONDITIONNOTMATCH;
    }
    if (isAfterLevel(slot)) {
        const bool isSpared = std::exchange(_sparesNextLevel, false);  // no two levels in a row end in an advert
        if (isSpared || IsPauseAfterLevels()) return SAR_CONDITIONNOTMATCH;
        _lastAfterALevel = Clock::realTime;
        _sparesNextLevel = true;
    }
    VAd3::ShowInterAd(slot, VTrackingArgs::GetBasicAdBiInfo());
    Log::Info("[VAdLogic:ShowInterstitial]: showing interstitial succeeds.");
    if (slot == VAdLogic::INTERSTITIAL_SLOT_SWITCH_ROOM) _needSetSwitchRoomCdStartTime = true;
    _interstitialMusicController.start();
    return SAR_OK;
} catch (const std::exception& error) {
    Log::Error(error.what());
    return SAR_INTERNALERROR;
}

void Interstitials::On(GameEvents::VGA_ShowInterstitial& e) {
    if (ShowInterstitial(e.adSlot) != SAR_OK) return e.onFinish();  // at once, even below an earlier advert
    _interstitials.push_back({e.adSlot, e.onFinish});
    _opening.Stop();
    _opening = Delay(AdvertPatience::SecondsToOpen, [this, slot = e.adSlot] {
        if (!IsOnScreen()) OnOpenFailed(slot);
    });
}

bool Interstitials::IsOnScreen() const { return std::ranges::any_of(_interstitials, &UnderWay::isOpen); }

void Interstitials::On(VelSDK::Ad::VAdInterShowEvent& e) {
    const std::string slot = e.Slot;
    _noneSeenSince.reset();
    if (!e.IsSuccess) return OnOpenFailed(slot);
    for (UnderWay& advert : _interstitials) advert.isOpen |= advert.slot == slot;
}

void Interstitials::NoteThatNoAdvertIsSeen() {
    if (!IsOnScreen()) return;
    if (!_noneSeenSince) _noneSeenSince = Clock::time;
    if (Clock::time - *_noneSeenSince >= AdvertPatience::SecondsToTell)
        Send(VelSDK::Ad::VAdInterClosedEvent::Create("", ""));
}

void Interstitials::On(VelSDK::Ad::VAdInterClosedEvent&) {
    _noneSeenSince.reset();
    if (std::exchange(_needSetSwitchRoomCdStartTime, false)) storeNowAsTicks(KEY_SWITCH_ROOM_CD_START_TIME);
    _interstitialMusicController.end();
    // Last, and taken out first: one of them may ask for the next advert.
    for (const UnderWay& advert : std::exchange(_interstitials, {})) advert.onFinish();
}

void Interstitials::OnOpenFailed(const std::string& slot) {
    if (std::ranges::find(_interstitials, slot, &UnderWay::slot) == _interstitials.end()) return;
    _needSetSwitchRoomCdStartTime = false;
    if (isAfterLevel(slot)) {
        _lastAfterALevel.reset();
        _sparesNextLevel = false;
    }
    Send(VelSDK::Ad::VAdInterClosedEvent::Create("", ""));  // other features wait for it too
}

// ---- interstitials that no feature asks for ----
// The login's advert waits for the windows that the login brings. Whoever has closed one of those is spared it.
void Interstitials::On(GameEvents::FirstEnterMain&) {
    Repeat(0.15, [] {
        if (VMatch3::VEraseManager::IsInM3() || VPopDialogLogic::HasOpenedEnough()) return true;
        if (VPopDialogLogic::ShowingPopDialog()) return false;
        Send(GameEvents::VGA_ShowInterstitial::Create(VAdLogic::INTERSTITIAL_SLOT_LOGIN, {}));
        return true;
    });
}

void Interstitials::ShowReturnGameInterstitial(double secondsAway) const {
    const int least = VGameRuntime::GameConfig()->InterstitialAdsBackstageCd;
    if (secondsAway < least)
        return Log::Info(
            "[VAdLogic.ShowReturnGameInterstitial]: interstitial is disabled. configured ad interval: ({0}), real ad "
            "interval: ({1})",
            least, secondsAway);
    if (VSocialManagerSMS::Instance()->Binding())
        return Log::Info(
            "[VAdLogic.ShowReturnGameInterstitial]: the player is binding the social, so the interstitial will not be "
            "shown.");
    Send(GameEvents::VGA_ShowInterstitial::Create(VAdLogic::INTERSTITIAL_SLOT_RETURN_GAME, {}));
}
