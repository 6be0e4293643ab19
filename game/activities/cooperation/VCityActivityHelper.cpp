#include "game/activities/cooperation/VCityActivityHelper.h"

#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/Search.h"

VCityActivityHelper::Campaign VCityActivityHelper::CurrentCityActivity(const std::string& type) {
    const ServerTime now = ServerTime::Now();
    return First(VTableManager::GetActivityCooperation().entries, [&](auto row) {
        if (row->PopDialogData != type) return false;
        const auto [start, end] = GetStartAndEndDate(row);
        return start <= now && now <= end;
    });
}

std::pair<ServerTime, ServerTime> VCityActivityHelper::GetStartAndEndDate(Campaign row) {
    auto moment = [](int year, int month, int day, int hours) {
        return ServerTime::Of(GameDate::Of(year, month, day)) + hours * VTimeUtils::One_Hour_Second;
    };
    return {moment(row->ActivityBeginningYear, row->ActivityBeginningMonth, row->ActivityBeginningDay,
                   row->ActivityBeginningTime),
            moment(row->ActivityEndingYear, row->ActivityEndingMonth, row->ActivityEndingDay, row->ActivityEndingTime)};
}
