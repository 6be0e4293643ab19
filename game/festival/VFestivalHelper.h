// What others ask about festivals. NOT THERE YET: there are none, unless a test says so.
#pragma once
#include "engine/core/DateTime.h"

class VFestivalHelper {
public:
    static constexpr const char* CURRENT_FESTIVAL_LVL_KEY = "current_festival_level";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_LOADING = "current_festival_is_special_loading";
    static std::string FestivalArtResId() { return {}; }
    static bool IsDuringFestivalOvertime() { return false; }

    static inline std::string latest;
    static inline int latestId = 0;
    static inline bool isLoaded = true;
    static std::string LatestFestival() { return latest; }
    static int LatestFestivalId() { return latestId; }
    static bool IsResourceLoaded(const std::string& /*id; empty: the one that needs them now*/) { return isLoaded; }

    static inline std::string running;
    static inline DateTime start, end;
    static std::string CurrentRunningFestival() { return running; }
    static bool FestivalActive() { return !running.empty(); }
    static DateTime GetFestivalStartTime(const std::string& /*id*/, bool /*refreshScale*/) { return start; }
    static DateTime GetFestivalEndTime(const std::string& /*id*/, bool /*refreshScale*/) { return end; }
};
