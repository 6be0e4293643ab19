// What others ask about the weekend's chests, one for each of three days. Its days are 24 hours long and counted back
// from the end of the event.
#pragma once
#include "engine/core/Pointers.h"
#include "game/playerdata/AnotherPlayer.h"

class VWeekendRewardData;
class VWeekendRewardDialog;

class VWeekendRewardHelper {
public:
    static constexpr const char* ActivityTag = "weekend_reward";

    static VWeekendRewardData& Data();
    static bool IsWeekendRewardOpen();
    static int SecondsLeft();
    static int Today();  // 0 is Saturday, below 0 is before it; after the end it stays Monday
    static bool HasTodayReward();
    static bool IsGetAllReward();  // today's and those of the days that follow
    static Ref<VWeekendRewardDialog> ShowWeekendRewardDialog();
    static bool IsOpenedWeekendRewardDialog() { return _isOpened; }  // since the game was started

private:
    static inline PerPlayer<bool> _isOpened = false;
};
