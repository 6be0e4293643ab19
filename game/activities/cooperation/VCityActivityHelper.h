// Campaigns with partners, outside the game: the rows of the table activity_cooperation.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableActivityCooperation.h"

class VCityActivityHelper {
public:
    using Campaign = Row<VTableActivityCooperation::Entry>;

    static Campaign CurrentCityActivity(const std::string& type);               // the name of a VPopEvent
    static std::pair<ServerTime, ServerTime> GetStartAndEndDate(Campaign row);  // both included
};
