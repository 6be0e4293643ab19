// A reward on its way to the player. It is his at once, but the counters of its kind hold what they show until its icon
// has landed on them.
//
//   auto reward = FlyingReward::Grant(itemId, 50, "chest");      when the dialog opens
//   reward.FlyAndRelease(cellPosition);                          when it closes
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Vector.h"
#include "game/playerdata/PlayerTypes.h"

class FlyingReward {
public:
    FlyingReward(VItemType type, int itemId, int count);  // nothing is held or granted yet
    // Holds the counters, and grants it.
    static FlyingReward Grant(int itemId, int count, const std::string& slot, int chestId = 0);
    static FlyingReward Grant(VItemType type, int count, const std::string& slot);
    void FlyAndRelease(Vector3 from) const;

    // The single steps, for those that have something to do between them. What is held must be released.
    void Hold() const;
    void Fly(Vector3 from, Callback<> landed = {}) const;
    void Release() const;

    VItemType type;
    int itemId, count;    // as its icon shows them
    bool countsUp;        // the counters run to the new balance, or jump; as the kind has it
    std::string sound{};  // while it flies; empty: that of the kind
};
