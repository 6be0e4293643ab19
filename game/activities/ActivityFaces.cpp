#include "game/activities/ActivityFaces.h"

#include "game/activities/VActivityHelper.h"

namespace {
using EventColumn = std::string VTableEvent::Entry::*;

std::string ofRunningRow(EventColumn column, const std::string& tag, const std::string& eventParam = {}) {
    for (int id : VActivityHelper::GetActivitiesWithTag(tag, eventParam)) {
        const std::string& cell = (*VTableManager::GetEventByID(id)).*column;
        if (VActivityHelper::IsActivityRunning(id) && !cell.empty()) return cell;
    }
    return {};
}

// A row that runs, is over or still locked begins in 0 seconds: it counts as the nearest.
std::string ofNearestRow(EventColumn column, const std::string& tag) {
    int nearest = 0;
    int least = INT32_MAX;
    for (int id : VActivityHelper::GetActivitiesWithTag(tag)) {
        const int countdown = VActivityHelper::GetActivityIdStartCountdown(id);
        if (countdown >= least) continue;
        least = countdown;
        nearest = id;
    }
    return nearest > 0 ? (*VTableManager::GetEventByID(nearest)).*column : "";
}
}  // namespace

std::string ActivityFaces::GetActivityIcon(const std::string& activityTag, const std::string& eventParam) {
    return ofRunningRow(&VTableEvent::Entry::Icon, activityTag, eventParam);
}

std::string ActivityFaces::GetActivityTitle(const std::string& activityTag) {
    return ofRunningRow(&VTableEvent::Entry::Title, activityTag);
}

std::string ActivityFaces::GetActivityDescription(const std::string& activityTag) {
    return ofRunningRow(&VTableEvent::Entry::Desc, activityTag);
}

std::string ActivityFaces::GetActivityPreNoticeTitle(const std::string& activityTag) {
    return ofNearestRow(&VTableEvent::Entry::Title, activityTag);
}

std::string ActivityFaces::GetActivityPreNoticeIcon(const std::string& activityTag) {
    return ofNearestRow(&VTableEvent::Entry::IconPreNotice, activityTag);
}
