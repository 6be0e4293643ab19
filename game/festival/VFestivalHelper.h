// What others ask about festivals. NOT THERE YET: there are none.
#pragma once
#include <string>

class VFestivalHelper {
public:
    static bool IsDuringFestivalOvertime() { return false; }
    static int LatestFestivalId() { return 0; }
};
