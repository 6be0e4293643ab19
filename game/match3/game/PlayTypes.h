// How a level is played, and with what.
#pragma once
#include "engine/core/NamedEnum.h"

namespace VMatch3 {
NAMED_ENUM(VGameMode, NORMAL, CHALLENGE, MASTER, EXTRALEVEL, ELITE, PALACE)

// What a page limits: moves or seconds.
NAMED_ENUM(VMapMode, MOVE, TIME)

// How a play was left.
NAMED_ENUM(VEraseExitOption, NULL_, MANUALLY_EXIT, CHALLENGE_REDUCE_MOVE, CHALLENGE_RESTART = 4, CHALLENGE_FLY_STEP = 8)
FLAGS(VEraseExitOption)

// Gestures on the board.
NAMED_ENUM(VEraseActionType, NONE, DRAG, TAP, DOUBLE_TAP = 4, SLIDE = 8, ALL = 15)
FLAGS(VEraseActionType)

// Where a booster comes from; the greater, the earlier it is placed.
NAMED_ENUM(ReplaceBoosterGetType, FESTIVAL, RV = 1000, Buy = 10000)

// A booster that is placed on the board at the start.
struct ReplaceBooster {
    ReplaceBoosterGetType GetType{};
    std::string boosterName;
    int ReplaceBoosterSortOrder() const;  // the greatest first: by where it comes from, then by what it makes
};

// The place of a palace level. Nothing uses it: the settings of a play hold a Palace::NodeKey.
struct ErasePalaceLevelParam {
    int chapterId = 0, sectionId = 0;
    bool isMain = false;
};
}  // namespace VMatch3
