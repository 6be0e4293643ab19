// What is asked about the palace: the season, its chapters, what is on the device, and where the player is on the maps.
#pragma once
#include "game/palace/PalaceKeys.h"
#include "game/palace/PalaceLookups.h"
#include "game/palace/PalaceMapQueries.h"
#include "game/palace/PalaceResources.h"
#include "game/palace/PalaceRules.h"
#include "game/palace/PalaceSchedule.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VisiblePalace.h"
#include "game/tables/queries/Search.h"

struct VPalaceHelper : SavedPalace,
                       VisiblePalace,
                       PalaceSchedule,
                       PalaceResources,
                       PalaceLookups,
                       PalaceRules,
                       PalaceMapQueries,
                       PalaceKeys {};
