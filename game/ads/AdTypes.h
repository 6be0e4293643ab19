// What the events of rewarded videos, and of the permission to track, carry.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/NamedEnum.h"

DECLARED_ENUM(VRvType)

struct VRvInfo {
    int rewardCount = 0, remainingCount = 0;
    std::string buttonStr;
};

// What the opener of a video hands to the code of its type; each type reads its own part.
struct VRvExtra {
    std::optional<bool> fromClickIcon, watchAgain;  // for gems
    std::optional<bool> autoShowTime;               // for gems: from now on he needs no offer before a video
    int rewardNumber = 0;
    Callback<bool> rewarded;              // false when it was not watched to its end
    Callback<bool, bool, int> continued;  // for steps and time: rewarded, failed, how many
    // Events treat these like callbacks of their own.
    auto Callbacks() { return std::tie(rewarded, continued); }
};

NAMED_ENUM(VRvStatus, Ok, Cooldown, Loading, NoNetwork, NoRemain, NoRv)

// Why the permission to track is asked for now: few videos left, or long since the last time.
NAMED_ENUM(RequestTriggerIdfaType, None = -1, Count, Cd)
