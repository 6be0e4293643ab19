// A reward on its way to the player. It is his at once, but the counters of its kind leave it out until its icon has
// landed on them, or until its last copy goes, whatever became of the dialog that kept it.
//
//   _reward = FlyingReward::Grant(itemId, 50, "chest");      when the dialog opens
//   _reward.Fly(cellPosition);                               when it closes
#pragma once
#include "engine/core/Vector.h"
#include "game/playerdata/PlayerTypes.h"

class [[nodiscard]] FlyingReward {
public:
    FlyingReward(VItemType type, int itemId, int count);  // a picture: nothing is granted, no counter leaves it out
    static FlyingReward Grant(int itemId, int count, const std::string& slot, int chestId = 0);
    static FlyingReward Grant(VItemType type, int count, const std::string& slot);

    void Fly(Vector3 from, Callback<> landed = {}) const;  // then the counters take it over
    void Release() const { counters_.End(); }              // without a flight, for all copies
    void Add(const FlyingReward& more);                    // of the same item: both fly as one
    void HoldCounters();                                   // just before somebody else grants it
    void CountUp() const { *countsUp_ = true; }            // the counters run to the new number, also those that jump
    static void SyncCounters(VItemType type);              // to the balance, whatever still flies
    // What the counters leave out. Of festivals, each has a currency of its own.
    static int64_t AmountOnTheWay(VItemType type, const std::string& festivalCurrency = {});

    VItemType type;
    int itemId, count;    // as its icon shows them
    std::string sound{};  // while it flies; empty: that of the kind

private:
    Shared<bool> countsUp_;
    Hold counters_;
};
