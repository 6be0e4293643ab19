#pragma once
#include "engine/core/NamedEnum.h"

// The achievement table and the save know them by their numbers: a new one comes last.
NAMED_ENUM(EAchievementType, None, CreatLevelPron, UseBooster, WatchRV, PassMasterLevel, PlayGreatAudio,
           PlayPrefectAudio, CurDailyActivePoint100, FourSpeedNo1, RankTop3, JuiceCollectOrder, CompleteWaterFlower,
           CompleteHouse, CompleteFestivalHouse, GetPet, PlayLevelEncourageAudioInOneLevel, CreatePronNumIn5Second)
