// What daily quests ask for: numbers of the daily_quest table. NOT THERE YET: all that levels do not count.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VDailyTaskType, ChanllengeNLevels = 1, PassNLevels, CombineElementsNTimes, CombineSpecials = 15,
           UseBoosterOrDiamonds)
