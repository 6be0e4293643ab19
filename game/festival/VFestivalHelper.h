// What everybody asks about festivals. They are known by their PlatformId; an empty one is none.
#pragma once
#include "game/festival/FestivalDialogs.h"
#include "game/festival/FestivalHouse.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/FestivalOvertime.h"
#include "game/festival/FestivalPrices.h"
#include "game/festival/FestivalResources.h"
#include "game/festival/FestivalTimes.h"
#include "game/tables/queries/HouseQueries.h"

struct VFestivalHelper : FestivalTimes,
                         FestivalNow,
                         FestivalOvertime,
                         FestivalHouse,
                         FestivalPrices,
                         FestivalResources,
                         FestivalDialogs {};
