// Rewarded videos.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/NamedEnum.h"

DECLARED_ENUM(VRvType)  // what they are offered for

struct VRvInfo {
    int rewardCount = 0, remainingCount = 0;
    std::string buttonStr;
};

// What the opener of a video hands to the code of its type; each type reads its own part.
struct VRvExtra {
    std::optional<bool> fromClickIcon, autoShowTime, watchAgain;  // gem
    int rewardNumber = 0;
    Callback<bool> rewarded;              // false when the video could not be shown
    Callback<bool, bool, int> continued;  // addSteps, addTime: rewarded, failed, steps or seconds
    auto Callbacks() { return std::tie(rewarded, continued); }
};

NAMED_ENUM(VRvStatus, Ok, Cooldown, Loading, NoNetwork, NoRemain, NoRv)

// Why the permission to track is asked for now: few videos left, or long since the last time.
NAMED_ENUM(RequestTriggerIdfaType, None = -1, Count, Cd)
