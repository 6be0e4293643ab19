// Kinds and states that the activities share with the rest of the game.
#pragma once
#include "engine/core/NamedEnum.h"

// An entry of the calendar. The local states are those of the device's clock, before the login.
NAMED_ENUM(VActivityState, NotExist, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Expired)

// A timed event with a record and a dialog of its own.
NAMED_ENUM(EventState, Open, Close, Wait, Notice)

// The state that most activity records save, each under its own name: `using State = VPeriodState;`
NAMED_ENUM(VPeriodState, OPEN, CLOSE)
NAMED_ENUM(VGiftWheelState, CLOSE, OPEN)
NAMED_ENUM(VJuiceState, Open, Close)

NAMED_ENUM(VGiftWheelOpenScene, FromNowhere, FromFestivalDetail, FromDefault)
NAMED_ENUM(VChestType, LEVEL, CHALLENGE)

// Numbers of the achievement table.
NAMED_ENUM(EAchievementType, None, CreatLevelPron, UseBooster, WatchRV, PassMasterLevel, PlayGreatAudio,
           PlayPrefectAudio, CurDailyActivePoint100, FourSpeedNo1, RankTop3, JuiceCollectOrder, CompleteWaterFlower,
           CompleteHouse, CompleteFestivalHouse, GetPet, PlayLevelEncourageAudioInOneLevel, CreatePronNumIn5Second)

NAMED_ENUM(VChallengeChangePositionReason, NONE, INIT, LEVEL_FINISH, GIFT_OPEN, RESET)
NAMED_ENUM(VExtraLevelPositionReason, NONE, INIT, LEVEL_FINISH)

// A place on the map of the weekly challenge.
struct VChallengeNode {
    MEMBER_ENUM(NodeType, NONE, LEVEL, GIFT_BOX, END)
    int position = 0;
    NodeType type{};
    int id = 0;  // of the level's row, or the number of the gift box
};
