// The event that adds up all purchases, and rewards the player at each of its gears, the sums that he reaches.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableTotalRecharge.h"

class VTotalRechargeData;

class VTotalRechargeHelper {
public:
    static constexpr const char* ActivityTag = "total_recharge";
    static VTotalRechargeData& UserData();
    static int GetEndCountdown();
    static Row<VTableEvent::Entry> CurrentEventEntry();
    static Row<VTableTotalRecharge::Entry> CurrentRechargeEntry();
    static Row<VTablePhoto::Entry> GetFinalPhotoEntry();
    static List<int> GetClaimableReward();                                    // the gears that he can claim now
    static List<int> ReachedGears(Row<VTableTotalRecharge::Entry> recharge);  // without those that he has claimed
    static bool HasRemainReward();                                            // any gear unclaimed, reached or not
};
