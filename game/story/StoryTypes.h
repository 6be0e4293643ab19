// What starts stories and tutorials.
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

DECLARED_ENUM(VIntroGroup)  // a tutorial

NAMED_ENUM(VIntroTrigger, None, StepFinished, DialogPush, DialogPopFinish, RoomLoaded, MainDecorationSelectOpened,
           MainDecorationBuyOpened, MainDecorationBuyWillOpen, BridgeTriggered, GamePageEntered, PhotoButtonShown,
           BoosterItemExpanded, HomeAnimDone, FurnitureUpdated, FurnitureOwnedCountAchieved, GroupFinished,
           PropAnimDone, NewRoomUnlockUIClosed, DecorationModeEntered, LuckyDrawJackpotRefreshed, PalaceNodeUnlocked,
           PalaceSubNodeUnlocked, PalaceEnterMain, PalaceKeyExtraTrigger, PalaceEnterRoom)

// What a tutorial step asks the board for.
NAMED_ENUM(VIntroSpecialEvent, NONE, M3_FULL_ENERGY, M3_QUICK_RED_HINT)
