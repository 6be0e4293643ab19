// A win streak for the tests of other features: the one place that knows how one comes to run.
#pragma once
#include "game/activities/streak/VConstantWinHelper.h"

// All rows of its table are its tiers, and the player stands in the first.
inline void RunWinStreak() {
    VConstantWinHelper::tiers.clear();
    for (auto tier : VTableManager::GetConstantWin().entries) VConstantWinHelper::tiers.push_back(tier);
    VConstantWinHelper::entry = VConstantWinHelper::tiers[0];
}
