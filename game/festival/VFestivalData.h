// What the player has had of the festivals. NOT THERE YET: it only keeps what the save holds, and answers what others
// ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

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
