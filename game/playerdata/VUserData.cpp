#include "game/playerdata/VUserData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/account/certification/VCertificationData.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/bakecake/VBakeCakeEventData.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/juice/VJuiceActiveData.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassDoublePointData.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/review/VReviewData.h"
#include "game/activities/signin/VLoginCycleRewardData.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/snackbar/VSnackBarEventData.h"
#include "game/activities/streak/VConstantWinPalaceData.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VUserLuckyWheelData.h"
#include "game/activities/wheels/VWheelData.h"
#include "game/ads/VAdsVideoData.h"
#include "game/brand/contest/VBrandTourData.h"
#include "game/brand/members/VBrandData.h"
#include "game/brand/treasure/VBrandTreasureData.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VMath3BgData.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/firstwin/VFirstWinData.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VActiveDaysData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserTypeData.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/shop/festivalsale/VSalePackageData.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/social/friends/VUserFriendData.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/mail/VUserMailData.h"
#include "game/social/sharing/VShareData.h"
#include "game/story/VStoryMailData.h"
#include "game/story/VStoryTriggerEventData.h"
#include "game/tournament/VEliteTourData.h"
#include "game/tournament/VTournamentData.h"

template <class T> SubRecord<T> NewSubRecord(Ref<VUserData> userData) {
    static_assert(requires { sizeof(T); }, "VUserData.cpp includes the header of each record");
    if constexpr (std::is_constructible_v<T, Ref<VUserData>>)
        return SubRecord<T>(new T(userData));
    else
        return SubRecord<T>(new T);
}

VUserData::VUserData() {
    BeginOn(LocalDate::Now());
    InitUserData();
}

VUserData::~VUserData() = default;

// Direct, since a new player's record is no changed one.
void VUserData::InitUserData() {
    auto config = VTableManager::GetGameConfigByID(1);
    _coins = config->InitCoin;
    _gems = config->InitGem;
    abTestGroup.Untracked() = Preferences.GetInt(AB_TEST_PREF_KEY);
}

void VUserData::BeginOn(LocalDate day) {
    _localRecordDataCreateTime = VTimeUtils::TimeToDateInt(day);
    _localFirstLoginTime = PhoneTime::Of(day);
}

Own<VUserData> VUserData::CloneNewPlayerData() const {
    auto fresh = Own<VUserData>::Make();
    *fresh->versionMap = *versionMap;
    fresh->_userId = _userId;
    fresh->MinSupportVersion = MinSupportVersion;
    fresh->MaxPlayerLoginVersion = MaxPlayerLoginVersion;
    fresh->serverAbTestGroupUsed = serverAbTestGroupUsed;
    fresh->abTestGroup = abTestGroup;
    fresh->account = account;
    return fresh;
}

void VUserData::DoNotifyDataChange() {
    _shouldNotifyDataChange = false;
    DataChangedEvent();
}

// ---- the save ----

VUserData::OnlyLook::OnlyLook() {
    for (size_t i = 0; auto* key : {AB_TEST_PREF_KEY, LEVEL_PREF_KEY})
        before_[i++] = {key, Preferences.Has(key) ? std::optional(Preferences.GetInt(key)) : std::nullopt};
}

VUserData::OnlyLook::~OnlyLook() {
    for (auto& [key, value] : before_) value ? Preferences.SetInt(key, *value) : Preferences.Delete(key);
    Preferences.Save();
}

void VUserData::Load(const Json& json) {
    {
        OnlyLook look;
        VUserData().FromJson(json);  // what cannot be read fails here, and not in the middle of this record
    }
    FromJson(json);
    Preferences.SetInt(LEVEL_PREF_KEY, _level);
    Preferences.Save();
    LoadedEvent();
}

// Reading changes nothing that would have to be saved, whatever the records inside do.
class VUserData::Reading {
public:
    explicit Reading(VUserData& user) : user_(user) { user_._isInLoading = true; }
    ~Reading() {
        user_._isInLoading = false;
        if (live_) live_->_shouldNotifyDataChange = changed_;
    }

private:
    VUserData& user_;
    Ref<VUserData> live_ = Current();
    bool changed_ = live_ && live_->_shouldNotifyDataChange;
};

void VUserData::FromJson(const Json& json) {
    if (!json.is_object()) throw Error("a save is a JSON object");
    Reading reading(*this);
    SaveRecord::FromJson(json);
    for (auto& [id, wheel] : _sharedWheelDatas) wheel._userData = this;
    if (!json.contains("_dataCreateVersion")) _dataCreateVersion = 0;

    _featureRecords.FromJson(json);

    Json unknown = Json::object();
    for (auto& [key, value] : json.items())
        if (!HasKey(key) && !FeatureRecords::HasKey(key)) Append(unknown, key, value);
    jsonObject = unknown;
    Preferences.SetInt(AB_TEST_PREF_KEY, abTestGroup);
}

void VUserData::ToJson(JsonWriter& to) const {
    for (auto& [key, value] : jsonObject->items()) {
        to.Key(key);
        to.Plain(PrintJson(value));
    }
    SaveRecord::ToJson(to);

    // The last key tells a whole save from one that was cut off, so what features keep is put in before it. Writing
    // that key once more tells how long it is.
    const size_t end = to.Size();
    engine::writeKey(to, "_completeEnd", _completeEnd);
    const size_t lengthOfLast = to.Size() - end;
    to.CutBack(end - lengthOfLast);
    _featureRecords.ToJson(to);
    engine::writeKey(to, "_completeEnd", _completeEnd);
}

bool VUserData::IsCompleteJson(const Json& json) {
    return json.is_object() && (IntOf(json, "_completeBegin") != 1 || IntOf(json, "_completeEnd") == 1);
}

// ---- balances ----

void VUserData::modify(int64_t& balance, int64_t change, bool notify, const Change& event) {
    balance = std::max<int64_t>(0, LimitedSum(balance, change));
    if (notify) event(change);
    NotifyDataChange();
}

void VUserData::merge(int64_t& delay, int64_t& balance, bool notify, const Change& event) {
    if (delay != 0) modify(balance, std::exchange(delay, 0), notify, event);
}

void VUserData::SetCoins(int64_t value) {
    CoinChangedEvent(value - std::exchange(_coins, value));
    NotifyDataChange();
}

int VUserData::GetFestivalCurrencys(int itemId) const {
    auto item = VTableManager::GetItemByID(itemId);
    return item ? GetFestivalCurrencys(item->TypeParam) : 0;
}

void VUserData::ModifyFestivalCurrencys(const std::string& currency, int change) {
    int& balance = _festivalCurrencys[currency];
    balance = std::max(0, LimitedSum(balance, change));
    if (change > 0) festivalData->RecordCurrencyAddNum(currency, change);
    FestivalCurrencyChangeEvent();
    NotifyDataChange();
}
