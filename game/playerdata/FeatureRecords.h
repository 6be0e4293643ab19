// The records of features that are not built yet. NOT THERE YET: whoever builds one writes it in a header of its own,
// includes that here and takes out the class below.
#pragma once
#include "game/playerdata/PlayerRecord.h"

#define KEPT_RECORD(Name)             \
    class Name : public KeptRecord {  \
    public:                           \
        using KeptRecord::KeptRecord; \
    }

// ---- with what others ask of them already ----
class VBattlePassData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool isBoughtCredit() const { return false; }
};
class VExtraLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int playCount() const { return 0; }
};
class VFestivalData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    void RecordCurrencyAddNum(const std::string& /*currency*/, int /*count*/) {}
};
class VLostLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    void AddPassLevel(int /*delta*/) {}
};
class VOwnedHousesData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    static inline int furniture = 1;  // tests take it away
    int FurnitureOwnedCount() const { return furniture; }
};
class VPetData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    std::string PetName() const { return {}; }
};
class VUserIAPData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    float GetMaxMoneyOfProducts() const { return 0; }
    float GetMaxMoneyOfProductsByLatelyDays(int /*days*/) const { return 0; }
    float GetMaxMoneyOfProductsByActiveDays(const List<int>& /*days*/) const { return 0; }
};
class VUserMemberShipData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool isMember() const { return false; }
};
class VUserSubscriptionData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    float GetPurchaseSubscriptionMoney() const { return 0; }
};

// ---- the others ----
KEPT_RECORD(VAchievementData);
KEPT_RECORD(VAdsVideoData);
KEPT_RECORD(VAlbumData);
KEPT_RECORD(VBakeCakeEventData);
KEPT_RECORD(VBattlePassDoublePointData);
KEPT_RECORD(VBeatLevelData);
KEPT_RECORD(VBeginnerEventData);
KEPT_RECORD(VBrandData);
KEPT_RECORD(VBrandTourData);
KEPT_RECORD(VBrandTreasureData);
KEPT_RECORD(VCalenderData);
KEPT_RECORD(VCertificationData);
KEPT_RECORD(VConstantWinPalaceData);
KEPT_RECORD(VDailyTaskData);
KEPT_RECORD(VEliteTourData);
KEPT_RECORD(VFestivalGiftData);
KEPT_RECORD(VFirstWinData);
KEPT_RECORD(VGiftWheelData);
KEPT_RECORD(VHeadIconManagerData);
KEPT_RECORD(VHouseReturnData);
KEPT_RECORD(VInviteNewerData);
KEPT_RECORD(VJigsawData);
KEPT_RECORD(VJuiceActiveData);
KEPT_RECORD(VLoginCycleRewardData);
KEPT_RECORD(VLotteryData);
KEPT_RECORD(VLuckyDrawData);
KEPT_RECORD(VMath3BgData);
KEPT_RECORD(VMonthlySignInData);
KEPT_RECORD(VPalaceData);
KEPT_RECORD(VPalaceQuizData);
KEPT_RECORD(VPiggyBankData);
KEPT_RECORD(VReviewData);
KEPT_RECORD(VSevenDaysRewardData);
KEPT_RECORD(VShareData);
KEPT_RECORD(VSnackBarEventData);
KEPT_RECORD(VStoryMailData);
KEPT_RECORD(VStoryTriggerEventData);
KEPT_RECORD(VTotalRechargeData);
KEPT_RECORD(VTournamentData);
KEPT_RECORD(VUserChallengeData);
KEPT_RECORD(VUserConstantWinData);
KEPT_RECORD(VUserFriendData);
KEPT_RECORD(VUserLuckyWheelData);
KEPT_RECORD(VUserMailData);
KEPT_RECORD(VWeekendRewardData);
namespace GameEvents::model {
KEPT_RECORD(VSalePackageData);
}
namespace game::model {
KEPT_RECORD(VPackageGroupData);
}
