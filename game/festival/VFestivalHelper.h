// What others ask about festivals. NOT THERE YET: there are none.
#pragma once
#include <string>

class VFestivalHelper {
public:
    static constexpr const char* CURRENT_FESTIVAL_LVL_KEY = "current_festival_level";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_LOADING = "current_festival_is_special_loading";
    static std::string FestivalArtResId() { return {}; }
    static std::string CurrentRunningFestival() { return {}; }
    static bool IsDuringFestivalOvertime() { return false; }
    static int LatestFestivalId() { return 0; }
};
