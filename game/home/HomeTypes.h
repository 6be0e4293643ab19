#pragma once
#include "engine/core/NamedEnum.h"

// The pack that sells a furniture group which coins cannot buy.
NAMED_ENUM(VFurnitureGroupGetWay, _null, sale_pck, festival_iap_group, furniture_iap_pck)

// How far the player is in a period of the event that reopens the house of an old festival.
NAMED_ENUM(VHouseReturnState, CLOSE, NOTICE, OPEN, PLAY)
