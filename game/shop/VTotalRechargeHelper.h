// The event that rewards all purchases together, in four gears.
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
    static List<int> GetClaimableReward();                                    // gears
    static List<int> ReachedGears(Row<VTableTotalRecharge::Entry> recharge);  // that he has not claimed
    static bool HasRemainReward();                                            // reached or not
};
