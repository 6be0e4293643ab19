// What others ask about festivals. NOT THERE YET: there are none, unless a test says so.
#pragma once
#include "engine/core/DateTime.h"

class VFestivalHelper {
public:
    static constexpr const char* CURRENT_FESTIVAL_LVL_KEY = "current_festival_level";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_LOADING = "current_festival_is_special_loading";
    static std::string FestivalArtResId() { return {}; }
    static bool IsDuringFestivalOvertime() { return false; }
    static int LatestFestivalId() { return 0; }

    static inline std::string running;
    static inline DateTime start, end;
    static std::string CurrentRunningFestival() { return running; }
    static DateTime GetFestivalStartTime(const std::string& /*id*/, bool /*refreshScale*/) { return start; }
    static DateTime GetFestivalEndTime(const std::string& /*id*/, bool /*refreshScale*/) { return end; }
};
