// What several parts of a level ask about a play.
#pragma once
#include "game/match3/game/PlayTypes.h"

namespace VMatch3 {
constexpr int LAST_CLOSELY_TRACKED_LEVEL = 200;  // up to it analytics hear of every move

// How hard a level is, as its row says.
constexpr int NO_GRADE = -1, NORMAL_GRADE = 0, HARD_GRADE = 1, SUPER_HARD_GRADE = 2;

// The levels that the home's play button leads to.
constexpr bool IsMainLine(VGameMode mode) {
    return mode == VGameMode::NORMAL || mode == VGameMode::MASTER || mode == VGameMode::ELITE;
}
}  // namespace VMatch3
