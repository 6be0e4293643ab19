// The days after a festival: first its pass is for sale, then who has it keeps the festival.
#pragma once

struct FestivalOvertime {
    static int FestivalOverTimePackCountdown();  // seconds for which the pass is for sale, or -1
    static int FestivalOvertimeCountdown();      // seconds of the bought pass
    static bool IsDuringFestivalOvertime();      // he has one
    static bool ShouldDisplayOvertimeSalePack(bool needLogin);
    static bool IsDuringFestivalOTGenerally();  // bought or for sale
    static bool IsDuringFestivalOTGenerally(const std::string& id);
    static bool IsFestivalOvertimeButNotPurchased(const std::string& id);
    static bool IsFestivalOvertimeAndPurchased(const std::string& id);
    static bool IsFestivalRoomOvertimeButNotPurchased(int roomId);
    static bool IsFestivalRoomOvertimeAndPurchased(int roomId);
};
