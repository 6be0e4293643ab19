// Kinds and choices that others share with the player's record.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VItemType, INVALID, COIN, GEM, ENERGY, BEAUTY, UNLIMITED_ENERGY, BOOSTER, FURNITURE, FURNITURE_GROUP, TICKET,
           CHALLENGE_STEP, FESTIVAL_CURRENCY, UNLIMITED_BOOSTER, FURNITURE_PACKAGE, INKIND_CODE, LOTTERY_CODE,
           HEAD_SCULPTURE, HEAD_FRAME, PET, BATTLE_PASS_CREDIT, PET_COIN, EXTRA_LEVEL_ENERGY, PALACE_ENERGY,
           PALACE_STAR, PALACE_TICKET, PALACE_KEY, PALACE_COLLECTION, PALACE_DEBRIS)

// Which copy holds when the local save and the cloud's meet.
NAMED_ENUM(VRecordMergeResult, None, UseServer, UseLocal, Conflict)
