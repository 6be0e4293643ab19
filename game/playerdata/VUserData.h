// The player: all that is saved of one. Who changes something in it ends with NotifyDataChange; once a frame the
// player-data logic then writes the file, and later the copy in the cloud.
#pragma once
#include "game/playerdata/FeatureRecords.h"
#include "game/playerdata/PlayerTypes.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameConfig.h"
#include "game/shell/VDecoratorType.h"
#include "game/story/StoryTypes.h"
#include "game/tables/defs/VTableStoryContent.h"

class VFurnitureGroupData;
class VHouseData;
class VRoomData;
class VWheelData;
namespace GameEvents::model {
class VSalePackageData;
}
namespace VMatch3 {
class VM3UserData;
}
namespace game::model {
class VPackageGroupData;
}

// The account that the player signed in with; the login fills it.
struct Account {
    std::string projectId, uid;
    List<std::string> devices;
    std::string facebookId, firebaseId, wxOpenId, wxSessionKey, wxUnionId;
};

class VUserData : public SaveRecord<VUserData, Object> {
public:
    using ItemType = VItemType;
    MEMBER_ENUM(LoginState, LOGOUT, LOGIN, LOCAL_LOGIN)
    // Preferences: the start needs them before the save is read.
    static constexpr const char* AB_TEST_PREF_KEY = "ABTestPrefKey";
    static constexpr const char* LEVEL_PREF_KEY = "LevelPrefKey";
    static constexpr const char* MOVIE_PLAYED_KEY = "MoviewPlayedKey";

    VUserData();  // a new player; needs the tables
    ~VUserData() override;
    static Ref<VUserData> Current() { return _current; }  // the one who plays; none before start-up has made it
    void BecomeCurrent() { _current = this; }

    void InitUserData();          // the balances and the test group that a new player starts with
    void Load(const Json& json);  // raises an error, and keeps what it has, when the save cannot be read
    void FromJson(const Json& json);
    void ToJson(JsonWriter& to) const;
    static bool IsCompleteJson(const Json& json);  // false for a save that was cut off
    Own<VUserData> CloneNewPlayerData() const;     // the same account, from the start
    bool IsInLoading() const { return _isInLoading; }

    template <class T> Ptr<T> Get() const { return _featureRecords.Get<T>(); }  // a record that has no name below

    void NotifyDataChange() { _shouldNotifyDataChange = true; }
    bool ShouldNotifyDataChange() const { return _shouldNotifyDataChange; }
    void DoNotifyDataChange();

    // Reading a save stores its test group and level for the next start. A record that is only looked at is read in the
    // scope of one of these.
    class OnlyLook {
    public:
        OnlyLook();
        ~OnlyLook();

    private:
        std::pair<const char*, std::optional<int>> before_[2];
    };

    // ---- who it is ----
    const std::string& GetUserId() const { return _userId; }
    void SetUserId(std::string id) { _userId = std::move(id); }  // goes into the file with the next change
    static std::string GetClientId();                            // the device's
    const std::string& GetUserName() const { return _userName; }
    void SetUserName(const std::string& name);
    void UserChangedName(const std::string& name);  // counts as the player's own choice
    std::string GetAvatarUrl() const { return _userAvatarUrl.value_or(""); }
    void SetAvatarUrl(const std::string& url);  // goes into the file with the next change
    std::string FacebookId() const { return _facebookId.value_or(""); }
    void SetFacebookId(const std::string& id);  // an empty one changes nothing
    int PlayerHeadIconId();                     // chosen now when the player has not
    void SetPlayerHeadIconId(int id);
    int PlayerHeadFrameId() const { return _playerHeadFrameId; }
    void SetPlayerHeadFrameId(int id);
    bool isMemberShip() const;
    int serverAbTestGroup() const { return _serverAbTestGroup; }
    float UserLocalLifeTimeDays() const;      // since the record was made
    int UserLifetime() const;                 // in seconds
    float GetSinglePurchaseMaxMoney() const;  // the dearest thing ever bought, in yuan
    float GetSinglePurchaseMaxMoneyByActiveDays(const List<int>& days) const;

    // ---- since when ----
    void BeginOn(LocalDate day);                                                  // a new record is of now
    int LocalRecordDataCreateTime() const { return _localRecordDataCreateTime; }  // BeginOn's day, as yyyymmdd
    PhoneTime LocalFirstLoginTime() const { return _localFirstLoginTime; }
    int dataCreateVersion() const { return _dataCreateVersion; }  // of the game; 0: an early one that kept none
    ServerTime lastOnlineTime() const { return _lastOnlineTime; }
    void SetLastOnlineTime(ServerTime time) { _lastOnlineTime = time; }  // goes into the file with the next change

    // ---- comparing it with its copies; what is noted for that goes into the file with the next change ----
    int64_t processId() const { return _progressId; }
    int64_t syncId() const { return _syncId; }
    void AssignProgressID() { ++_progressId; }
    void AssignSyncID() { _syncId = _progressId; }
    void IncreaseRecordVersion();
    void SetRencentLocalStableTime(StableTime time) { _rencentLocalStableTime = time; }
    StableTime GetRecentLocalStableTime() const { return _rencentLocalStableTime; }

    // ---- balances, never below 0; Delay is granted but not shown yet ----
    int64_t GetCoins() const { return _coins; }
    int64_t GetGems() const { return _gems; }
    int64_t GetPetCoins() const { return _petCoins; }
    int64_t GetTickets() const { return _tickets; }
    int64_t GetCoinsDelay() const { return _coinsDelay; }
    int64_t GetGemsDelay() const { return _gemsDelay; }
    int64_t GetPetCoinsDelay() const { return _petCoinsDelay; }
    int64_t GetTicketsDelay() const { return _ticketsDelay; }
    void SetCoins(int64_t value);
    void ModifyCoins(int64_t change, bool notify) { modify(_coins, change, notify, CoinChangedEvent); }
    void ModifyGems(int64_t change, bool notify) { modify(_gems, change, notify, GemChangedEvent); }
    void ModifyPetCoins(int64_t change, bool notify) { modify(_petCoins, change, notify, PetCoinChangedEvent); }
    void ModifyTickets(int64_t change, bool notify) { modify(_tickets, change, notify, TicketChangedEvent); }
    void ModifyCoinsDelay(int64_t change) {
        _coinsDelay = LimitedSum(_coinsDelay, change);
        NotifyDataChange();
    }
    void ModifyGemsDelay(int64_t change) {
        _gemsDelay = LimitedSum(_gemsDelay, change);
        NotifyDataChange();
    }
    void ModifyPetCoinsDelay(int64_t change) {
        _petCoinsDelay = LimitedSum(_petCoinsDelay, change);
        NotifyDataChange();
    }
    void ModifyTicketsDelay(int64_t change) {
        _ticketsDelay = LimitedSum(_ticketsDelay, change);
        NotifyDataChange();
    }
    void MergeCoinsFromDelay(bool notify) { merge(_coinsDelay, _coins, notify, CoinChangedEvent); }
    void MergeGemsFromDelay(bool notify) { merge(_gemsDelay, _gems, notify, GemChangedEvent); }
    void MergePetCoinsFromDelay(bool notify) { merge(_petCoinsDelay, _petCoins, notify, PetCoinChangedEvent); }
    void MergeTicketsFromDelay(bool notify) { merge(_ticketsDelay, _tickets, notify, TicketChangedEvent); }
    int GetFestivalCurrencys(const std::string& currency) const { return _festivalCurrencys.Get(currency); }
    int GetFestivalCurrencys(int itemId) const;
    void ModifyFestivalCurrencys(const std::string& currency, int change);

    // ---- the way so far ----
    int GetLevel() const { return _level; }  // the next one to play
    void SetLevel(int level);
    void ModifyLevel(int change) { SetLevel(std::max(1, LimitedSum(_level, change))); }
    int GetFinishedLevel() const { return _finishedLevel; }
    void SetFinishedLevel(int level);
    static bool IsM3Finished();  // no level is left

    bool IsFTEPassed(VIntroGroup group) const;
    void SetFTEPassed(VIntroGroup group);
    void SetFTENotPassed(VIntroGroup group);
    bool IsLevelIntroTypePassed(const std::string& type) const { return _passedLevelIntroTypes.Contains(type); }
    void SetLevelIntroTypePassed(const std::string& type);
    void MigrateLevelIntroData();

    bool IsStoryPassed(std::string id) const;
    bool IsStoryPassed(Row<VTableStory::Entry> story) const { return IsStoryPassed(story->Id); }
    bool IsStoryPassedOrigin(const std::string& id) const;  // the story itself, also when it begins with a choice
    List<std::string> GetPassedStories() const;
    int GetPassedStoryOptionId(const std::string& id) const { return _passedStories.Get(id, -1); }
    void SetStoryPassed(const std::string& id, int option, bool withRepelled);
    void ResetStory(const std::string& id);
    JsonValue GetStoryExtraRecords(const std::string& id) const;  // an empty object when there are none
    void SetStoryExtraRecords(const std::string& id, const Json& record);
    JsonValue GetStoryOptionRecord(const std::string& id) const;  // { "2": true }: which options were chosen
    void SetStoryOptionRecord(const std::string& id, const Json& record);
    bool IsOptionAllFinished(Row<VTableStory::Entry> story, Row<VTableStoryContent::Entry> step) const;

    void DebugSetAllFTEData();
    void DebugSetAllStoryPassed();
    void DebugSetStoryPassed(const std::string& id) { SetStoryPassed(id, 0, true); }
    void TestClearFestivalStory();
    void SwapStoryAndFTEData();  // forgets stories and tutorials
    void SwapFTEData();          // forgets tutorials

    // ---- small lists ----
    const List<std::string>& ConsumedTransactions() const { return _consumedTransactions; }
    void AddTransaction(const std::string& id) {
        _consumedTransactions.push_back(id);
        NotifyDataChange();
    }
    void AddPopedFeature(const std::string& id);
    bool IsFeaturePoped(const std::string& id) const { return _popedFeature.Contains(id); }
    void SetPassCommandId(const std::string& id);
    bool IsPassCommandId(const std::string& id) const { return _passCommandIds.Contains(id); }
    const List<std::string>& PassCommandIds() const { return _passCommandIds; }
    void DebugClearPassCommandIds() {
        _passCommandIds.clear();
        NotifyDataChange();
    }
    void AddGiftClaimedFestival(const std::string& id);
    bool IsGiftClaimedForFestivalId(const std::string& id) const { return _giftClaimedFestival.Contains(id); }
    void AddCountDownFinishFurniture(int id);
    int PopCountDownFinishFurniture();  // -1 when there is none
    void RemoveCountDownFinishFurniture(int id);
    void AddRedeemCodeId(const std::string& group, const std::string& code);  // one for each group
    bool HasRedeemCodeGroupId(const std::string& group) const { return _redeemGroupCodeIds.Has(group); }
    bool HasRedeemCodeId(const std::string& code) const;
    const Dict<std::string, std::string>& RedeemGroupCodeIds() const { return _redeemGroupCodeIds; }
    void DebugClearRedeemCodeIds() {
        _redeemGroupCodeIds.Clear();
        NotifyDataChange();
    }
    VWheelData& GetSharedWheelData(int wheelId);  // a new one when there is none

    // What other objects hear. Raising one does nothing else.
    NOT_SAVED(Signal<>, DataChangedEvent);  // at most once a frame
    NOT_SAVED(Signal<>, LoadedEvent);
    NOT_SAVED(Signal<>, NameChangedEvent);
    NOT_SAVED(Signal<>, AvatarUrlChangedEvent);
    NOT_SAVED(Signal<int64_t>, CoinChangedEvent);  // by how much
    NOT_SAVED(Signal<int64_t>, GemChangedEvent);
    NOT_SAVED(Signal<int64_t>, PetCoinChangedEvent);
    NOT_SAVED(Signal<int64_t>, TicketChangedEvent);
    NOT_SAVED(Signal<>, FestivalCurrencyChangeEvent);
    NOT_SAVED(Signal<>, LevelChangedEvent);
    NOT_SAVED(Signal<>, EnergyChangedEvent);
    NOT_SAVED(Signal<Ptr<VFurnitureGroupData>>, UnlockAFurnitureGroupEvent);
    NOT_SAVED(Signal<>, CurRoomBeautyChangedEvent);
    NOT_SAVED(Signal<Ptr<VRoomData>, Ptr<VRoomData>>, NewRoomUnlockedEvent);     // the new one, and the one before
    NOT_SAVED(Signal<Ptr<VHouseData>, Ptr<VHouseData>>, NewHouseUnlockedEvent);  // the new one, and the one before
    NOT_SAVED(Signal<int, bool>, ObtainFurnitureGroupEvent);                     // id, is special
    NOT_SAVED(Signal<int, bool, bool>, ObtainFurnitureEvent);                    // id, is special, for a video
    NOT_SAVED(Signal<Ptr<VRoomData>>, RoomDecoratedMarkEvent);
    NOT_SAVED(Signal<std::string>, CollectPhotoEvent);
    NOT_SAVED(Signal<VDecoratorType, int>, CollectHeadDecoratorEvent);
    NOT_SAVED(Signal<std::string>, FestivalDataChange);
    NOT_SAVED(Signal<int>, WheelDataChange);
    NOT_SAVED(Signal<>, CertificationDataChange);
    NOT_SAVED(Signal<>, PlayerFrameChange);
    NOT_SAVED(Signal<>, PlayerIconChange);

    void NotifyEnergyDataChanged() { EnergyChangedEvent(); }
    void NotifyUnlockAFurnitureGroup(Ptr<VFurnitureGroupData> group) { UnlockAFurnitureGroupEvent(group); }
    void NotifyCurRoomBeautyChanged() { CurRoomBeautyChangedEvent(); }
    void NotifyNewRoomUnlocked(Ptr<VRoomData> room, Ptr<VRoomData> before) { NewRoomUnlockedEvent(room, before); }
    void NotifyNewHouseUnlocked(Ptr<VHouseData> house, Ptr<VHouseData> before) { NewHouseUnlockedEvent(house, before); }
    void NotifyObtainFurnitureGroup(int id, bool special) { ObtainFurnitureGroupEvent(id, special); }
    void NotifyObtainFurniture(int id, bool special, bool forVideo) { ObtainFurnitureEvent(id, special, forVideo); }
    void NotifyRoomDecoratedMark(Ptr<VRoomData> room) { RoomDecoratedMarkEvent(room); }
    void NotifyAddPhoto(const std::string& id) { CollectPhotoEvent(id); }
    void NotifyAddHeadDecorator(VDecoratorType type, int id) { CollectHeadDecoratorEvent(type, id); }
    void NotifyFestivalDataChange(const std::string& id) { FestivalDataChange(id); }
    void NotifyWheelDataChange(int id) { WheelDataChange(id); }
    void NotifyCertificationDataChange() { CertificationDataChange(); }

    NOT_SAVED(::Account, account);
    NOT_SAVED(bool, IsForbid) = false;  // the server keeps this account out

    // ---- nobody calls these yet ----
    LoginState GetLoginState() const { return _loginState; }
    bool isLocalLogin() const { return _loginState == LoginState::LOCAL_LOGIN; }
    float GetSinglePurchaseMaxMoneyByLatelyDays(int days) const;
    void SetLevelIntroTypeNotPassed(const std::string& type);
    bool LevelIntroTypeMigrated() const { return _levelIntroTypeMigrated; }
    void ClearGiftClaimedFestival() {
        _giftClaimedFestival.clear();
        NotifyDataChange();
    }
    void SetTodayShowVideoAdCount(int count) {
        _todayShowVideoAdCount = count;
        NotifyDataChange();
    }
    int GetTodayShowVideoAdCount() const { return _todayShowVideoAdCount; }

private:
    // All that is saved, in the order of the file. What is TRACKED or a SUB_RECORD is seen by everybody.
    SAVED(std::string, _completeBegin) = "1";
    SAVED(std::string, _userId);
    SAVED(std::string, _userName);
    TRACKED("_lastRefreshNormalTime", int, lastRefreshNormalTime);
    TRACKED("_abTestGroup", int, abTestGroup);  // of the tables
    SAVED(int, _serverAbTestGroup) = 0;
    TRACKED("_serverAbTestGroupUsed", bool, serverAbTestGroupUsed);
    SAVED(int64_t, _progressId) = 0;
    SAVED(int64_t, _syncId) = 0;
    SAVED(StableTime, _rencentLocalStableTime);
    SUB_RECORD("_versionMap", class VUserVersionMap, versionMap);
    SAVED(int64_t, _coins) = 0;
    SAVED(int64_t, _gems) = 0;
    SAVED(int64_t, _petCoins) = 0;
    SAVED(int64_t, _gemsDelay) = 0;
    SAVED(int64_t, _petCoinsDelay) = 0;
    SAVED(int64_t, _coinsDelay) = 0;
    SAVED(int64_t, _tickets) = 0;
    SAVED(Dict<std::string, int>, _festivalCurrencys);
    SAVED(int, _level) = 1;
    SAVED(int, _finishedLevel) = 0;
    SUB_RECORD("_energy", class EnergyData, energyData);
    SAVED(std::optional<std::string>, _userAvatarUrl);
    SAVED(int, _todayShowVideoAdCount) = 0;
    TRACKED("_upgradeVersionRewardClaimed", int, UpgradeVersionRewardClaimed);
    SAVED(int64_t, _ticketsDelay) = 0;
    SAVED(List<VIntroGroup>, _passedFTEs);
    SAVED(Dict<std::string, int>, _passedStories);
    SAVED(Dict<std::string, JsonValue>, _passedStoriesExtraRecords);
    SAVED(Dict<std::string, JsonValue>, _passedStoriesOptionRecords);
    SAVED(List<std::string>, _passedLevelIntroTypes);
    SAVED(bool, _removeAds) = false;
    SUB_RECORD("_m3UserData", VMatch3::VM3UserData, m3UserData);
    SUB_RECORD("_iapData", class VUserIAPData, iapData);
    SUB_RECORD("_dailyTaskData", class VDailyTaskData, dailyTaskData);
    SUB_RECORD("_monthlySignInData", class VMonthlySignInData, monthlySignInData);
    SUB_RECORD("_ownedHouses", class VOwnedHousesData, ownedHouses);
    SUB_RECORD("_sevenDaysData", class VSevenDaysRewardData, sevenDaysData);
    SUB_RECORD("_loginCycleRewardData", class VLoginCycleRewardData, loginCycleRewardData);
    SUB_RECORD("_calenderData", class VCalenderData, calenderData);
    TRACKED("_halloWeenExtraSaleValid", bool, halloWeenExtraSaleValid);
    TRACKED("_currentLevelChestId", int, currentLevelChestId, -1);
    TRACKED("_nameChangedTimes", int, nameChangedTimes);
    TRACKED("_currentRunningStory", std::optional<std::string>, currentRunningStory);
    SUB_RECORD("_userMailData", class VUserMailData, userMailData);
    SUB_RECORD("_shareData", class VShareData, shareData);
    SUB_RECORD("_challengeData", class VUserChallengeData, challengeData);
    SUB_RECORD("_constantWinData", class VUserConstantWinData, constantWinData);
    SUB_RECORD("_totalRechargeData", class VTotalRechargeData, TotalRechargeData);
    SUB_RECORD("_salePackageData", GameEvents::model::VSalePackageData, salePackageData);
    SUB_RECORD("_beatLevelData", class VBeatLevelData, beatLevelData);
    SUB_RECORD("_juiceActiveData", class VJuiceActiveData, JuiceActiveData);
    SUB_RECORD("_userLuckyWheelData", class VUserLuckyWheelData, userLuckyWheelData);
    SAVED(int, _dataCreateVersion) = VGameConfig::MinSupportVersion;
    SUB_RECORD("_festivalData", class VFestivalData, festivalData);
    SUB_RECORD("_festivalGiftData", class VFestivalGiftData, festivalGiftData);
    SAVED(std::optional<std::string>, _facebookId);
    TRACKED("_facebookName", std::optional<std::string>, FacebookName);
    TRACKED("_hasBoundSocial", bool, HasBoundSocial);
    TRACKED("_hasPrivilege", bool, HasPrivilege);
    SUB_RECORD("_battlePassData", class VBattlePassData, battlePassData);
    SAVED(List<std::string>, _consumedTransactions);
    TRACKED("_shownFeatureLevel", int, shownFeatureLevel);
    SAVED(List<std::string>, _popedFeature);
    SAVED(ServerTime, _lastOnlineTime);
    TRACKED("_isRegressUser", bool, isRegressUser);
    SUB_RECORD("_subscriptionData", class VUserSubscriptionData, subscriptionData);
    SUB_RECORD("_memberShipData", class VUserMemberShipData, memberShipData);
    TRACKED("_updateIntroductionVer", int, UpdateIntroductionVer);
    SUB_RECORD("_piggyBankData", class VPiggyBankData, piggyBankData);
    SUB_RECORD("_valueKeyData", class VValueKeyData, ValueKeyData);
    SUB_RECORD("_tournamentData", class VTournamentData, tournamentData);
    SUB_RECORD("_albumData", class VAlbumData, albumData);
    SUB_RECORD("_beginnerEventData", class VBeginnerEventData, beginnerEventData);
    SUB_RECORD("_headIconManagerData", class VHeadIconManagerData, headIconManagerData);
    SAVED(Dict<int, VWheelData>, _sharedWheelDatas);
    SAVED(List<std::string>, _giftClaimedFestival);
    SUB_RECORD("_inviteNewerData", class VInviteNewerData, InviteNewerData);
    SUB_RECORD("_achievementData", class VAchievementData, AchievementData);
    SAVED(List<int>, _countDownFinishtFurniture);
    SAVED(Dict<std::string, std::string>, _redeemGroupCodeIds);
    SUB_RECORD("_giftWheelData", class VGiftWheelData, GiftWheelData);
    SAVED(int, _localRecordDataCreateTime) = 0;
    SAVED(PhoneTime, _localFirstLoginTime);
    SUB_RECORD("_weekendRewardData", class VWeekendRewardData, weekenrRewardData);
    SAVED(int, _playerHeadIconId) = 0;
    SAVED(int, _playerHeadFrameId) = 0;
    TRACKED("_playerIconSettled", bool, PlayerIconSettled);
    TRACKED("_newBeginnerEventEndTime", int, NewBeginnerEventEndTime);
    TRACKED("_loginDayCount", int, LoginDayCount);
    TRACKED("_lastLoginDate", int, LastLoginDate);
    TRACKED("_maxPlayerLoginVersion", int, MaxPlayerLoginVersion);
    TRACKED("_minSupportVersion", int, MinSupportVersion);
    SUB_RECORD("_certificationData", class VCertificationData, CertificationData);
    SUB_RECORD("_lotteryData", class VLotteryData, LotteryData);
    SUB_RECORD("_petData", class VPetData, PetData);
    SUB_RECORD("_lostLevelData", class VLostLevelData, LostLevelData);
    SAVED(List<std::string>, _passCommandIds);
    SUB_RECORD("_friendData", class VUserFriendData, FriendData);
    SUB_RECORD("_houseReturnData", class VHouseReturnData, HouseReturnData);
    SUB_RECORD("_userTypeData", class VUserTypeData, UserTypeData);
    SUB_RECORD("_storyMailData", class VStoryMailData, StoryMailData);
    SUB_RECORD("_bakeCakeData", class VBakeCakeEventData, BakeCakeData);
    SUB_RECORD("_snackBarData", class VSnackBarEventData, SnackBarData);
    SUB_RECORD("_adsVideoData", class VAdsVideoData, AdsVideoData);
    SAVED(bool, _levelIntroTypeMigrated) = false;
    SUB_RECORD("_storyTriggerEventData", class VStoryTriggerEventData, StoryTriggerEventData);
    SUB_RECORD("_brandData", class VBrandData, BrandData);
    SUB_RECORD("_brandTourData", class VBrandTourData, BrandTourData);
    SUB_RECORD("_extraLevelData", class VExtraLevelData, ExtraLevelData);
    TRACKED("_updateIntroductionEntryId", int, UpdateIntroductionEntryId, -1);
    SUB_RECORD("_m3BgData", class VMath3BgData, M3BgData);
    SUB_RECORD("_brandTreasureData", class VBrandTreasureData, BrandTreasureData);
    SUB_RECORD("_packageGroupData", game::model::VPackageGroupData, PackageGroupData);
    TRACKED("_userTagGroupSwitched", bool, UserTagGroupSwitched);
    TRACKED("_switchToGroupLater", int, SwitchToGroupLater, -1);
    SUB_RECORD("_eliteTourData", class VEliteTourData, EliteTourData);
    SUB_RECORD("_palaceData", class VPalaceData, PalaceData);
    SUB_RECORD("_jigsawData", class VJigsawData, JigsawData);
    SUB_RECORD("_luckyDrawData", class VLuckyDrawData, LuckyDrawData);
    SUB_RECORD("_palaceQuizData", class VPalaceQuizData, PalaceQuizData);
    SUB_RECORD("_reviewData", class VReviewData, ReviewData);
    SUB_RECORD("_firstWinData", class VFirstWinData, FirstWinData);
    SUB_RECORD("_constantWinPalace", class VConstantWinPalaceData, ConstantWinPalaceData);
    SUB_RECORD("_activeDaysData", class VActiveDaysData, ActiveDaysData);
    SUB_RECORD("_doublePointData", class VBattlePassDoublePointData, DoublePointData);
    SAVED(std::string, _completeEnd) = "1";

    using Change = Signal<int64_t>;
    void modify(int64_t& balance, int64_t change, bool notify, const Change& event);
    void merge(int64_t& delay, int64_t& balance, bool notify, const Change& event);
    template <class T> void addOnce(List<T>& list, const T& one);
    class Reading;

    NOT_SAVED(JsonValue, jsonObject);  // what the save held under keys that this version doesn't know
    NOT_SAVED(FeatureRecords, _featureRecords) { this };
    NOT_SAVED(LoginState, _loginState) = LoginState::LOGOUT;
    NOT_SAVED(bool, _isInLoading) = false;
    NOT_SAVED(bool, _shouldNotifyDataChange) = false;
    static inline Ref<VUserData> _current;
};
