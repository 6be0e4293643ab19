// What the player has had of each festival. It outlives them: festivals are known by their PlatformId.
#pragma once
#include "engine/data/JsonFwd.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VFestivalData : public OfPlayer {
public:
    using OfPlayer::OfPlayer;
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);

    // ---- gifts that come with purchases ----
    void GiveIapFestivalGift(const std::string& festivalId, int productId);
    int GetFestivalGiftGiveCount(const std::string& festivalId, int productId) const;

    // ---- its currency: what was earned in all, and whether he was told that it is enough ----
    void RecordCurrencyAddNum(const std::string& festivalId, int amount);
    int GetCurrencyNum(const std::string& festivalId) const { return _getCurrencyNums.Get(festivalId); }
    void RecordCurrencyEnoughId(const std::string& festivalId);
    bool IsCurrencyEnough(const std::string& festivalId) const { return _currencyEnoughIds.Has(festivalId); }
    void RecordRoomCurrencyEnoughId(int roomId, bool notify);
    bool IsRoomCurrencyEnough(int roomId) const { return _roomCurrencyEnoughIds.Has(roomId); }
    void ForgetCurrencyEnough(const std::string& festivalId);  // he has spent it otherwise, and will be told again
    void ClearCurrencyDataAndReward(const std::string& festivalId);

    // ---- the reward for furnishing its whole house; it takes the currency that is left ----
    void ReceiveCompleteReward(const std::string& festivalId);
    bool IsReceiveCompleteReward(const std::string& festivalId) const {
        return _receiveCompleteRewardIds.Has(festivalId);
    }
    void ClearReceiveReward(const std::string& festivalId);

    // ---- the pass that keeps the last festival open ----
    void ActivateOvertime(int festivalRowId);      // only while it is for sale
    void ActivatePaidOvertime(int festivalRowId);  // also after the sale
    void ExpireOvertime();
    int OvertimePackExpireTime() const { return _overtimePackExpireTime; }  // 0: he has none
    GameDate OvertimePackExpireTimeDt() const { return GameDate::FromStamp(_overtimePackExpireTime); }

    // ---- the size of its currency packs, which stays as it was first; -1: none yet ----
    int GetCurrencyPackIndex(const std::string& festivalId) const { return _currencyPackIndexMap.Get(festivalId, -1); }
    const Dict<std::string, int>& CurrencyPackIndexMap() const { return _currencyPackIndexMap; }
    void RecordCurrencyPackFesIdAndIndex(const std::string& festivalId);
    void SetCurrencyPackIndex(const std::string& festivalId, int index);

private:
    void notifyChange(const std::string& festivalId);

    Dict<std::string, Dict<int, int>> _iapBuyCountInFestivals;  // how many gifts for each product
    Dict<std::string, int> _getCurrencyNums;
    Set<std::string> _receiveCompleteRewardIds, _currencyEnoughIds;
    Set<int> _roomCurrencyEnoughIds;
    int _overtimePackExpireTime = 0;  // seconds on the game's clock
    Dict<std::string, int> _currencyPackIndexMap;
};
