// The records of features that are not built yet. NOT THERE YET: whoever builds one writes it in a header of its own,
// includes that here and takes out the class below.
#pragma once
#include "game/account/certification/VCertificationData.h"
#include "game/activities/ActivityTypes.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VConstantWinType.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassDoublePointData.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/review/VReviewData.h"
#include "game/ads/VAdsVideoData.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VMath3BgData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/shop/festivalsale/VSalePackageData.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/story/VStoryMailData.h"
#include "game/story/VStoryTriggerEventData.h"

#define KEPT_RECORD(Name)             \
    class Name : public KeptRecord {  \
    public:                           \
        using KeptRecord::KeptRecord; \
    }

// ---- with what others ask of them already; what they are told stays in memory ----
class VAlbumData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    Set<std::string> photos;
    Row<VTableAlbum::Entry> claimable, newest;
    bool AddPhoto(const std::string& photoId) { return photos.Add(photoId); }  // whether it is new
    void CheckAlbumData() {}
    bool IsNewPhoto(const std::string& /*photoId*/) const { return false; }
    void OpenPhoto(const std::string& /*photoId*/) {}
    bool IsAlbumEnabled() const { return !photos.Empty(); }
    Row<VTableAlbum::Entry> ClaimableAlbum() const { return claimable; }
    Row<VTableAlbum::Entry> NewestAlbum() const { return newest; }
};
class VBakeCakeEventData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int EventId = 0;
};
class VSevenDaysRewardData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool HasNewReward() const { return false; }
};
class VBeatLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int passNum = 0;
};

class VEliteTourData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    struct VEliteLevelData {
        std::string LevelFile;
        int LevelId = 0, HardLevel = 0, RewardBasicGem = 0;
        int GetLevelScore() const {
            return VTableManager::GetGameConfigByID(1)->GetLevelScoreHardLevelByIndex(HardLevel);
        }
    };
    std::optional<VEliteLevelData> CurrentLevelData;
    int Level = 0;  // those that are won
    void StartLevel(VEliteLevelData level) { CurrentLevelData = std::move(level); }
    void FinishLevel() { ++Level; }
};
class VExtraLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int energy = 0;
    Signal<> ExtraLevelEnergyChangedEvent;
    int playCount() const { return 0; }
    void IncreaseEnergy(int count) {
        energy = LimitedSum(energy, count);
        ExtraLevelEnergyChangedEvent();
    }
    int EventId = 0;
    void EnterGame(int cost) { IncreaseEnergy(-cost); }
    void Success(int refund) { IncreaseEnergy(refund); }
    void Fail() {}
};
class VFestivalData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    Dict<int, int> gifts;  // by product
    int GetFestivalGiftGiveCount(const std::string& /*festival*/, int product) const { return gifts.Get(product); }
    void GiveIapFestivalGift(const std::string& /*festival*/, int product) { ++gifts[product]; }
    int overtimeFestival = 0;
    void ActivateOvertime(int festivalRow) { overtimeFestival = festivalRow; }
    Set<std::string> completed;  // whose reward he has taken
    bool IsReceiveCompleteReward(const std::string& festival) const { return completed.Has(festival); }
    void ClearReceiveReward(const std::string& festival) { completed.Remove(festival); }
    void RecordCurrencyAddNum(const std::string& /*currency*/, int /*count*/) {}
};
class VLoginCycleRewardData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool isRewardWaiting = false;
    bool HasNewReward() const { return isRewardWaiting; }
};
class VLostLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    void AddPassLevel(int /*delta*/) {}
    void ReceiveUnSafeLvBonus(int /*day*/) {}
    int Id = 0;  // a row of the table lost_level_warning
    bool IsCanRegisterNotification() const { return Id != 0; }
};
class VLotteryData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int LastLotteryIndex = 0;
    DateTime LastLotteryDate;
    bool HasChanceNow() const { return false; }
};
class VLuckyDrawData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool AlreadyShowStartDialog = false;
    int HistorySpinTimesNow() const { return 0; }
    bool HasObtainedSpecialRewardInAll(int /*rewardId*/) const { return false; }
};
class VPetData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    Signal<> PetNameChangeEvent;
    bool claimed = false;
    std::string name;
    bool HasClaimed() const { return claimed; }
    std::string PetName() const { return name; }
    void SetPetName(std::string chosen) {
        name = std::move(chosen);
        PetNameChangeEvent();
    }
    bool OwnerPetFurniture = false;
    bool IsPetRoomUnlockShow = false;
};
class VUserChallengeData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool isNew = false;
    VPeriodState state = VPeriodState::CLOSE;
    int64_t ticketsInChallenge = 0;
    void ModifyTicketsInChallenge(int delta) { ticketsInChallenge += delta; }
    int id = 0, stepLeft = 0, resetTimes = 0;
    void AddInGameStep(int moves) {
        stepLeft = LimitedSum(stepLeft, moves);
        ++resetTimes;
    }
};
class VUserConstantWinData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    VPeriodState state = VPeriodState::CLOSE;
    VConstantWinType winType{};
    int id = 0, wins = 0;
    bool clearWin = false;  // a lost streak is still to be shown
    int constantWinCount() const { return wins; }
    void SetConstantWinCount(int count) { wins = count; }
    void ClearComboWin() {
        wins = 0;
        clearWin = true;
    }
};
class VConstantWinPalaceData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int ConstantWinCount = 0;
    int GetMaxConstantWinCount() const { return -1; }
    Row<VTableConstantWin::Entry> GetConstantWinEntry() const { return nullptr; }
    void SaveLastFailed() {}
};
class VTournamentData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int score = 0;
};
class VBrandData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    std::string GuildId;
    int LogoId = -1;
};
class VInviteNewerData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    std::string InviteNewerCode;
    List<std::string> InvitedUserIds, useFailCodes;
    bool OldPlayer = false;
    const List<std::string>& GetUseFailCodes() const { return useFailCodes; }
    void RemoveUseFailCode(const std::string& code) { useFailCodes.Remove(code); }
};
class VUserFriendData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool ClaimedEnergy = false;
};
class VJuiceActiveData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    Dict<std::string, int> JuiceResourceCount;  // by colour
    VPeriodState state = VPeriodState::CLOSE;
    int RecentEventId = 0;
};

// ---- the others ----
KEPT_RECORD(VBeginnerEventData);
KEPT_RECORD(VBrandTourData);
KEPT_RECORD(VBrandTreasureData);
KEPT_RECORD(VFirstWinData);
KEPT_RECORD(VGiftWheelData);
KEPT_RECORD(VJigsawData);
KEPT_RECORD(VMonthlySignInData);
KEPT_RECORD(VPalaceQuizData);
KEPT_RECORD(VShareData);
KEPT_RECORD(VSnackBarEventData);
KEPT_RECORD(VUserLuckyWheelData);
KEPT_RECORD(VUserMailData);
KEPT_RECORD(VWeekendRewardData);
namespace game::model {
class VPackageGroupData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool IsUnlocked(int /*groupId*/, int /*index*/) const { return false; }  // and not bought yet
};
}  // namespace game::model
