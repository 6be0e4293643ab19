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

// Tutorials. The range tells the kind: from 1000 those that lead into another, from 2000 those of single levels, from
// 5000 those without a limit, from 7000 the slots that the level intro table fills.
NAMED_ENUM(VIntroGroup, None, IntroFirstSofaBuy, IntroFirstSofaSet, IntroFirstWallBuy, IntroFirstWallSet,
           IntroFourthRematch, IntroSecondFloor, IntroTakePhotoNextUnnecessary, IntroTakePhotoBeforeFifth,
           IntroSixthChangeRoom, IntroSixthChangeRoomBefore, IntroFirstSofaSetUnnecessary, IntroFirstWallSetUnnecessary,
           IntroTenthGemFurPreView, IntroTenthFurniturePreviewNext, IntroRoomModelAndBlueprint,
           IntroWeeeklyAfterOpenRoomlist, IntroOpenStoryPhotoAlbum, IntroFestivalInitialCurHelpPandaday20,
           IntroFestivalInitialCurHelpBirthday20, IntroBattlepassBasicHelp, IntroBattlepassHowToGetPass,
           IntroOpenPetRoom, IntroPetRoomFirstFloorSet, IntroPetRoomFirstBowlsSet, IntroPetInteractWithToy,
           IntroFestivalInitialCurHelp, IntroOpenStoryPhotoAlbumEarly, IntroJuiceHowToGet, IntroOpenBrand,
           IntroPalaceLevelFirstChallenge, IntroPalaceExtraLineUnlock, IntroPalaceExtraLineUnlock2,
           IntroPalaceRoomFirstSet, IntroPalaceLuckyDrawFirst, IntroPalaceLuckyDrawEnter, IntroPalaceFirstWin,
           Intro_M3_Speed, INTRO_PALACE_COLLECTION_FURNITURE_GET, INTRO_PALACE_COLLECTION_FURNITURE_SET_LOCKED,
           INTRO_PALACE_COLLECTION_FURNITURE_SET_UNLOCKED, INTRO_PALACE_CONSTANT_WIN, INTRO_PALACE_LUCKY_DRAW_REFRESH,
           IntroSecondFloorTrigger = 1000, IntroFirstSofaSetTrigger, IntroFirstWallSetTrigger, IntroFirstSofaBuyTrigger,
           IntroFirstWallBuyTrigger, IntroFirstSofaSetPreTrigger, IntroFirstWallSetPreTrigger,
           IntroTakePhotoNextTrigger, IntroTakePhotoBreakTrigger, IntroTenthFurniturePreviewNextTrigger,
           IntroTenthFurniturePreviewAfterTrigger, IntroBattlepassBasicHelpTrigger, IntroBattlepassBasicHelpPreTrigger,
           IntroOpenPetRoomTrigger, IntroPetRoomFirstFloorSetTrigger, IntroPetRoomFirstFloorSetPreTrigger,
           IntroPetRoomFirstBowlsSetTrigger, IntroPetRoomFirstBowlsSetPreTrigger, IntroPetInteractWithToyTrigger,
           IntroPetInteractWithToyPreTrigger, IntroOpenPetRoomPreTrigger, IntroOpenBrandTrigger,
           IntroPalaceLevelFirstChallengeTrigger, IntroPalaceExtraLineUnlockTrigger,
           IntroPalaceExtraLineUnlockPreTrigger, IntroPalaceRoomFirstSetTrigger, IntroPalaceRoomFirstSetPreTrigger,
           IntroPalaceLuckyDrawEnterTrigger, IntroPalaceLuckyDrawEnterPreTrigger,
           INTRO_PALACE_LUCKY_DRAW_REFRESH_TRIGGER1, INTRO_PALACE_LUCKY_DRAW_REFRESH_TRIGGER2, IntroLevel1 = 2000,
           IntroLevel2, IntroLevel3, IntroLevel4, IntroLevel5, IntroLevel6, IntroLevel7, IntroLevel8, IntroLevel9,
           IntroLevel12, IntroLevel13, IntroLevel14, IntroLevel17, IntroLevel18, IntroLevel21, IntroLevel22,
           IntroLevel24, IntroLevel25, IntroLevel27, IntroLevel28, IntroLevel30, IntroLevel31, IntroLevel32,
           IntroLevel35, IntroLevel36, IntroLevel44, IntroLevel52, IntroLevel62, IntroLevel73, IntroLevel84,
           IntroLevel96, IntroLevel108, IntroLevel121, IntroLevel137, IntroLevel154, IntroLevel169, IntroLevel185,
           IntroLevel210, IntroLevel235, IntroLevel265, IntroLevel310, IntroLevel360, IntroLevel425, IntroLevel501,
           IntroLevel591, IntroLevel34, IntroLevel681, IntroLevel40, IntroLevel799, IntroLevel920, IntroLevel1051,
           IntroLevel1216, IntroLevel1483, IntroLevel15, IntroLevel29, IntroLevel41, IntroLevel51, IntroLevel61,
           IntroLevel71, IntroLevel82, IntroLevel93, IntroLevel102, IntroLevel111, IntroLevel125, IntroLevel140,
           IntroLevel155, IntroLevel1931, IntroLevel170, IntroSeventhWeeklyChBegin = 5000,
           IntroEighthWeeklyChChangeRoom, IntroNinthFestivalRoomDesc = 6000, IntroNinthFestivalRoomDescTrigger,
           IntroInM3LevelIntro = 7000, IntroPreM3LevelIntro, IntroExtraLevelIntro, IntroPalaceLevelIntroChapter1,
           IntroPalaceLevelIntroChapter2, IntroPalaceLevelIntroChapter3, IntroPalaceLevelIntroChapter4)

NAMED_ENUM(VIntroTrigger, None, StepFinished, DialogPush, DialogPopFinish, RoomLoaded, MainDecorationSelectOpened,
           MainDecorationBuyOpened, MainDecorationBuyWillOpen, BridgeTriggered, GamePageEntered, PhotoButtonShown,
           BoosterItemExpanded, HomeAnimDone, FurnitureUpdated, FurnitureOwnedCountAchieved, GroupFinished,
           PropAnimDone, NewRoomUnlockUIClosed, DecorationModeEntered, LuckyDrawJackpotRefreshed, PalaceNodeUnlocked,
           PalaceSubNodeUnlocked, PalaceEnterMain, PalaceKeyExtraTrigger, PalaceEnterRoom)

// What a tutorial step asks the board for.
NAMED_ENUM(VIntroSpecialEvent, NONE, M3_FULL_ENERGY, M3_QUICK_RED_HINT)
