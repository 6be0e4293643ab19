#include "game/ads/VAdLogic.h"

#include "engine/host/Input.h"
#include "game/ads/AdvertPatience.h"
#include "game/ads/VAdIdfaHelp.h"
#include "game/ads/VAdsVideoData.h"
#include "game/platform/native/NativeLayer.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/tables/VGameTableTools.h"

LOGIC(VAdLogic, 290);

using VelSDK::Ad::VAd3;

static void loadViewCounts() {
    for (const auto& kind : VAdLogic::RvTypes()) kind->Load();
}

void VAdLogic::Wake() {
    _videos = object->Add<RewardedVideos>();
    _interstitials = object->Add<Interstitials>();
    loadViewCounts();
    Listen<GameEvents::AnotherPlayer>([](auto&) { loadViewCounts(); });
    Listen(Application::paused, [this](bool paused) { OnPause(paused); });
    OpenFromLevel(VUserData::Current()->GetLevel());
}

void VAdLogic::Frame() {
    _leftTimeToCheckNetworkReachability -= Clock::delta;
    if (_leftTimeToCheckNetworkReachability < 0) {
        _leftTimeToCheckNetworkReachability = CHECK_NETWORK_REACHABILITY_INTERVAL;
        CheckNetworkReachability();
    }
    if (std::ranges::any_of(Input::touches, [](auto& touch) { return touch.phase == TouchPhase::Began; }))
        NoteThatNoAdvertIsSeen();
}

// Below an advert the game is paused, or hears no touch. So whoever returns or touches it has none in front of him.
void VAdLogic::NoteThatNoAdvertIsSeen() {
    _videos->NoteThatNoAdvertIsSeen();
    _interstitials->NoteThatNoAdvertIsSeen();
}

void VAdLogic::CheckNetworkReachability() {
    if (_networkReachable == Application::hasNetwork) return;
    _networkReachable = Application::hasNetwork;
    Send(GameEvents::VGA_NetworkReachabilityChanged::Create(_networkReachable));
}

// ---- leaving the game ----
void VAdLogic::On(VelSDK::Ad::VAdInterShowEvent& e) {
    if (e.IsSuccess) SetLeavingApplicationReason(PAUSE_FOR_AD);
}

void VAdLogic::ClearLeavingApplicationReason(LEAVING_APPLICATION_REASON reason) {
    if (ms_PauseReason == reason) ms_PauseReason = PAUSE_FOR_UNKNOWN;
}

void VAdLogic::OnPause(bool paused) {
    Log::Info("VAdLogic paused: {0}", paused);
    if (paused) {
        _lastPauseTime = StableTime::Now();
        return;
    }
    NoteThatNoAdvertIsSeen();
    constexpr double aLittleLater = 0.1;
    Delay(AdvertPatience::SecondsToTell + aLittleLater, [this] { NoteThatNoAdvertIsSeen(); });
    if (std::exchange(ms_PauseReason, PAUSE_FOR_UNKNOWN) == PAUSE_FOR_UNKNOWN)
        _interstitials->ShowReturnGameInterstitial(StableTime::Now() - _lastPauseTime);
}

// ---- the SDK ----
void VAdLogic::On(GameEvents::LoginFinished&) {
    TryUpdateLoginDayCount();
    auto user = VUserData::Current();
    VAd3::Instance()->SetUserId(user->GetUserId());
    Log::Info("Login Finished, sync VAd.UserId with userdata getUserId: " + user->GetUserId());
    OpenFromLevel(user->GetLevel());
}

void VAdLogic::On(GameEvents::EraseStartGame&) { VAdIdfaHelp::ReportPermission(); }

void VAdLogic::OpenFromLevel(int level) {
    if (level < VGameTableTools::MinAdLevel()) return;
    InitializeAd();
    RewardedVideos::UpdateRvPlacementState();
}

static bool isX86Device() {
    try {
        return Lower(NativeClass{"android.os.Build"}.Call("DEVICE").Text()) == "x86";
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return false;
    }
}

void VAdLogic::InitializeAd() {
    if (std::exchange(isInitialized, true)) return;
    if (isX86Device())
        return Log::Info("VAdLogic.InitializeAd, Running on x86 android device, skip the ad initialization");
    Log::Info("VAdLogic.InitializeAd");
    VAd3::Instance()->Init(true);
    constexpr const char* placement = "return_game_login";  // is only enabled: the login's advert asks for its own slot
    if (IsInterstitialEnabled(INTERSTITIAL_SLOT_LOGIN)) VAd3::SetInterPlacementEnabled(placement, true);
}

void VAdLogic::TryUpdateLoginDayCount() {
    auto user = VUserData::Current();
    const int today = VTimeUtils::TimeToDateInt(LocalDate::Now());
    if (user->LastLoginDate != today) {  // the phone's date may have been ahead
        user->LastLoginDate = today;
        user->LoginDayCount += 1;
    }
    Log::Info("<AdsVideo> LoginDay: {0}, LoginTime: {1}", *user->LoginDayCount, user->UserLifetime());

    const bool isPaid =
        user->iapData->IsPaidUserForRv() || user->subscriptionData->IsAdFree() || user->subscriptionData->HasPaidSub();
    for (const auto& kind : RvTypes()) {
        auto row = kind->entry();
        if (!row || kind->IsUnlockDayMatched()) continue;
        const int seconds = isPaid ? row->UnlockTimePaid : row->UnlockTimeUnpaid;
        const int days = isPaid ? row->UnlockDayPaid : row->UnlockDayUnpaid;
        if (user->UserLifetime() >= seconds && user->LoginDayCount >= days) user->AdsVideoData->AddDayUnlockRv(row->Id);
    }
}

// ---- for testers ----
void VAdLogic::DumpAdInfoToDebugView() {
    const std::string text = Format(
        "\n===- Ads Information -===\n{0}\nisDisabledNonTemplateRenderIds: {1} Need Restart to Take Effect.\n"
        "===- The End -===\n",
        VAd3::DumpDebugAdInfo(), GetIsDisabledNonTemplateRenderIds());
    Log::Info(text);
    Send(GameEvents::DebugSetValue::Create("the ads info as below", text));
}

void VAdLogic::On(GameEvents::VGA_SwitchDisableNonTemplateRenderIds&) {
    Preferences.SetInt(KEY_DISABLE_NONTEMPLATE_RENDERED_IDS, GetIsDisabledNonTemplateRenderIds() == 1 ? 0 : 1);
    DumpAdInfoToDebugView();
}
