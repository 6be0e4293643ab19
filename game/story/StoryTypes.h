// What starts stories and tutorials.
#pragma once
#include "engine/core/NamedEnum.h"

DECLARED_ENUM(VStoryTriggerType)
DECLARED_ENUM(VIntroGroup)  // a tutorial

NAMED_ENUM(VIntroTrigger, None, StepFinished, DialogPush, DialogPopFinish, RoomLoaded, MainDecorationSelectOpened,
           MainDecorationBuyOpened, MainDecorationBuyWillOpen, BridgeTriggered, GamePageEntered, PhotoButtonShown,
           BoosterItemExpanded, HomeAnimDone, FurnitureUpdated, FurnitureOwnedCountAchieved, GroupFinished,
           PropAnimDone, NewRoomUnlockUIClosed, DecorationModeEntered, LuckyDrawJackpotRefreshed, PalaceNodeUnlocked,
           PalaceSubNodeUnlocked, PalaceEnterMain, PalaceKeyExtraTrigger, PalaceEnterRoom)

// What a tutorial step asks the board for.
NAMED_ENUM(VIntroSpecialEvent, NONE, M3_FULL_ENERGY, M3_QUICK_RED_HINT)
