// Which memberships the player has now, what he has taken of them today, and the members' booster of the day.
// Days are the game's, as yyyymmdd.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VUserMemberShipData : public SaveRecord<VUserMemberShipData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;

    const List<int>& memberIds() const { return _memberIds; }  // rows of the table membership
    bool isMember() const { return !_memberIds.empty(); }
    bool RefreshMemberShip(const List<int>& ids);  // true when that has changed something

    // ---- what members are given ----
    bool isFirstRewardCollected() const { return _isFirstRewardCollected; }
    void CollectFirstReward();
    void DebugClearFirstRewardFlag();
    bool HaveDailyReward() const;
    void GetDailyReward();  // notes that he has claimed it today
    bool HaveDailyGem() const;
    void ClaimDailyGem();

    // ---- the booster of the day; each question draws it anew when that is due ----
    void CheckDiscountBooster();
    int DiscountBoosterItemId();
    int DiscountBoosterItemCount();
    int DiscountBoosterItemBuyCount();
    void CountDiscountBoosterPurchase();
    bool ShouldShowBoosterDiscountObjForM3(const std::string& boosterId);

private:
    void DrawDiscountBooster();

    SAVED(List<int>, _memberIds);
    SAVED(bool, _isFirstRewardCollected) = false;
    SAVED(int, _dailyRewardId) = 0;
    SAVED(int, _dailyGemId) = 0;
    SAVED(int, _lastTimeBoosterBuyCount) = 0;
    SAVED(int, _lastTimeBuyBooster) = 0;  // when it was drawn, on the game's clock
    SAVED(int, _lastTimeBoosterItemId) = 0;
    SAVED(int, _lastTimeBoosterItemNum) = 0;
};
