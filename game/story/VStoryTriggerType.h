#pragma once
#include "engine/core/NamedEnum.h"

// Numbers of the story table.
NAMED_ENUM(VStoryTriggerType, GameToHome = 1, FteDone, FurnitureOwned = 4, RenameFteDone, NFurSetAfterPreStory,
           NewRoomUnlocked, FurnitureSet, FurnitureShown, Festival, WeeklyOpen, ConstantWinOpen, AllDecorationPlayed,
           FestivalDecorationDoneNotLast, FestivalDecorationDoneLast, BlueprintShown = 17,
           FestivalSecondRoomNotUnlockable, FestivalSecondRoomLocked, NewPlayerLifeTime, JuiceActivity,
           AchievementAcquired, TotalRecharge, BakeCakeEvent, Event = 30, PalaceStart, PalaceEnd,
           PalaceChapterFirstEnter, PalaceChapterNotFirstEnter, PalaceClickMainLevel, PalaceFinishMainLevel,
           PalaceClickLockExtraLevel, PalaceClickUnLockExtraLevel, PalaceFinishExtraLevel, GameToHomeWithPetFur,
           ReviewStory)
