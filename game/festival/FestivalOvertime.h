// The days after a festival: first its pass is for sale, then who has it keeps the festival.
#pragma once

struct FestivalOvertime {
    // Preferences
    static constexpr const char* KEY_HOURS = "ot_hrs";               // how long the latest festival's pass is for sale
    static constexpr const char* KEY_PASS_SHOWN_ON = "ot_pop_time";  // a date, as 20240305

    static int FestivalOverTimePackCountdown();  // seconds for which the pass is for sale, or -1
    static int FestivalOvertimeCountdown();      // seconds left of the bought pass
    static bool IsDuringFestivalOvertime();      // the player has a pass that counts now
    static bool ShouldDisplayOvertimeSalePack(bool needLogin);
    static bool IsDuringFestivalOTGenerally();  // bought or for sale
    static bool IsDuringFestivalOTGenerally(const std::string& id);
    static bool IsFestivalOvertimeButNotPurchased(const std::string& id);
    static bool IsFestivalOvertimeAndPurchased(const std::string& id);
    static bool IsFestivalRoomOvertimeButNotPurchased(int roomId);
    static bool IsFestivalRoomOvertimeAndPurchased(int roomId);
};
