#pragma once
#include "engine/core/NamedEnum.h"

// The tables write these names.
NAMED_ENUM(BrandTournamentType, brand_tournament, brand_pk)
NAMED_ENUM(BrandRankType, brand_total_ranking, brand_weekly_ranking, Count)
