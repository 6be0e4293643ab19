// What daily quests ask for: numbers of the daily_quest table.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VDailyTaskType, ChanllengeNLevels = 1, PassNLevels, CombineElementsNTimes, WatchRvSuccess = 14,
           CombineSpecials, UseBoosterOrDiamonds, ChangeFurniture, SendEnergy, SendBrandEnergy)
