// A reward on its way to the player. It is his at once, but the counters of its kind hold what they show until its icon
// has landed on them, or until its last copy goes, whatever became of the dialog that kept it.
//
//   _reward = FlyingReward::Grant(itemId, 50, "chest");      when the dialog opens
//   _reward.Fly(cellPosition);                               when it closes
#pragma once
#include "engine/core/Vector.h"
#include "game/playerdata/PlayerTypes.h"

class [[nodiscard]] FlyingReward {
public:
    FlyingReward(VItemType type, int itemId, int count);  // a picture: nothing is granted, no counter holds
    static FlyingReward Grant(int itemId, int count, const std::string& slot, int chestId = 0);
    static FlyingReward Grant(VItemType type, int count, const std::string& slot);

    void Fly(Vector3 from, Callback<> landed = {}) const;  // then the counters take it over
    void Release() const { counters_.End(); }              // without a flight, for all copies
    void HoldCounters();                                   // just before somebody else grants it
    void CountUp() const { *countsUp_ = true; }            // the counters run to the balance, also those that jump
    static void SyncCounters(VItemType type);              // to the balance, whatever is held
    static int64_t AmountOnTheWay(VItemType type);         // a counter that appears now begins without it

    VItemType type;
    int itemId, count;    // as its icon shows them
    std::string sound{};  // while it flies; empty: that of the kind

private:
    Shared<bool> countsUp_;
    Hold counters_;
};
