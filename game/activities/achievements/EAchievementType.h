#pragma once
#include "engine/core/NamedEnum.h"

// Numbers of the achievement table.
NAMED_ENUM(EAchievementType, None, CreatLevelPron, UseBooster, WatchRV, PassMasterLevel, PlayGreatAudio,
           PlayPrefectAudio, CurDailyActivePoint100, FourSpeedNo1, RankTop3, JuiceCollectOrder, CompleteWaterFlower,
           CompleteHouse, CompleteFestivalHouse, GetPet, PlayLevelEncourageAudioInOneLevel, CreatePronNumIn5Second)
