// A win streak for the tests of other features: the one place that knows how one comes to run.
#pragma once
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/playerdata/VUserData.h"

// Its levels are the rows of its kind in the table constant_win.
inline void RunWinStreak(VConstantWinType kind = VConstantWinType::COMMON, int wins = 0) {
    VUserConstantWinData& streak = *VUserData::Current()->constantWinData;
    streak.OpenConstantWin(7, true, kind, false);
    streak.SetConstantWinCount(wins);
}
