#include "game/ads/RvTypeBase.h"

#include "game/ads/VAd3.h"
#include "game/ads/VAdLogic.h"
#include "game/ads/VAdsVideoData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimerManager.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"

void ActiveRvInfo::NewRvInfo(VRvType rvType, VRvExtra ofAsker) {
    auto kind = VAdLogic::GetRvType(rvType);
    stage = kind ? Stage::Asked : Stage::Ended;
    if (!kind) return;
    type = rvType;
    showTime = StableTime::Now();
    extra = std::move(ofAsker);
    rewarded = false;
    Log::Info("idfaLogic ad NewRvInfo {0}", kind->ToString());
}

void ActiveRvInfo::ResetRvInfo() {
    stage = Stage::Ended;
    Log::Info("idfaLogic ad ResetRvInfo {0}", VAdLogic::GetRvType(type)->ToString());
}

std::string ActiveRvInfo::ToString() const {
    return Format("type = {0}, stage = {1}, rewarded = {2}", NameOf(type), NameOf(stage), rewarded);
}

std::string RvTypeBase::ToString() const {
    return Format("rvType:{0} maxCount:{1} curCount:{2} RemainingCount:{3} date:{4} curDate:{5}", NameOf(rvType()),
                  GetMaxCount(), GetCurrentCount(), GetRemainingCount(), _date, currentDate());
}

// ---- the offer ----
int RvTypeBase::GetRewardParam(int index) const { return entry() ? entry()->GetRewardParamByIndex(index) : 0; }

int RvTypeBase::GetRewardNumber() const { return _rule.rewardCell < 0 ? 0 : GetRewardParam(_rule.rewardCell); }

std::string RvTypeBase::GetUiIcon() const {
    if (!entry() || _rule.iconCell < 0) return {};
    const std::string path = entry()->GetUiIconByIndex(_rule.iconCell);
    return path.empty() ? path : VResourceManagerEx::LoadImageOrRaw(path);
}

std::string RvTypeBase::GetButtonStr() const { return entry() ? GameUtils::Localization(entry()->UiButtonString) : ""; }

// ---- who may watch ----
bool RvTypeBase::IsUnlockLevelMatched() const {
    return entry() && VUserData::Current()->GetLevel() >= entry()->UnlockLevel;
}

bool RvTypeBase::IsUnlockDayMatched() const {
    return entry() && VUserData::Current()->AdsVideoData->IsUnlockDayMatch(entry()->Id);
}

bool RvTypeBase::CanUserWatch() const {
    auto user = VUserData::Current();
    const bool hasUserPaid = user->iapData->IsPaidUserForRv() || user->subscriptionData->IsAdFree();
    return !hasUserPaid || (entry() && entry()->PayPlayerOpen == 1);
}

bool RvTypeBase::IsRvEnabled() const {
    return IsUnlockLevelMatched() && IsUnlockDayMatched() && CanIncreaseCount() && CanUserWatch();
}

bool RvTypeBase::IsAvailable() const {
    const bool isPlaced = VelSDK::Ad::VAd3::IsRvPlacementEnabled(Slot());
    const bool isReady = VelSDK::Ad::VAd3::IsRVReady(Slot());
    Log::Info("RVIsAvailable slot:{0} IsRvPlacementEnabled:{1} IsRVReady:{2}", Slot(), isPlaced, isReady);
    return IsRvEnabled() && isPlaced && isReady;
}

// ---- how often ----
std::string RvTypeBase::currentDate() { return LocalDate::Of(StableTime::Now()).Text("yyyy-MM-dd"); }

void RvTypeBase::Load() {
    _date = Preferences.GetString(Key(FORMAT_DATE));
    _count = Preferences.GetInt(Key(FORMAT_COUNT));
    _addition = Preferences.GetInt(Key(FORMAT_ADDITION));
}

void RvTypeBase::Save() const {
    Preferences.SetString(Key(FORMAT_DATE), _date);
    Preferences.SetInt(Key(FORMAT_COUNT), _count);
    Preferences.SetInt(Key(FORMAT_ADDITION), _addition);
    Preferences.Save();  // the reward is saved at once too: killing the app must not give the view back
}

void RvTypeBase::IncreaseCount() {
    if (!IsToday()) {
        _date = currentDate();
        _count = _addition = 0;
    }
    ++_count;
    Save();
    Send<GameEvents::VGA_TryInformRvAvailability>();
}

void RvTypeBase::IncraseAdditionCount() {
    ++_addition;
    Save();
}

int RvTypeBase::GetCurrentCount() const { return entry() && IsToday() ? _count : 0; }

int RvTypeBase::GetMaxCount() const {
    auto row = entry();
    if (!row) return -1;
    auto user = VUserData::Current();
    if (!user || !user->iapData->IsPaidUserForRv()) return row->MaxTimes;
    if (user->iapData->OnlyPaidSpeicalForRv()) return row->MaxTimesPaidSpecial;
    const auto petty = static_cast<float>(VGameRuntime::GameConfig()->PettyPaid);
    return user->iapData->GetTotalPaidExceptSpecialPaidForRv() < petty ? row->MaxTimesPaidLess : row->MaxTimesPaidMore;
}

// Additions count until the next view of another day, which begins anew without them.
int RvTypeBase::LeftOf(int maximum) const { return maximum + _addition - (IsToday() ? _count : 0); }

int RvTypeBase::GetRemainingCount() const {
    const int maximum = GetMaxCount();
    return maximum == 0 ? std::numeric_limits<int>::max() : LeftOf(maximum);
}

bool RvTypeBase::CanIncreaseCount() const {
    const int maximum = GetMaxCount();
    if (maximum == 0) return true;
    return IsToday() ? LeftOf(maximum) > 0 : maximum > 0;
}

// ---- the steps of a show ----
void RvTypeBase::After(double realSeconds, Callback<> step) {
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(realSeconds, loose([step] {
        step();
        return true;
    }));
}

void RvTypeBase::HandlePreShowRv(const VRvExtra& extra) { Send(GameEvents::VGA_ShowRv::Create(rvType(), extra)); }

void RvTypeBase::HandlePreReward(ActiveRvInfo& video) {
    VAdLogic::DebugLog("Ad >> HandlePreReward: " + video.ToString());
    IncreaseCount();
    video.ResetRvInfo();
    // With copies: another video may have been asked for by then.
    Callback<> pay = loose([reward = _rule.reward, extra = std::exchange(video.extra, {}), number = GetRewardNumber()] {
        reward(extra, number);
    });
    if (_rule.delay > 0) return After(_rule.delay, pay);
    pay();
}

void RvTypeBase::OnShowFailed(ActiveRvInfo& video) const {
    const VRvExtra extra = std::exchange(video.extra, {});
    video.ResetRvInfo();  // first: the asker may want the next one
    if (_rule.informsOnFailure) Send<GameEvents::VGA_TryInformRvAvailability>();
    if (_rule.failure) _rule.failure(extra);
}
