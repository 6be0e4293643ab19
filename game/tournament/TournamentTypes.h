#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VTournamentState, OPEN, CLOSE)

// The leaderboards.
NAMED_ENUM(RankType, Beauty, Level, Challenge, Count)
