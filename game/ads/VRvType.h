#pragma once
#include "engine/core/NamedEnum.h"

// What a rewarded video is offered for.
NAMED_ENUM(VRvType, levelChest, gem, energy, addSteps, addTime, challengeChest, getFurniture, resetWeeklyCh,
           gameStartAddStep, addDailyReward, levelBooster, luckyWheel, weekendReward, giftMoney)
