// The season of the battle pass that the player is in, or was in last: what he has scored, bought and claimed. A closed
// season keeps all of it until the next one opens, so that what is left can still be paid.
#pragma once
#include "game/activities/VPeriodState.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/SavedByName.h"
#include "game/tables/defs/VTableIapStore.h"

class VBattlePassData : public SaveRecord<VBattlePassData, OfPlayer> {
public:
    using State = VPeriodState;
    explicit VBattlePassData(Ref<VUserData> userData = nullptr);

    // ---- the season ----
    void Open(int uniqueId, int battlePassId, int eventId, bool isNew);
    void GoOnWith(int battlePassId, int eventId);  // the same season, with other rows
    void Close();
    State state() const { return _state; }
    int id() const { return _id; }                      // its first day, 20240309: a later season has a larger one
    int battlePassId() const { return _battlePassId; }  // row of battle_pass
    int eventId() const { return _eventId; }            // row of event

    // ---- a pass may be paid when its season is over ----
    struct PastSeason : PlainRecord<PastSeason> {
        SAVED(int, id) = 0;
        SAVED(int, battlePassId) = 0;
        SAVED(int, level) = 0;  // that he had reached
        SAVED(bool, isBought) = false;
    };
    const PastSeason& Last() const { return _last; }
    void RememberSeason(int level);  // before the next one opens
    void MarkLastBought();
    SAVED_AS("_ownsNextPass", Tracked<bool>, OwnsNextPass) { _userData };  // paid when there was no season for it

    SAVED_AS("_score", Tracked<int>, score) { _userData };
    SAVED_AS("_isBoughtCredit", Tracked<bool>, isBoughtCredit) { _userData };
    // The energy above the limit of those without a pass: taken when a season closes, given back when one opens.
    SAVED_AS("_lastEnergy", Tracked<int64_t>, LastEnergy) { _userData };

    // ---- attempts at the level that he is playing: the score falls with each ----
    int GetPlayCountByLevel(int level);  // forgets those at another level
    SAVED_AS("_currentLevelPlayCount", Tracked<int>, currentLevelPlayCount) { _userData };

    // ---- rewards, by the level of the pass ----
    void ClaimReward(int rewardLevel, bool isFree, int chestId);
    bool IsRewardClaimed(int rewardLevel, bool isFree) const;
    // Free or paid for, and not claimed yet. Whether he has reached the level is up to the caller.
    bool IsRewardLeft(int rewardLevel, bool isFree) const;
    int PaidChestClaimed(int rewardLevel, int ofTable) const { return _paidChests.Get(rewardLevel, ofTable); }
    SAVED_AS("_unlockRewardLevel", Tracked<int>, unlockRewardLevel) { _userData };  // the highest that he has seen open

    // ---- what has been shown to him ----
    SAVED_AS("_canOpenBattlePass", Tracked<bool>, canOpenBattlePass) { _userData };  // a new season may open now
    SAVED_AS("_alreadyShowStartDialog", Tracked<bool>, alreadyShowStartDialog) { _userData };
    SAVED_AS("_isReachNewLevel", Tracked<bool>, isReachNewLevel) { _userData };  // with his last score
    SAVED_AS("_poped", Tracked<bool>, Poped) { _userData };
    SAVED_AS("_isNormalLevelShowTip", Tracked<bool>, isNormalLevelShowTip) { _userData };
    SAVED_AS("_isFinished", Tracked<bool>, isFinished) { _userData };  // the end of the season was settled
    SAVED_AS("_isFirstCheckFinished", bool,
             isFirstCheckFinished) = false;  // since the first login; saved with the next change

    // ---- gems for the buyer's club ----
    bool CheckClaimed(int eventId, const std::string& userId) const;
    void AddClaimedUserId(int eventId, const std::string& userId);
    const std::optional<std::string>& TranId() const { return _tranId; }
    void SetTranId(std::string tranId);
    SAVED_AS("_needSendBrandGiftMsg", Tracked<bool>, NeedSendBrandGiftMsg) { _userData };  // it is not posted yet
    SAVED_AS("_battlePassGemGetNum", Tracked<int>, BattlePassGemGetNum) { _userData };

    static std::string GetLocalizedPrice(Row<VTableIapStore::Entry> entry);

private:
    void Reset();

    SAVED_BY_NAME(State::CLOSE, _state) = State::CLOSE;
    SAVED(int, _id) = 0;
    SAVED(int, _battlePassId) = 0;
    SAVED(int, _eventId) = 0;
    SAVED(List<int>, _freeRewardClaimed);
    SAVED(List<int>, _bigRewardClaimed);
    SAVED(Dict<int, int>, _paidChests);                    // the chest that each of the paid rewards was
    SAVED(Dict<int, List<std::string>>, _claimedUserIds);  // whose gifts he has taken, by event
    SAVED(std::optional<std::string>, _tranId);
    SAVED(PastSeason, _last);
};
